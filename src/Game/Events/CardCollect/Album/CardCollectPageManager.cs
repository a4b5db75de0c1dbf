/*
 * Switches between two trees built once in the constructor: the deck list under its header, and a
 * closed album with a text that gives the reason. While the page is shown it listens for page
 * changes, event changes and new cards, and it redraws from CardCollectDataMgr each time.
 * UpdateDisplay does the full redraw, while UpdateDisplayLite refreshes only counts and marks and
 * relies on an earlier full one. A click on a deck stores its id for CardDeckViewPopup and opens
 * that popup.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The home screen's album page: the fifteen decks of the running season, or else why there are none.</summary>
public sealed class CardCollectPageManager : Node
{
    private const float TabsHeight = 190;

    private readonly PageBackground contentBG2 = new(Hue.Purple);
    private readonly AlbumHeader topArea = new();
    private readonly MainPageCardDeckButton[] cardDeckButtons;
    /// <summary>
    /// One label for each star level, index 0 being one star. ShowCounts pairs them by position
    /// with CardCountByStars, so both must keep the same order.
    /// </summary>
    private readonly LightText[] cardCountSub = [.. Enumerable.Range(0, CardInfo.StarLevels).Select(_ => new LightText(32) { Y = -34 })];
    private readonly Sprite countPlate = new() { Size = new(1000, 132) };
    private readonly LightText eventLockText = new(52, null, Hue.Purple)
    {
        Y = -300,
        MaxWidth = 820,
        Wraps = true,
    };
    private readonly Node eventActiveRoot;
    private readonly Node eventLockRoot;

    public CardCollectPageManager()
    {
        // The buttons are made without a deck; UpdateDisplay gives each one the id equal to its
        // index. They must exist before DeckList runs, which puts them in the grid.
        cardDeckButtons =
        [
            .. Enumerable.Range(0, CardInfo.DeckCount).Select(_ => new MainPageCardDeckButton { ClickEvent = ShowDeckViewPopup }),
        ];
        eventActiveRoot = new Node
        {
            Fill = Vector2.Zero,
            IsActive = false,
            Children = { DeckList(), topArea },
        };
        eventLockRoot = ClosedAlbum();
        Children.Add([contentBG2, eventActiveRoot, eventLockRoot]);
        // Ties the handlers to the time on screen, so a hidden page neither redraws nor stays
        // referenced by the static page event.
        WhileShown(Subscribe, Unsubscribe);
    }

    private static CardCollectDataMgr Album => CardCollectDataMgr.Instance;

    /// <summary>
    /// The id must be stored before Show, because the popup reads it in its ShowMe.
    /// </summary>
    public static void ShowDeckViewPopup(int deckID)
    {
        CardDeckViewPopup.ShowDeckID = deckID;
        CardCollectAnalytics.CardDeckViewLog(deckID);
        PopupManager.Show(CardCollectPages.Deck);
    }

    public void InitMe() => UpdateDisplay();

    public void UpdateDisplay()
    {
        topArea.Resize();
        // Both flags come from the same property, so one tree is active and the other is not.
        eventActiveRoot.IsActive = CardCollectDataMgr.EventActive;
        eventLockRoot.IsActive = !CardCollectDataMgr.EventActive;
        if (eventLockRoot.IsActive)
        {
            // The unlock level is passed for every state, whichever key is chosen. The return then
            // keeps the season's pictures and the deck counts from being read while no event is
            // active.
            eventLockText.SetKey(LockTextOf(CardCollectDataMgr.EventState), Album.eventConfig.unlockLevel);
            return;
        }
        contentBG2.Picture = CardCollectDataMgr.CardUIInfoSO.contentBG2;
        countPlate.Picture = CardCollectDataMgr.CardUIInfoSO.contentBG1;
        topArea.ShowSeason();
        // Init sets the id, emblem and reward as well as the count, which a change of season needs
        // and UpdateDisplayLite leaves out.
        foreach (var (deckID, button) in cardDeckButtons.Index())
            button.Init(deckID, CardCollectDataMgr.CollectCount(deckID));
        ShowCounts();
    }

    /// <summary>Redraws only what new cards change.</summary>
    public void UpdateDisplayLite()
    {
        // With the event inactive the deck tree is hidden, and the switch to the closed album is
        // left to UpdateDisplay.
        if (!CardCollectDataMgr.EventActive)
            return;
        foreach (var (deckID, button) in cardDeckButtons.Index())
            button.UpdateDisplay(CardCollectDataMgr.CollectCount(deckID));
        ShowCounts();
    }

    /// <summary>Continues the tutorial that has led here.</summary>
    public void EnterPage()
    {
        // Acts only if a tutorial is already running, so an ordinary visit shows no guide. Opening
        // CardCollectDetailInfoPopup later ends it.
        if (GuideManager.IsGuiding && CardCollectDataMgr.EventActive)
            GuideManager.Instance?.ShowGuide(GuideModelKey.CardCollect, 1, topArea.infoGuide);
    }

    /// <summary>
    /// States other than the two named here, an active one included, fall to the waiting text;
    /// UpdateDisplay asks only while the event is inactive.
    /// </summary>
    private static string LockTextOf(ECardCollectEventState state) =>
        state switch
        {
            ECardCollectEventState.Lock => "CardPage_Lock_Text",
            ECardCollectEventState.NoWifi => "CardPage_NoNet_Text",
            _ => "CardPage_Wait_Text",
        };

    private void Subscribe()
    {
        Stage!.Log.Info("CardManagerEnable");
        PageManager.onChangeToCardCollect += UpdateDisplay;
        Album.OnEventStateChange += UpdateDisplay;
        Album.OnNewCardInfoChange += UpdateDisplayLite;
        // A drag uncovers the page before the pager scrolls to it.
        UpdateDisplay();
    }

    /// <summary>
    /// Mirrors Subscribe line by line; a handler added there must be removed here, or it would run
    /// twice after the page is shown again.
    /// </summary>
    private void Unsubscribe()
    {
        PageManager.onChangeToCardCollect -= UpdateDisplay;
        Album.OnEventStateChange -= UpdateDisplay;
        Album.OnNewCardInfoChange -= UpdateDisplayLite;
    }

    private void ShowCounts()
    {
        topArea.ShowProgress();
        foreach (var (label, count) in cardCountSub.Zip(CardCollectDataMgr.CardCountByStars()))
            label.Text = $"{count}";
    }

    private Scroll DeckList()
    {
        countPlate.Children.Add([
            .. cardCountSub.Select(CountOfLevel),
            new TextButton(Hue.Yellow, "CardPage_Stars_Button")
            {
                X = 292,
                Size = new(384, 104),
                Icon = "events/token_card_star",
                clickEvent = () => PopupManager.Show(CardCollectPages.StarChests),
            },
        ]);
        var decks = new GridLayout
        {
            Columns = 3,
            Spacing = new(20, 20),
            Children = { cardDeckButtons },
        };
        // The inset is half the sum of header and tabs on both ends, and the shift is half their
        // difference. With a header of 250 the inset is 220 and the shift -30, which leaves 250
        // free above and 190 below.
        return new Scroll
        {
            Fill = new(0, (AlbumHeader.VisibleHeight + TabsHeight) / 2),
            Y = (TabsHeight - AlbumHeader.VisibleHeight) / 2,
            Content = new Column
            {
                Spacing = 20,
                Padding = new(0, 24),
                Children =
                {
                    countPlate,
                    decks,
                    new Node { Height = 50 },
                },
            },
        };
    }

    /// <summary>
    /// Level index 0 stands at -420 with the picture back_1, and index 3 at -84 with back_4.
    /// </summary>
    private static Node CountOfLevel(LightText count, int starLevel) =>
        new() { X = -420 + 112 * starLevel, Children = { new Sprite($"cards/back_{starLevel + 1}") { Y = 10 }.FitInto(88), count } };

    private Node ClosedAlbum() =>
        new()
        {
            Fill = Vector2.Zero,
            Children =
            {
                Parlour.Spotlight(new(0, 170)),
                new ClosedChest(570, "chests/chest_album") { Position = new(90, 170), Rotation = -6 },
                Parlour.Conjurer(new(-230, -130), 1.15f),
                eventLockText,
                new Sprite("ui/header_bar") { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) },
                new LightText(74, "CardPage_Title")
                {
                    Anchor = new(0.5f, 1),
                    Y = -56,
                    MaxWidth = 800,
                },
            },
        };
}
