/*
 * Hands factories rather than finished nodes to the popup registry and to RewardTemplates, whose
 * Make therefore builds a new template on each call; registering a type there again replaces its
 * earlier factory.
 */
using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>Registers the reward popup and its shared templates.</summary>
public static class RewardPages
{
    public static void Register()
    {
        PopupPages.Instance.Register("CommonRewardPopup", () => new CommonRewardPopup());

        var templates = RewardTemplates.Instance;
        templates.Register(RewardUIType.Custom, () => new CommonRewardDisplayer());
        templates.Register(RewardUIType.LevelReward, () => new CommonRewardLevelDisplayer());
        templates.Register(RewardUIType.PurchaseComplete, () => new PurchasedRewardDisplayer());
    }
}
