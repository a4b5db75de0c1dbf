using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>Blocks input to the home screen and its popups until it is disposed: <c>using var touchLock = new TouchLock();</c></summary>
public sealed class TouchLock : IDisposable
{
    private readonly List<TouchLock> held = Stage.Current.Get<HeldLocks>();
    private int suspensions;

    public TouchLock()
    {
        held.Add(this);
        HomeSceneUIManager.ChangeLockTouchState(true);
    }

    /// <summary>
    /// A lock for a flight on the home screen; null if it would only swallow clicks, because the player has opened a popup over the flight
    /// or is just pressing a button.
    /// </summary>
    public static TouchLock? UnlessInUse() => PopupManager.IsOpen || PopupManager.IsBusy || ButtonBase.IsPressed ? null : new();

    /// <summary>Lifts the locks that are held now for as long as a flow runs. Locks taken meanwhile apply as usual.</summary>
    public static async Flow SuspendDuring(Func<Flow> flow)
    {
        TouchLock[] locks = [.. Stage.Current.Get<HeldLocks>()];
        foreach (var touchLock in locks)
            touchLock.Suspend();
        try
        {
            await flow();
        }
        finally
        {
            foreach (var touchLock in locks)
                touchLock.Resume();
        }
    }

    public void Dispose()
    {
        if (held.Remove(this) && suspensions == 0)
            HomeSceneUIManager.ChangeLockTouchState(false);
    }

    private void Suspend()
    {
        suspensions++;
        if (suspensions == 1)
            HomeSceneUIManager.ChangeLockTouchState(false);
    }

    private void Resume()
    {
        suspensions--;
        if (suspensions == 0 && held.Contains(this))
            HomeSceneUIManager.ChangeLockTouchState(true);
    }

    private sealed class HeldLocks : List<TouchLock>;
}
