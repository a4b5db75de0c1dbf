namespace Gemvault.Player;

/// <summary>One reward. Instances may be shared between lists.</summary>
public class CommonReward
{
    public CommonReward() { }

    public CommonReward(RewardType type, int value)
    {
        this.type = type;
        this.value = value;
    }

    public RewardType type { get; set; }

    /// <summary>A count, or minutes for the timed types.</summary>
    public int value { get; set; }

    /// <summary>Creates an array of separate empty rewards (0 coins).</summary>
    public static CommonReward[] NiceArray(int length) => [.. Enumerable.Range(0, length).Select(_ => new CommonReward())];

    public static CommonReward[] SingleRewardArray(CommonReward reward) => [reward];

    public static CommonReward[] SingleRewardArray(RewardType type, int value) => [new(type, value)];

    public override string ToString() => $"{type} {value}";
}
