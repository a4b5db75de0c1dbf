namespace Gemvault.Player;

/// <summary>What a reward gives. The timed ones count in minutes.</summary>
public enum RewardType
{
    coin,
    life,
    lifeTime,
    rocket,
    rocketTime,
    bomb,
    bombTime,
    lightball,
    lightballTime,
    hammer,
    gun,
    cannon,
    dice,
    bundle,
    doubleTokenTime,
    cardPack_1star,
    cardPack_2star,
    cardPack_3star,
    cardPack_4star,
    cardPack_5star,
}
