using static Gemvault.Events.CardInfo;

namespace Gemvault.Events;

/// <summary>The phase of the card album's season.</summary>
public enum ECardCollectEventState
{
    /// <summary>The player is below the unlock level.</summary>
    Lock,

    /// <summary>Unlocked, but no season has been announced yet.</summary>
    NoWifi,
    Round1,
    Round2,

    /// <summary>Both albums are full; the season runs on until its end.</summary>
    Finished,
    WaitForNext,
}

/// <summary>The saved state of the card album. Times are unix seconds; a season id of -1 means none.</summary>
public sealed class CardCollectRecord : EventRecord
{
    public int seasonID = -1;

    /// <summary>Reserved, as are <see cref="nextEventRate"/> and <see cref="cardRate"/>.</summary>
    public int roundCount;
    public ECardCollectEventState state;
    public long eventStartTime;
    public long eventEndTime;

    /// <summary>When the player began the season's first round.</summary>
    public long playerEnterTime;
    public int nextSeasonID = -1;
    public long nextEventStartTime;
    public long nextEventEndTime;
    public string? nextEventRate;

    /// <summary>The decks and the albums completed in all seasons.</summary>
    public int setsCompleted;
    public int collectionCompleted;
    public int[][] cardRate = Table<int>(StarLevels, StarLevels);

    /// <summary>The copies owned in this round, by deck and card.</summary>
    public int[][] ownedCards = Table<int>(DeckCount, DeckSize);

    /// <summary>By deck: first whether it has any unseen card, then a flag for each card.</summary>
    public bool[][] newCardFlag = Table<bool>(DeckCount, DeckSize + 1);
    public int ownedStars;

    /// <summary>What has been paid in this round: first the album's reward, then that of each deck.</summary>
    public bool[] finishedDeck = new bool[DeckCount + 1];

    /// <summary>The cards drawn in this round.</summary>
    public int drawCount;

    /// <summary>Packs of two or three stars, and of four stars, that had no new card since the last guaranteed one.</summary>
    public int newCardCounter_23;
    public int newCardCounter_4;
    public List<int> ownedFrameList = [];

    /// <summary>The ids of the seasons that have ended, joined by "|".</summary>
    public string finishedSeasonsID = "";

    /// <summary>The season's counts for analytics: packs and cards by level, won levels, and stars from duplicates.</summary>
    public int[] season_pack_open = new int[StarLevels];
    public int[] season_card_get = new int[StarLevels];
    public int season_totlevel;
    public int season_star_get;

    internal bool IsRunning => IsCollecting || state == ECardCollectEventState.Finished;

    internal bool IsCollecting => state is ECardCollectEventState.Round1 or ECardCollectEventState.Round2;

    internal override bool IsWhole =>
        HasAllDecks(ownedCards, DeckSize)
        && HasAllDecks(newCardFlag, DeckSize + 1)
        && finishedDeck?.Length == DeckCount + 1
        && Enum.IsDefined(state);

    public int CopiesOf(CardInfo card) => ownedCards[card.deckID][card.cardDeckID];

    /// <summary>Adds a card to the album and tells whether it is new. A duplicate gives its stars.</summary>
    public bool AddCard(CardInfo card)
    {
        bool isNew = CopiesOf(card) == 0;
        if (isNew)
        {
            newCardFlag[card.deckID][0] = true;
            newCardFlag[card.deckID][card.cardDeckID + 1] = true;
        }
        else
        {
            ownedStars += card.Stars;
            season_star_get += card.Stars;
        }
        ownedCards[card.deckID][card.cardDeckID]++;
        return isNew;
    }

    /// <summary>Empties the album for a new round.</summary>
    public void ClearRound()
    {
        cardRate = Table<int>(StarLevels, StarLevels);
        ownedCards = Table<int>(DeckCount, DeckSize);
        newCardFlag = Table<bool>(DeckCount, DeckSize + 1);
        finishedDeck = new bool[DeckCount + 1];
        drawCount = 0;
        newCardCounter_23 = 0;
        newCardCounter_4 = 0;
    }

    public override void Repair()
    {
        // Filling the gaps could pay a deck twice. The season is announced again, and starts anew.
        if (!IsWhole || IsRunning && seasonID <= 0)
        {
            state = ECardCollectEventState.Lock;
            ClearRound();
        }
        if (!IsRunning)
            seasonID = -1;
        ownedCards = Array.ConvertAll(ownedCards, deck => Array.ConvertAll(deck, copies => Math.Max(0, copies)));
        season_pack_open = WithLength(season_pack_open, StarLevels, () => 0);
        season_card_get = WithLength(season_card_get, StarLevels, () => 0);
        ownedStars = Math.Max(0, ownedStars);
        ownedFrameList ??= [];
        finishedSeasonsID ??= "";
    }

    private static T[][] Table<T>(int rows, int columns) => [.. Enumerable.Range(0, rows).Select(_ => new T[columns])];

    private static bool HasAllDecks<T>(T[][]? table, int columns) => table?.Length == DeckCount && table.All(row => row?.Length == columns);
}
