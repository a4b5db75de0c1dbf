// Stub: registers only the reward template so far.

using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the kart race.</summary>
public static class KartRacePages
{
    public static void Register() => RewardTemplates.Instance.Register(RewardUIType.KartRaceReward, () => new KartRaceGetRewardDisplayer());
}
