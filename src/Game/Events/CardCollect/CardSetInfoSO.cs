/*
 * Holds a season's data and nothing else: fields that start empty or at zero, with cards split by
 * star level, rewards by round and a star cost for each chest.
 */
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The cards and rewards of a season. "p1" and "p2" are its two rounds.</summary>
public sealed class CardSetInfoSO
{
    public int seasonID;
    public CardInfo[] star1Cards = [];
    public CardInfo[] star2Cards = [];
    public CardInfo[] star3Cards = [];
    public CardInfo[] star4Cards = [];
    public CardInfo[] star5Cards = [];
    public CommonReward[] deckRewards_p1 = [];
    public CommonReward[] deckRewards_p2 = [];
    public CommonReward[] finalRewards_p1 = [];
    public CommonReward[] finalRewards_p2 = [];
    public int rewardFrameID_p1;
    public int rewardFrameID_p2;
    public int chest1StarCost;
    public CardPackReward[] chest1Rewards = [];
    public int chest2StarCost;
    public CardPackReward[] chest2Rewards = [];
    public int chest3StarCost;
    public CardPackReward[] chest3Rewards = [];

    /// <summary>
    /// The order is the rule here: an index is a star level counted from 0, like CardInfo.cardStar,
    /// so star3Cards sits at 2.
    /// </summary>
    public CardInfo[][] CardsByStarLevel() => [star1Cards, star2Cards, star3Cards, star4Cards, star5Cards];
}
