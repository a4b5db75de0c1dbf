using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The player's card album: 15 decks of 9 cards, which are collected from packs, twice in each season.</summary>
public sealed partial class CardCollectDataMgr : EventModel<CardCollectRecord>
{
    private bool isSetMissing;

    public CardCollectDataMgr()
        : base(EventType.CardCollect) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    /// <summary>Raised when the state or the season changes.</summary>
    public event Action? OnEventStateChange;

    /// <summary>Raised when cards are drawn, duplicates included, and when some lose their mark as new.</summary>
    public event Action? OnNewCardInfoChange;

    public static CardCollectDataMgr Instance => Stage.Current.Get<CardCollectDataMgr>();

    public CardCollectEventConfigSO eventConfig { get; private set; } = Configs.Get<CardCollectEventConfigSO>();

    /// <summary>The set of the latest season. Before any season it is the first set, so that a page always has something to show.</summary>
    public CardSetInfoSO cardSetInfo
    {
        get => field ?? Configs.Get<CardSetInfoSO>(eventConfig.cardSetInfos[0]);
        private set;
    }

    public static CardSetUIInfoSO CardUIInfoSO => CardSetUIInfoSO.Load(Instance.cardSetInfo.seasonID);
    public static CardSetThemeSO ThemeSO => Configs.Get<CardSetThemeSO>(Instance.eventConfig.cardSetThemeSO);
    public static ECardCollectEventState EventState => Record.state;

    /// <summary>True while cards can be collected or the full album is still shown.</summary>
    public static bool EventActive => Record.IsRunning && !Instance.isSetMissing;

    /// <summary>The running season; -1 for none.</summary>
    public static int SeasonID => Record.seasonID;

    /// <summary>The season whose cards and frames the running season uses; -1 for none.</summary>
    public static int SetID => SeasonID > 0 && EventActive ? Instance.cardSetInfo.seasonID : -1;

    /// <summary>The index into whatever differs between the rounds: 0 during the first, else 1.</summary>
    public static int Round => EventState == ECardCollectEventState.Round1 ? 0 : 1;
    public static int[][] OwnedCards => Record.ownedCards;
    public static int OwnedStars => Record.ownedStars;

    /// <summary>The cards drawn in this round, duplicates included.</summary>
    public static int CardCount => Record.drawCount;
    public static int SetsCompleted => Record.setsCompleted;
    public static int CollectionCompleted => Record.collectionCompleted;

    private static CardCollectRecord Record => Instance.eventData;

    public static int DeckThemeColor(int deckID) => CardUIInfoSO.deckThemeColor[deckID];

    /// <summary>The number of different cards owned of a deck.</summary>
    public static int CollectCount(int deckID) => OwnedCards[deckID].Count(copies => copies > 0);

    /// <summary>The copies owned of each star level.</summary>
    public static int[] CardCountByStars() => [.. Instance.cardSetInfo.CardsByStarLevel().Select(cards => cards.Sum(Record.CopiesOf))];

    public static bool CheckNewCard(int deckID, int cardDeckID) => Record.newCardFlag[deckID][cardDeckID + 1];

    public static bool CheckNewCardDeck(int deckID) => Record.newCardFlag[deckID][0];

    /// <summary>True when an album has given this avatar frame.</summary>
    public static bool CheckFrameOwned(int frameID) => Record.ownedFrameList.Contains(frameID);

    public static void ClearNewCardFlag(int deckID)
    {
        Array.Clear(Record.newCardFlag[deckID]);
        Instance.OnNewCardInfoChange?.Invoke();
    }

    /// <summary>For developers: one copy of every card.</summary>
    public static void FullCollectTest()
    {
        foreach (int[] deck in OwnedCards)
            Array.Fill(deck, 1);
        Instance.OnNewCardInfoChange?.Invoke();
    }

    public void Initialize(CardCollectEventConfigSO config)
    {
        eventConfig = config;
        isSetMissing = false;
        LoadEventData();
        if (eventData.seasonID > 0 && eventData.seasonID <= config.tooOldSeason)
            CloseSeason();
        RequestSeasons();
        if (eventData.IsRunning)
            CardPoolInit();
    }

    /// <summary>Takes the season's set, and fills the pools with the cards that can still be drawn.</summary>
    public void CardPoolInit()
    {
        Stage.Current.Log.Info($"CardPoolInit_Season{eventData.seasonID}");
        var set = eventConfig.FindSet(eventData.seasonID);
        isSetMissing = set is null;
        if (set is null)
        {
            Stage.Current.Log.Error("SeasonID Error!");
            return;
        }
        cardSetInfo = set;
        cardPools =
        [
            .. set.CardsByStarLevel().Select((cards, level) => new CardPool(cards, eventConfig.cardsInPoolCount[level], eventData)),
        ];
    }

    public void OnLevelFirstSuccess()
    {
        if (!eventData.IsCollecting)
            return;
        eventData.season_totlevel++;
        SaveEventData();
    }

    private void RequestSeasons() => DeviceBridge.Try(() => RemoteDataSdk.GetEventStatus(OnGetRemoteEventData, null));
}
