using Gemvault.Interface;

namespace Gemvault.Level;

// The bar of props below the board.
public sealed partial class MainGameUIManager
{
    /// <summary>Shows how many props the player has left.</summary>
    public static void UpdatePropButtonDisplay()
    {
        if (Stage.Current.Find<MainGameUIManager>() is { IsDestroyed: false } hud) Array.ForEach(hud.propButtons, button => button.UpdateDisplay());
    }

    /// <summary>Puts the chosen prop away.</summary>
    public static void PropUsingOff() => GameManager.CurrentProp = UsingProp.None;

    /// <summary>A press beside the board puts the chosen prop away.</summary>
    public static void OnPointerDownOutOfBoard()
    {
        if (GameManager.CurrentProp != UsingProp.None) PropUsingOff();
    }

    /// <summary>True when the back key may go on to the popups; a prop, a lesson and the end of the level take it for themselves.</summary>
    public static bool EscapeCheck()
    {
        if (GameManager.instance.IsEnding) return false;
        if (GameManager.CurrentProp == UsingProp.None) return true;
        OnPointerDownOutOfBoard();
        return false;
    }

    public void HideBottomButtons() => Flow.Run(bottomButtonTweener.TweenOut());
    public void ShowBottomButtons() => Flow.Run(bottomButtonTweener.TweenIn());
}
