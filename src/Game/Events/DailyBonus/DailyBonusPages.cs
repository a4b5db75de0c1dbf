// Stub: registers only the reward template so far.

using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the daily bonus.</summary>
public static class DailyBonusPages
{
    public static void Register() =>
        RewardTemplates.Instance.Register(RewardUIType.DailyBonusReward, () => new CommonDailyBonusRewardDisplayer());
}
