/*
 * Holds the page names of the season pass and binds each to a factory, along with the home screen
 * event and the reward template of the bank. Callers open a popup by its name through
 * PopupManager, so they need no reference to its class.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the season pass with its popups and its reward template.</summary>
public static class BattlePassPages
{
    public const string Track = "BattlePassMainPopup";
    public const string SeasonStart = "BattlePassActivePopup";
    public const string SeasonEnd = "BattlePassEndPopup";
    public const string Rules = "BattlePassDetailInfoPopup";
    public const string Offer = "BattlePassAdvanceDetailPopup";
    public const string Bought = "BattlePassCompleteBuyPopup";
    public const string Gifts = "BattlePassRewardPopup";

    public static void Register()
    {
        // The factories defer construction: BattlePassEvent reads BattlePassDataMgr.Instance as it
        // is built, which needs a current Stage.
        HomeEvents.Instance.Register(EventType.BattlePass, () => new BattlePassEvent());
        PopupPages.Instance.Register(Track, () => new BattlePassMainPopup());
        PopupPages.Instance.Register(SeasonStart, () => new BattlePassActivePopup());
        PopupPages.Instance.Register(SeasonEnd, () => new BattlePassEndPopup());
        PopupPages.Instance.Register(Rules, () => new BattlePassDetailInfoPopup());
        PopupPages.Instance.Register(Offer, () => new BattlePassAdvanceDetailPopup());
        PopupPages.Instance.Register(Bought, () => new BattlePassCompleteBuyPopup());
        PopupPages.Instance.Register(Gifts, () => new BattlePassRewardPopup());
        // The settlement asks for this type when it pays the bank; unclaimed tiers use
        // RewardUIType.Custom instead.
        RewardTemplates.Instance.Register(RewardUIType.BattlePassAdvance, () => new BattlePassBonusRewardDisplayer());
    }
}
