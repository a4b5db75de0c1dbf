namespace Gemvault.Player;

/// <summary>What the player's inventory can hold.</summary>
public enum ItemID
{
    coin,
    life,
    rocket,
    bomb,
    lightball,
    hammer,
    gun,
    cannon,
    dice,
    bundle,
    doubleTokenTime,
}
