using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

// The rewards of decks, of the whole album and of the star chests.
public sealed partial class CardCollectDataMgr
{
    private const int UnknownChestCost = 100;

    /// <summary>The deck that <see cref="DeckCompleteCheck"/> found last; -1 for none.</summary>
    public int CompleteDeckID { get; private set; } = -1;
    public int RewardFrameID => Round == 0 ? cardSetInfo.rewardFrameID_p1 : cardSetInfo.rewardFrameID_p2;
    public CommonReward[] FinalRewards => Round == 0 ? cardSetInfo.finalRewards_p1 : cardSetInfo.finalRewards_p2;

    private bool CanWinPrizes => eventData.IsCollecting && !isSetMissing;

    /// <summary>The price of star chest 1, 2 or 3.</summary>
    public static int StarChestCost(int chestLevel) =>
        chestLevel switch
        {
            1 => Instance.cardSetInfo.chest1StarCost,
            2 => Instance.cardSetInfo.chest2StarCost,
            3 => Instance.cardSetInfo.chest3StarCost,
            _ => UnknownChestCost,
        };

    public CommonReward[] StarChestRewards(int chestLevel) =>
        chestLevel switch
        {
            1 => cardSetInfo.chest1Rewards,
            2 => cardSetInfo.chest2Rewards,
            3 => cardSetInfo.chest3Rewards,
            _ => [],
        };

    public CommonReward DeckReward(int deckID) => (Round == 0 ? cardSetInfo.deckRewards_p1 : cardSetInfo.deckRewards_p2)[deckID];

    /// <summary>Looks for the lowest complete deck that has not been paid.</summary>
    public bool DeckCompleteCheck()
    {
        CompleteDeckID = Enumerable.Range(0, CardInfo.DeckCount).FirstOrDefault(IsDeckRewardDue, -1);
        return CompleteDeckID >= 0;
    }

    /// <summary>Pays the deck <see cref="CompleteDeckID"/>. Returns its reward, or null if none was due.</summary>
    public CommonReward? ClaimDeckCompleteReward()
    {
        int deckID = CompleteDeckID;
        if (deckID < 0 || !Claim(IsDeckRewardDue(deckID), [DeckReward(deckID)], LogEventRewardItemGetSource.none, MarkPaid))
            return null;
        CardCollectAnalytics.DeckCompleted(deckID);
        return DeckReward(deckID);

        void MarkPaid()
        {
            eventData.finishedDeck[deckID + 1] = true;
            eventData.setsCompleted++;
        }
    }

    /// <summary>True when all decks have been paid, but not the album.</summary>
    public bool EventFinishCheck() => CanWinPrizes && !eventData.finishedDeck[0] && eventData.finishedDeck.Skip(1).All(isPaid => isPaid);

    /// <summary>Pays the album's reward and its frame. Returns what the reward popup is to show, or null if nothing was due.</summary>
    public CommonRewardParams? EventFinish()
    {
        var request = new CommonRewardParams
        {
            type = RewardUIType.CardCollect_Final,
            rewards = FinalRewards,
            claimAction = () => PopupManager.Show(CardCollectPages.NewFrame, jumpTo: true),
        };
        if (!Claim(EventFinishCheck(), request.rewards, LogEventRewardItemGetSource.none, MarkAlbumPaid))
            return null;
        CardCollectAnalytics.AlbumCompleted(eventData);
        return request;
    }

    /// <summary>Trades stars for a chest's packs. Returns what the reward popup is to show, or null if the stars don't suffice.</summary>
    public CommonRewardParams? OpenStarChest(int chestLevel)
    {
        int cost = StarChestCost(chestLevel);
        var rewards = StarChestRewards(chestLevel);
        bool canOpen = EventActive && rewards.Length > 0 && eventData.ownedStars >= cost;
        // The best pack is listed first, and opened last.
        if (!Claim(canOpen, [.. Enumerable.Reverse(rewards)], LogEventRewardItemGetSource.none, Pay))
            return null;
        return new() { type = RewardUIType.CardCollect_Star1 + (chestLevel - 1), rewards = rewards };

        void Pay()
        {
            CardCollectAnalytics.ChestOpened(eventData.ownedStars, chestLevel);
            eventData.ownedStars -= cost;
        }
    }

    private bool IsDeckRewardDue(int deckID) =>
        CanWinPrizes && !eventData.finishedDeck[deckID + 1] && CollectCount(deckID) == CardInfo.DeckSize;

    private void MarkAlbumPaid()
    {
        eventData.finishedDeck[0] = true;
        eventData.ownedFrameList.Add(RewardFrameID);
        eventData.collectionCompleted++;
        if (eventData.state == ECardCollectEventState.Round2)
            eventData.state = ECardCollectEventState.Finished;
    }
}
