using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the daily bonus with its popup and its reward template.</summary>
public static class DailyBonusPages
{
    public const string Main = "DailyBonusPopup";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.DailyBonus, () => new DailyBonusEvent());
        PopupPages.Instance.Register(Main, () => new DailyBonusMainPopup());
        RewardTemplates.Instance.Register(RewardUIType.DailyBonusReward, () => new CommonDailyBonusRewardDisplayer());
    }
}
