/*
 * Brings the card album of a prepared player to the screen, one state per public method. Open
 * writes the player's progress first and loads the home screen after it, so that the screen starts
 * from that progress; TurnToAlbum then switches to the album page. Show adds a popup to this, and
 * Click taps a button in a state that another method has left. The waits decide which moment of an
 * animation stays on the screen.
 */
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the card album.</summary>
public static class Album
{
    /// <summary>
    /// Loads no player and starts no season, so what appears depends on the player that
    /// SampleHome.Open finds: a new one, or the one loaded before.
    /// </summary>
    public static void Locked(Driver driver)
    {
        SampleHome.Open(driver);
        TurnToAlbum(driver);
    }

    public static void Page(Driver driver) => Open(driver, season: 1);

    public static void Second(Driver driver)
    {
        Open(driver, season: 2);
        driver.Tap("AlbumReward");
        driver.Seconds(0.4f);
    }

    public static void FrameTip(Driver driver) => Click(driver, Page, "AlbumHint");

    public static void Full(Driver driver)
    {
        Open(driver);
        CardCollectDataMgr.FullCollectTest();
        driver.Step();
    }

    public static void Deck(Driver driver)
    {
        Open(driver);
        CardCollectPageManager.ShowDeckViewPopup(12);
        driver.Seconds(0.6f);
    }

    public static void CardsTip(Driver driver) => Click(driver, Deck, "CardsHint");

    public static void RewardTip(Driver driver) => Click(driver, Deck, "RewardHint");

    public static void Card(Driver driver) => Click(driver, Deck, "Card8");

    public static void MissingCard(Driver driver) => Click(driver, Deck, "Card1");

    public static void Rules(Driver driver) => Show(driver, CardCollectPages.Rules, 3.5f);

    public static void Start(Driver driver) => Show(driver, CardCollectPages.Start);

    public static void End(Driver driver) => Show(driver, CardCollectPages.End);

    public static void Frame(Driver driver) => Show(driver, CardCollectPages.NewFrame);

    public static void Chests(Driver driver) => Show(driver, CardCollectPages.StarChests);

    public static void ChestTip(Driver driver) => Click(driver, Chests, "Chest1");

    public static void Chest(Driver driver)
    {
        Chests(driver);
        driver.Tap("Open2");
        driver.Seconds(2.2f);
    }

    public static void Pack(Driver driver)
    {
        Open(driver);
        string[] cards = ["015139", "014079", "014127", "013057", "013075", "012034"];
        // The pack is queued before its popup is shown. The flag beside a card is true at
        // positions 0, 1 and 3, so here for 015139, 014079 and 013057.
        CardCollectDataMgr.PackQueue.Enqueue(new(4, [.. cards.Select((id, i) => (CardInfo.Parse(id), i is 0 or 1 or 3))]));
        PopupManager.Show(CardCollectPages.Pack);
        driver.Seconds(1.2f);
    }

    public static void Cards(Driver driver)
    {
        Pack(driver);
        driver.Tap(System.Numerics.Vector2.Zero);
        driver.Seconds(4.6f);
    }

    public static void Complete(Driver driver)
    {
        Open(driver);
        CardCollectDataMgr.FullCollectTest();
        CardCollectDataMgr.Instance.DeckCompleteCheck();
        PopupManager.Show(CardCollectPages.DeckComplete);
        driver.Seconds(2.3f);
    }

    public static void Prize(Driver driver)
    {
        Open(driver);
        // The last two arguments are a start and a count: entries 1 to DeckCount become true and
        // entry 0 keeps its value. The array needs at least DeckCount + 1 entries, or Fill throws.
        Array.Fill(CardCollectDataMgr.Instance.eventData.finishedDeck, true, 1, CardInfo.DeckCount);
        CardCollectPages.ClaimAlbumReward();
        driver.Seconds(2.5f);
    }

    private static void Click(Driver driver, Action<Driver> open, string button)
    {
        open(driver);
        driver.Tap(button);
        driver.Seconds(0.6f);
    }

    private static void Show(Driver driver, string page, float seconds = 1)
    {
        Open(driver);
        PopupManager.Show(page);
        driver.Seconds(seconds);
    }

    private static void Open(Driver driver, int season = 1)
    {
        EventPlayer.LoadAtLevel(60);
        var album = CardSeason.Start(season);
        foreach (var card in CardCollectDataMgr.CardUIInfoSO.cardFullID.Select(CardInfo.Parse))
        {
            // Decks 0 and 2 get all their cards, the others a fixed pattern with gaps that is the
            // same on every run. In deck 12 the limit is 3 + 0 + 5 = 8: cardDeckID 1 gives 17 % 9
            // = 8 and is left out, cardDeckID 8 gives 52 % 9 = 7 and is added.
            if (card.deckID is 0 or 2 || (card.cardDeckID * 5 + card.deckID) % 9 < 3 + card.deckID * 3 % 4 + card.deckID / 12 * 5)
                album.AddCard(card);
        }
        foreach (int deckID in new[] { 0, 2, 3, 5, 6, 7, 8 })
            CardCollectDataMgr.ClearNewCardFlag(deckID);
        album.finishedDeck[1] = true;
        album.finishedDeck[3] = true;
        album.drawCount = CardCollectDataMgr.CardCountByStars().Sum();
        album.ownedStars = 264;
        SampleHome.Open(driver);
        TurnToAlbum(driver);
    }

    private static void TurnToAlbum(Driver driver)
    {
        driver.Find<BottomBannerDisplayer>()!.SetPage(PageManager.AlbumPage, quickFlag: true);
        driver.Seconds(1);
    }
}
