namespace Gemvault.Player;

/// <summary>One thing that the player gets. Several lists may hold the same record.</summary>
public class CommonReward
{
    public CommonReward() { }

    public CommonReward(RewardType type, int value) => (this.type, this.value) = (type, value);

    public RewardType type { get; set; }

    /// <summary>How much of it: a number, or minutes.</summary>
    public int value { get; set; }

    /// <summary>So many new rewards of no coins.</summary>
    public static CommonReward[] NiceArray(int length) => [.. Enumerable.Range(0, length).Select(_ => new CommonReward())];

    public static CommonReward[] SingleRewardArray(CommonReward reward) => [reward];

    public static CommonReward[] SingleRewardArray(RewardType type, int value) => [new(type, value)];

    public override string ToString() => $"{type} {value}";
}
