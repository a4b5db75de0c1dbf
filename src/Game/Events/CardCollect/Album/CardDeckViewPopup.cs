/*
 * Shows the deck whose id is held in ShowDeckID, which callers set before they open the popup.
 * Each opening and each turn of the page replaces the sub-page with a new one and updates the page
 * number. The arrows change ShowDeckID itself, so the popup reopens at the deck last turned to
 * unless a caller sets another.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The album as an open book, with one deck on each page.</summary>
public sealed class CardDeckViewPopup : PopupPage
{
    private const float rootOffsetY = 12;

    private readonly Node transformRoot;
    private readonly Node pageRoot = new();
    private readonly LightText pageText = new(44);
    private CardDeckViewPopupSubPage? subPage;

    public CardDeckViewPopup()
    {
        transformRoot = new Node
        {
            Children =
            {
                new Sprite("cards/book") { Position = FromTopLeft.OfScreen(540, 980) },
                pageRoot,
                new CloseButton { Position = FromTopLeft.OfScreen(1000, 250) },
                Arrow("Previous", "ui/arrow_left", 300, PreviousPage),
                new Sprite("ui/counter")
                {
                    Position = FromTopLeft.OfScreen(540, 1812),
                    Size = new(240, 80),
                    Children = { pageText },
                },
                Arrow("Next", "ui/arrow_right", 780, NextPage),
            },
        };
        Children.Add([new Parlour(0.35f), transformRoot]);
    }

    /// <summary>The deck to show.</summary>
    public static int ShowDeckID
    {
        // The choice lives with the current stage, not in a static field, so it can be set before
        // the popup exists. It is deck 0 until someone sets it.
        get => Stage.Current.Get<Choice>().DeckID;
        set => Stage.Current.Get<Choice>().DeckID = value;
    }

    /// <summary>How far the book and the single card are raised, to leave room for a banner until the first purchase.</summary>
    internal static float RootY => UserDataManager.IsPurchasedAny ? 0 : rootOffsetY;

    public override void ShowMe()
    {
        transformRoot.Y = RootY;
        ShowDeck();
        base.ShowMe();
    }

    public void NextPage() => TurnPage(1);

    public void PreviousPage() => TurnPage(-1);

    private static IconButton Arrow(string name, string icon, float x, Action click) =>
        new(icon, Hue.Yellow)
        {
            Name = name,
            Size = new(144, 130),
            Position = FromTopLeft.OfScreen(x, 1812),
            clickEvent = click,
        };

    private void TurnPage(int direction)
    {
        // Wraps at both ends. DeckCount is added because % keeps the sign in C#: with fifteen
        // decks, going back from 0 gives (0 - 1 + 15) % 15 = 14.
        ShowDeckID = (ShowDeckID + direction + CardInfo.DeckCount) % CardInfo.DeckCount;
        CardCollectAnalytics.CardDeckViewLog(ShowDeckID);
        // The animation must run on the page that ShowDeck has just made, as the old one is
        // destroyed.
        ShowDeck().TurnIn(direction);
    }

    private CardDeckViewPopupSubPage ShowDeck()
    {
        // Null only on the first call; later the old page has to leave before its successor takes
        // the same place.
        subPage?.Destroy();
        subPage = new CardDeckViewPopupSubPage();
        pageRoot.Children.Add(subPage);
        subPage.ShowMe(ShowDeckID);
        pageText.Text = $"{ShowDeckID + 1}/{CardInfo.DeckCount}";
        return subPage;
    }

    private sealed class Choice
    {
        public int DeckID;
    }
}
