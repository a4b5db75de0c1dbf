using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>What the <see cref="Ledger"/> counts. The accounts up to the dice are in the order of their <see cref="RewardType"/>.</summary>
public enum Account
{
    Coins,
    Lives,
    LifeMinutes,
    Rockets,
    RocketMinutes,
    Bombs,
    BombMinutes,
    Rainbows,
    RainbowMinutes,
    Hammers,
    Arrows,
    Cannons,
    Dice,
    DoubleMinutes,
    Packs,
    Cards,
    Stars,
}

/// <summary>An amount that a screen has promised or, below 0, asked for.</summary>
public readonly record struct Entry(string Source, Account Account, int Amount)
{
    /// <summary>The items in the order of the start boosters and the prop bar.</summary>
    public static readonly Account[] Items =
    [
        Account.Rockets,
        Account.Bombs,
        Account.Rainbows,
        Account.Hammers,
        Account.Arrows,
        Account.Cannons,
        Account.Dice,
    ];

    /// <summary>The number of rewards that were shown together. It tells apart two prizes that have a reward in common.</summary>
    public int PrizeSize { get; init; }

    public static Entry Of(string source, CommonReward reward) =>
        new(
            source,
            reward.type switch
            {
                <= RewardType.dice => (Account)reward.type,
                RewardType.doubleTokenTime => Account.DoubleMinutes,
                >= RewardType.cardPack_1star => Account.Packs,
                _ => throw new ArgumentException($"{source} shows a bundle without its contents."),
            },
            reward.value
        );

    public override string ToString() => $"{Amount:+0;-0} {Account} ({Source})";
}
