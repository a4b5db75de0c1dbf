using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Interface;

// The shade that dims the screen behind popups, and the home screen's input lock.
public sealed partial class PopupManager
{
    private const float ShadeSeconds = 0.2f;
    private const float ShadeAtHome = 0.68f;
    private const float ShadeOverLevel = 0.8f;

    /// <summary>
    /// Blocks input while visible, so that the second press of a double click does not hit what was behind a closed page.
    /// </summary>
    private readonly Sprite shade = new("")
    {
        Name = "Shade",
        Fill = Vector2.Zero,
        Tint = Theme.DarkNavy,
        Alpha = 0,
        IsTouchable = true,
    };
    private int lockLevel;

    protected override void OnShown() => HomeSceneUIManager.OnLockTouchRaycast += OnLockTouchRaycastChange;

    protected override void OnHidden() => HomeSceneUIManager.OnLockTouchRaycast -= OnLockTouchRaycastChange;

    /// <summary>Counts input locks. While any is held, no popup receives pointer input.</summary>
    public void OnLockTouchRaycastChange(bool isLock)
    {
        lockLevel = Math.Max(0, lockLevel + (isLock ? 1 : -1));
        InputBlockCount = lockLevel;
    }

    /// <summary>Called when a page's <see cref="PopupPage.Shade"/> has changed.</summary>
    internal static void ChangeShade(PopupPage page)
    {
        if (Instance is { } manager && manager.Front == page)
            manager.UpdateShade();
    }

    private PopupPage? Front => leaving ?? Top;

    /// <summary>Fades the shade to the front page's value and moves it behind that page and any that are still fading out.</summary>
    private void UpdateShade()
    {
        if (IsDestroyed)
            return;
        Stage!.Tweens.Kill(shade);
        float defaultAlpha = UserDataManager.LevelLog.InGame ? ShadeOverLevel : ShadeAtHome;
        shade.FadeTo(Front is { } front ? front.Shade ?? defaultAlpha : 0, ShadeSeconds);
        if (Front is not { } page || page.Parent != this)
            return;
        int behind = Children.Where(other => other == page || other is PopupPage { DrawsWhileHidden: true }).Min(other => other.Index);
        shade.Index = shade.Index < behind ? behind - 1 : behind;
    }
}
