namespace Gemvault.Home;

// Whoever plays something on the home screen keeps hands off it for that time.
public partial class HomeSceneUIManager : Node
{
    public delegate void LockTouchRaycast(bool isLock);

    /// <summary>Every raise with true is followed by one with false; each listener counts for itself.</summary>
    public static event LockTouchRaycast? OnLockTouchRaycast
    {
        add => Stage.Current.Get<TouchLock>().Changed += value;
        remove => Stage.Current.Get<TouchLock>().Changed -= value;
    }

    public static void ChangeLockTouchState(bool isLock) => Stage.Current.Get<TouchLock>().Changed?.Invoke(isLock);

    private sealed class TouchLock
    {
        public LockTouchRaycast? Changed { get; set; }
    }
}
