using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Registers the popups shown before, during and after a level.</summary>
public static class LevelPages
{
    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register("StartPopup", () => new StartPopupDisplayer());
        pages.Register("StarHint", () => new StarHintDisplayer());
        pages.Register("WinStreakHint", () => new WinStreakHintPopup());
        pages.Register("SuccessPopup", () => new SuccessGamePopupDisplayer());
        pages.Register("SuccessChampPopup", () => new SuccessGamePopupDisplayer(champMode: true));
        pages.Register("RevivePopup", () => new RevivePopupDisplayer());
        pages.Register("RetryPopup", () => new RetryPopupDisplayer());
        pages.Register("BuyItemPopup", () => new BuyItemPopupDisplayer());
        pages.Register("QuitPopup", () => new QuitPopupDisplayer());
    }
}
