using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Level;

// The prop bar below the board. While a prop is selected, everything but the board and that prop is dimmed.
public sealed partial class MainGameUIManager
{
    private const float PropShadowAlpha = 0.7f;
    private const float ShadowSeconds = 0.18f;

    private readonly PropButton[] propButtons =
    [
        .. Enumerable.Range(0, 4).Select(i => new PropButton(PropButton.FirstProp + i) { Position = OnBottom(134 + 192 * i, 121) }),
    ];
    private readonly Game_SettingButton settingButton = new() { Position = OnBottom(940, 121) };
    private readonly PropOverlay propOverlay = new();
    private readonly Sprite foregroundShadow = new("")
    {
        Name = "Dark",
        Fill = Vector2.Zero,
        Tint = Theme.DarkNavy.WithAlpha(PropShadowAlpha),
        Alpha = 0,
    };

    // A selected prop may put the board in front of the HUD and may dim the screen; a tutorial may highlight the board too.
    private bool isPropInFront;
    private bool isPropShaded;
    private bool isBoardHighlighted;
    private int buttonMuteLevel;

    /// <summary>The prop that was selected last.</summary>
    internal PropButton? ActiveProp { get; set; }

    /// <summary>The prop to select as soon as it has been bought.</summary>
    internal PropButton? AwaitedProp { get; set; }

    /// <summary>The world position at which the hammer starts its flight.</summary>
    public Vector2 HammerPosition => propButtons[0].WorldPosition;

    public static void UpdatePropButtonDisplay()
    {
        if (Stage.Current.Find<MainGameUIManager>() is { } hud)
            Array.ForEach(hud.propButtons, button => button.UpdateDisplay());
    }

    /// <summary>Keeps input from the prop buttons until <see cref="UnmutePropButton"/> has been called as often.</summary>
    public static void MutePropButton() => Instance.SetButtonMuteLevel(Instance.buttonMuteLevel + 1);

    public static void UnmutePropButton() => Instance.SetButtonMuteLevel(Instance.buttonMuteLevel - 1);

    private void SetButtonMuteLevel(int level)
    {
        buttonMuteLevel = Math.Max(0, level);
        foreach (var button in propButtons)
            button.InputBlockCount = buttonMuteLevel;
    }

    /// <summary>Enters prop mode. The other buttons of the bar stop taking input, so a press on them deselects the prop.</summary>
    public static void PropUsingOn(bool changeSortingLayer, bool showShadow)
    {
        var hud = Instance;
        hud.isPropInFront = changeSortingLayer;
        hud.isPropShaded = showShadow;
        hud.UpdateShadow();
        foreach (var button in hud.propButtons)
            if (button != hud.ActiveProp)
                button.SetActive(false);
        hud.settingButton.IsTouchable = false;
    }

    /// <summary>Leaves prop mode, after the prop was used or deselected.</summary>
    public static void PropUsingOff()
    {
        var hud = Instance;
        hud.isPropInFront = false;
        hud.isPropShaded = false;
        hud.UpdateShadow();
        hud.settingButton.IsTouchable = true;
        PropButton.PropUsingOff();
    }

    /// <summary>Dims everything but the board, for a tutorial.</summary>
    public static void HighlightBoard(bool isHighlighted)
    {
        Instance.isBoardHighlighted = isHighlighted;
        Instance.UpdateShadow();
    }

    /// <summary>Draws the helper above the tutorial's mask.</summary>
    public static void HighlightHelper(bool isHighlighted) =>
        Instance.expressionController.Layer = isHighlighted ? Engine.Layer.GuideLayer : null;

    /// <summary>Fades the shadow. The HUD moves behind the board at once, and back to the front only after the fade.</summary>
    private void UpdateShadow()
    {
        bool isBehind = isPropInFront || isBoardHighlighted;
        if (isBehind)
            MoveTo(Engine.Layer.BackgroundUICanvas, 200);
        Stage.Current.Tweens.Kill(foregroundShadow);
        foregroundShadow
            .FadeTo(isPropShaded || isBoardHighlighted ? 1 : 0, ShadowSeconds)
            .OnEnd(() =>
            {
                if (!isBehind)
                    MoveTo(Engine.Layer.ForegroundUICanvas, null);
            });
    }

    private void MoveTo(Layer layer, int? order)
    {
        Layer = layer;
        Order = order;
    }

    /// <summary>A press outside the board deselects the prop.</summary>
    public static void OnPointerDownOutOfBoard()
    {
        if (GameManager.CurrentProp != UsingProp.None)
            PropUsingOff();
    }

    /// <summary>
    /// True if the back key may go on to the popups; false if the level's ending, a tutorial or a selected prop consumes it.
    /// </summary>
    public static bool EscapeCheck()
    {
        if (GameManager.instance is { IsEnding: true } or { IsLeaving: true } || !GuideManagerInGame.EscapeCheck())
            return false;
        if (GameManager.CurrentProp == UsingProp.None)
            return true;
        OnPointerDownOutOfBoard();
        return false;
    }

    /// <summary>Makes the first use of the prop that this level introduces free.</summary>
    private void PropButtonGuideCheck()
    {
        int prop = GuideManagerInGame.Instance.PropGuideCheck();
        if (prop >= 0)
            propButtons[prop].SetFree();
    }

    /// <summary>Highlights one prop button for its tutorial.</summary>
    public static void ShowPropGuide(int index) => Instance.propButtons[index].SetGuideMode();

    public static void LeaveGuideMode() => Array.ForEach(Instance.propButtons, button => button.LeaveGuideMode());

    /// <summary>Blocks the bar's input during a tutorial, so that a press on it counts as one outside the board.</summary>
    public static void CoverBottomButtons(bool isCovered) => Instance.bottomButtonTweener.InputBlockCount = isCovered ? 1 : 0;

    /// <summary>Uses the dice once the player has confirmed.</summary>
    public static void OnShuffleButtonClick() => GameBoardManager.instance.UsingPropDice();

    /// <summary>Shows the <see cref="PropOverlay"/> for the selected prop.</summary>
    internal static void ShowPropOverlay(UsingProp prop, bool isInTutorial) => Instance.propOverlay.Show(prop, isInTutorial);

    internal static void HidePropOverlay() => Instance.propOverlay.Hide();

    public static void HideBottomButtons() => Flow.Run(Instance.bottomButtonTweener.TweenOut());

    /// <summary>Slides the bottom bar out, and back in after <paramref name="hideTime"/> milliseconds.</summary>
    public static async Flow HideBottomButtons(int hideTime)
    {
        var bar = Instance.bottomButtonTweener;
        await bar.TweenOut();
        await Flow.Delay(hideTime / 1000f);
        await bar.TweenIn();
    }

    public static void ShowBottomButtons() => Flow.Run(Instance.bottomButtonTweener.TweenIn());
}
