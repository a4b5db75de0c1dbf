/*
 * Maps page names to factories, so that other code can open a popup by its name, as the pause
 * popup does with "QuitPopup". Register has to run before the first of these names is requested.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Level;

/// <summary>Registers the popups shown before, during and after a level.</summary>
public static class LevelPages
{
    public const string DoubleTip = "UIPrefab/Common/DetailDoubleInfoDown1";

    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register("StartPopup", () => new StartPopupDisplayer());
        pages.Register("StarHint", () => new StarHintDisplayer());
        pages.Register("WinStreakHint", () => new WinStreakHintPopup());
        pages.Register("SuccessPopup", () => new SuccessGamePopupDisplayer());
        // The same class serves both success popups; only the champMode flag differs, so a change
        // to it affects both names.
        pages.Register("SuccessChampPopup", () => new SuccessGamePopupDisplayer(champMode: true));
        pages.Register("RevivePopup", () => new RevivePopupDisplayer());
        pages.Register("RetryPopup", () => new RetryPopupDisplayer());
        pages.Register("BuyItemPopup", () => new BuyItemPopupDisplayer());
        pages.Register("QuitPopup", () => new QuitPopupDisplayer());
        pages.RegisterTip(DoubleTip, () => new DoubleTipDisplayer());
    }
}
