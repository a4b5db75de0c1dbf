// Stub: registers only the reward template so far.

using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the season pass.</summary>
public static class BattlePassPages
{
    public static void Register() =>
        RewardTemplates.Instance.Register(RewardUIType.BattlePassAdvance, () => new BattlePassBonusRewardDisplayer());
}
