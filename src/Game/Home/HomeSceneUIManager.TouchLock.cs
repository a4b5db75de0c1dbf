using Gemvault.Interface;

namespace Gemvault.Home;

// The input lock that is held during animations on the home screen.
public sealed partial class HomeSceneUIManager
{
    private int lockLevel;

    /// <summary>Hears that a touch lock is taken (true) or released (false).</summary>
    public delegate void LockTouchRaycast(bool isLock);

    /// <summary>Raised with true to lock and with false to unlock, always in pairs. Each subscriber keeps its own count.</summary>
    public static event LockTouchRaycast? OnLockTouchRaycast
    {
        add => Stage.Current.Get<TouchLockListeners>().Changed += value;
        remove => Stage.Current.Get<TouchLockListeners>().Changed -= value;
    }

    public static void ChangeLockTouchState(bool isLock) => Stage.Current.Get<TouchLockListeners>().Changed?.Invoke(isLock);

    /// <summary>True when the home screen accepts input.</summary>
    public bool CanClick() => lockLevel <= 0;

    /// <summary>Releases all input locks and shows the UI, so that the home screen stays usable after an error.</summary>
    public static void ReleaseInputLocks()
    {
        while (Instance is { lockLevel: > 0, IsShown: true })
            ChangeLockTouchState(false);
        ButtonBase.ResetLockLevel();
        Instance?.mainUITween.ShowMe();
    }

    private void OnLockTouchRaycastChange(bool isLock)
    {
        lockLevel = Math.Max(0, lockLevel + (isLock ? 1 : -1));
        InputBlockCount = lockLevel;
    }

    private sealed class TouchLockListeners
    {
        public LockTouchRaycast? Changed { get; set; }
    }
}
