/*
 * Lays out nine card buttons in a grid, with the deck's emblem and title above and a progress
 * banner below. ShowMe must run first: it colours the page with the deck's theme, fills the cards
 * and remembers their ids, which ViewCard needs later. It also marks the deck's new cards as seen.
 * TurnIn is a separate step for a turned page, so a page opened directly appears without it.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>One page of the album's book: a deck's nine cards, its progress and its reward.</summary>
public sealed class CardDeckViewPopupSubPage : Node
{
    private const int Columns = 3;
    private const float CardScale = 1.2f;

    private readonly Sprite bgImage = new("cards/book_page") { Position = FromTopLeft.OfScreen(545, 963) };
    private readonly Sprite emblem = new() { Position = FromTopLeft.OfScreen(540, 124), UniformScale = 0.88f };
    private readonly Ribbon labelImage = new(Hue.Blue) { Position = FromTopLeft.OfScreen(540, 268) };
    private readonly Sprite bannerImage = new() { Position = FromTopLeft.OfScreen(547, 1536), Size = new(780, 132) };
    private readonly CardDeckProgressBar progressBar = new(new(480, 56), 104, 22) { X = 58 };
    private readonly CardViewUnit[] cardViewUnits =
    [
        .. Enumerable.Range(0, CardInfo.DeckSize).Select(_ => new CardViewUnit { UniformScale = CardScale }),
    ];
    private readonly SimpleButton hintLRoot = new()
    {
        Name = "CardsHint",
        X = -316,
        Size = new(120, 120),
    };
    /// <summary>
    /// Has no picture of its own and lies over the progress bar's reward: the bar is at 58 and its
    /// reward at (480 + 22) / 2 = 251 within it, so at 309.
    /// </summary>
    private readonly SimpleButton hintRRoot = new()
    {
        Name = "RewardHint",
        X = 310,
        Size = new(120, 120),
    };
    /// <summary>
    /// The ids of the shown deck by position, empty until ShowMe.
    /// </summary>
    private string[] cardFullID = [];

    public CardDeckViewPopupSubPage()
    {
        hintLRoot.clickEvent = ShowHintL;
        hintLRoot.Children.Add(new Sprite("events/event_cards").FitInto(108));
        hintRRoot.clickEvent = ShowHintR;
        bannerImage.Children.Add([progressBar, hintLRoot, hintRRoot]);
        Children.Add([bgImage, emblem, labelImage, .. cardViewUnits.Select(CardButton), bannerImage]);
    }

    public void ShowMe(int deckID)
    {
        var season = CardCollectDataMgr.CardUIInfoSO;
        var theme = CardCollectDataMgr.ThemeSO;
        int color = CardCollectDataMgr.DeckThemeColor(deckID);
        bgImage.Tint = theme.colors[color];
        emblem.Picture = season.deckImage[deckID];
        theme.Paint(labelImage, color);
        labelImage.Title.Key = season.DeckNameKey(deckID);
        bannerImage.Picture = theme.bannerSprites[color];
        progressBar.completeImage.Picture = theme.completeSprites[color];
        progressBar.completeText.Style = theme.Ink(color);

        // The season lists its cards deck by deck, so deck 2 takes entries 18 to 26.
        cardFullID = [.. season.cardFullID.Skip(deckID * CardInfo.DeckSize).Take(CardInfo.DeckSize)];
        foreach (var (view, id) in cardViewUnits.Zip(cardFullID))
            view.ShowMe(CardInfo.Parse(id), CardShowMode.Album);
        progressBar.Init(deckID, CardCollectDataMgr.CollectCount(deckID));
        // The hint goes when the deck is complete, as the bar then hides the reward and shows the
        // tick.
        hintRRoot.IsActive = CardCollectDataMgr.CollectCount(deckID) < CardInfo.DeckSize;
        // Must come after the cards and their "new" marks are drawn, since CardViewUnit reads the
        // flag in its ShowMe; cleared earlier, no mark would appear.
        CardCollectDataMgr.ClearNewCardFlag(deckID);
    }

    /// <summary>Turns the cards over column by column: from the right for the next page (1), else from the left (-1).</summary>
    public void TurnIn(int direction)
    {
        emblem.PunchScale(0.15f, 0.3f, 4);
        foreach (var (index, card) in cardViewUnits.Index())
        {
            // The delay depends on the column alone. For the next page, index 2 has order 0 and
            // starts at once, while index 0 has order 2 and waits 0.08 seconds.
            int order = direction > 0 ? Columns - 1 - index % Columns : index % Columns;
            // Zero width at full height makes the card look edge-on, so growing to full scale
            // reads as a turn.
            card.Scale = new(0, CardScale);
            card.ScaleTo(CardScale, 0.2f).Ease(Ease.OutBack).Delay(order * 0.04f);
        }
    }

    /// <summary>
    /// Takes the position within the deck, from 0 to 8, not a card's full id. The full id must be
    /// stored before Show, as CardViewPopup reads it when it opens.
    /// </summary>
    public void ViewCard(int cardID)
    {
        CardViewPopup.ShowCardFullID = cardFullID[cardID];
        PopupManager.Show(CardCollectPages.Card, overlap: true);
    }

    public void ShowHintL() => PopupManager.ShowBattlePassTip(Hint(hintLRoot, -150, "CardDeckViewPopup_Cards_Text"));

    public void ShowHintR() =>
        PopupManager.ShowBattlePassTip(Hint(hintRRoot, 160, "CardDeckViewPopup_Reward_Text") with { isBattlePassAdvance = true });

    private static CommonTipParams Hint(Node clicked, float offsetX, string key) =>
        CardTips.At(clicked, CommonTipDir.Down, new(offsetX, 60)) with
        {
            context = LocalizationUtil.GetTextTableString(key),
        };

    /// <summary>
    /// Fills the grid row by row: index 4 is column 1 of row 1, at 547, 914 from the top left. The
    /// button is as large as the scaled card, 240 x 288.
    /// </summary>
    private SimpleButton CardButton(CardViewUnit card, int index) =>
        new()
        {
            Name = $"Card{index}",
            Size = card.Size * CardScale,
            Position = FromTopLeft.OfScreen(275 + 272 * (index % Columns), 556 + 358 * (index / Columns)),
            clickEvent = () => ViewCard(index),
            Children = { card },
        };
}
