using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Level;

// The bar below the board. While the player holds a prop, everything but the board and that prop lies in the dark.
public sealed partial class MainGameUIManager
{
    private const float DarkOfProps = 0.7f,
        ShadowSeconds = 0.18f;

    private readonly PropButton[] propButtons =
    [
        .. Enumerable.Range(0, 4).Select(i => new PropButton(i + 3) { Position = OnBottom(134 + 192 * i, 121) }),
    ];
    private readonly Game_SettingButton settingButton = new() { Position = OnBottom(940, 121) };
    private readonly PropAid propAid = new();
    private readonly Sprite foregroundShadow = new("")
    {
        Name = "Dark",
        Fill = Vector2.Zero,
        Tint = Theme.Night.Fade(DarkOfProps),
        Alpha = 0,
    };

    /// <summary>A chosen prop lets the board stand out, or only darkens everything; a lesson may lift the board as well.</summary>
    private bool isPropInFront,
        isPropShaded,
        isBoardLifted;

    /// <summary>The prop that was chosen last, and one that is chosen as soon as it has been bought.</summary>
    internal PropButton? ActiveProp { get; set; }
    internal PropButton? AwaitedProp { get; set; }

    /// <summary>Where the hammer sets out.</summary>
    public Vector2 HammerPlace => propButtons[0].WorldPosition;

    public static void UpdatePropButtonDisplay()
    {
        if (Stage.Current.Find<MainGameUIManager>() is { } hud)
            Array.ForEach(hud.propButtons, button => button.UpdateDisplay());
    }

    /// <summary>A prop has been chosen. A press on anything else in the bar puts it away.</summary>
    public static void PropUsingOn(bool changeSortingLayer, bool showShadow)
    {
        var hud = Instance;
        (hud.isPropInFront, hud.isPropShaded) = (changeSortingLayer, showShadow);
        hud.UpdateShadow();
        foreach (var button in hud.propButtons)
            if (button != hud.ActiveProp)
                button.SetActive(false);
        hud.settingButton.IsTouchable = false;
    }

    /// <summary>The chosen prop has been used or put away.</summary>
    public static void PropUsingOff()
    {
        var hud = Instance;
        hud.isPropInFront = hud.isPropShaded = false;
        hud.UpdateShadow();
        hud.settingButton.IsTouchable = true;
        PropButton.PropUsingOff();
    }

    /// <summary>Lets the board stand out of the dark for a lesson.</summary>
    public static void LiftBoard(bool isLifted)
    {
        Instance.isBoardLifted = isLifted;
        Instance.UpdateShadow();
    }

    /// <summary>Lets the helper stand out of the dark for a lesson.</summary>
    public static void LiftHelper(bool isLifted) => Instance.expressionController.Layer = isLifted ? Engine.Layer.GuideLayer : null;

    /// <summary>The display steps behind the board at once, and comes back when it is bright again.</summary>
    private void UpdateShadow()
    {
        bool isBehind = isPropInFront || isBoardLifted;
        if (isBehind)
            MoveTo(Engine.Layer.BackgroundUICanvas, 200);
        Stage.Current.Tweens.Kill(foregroundShadow);
        foregroundShadow
            .FadeTo(isPropShaded || isBoardLifted ? 1 : 0, ShadowSeconds)
            .OnEnd(() =>
            {
                if (!isBehind)
                    MoveTo(Engine.Layer.ForegroundUICanvas, null);
            });
    }

    private void MoveTo(Layer layer, int? order) => (Layer, Order) = (layer, order);

    /// <summary>A press beside the board puts the chosen prop away.</summary>
    public static void OnPointerDownOutOfBoard()
    {
        if (GameManager.CurrentProp != UsingProp.None)
            PropUsingOff();
    }

    /// <summary>True when the back key may go on to the popups; the end of a level, a lesson and a chosen prop take it for themselves.</summary>
    public static bool EscapeCheck()
    {
        if (GameManager.instance is { IsEnding: true } or { IsLeaving: true } || !GuideManagerInGame.EscapeCheck())
            return false;
        if (GameManager.CurrentProp == UsingProp.None)
            return true;
        OnPointerDownOutOfBoard();
        return false;
    }

    /// <summary>The prop that is taught in this level costs nothing the first time.</summary>
    private void PropButtonGuideCheck()
    {
        int prop = GuideManagerInGame.Instance.PropGuideCheck();
        if (prop >= 0)
            propButtons[prop].SetFree();
    }

    /// <summary>Lifts one prop out of the bar for its lesson.</summary>
    public static void ShowPropGuide(int index) => Instance.propButtons[index].SetGuideMode();

    public static void LeaveGuideMode() => Array.ForEach(Instance.propButtons, button => button.LeaveGuideMode());

    /// <summary>During a lesson a press on the bar is one beside the board.</summary>
    public static void CoverBottomButtons(bool isCovered) => Instance.bottomButtonTweener.InputBlockCount = isCovered ? 1 : 0;

    /// <summary>The dice are thrown as soon as the player agrees.</summary>
    public static void OnShuffleButtonClick() => GameBoardManager.instance.UsingPropDice();

    /// <summary>Says over the board what the chosen prop does.</summary>
    internal static void ShowPropAid(UsingProp prop, bool isTaught) => Instance.propAid.Show(prop, isTaught);

    internal static void HidePropAid() => Instance.propAid.Hide();

    public static void HideBottomButtons() => Flow.Run(Instance.bottomButtonTweener.TweenOut());

    public static void ShowBottomButtons() => Flow.Run(Instance.bottomButtonTweener.TweenIn());
}
