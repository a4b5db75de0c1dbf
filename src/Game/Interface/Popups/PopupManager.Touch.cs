using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Interface;

// What lies between the pages and the rest of the screen: the shade, and the lock of the home screen.
public sealed partial class PopupManager
{
    private const float ShadeSeconds = 0.2f,
        ShadeAtHome = 0.68f,
        ShadeOverLevel = 0.8f;

    /// <summary>As long as it can be seen, the second press of a double click does not hit what lay behind a closed page.</summary>
    private readonly Sprite shade = new("")
    {
        Name = "Shade",
        Fill = Vector2.Zero,
        Tint = Theme.Night,
        Alpha = 0,
        IsTouchable = true,
    };
    private int lockLevel;

    protected override void OnShown() => HomeSceneUIManager.OnLockTouchRaycast += OnLockTouchRaycastChange;

    protected override void OnHidden() => HomeSceneUIManager.OnLockTouchRaycast -= OnLockTouchRaycastChange;

    /// <summary>While the level is above 0, no page feels the pointer.</summary>
    public void OnLockTouchRaycastChange(bool isLock)
    {
        lockLevel = Math.Max(0, lockLevel + (isLock ? 1 : -1));
        InputBlockCount = lockLevel;
    }

    /// <summary>A page wants another shade than before.</summary>
    internal static void ChangeShade(PopupPage page)
    {
        if (Instance is { } manager && manager.Front == page)
            manager.MoveShade();
    }

    private PopupPage? Front => leaving ?? Top;

    /// <summary>Brings the shade behind the page on top, as dark as that page wants it. What just fades away before it stays as bright as it was.</summary>
    private void MoveShade()
    {
        if (IsDestroyed)
            return;
        Stage!.Tweens.Kill(shade);
        float usual = UserDataManager.LevelLog.InGame ? ShadeOverLevel : ShadeAtHome;
        shade.FadeTo(Front is { } front ? front.Shade ?? usual : 0, ShadeSeconds);
        if (Front is not { } page || page.Parent != this)
            return;
        int behind = Children.Where(other => other == page || other is PopupPage { Lingers: true }).Min(other => other.Index);
        shade.Index = shade.Index < behind ? behind - 1 : behind;
    }
}
