namespace Gemvault.Interface;

// What all buttons of a stage share.
public partial class ButtonBase
{
    private const double ClickPause = 0.1;

    /// <summary>How many flows keep the buttons still.</summary>
    public static int LockLevel => Shared.Level;

    public static void Lock() => Shared.Level++;

    public static void Unlock() => Shared.Level = Math.Max(0, Shared.Level - 1);

    /// <summary>Drops every lock at once.</summary>
    public static void ResetLockLevel()
    {
        Shared.Level = 0;
        Shared.Resets++;
    }

    public static bool CanClick() => LockLevel <= 0;

    /// <summary>Locks the buttons until it is disposed: <c>using var hold = ButtonBase.Hold();</c></summary>
    public static ButtonHold Hold() => new(Shared);

    /// <summary>True when the last click of any button is long enough ago; this one then counts as the last.</summary>
    protected static bool TimeCheck()
    {
        double now = Stage.Current.Clock.Time;
        if (now - Shared.LastClick <= ClickPause + 1e-6)
            return false;
        Shared.LastClick = now;
        return true;
    }

    private static ButtonLock Shared => Stage.Current.Get<ButtonLock>();
}

/// <summary>The state that the buttons of a stage share.</summary>
public sealed class ButtonLock
{
    internal int Level { get; set; }
    internal int Resets { get; set; }
    internal double LastClick { get; set; }
}

/// <summary>A lock that is lowered once, and not at all when all locks were dropped meanwhile.</summary>
public sealed class ButtonHold : IDisposable
{
    private readonly ButtonLock shared;
    private readonly int resets;
    private bool isOver;

    internal ButtonHold(ButtonLock shared)
    {
        (this.shared, resets) = (shared, shared.Resets);
        shared.Level++;
    }

    public void Dispose()
    {
        if (isOver)
            return;
        isOver = true;
        if (shared.Resets == resets)
            shared.Level = Math.Max(0, shared.Level - 1);
    }
}
