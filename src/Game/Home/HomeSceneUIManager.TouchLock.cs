using Gemvault.Interface;

namespace Gemvault.Home;

// Whoever plays something on the home screen keeps hands off it for that time.
public sealed partial class HomeSceneUIManager
{
    private int lockLevel;

    public delegate void LockTouchRaycast(bool isLock);

    /// <summary>Every raise with true is followed by one with false; each listener counts for itself.</summary>
    public static event LockTouchRaycast? OnLockTouchRaycast
    {
        add => Stage.Current.Get<TouchLock>().Changed += value;
        remove => Stage.Current.Get<TouchLock>().Changed -= value;
    }

    public static void ChangeLockTouchState(bool isLock) => Stage.Current.Get<TouchLock>().Changed?.Invoke(isLock);

    /// <summary>The home screen feels hands.</summary>
    public bool CanClick() => lockLevel <= 0;

    /// <summary>Something has failed and may have left everything locked: home is there to play again.</summary>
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

    private sealed class TouchLock
    {
        public LockTouchRaycast? Changed { get; set; }
    }
}
