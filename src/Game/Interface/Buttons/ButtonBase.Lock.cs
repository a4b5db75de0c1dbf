namespace Gemvault.Interface;

// The lock and the click cooldown that all buttons share.
public partial class ButtonBase
{
    private const double ClickCooldown = 0.1;

    /// <summary>The number of locks held. Buttons work only at 0.</summary>
    public static int LockLevel => Shared.Level;

    public static void Lock() => Shared.Level++;

    public static void Unlock() => Shared.Level = Math.Max(0, Shared.Level - 1);

    /// <summary>Releases all locks at once.</summary>
    public static void ResetLockLevel()
    {
        Shared.Level = 0;
        Shared.Resets++;
    }

    public static bool CanClick() => LockLevel <= 0;

    /// <summary>True from the press of any button until its release.</summary>
    public static bool IsPressed => Stage.Current.Input.Pointer is { IsDown: true, Pressed: ButtonBase };

    /// <summary>Locks all buttons until the result is disposed: <c>using var hold = ButtonBase.Hold();</c></summary>
    public static ButtonHold Hold() => new(Shared);

    /// <summary>Returns true, and restarts the cooldown, if enough time has passed since the last click on any button.</summary>
    protected static bool TimeCheck()
    {
        double now = Stage.Current.Clock.Time;
        if (now - Shared.LastClick <= ClickCooldown + 1e-6)
            return false;
        Shared.LastClick = now;
        return true;
    }

    private static ButtonLockState Shared => Stage.Current.Get<ButtonLockState>();
}

/// <summary>The lock count and the last click time that all buttons share.</summary>
public sealed class ButtonLockState
{
    internal int Level { get; set; }
    internal int Resets { get; set; }
    internal double LastClick { get; set; }
}

/// <summary>One lock on all buttons. Disposing it twice, or after <see cref="ButtonBase.ResetLockLevel"/>, does nothing.</summary>
public sealed class ButtonHold : IDisposable
{
    private readonly ButtonLockState shared;
    private readonly int resets;
    private bool isDisposed;

    internal ButtonHold(ButtonLockState shared)
    {
        this.shared = shared;
        resets = shared.Resets;
        shared.Level++;
    }

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        if (shared.Resets == resets)
            shared.Level = Math.Max(0, shared.Level - 1);
    }
}
