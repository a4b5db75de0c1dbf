using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Level;

// The bar below the board. While the player holds a prop, everything but the board and that prop lies in the dark.
public sealed partial class MainGameUIManager
{
    private const float DarkOfProps = 0.6f;

    private readonly PropButton[] propButtons = [.. Enumerable.Range(0, 4).Select(i => new PropButton(i + 3) { Position = OnBottom(134 + 192 * i, 121) })];
    private readonly Sprite foregroundShadow = new("") { Name = "Dark", Fill = Vector2.Zero, Tint = Theme.Night.Fade(DarkOfProps), IsActive = false };

    public static void UpdatePropButtonDisplay()
    {
        if (Stage.Current.Find<MainGameUIManager>() is { IsDestroyed: false } hud) Array.ForEach(hud.propButtons, button => button.UpdateDisplay());
    }

    /// <summary>A prop has been chosen.</summary>
    public static void PropUsingOn(bool changeSortingLayer, bool showShadow)
    {
        if (changeSortingLayer) Instance.MoveTo(Engine.Layer.BackgroundUICanvas, 200);
        Instance.foregroundShadow.IsActive = showShadow;
    }

    /// <summary>The chosen prop has been used or put away.</summary>
    public static void PropUsingOff()
    {
        Instance.MoveTo(Engine.Layer.ForegroundUICanvas, null);
        Instance.foregroundShadow.IsActive = false;
        PropButton.PropUsingOff();
    }

    private void MoveTo(Layer layer, int? order) => (Layer, Order) = (layer, order);

    /// <summary>A press beside the board puts the chosen prop away.</summary>
    public static void OnPointerDownOutOfBoard()
    {
        if (GameManager.CurrentProp != UsingProp.None) PropUsingOff();
    }

    /// <summary>True when the back key may go on to the popups; the end of a level, a lesson and a chosen prop take it for themselves.</summary>
    public static bool EscapeCheck()
    {
        if (GameManager.instance is { IsEnding: true } or { IsLeaving: true } || !GuideManagerInGame.EscapeCheck()) return false;
        if (GameManager.CurrentProp == UsingProp.None) return true;
        OnPointerDownOutOfBoard();
        return false;
    }

    /// <summary>The prop that is taught in this level costs nothing the first time.</summary>
    private void PropButtonGuideCheck()
    {
        int prop = GuideManagerInGame.Instance.PropGuideCheck();
        if (prop >= 0) propButtons[prop].SetFree();
    }

    /// <summary>Lifts one prop out of the bar for its lesson.</summary>
    public static void ShowPropGuide(int index) => Instance.propButtons[index].SetGuideMode();
    public static void LeaveGuideMode() => Array.ForEach(Instance.propButtons, button => button.LeaveGuideMode());

    /// <summary>The dice are thrown as soon as the player agrees.</summary>
    public void OnShuffleButtonClick() => GameBoardManager.instance.UsingPropDice();

    public static void HideBottomButtons() => Flow.Run(Instance.bottomButtonTweener.TweenOut());
    public static void ShowBottomButtons() => Flow.Run(Instance.bottomButtonTweener.TweenIn());
}
