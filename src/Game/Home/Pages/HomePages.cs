/*
 * Ties the names of the home screen's popups to factories that build them, and adds the reward
 * template for refilled lives. Register has to run before one of these is requested.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>The popups of the home screen.</summary>
public static class HomePages
{
    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register("BuyLifePopup", () => new BuyLifePopupDisplayer());
        // Both names build the same class, so a change to it affects both.
        pages.Register("BuyLifePopup_B", () => new BuyLifePopupDisplayer());
        pages.Register("GetFreeLifeTimePopup", () => new GetFreeLifeTimePopup());
        pages.Register("LanguageChangePopup", () => new LanguageChangePopup());
        pages.Register("NameEditPopup", () => new ChangeNamePopupDisplayer());
        pages.Register("NewPropPopup", () => new PropUnlockPopupDisplayer());
        pages.Register("ProfileEditPopup", () => new ProfileEditPopupDisplayer());
        pages.Register("ProfilePopup", () => new ProfilePopupDisplayer());
        pages.Register("RateUsPopup", () => new RateUsPopup());
        pages.Register("SettingPopup", () => new SettingPopupDisplayer());

        // BuyLifePopupDisplayer asks for this type when it shows the lives gained on the home
        // screen.
        RewardTemplates.Instance.Register(RewardUIType.BuyLifeReward, () => new BuyLifeRewardDisplayer());
    }
}
