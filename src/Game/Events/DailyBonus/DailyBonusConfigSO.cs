using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The settings of the daily bonus.</summary>
public sealed class DailyBonusConfigSO : EventBaseConfig
{
    /// <summary>The rewards of the days 1 to 7.</summary>
    public Dictionary<int, CommonReward[]> dailyRewards = [];
}
