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

    internal bool IsCardPack => type is >= RewardType.cardPack_1star and <= RewardType.cardPack_5star;

    /// <summary>Creates an array of separate empty rewards (0 coins).</summary>
    public static CommonReward[] NiceArray(int length) => [.. Enumerable.Range(0, length).Select(_ => new CommonReward())];

    public static CommonReward[] SingleRewardArray(CommonReward reward) => [reward];

    public static CommonReward[] SingleRewardArray(RewardType type, int value) => [new(type, value)];

    /// <summary>Sums rewards by type, in the order of first appearance. Card packs stay apart: each entry opens one pack.</summary>
    public static CommonReward[] SumByType(IEnumerable<CommonReward> rewards)
    {
        List<CommonReward> sums = [];
        foreach (var reward in rewards)
        {
            if (reward.IsCardPack)
                sums.Add(reward);
            else if (sums.Find(sum => sum.type == reward.type) is { } sum)
                sum.value += reward.value;
            else
                sums.Add(new(reward.type, reward.value));
        }
        return [.. sums];
    }

    public override string ToString() => $"{type} {value}";
}
