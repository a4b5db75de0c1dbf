using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The prizes of the champions league. Its seasons are announced by the kit.</summary>
public sealed class ChampionsLeagueConfigSO : EventBaseConfig
{
    /// <summary>The prizes for each <see cref="ChampionsLeagueRecord.startType"/>.</summary>
    public Dictionary<int, ChampionsReward> rewardsConfig = [];
}

/// <summary>The prizes of a season by place. Only the first reward of each list counts.</summary>
public sealed class ChampionsReward
{
    public CommonReward[] rewardsFirst = [];
    public CommonReward[] rewardsSecond = [];
    public CommonReward[] rewardsThird = [];
    public CommonReward[] rewardsBeforeTenth = [];
}
