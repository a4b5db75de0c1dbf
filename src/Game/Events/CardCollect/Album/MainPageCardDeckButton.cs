/*
 * Shows one deck as a button and passes its id to ClickEvent when clicked. Init binds the button
 * to a deck and must come before UpdateDisplay, which redraws only what depends on the count and
 * the new-card flag.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>A deck on the album page: its emblem and progress on a plate, which is golden once it is complete.</summary>
public sealed class MainPageCardDeckButton : SimpleButton
{
    private readonly Sprite plate = new() { Fill = Vector2.Zero, CornerScale = 0.8f };
    private readonly CardDeckDisplayer deckDisplayer = new() { Y = 72 };
    private readonly CardDeckProgressBar progressBar = new(new(172, 46), 80, 4) { Y = -122 };
    private readonly NewCardMark newCardLabel = new() { Position = new(116, 160), UniformScale = 1.15f };
    /// <summary>
    /// Holds 0 until Init, so an unbound button would act for deck 0.
    /// </summary>
    private int deckID;

    public MainPageCardDeckButton()
    {
        Size = new(320, 386);
        clickEvent = OnClick;
        deckDisplayer.deckMainImage.UniformScale = 0.94f;
        deckDisplayer.deckNameText.Y = -122;
        Children.Add([plate, deckDisplayer, progressBar, newCardLabel]);
    }

    public Action<int>? ClickEvent { get; set; }

    public void Init(int deckID, int collectCount)
    {
        this.deckID = deckID;
        Name = $"Deck{deckID}";
        deckDisplayer.UpdateDisplay(deckID);
        progressBar.Init(deckID, collectCount);
        // Comes after deckID is set, because the "new" mark is looked up by that field.
        UpdateDisplay(collectCount);
    }

    public void UpdateDisplay(int collectCount)
    {
        plate.Picture = collectCount == CardInfo.DeckSize ? "ui/panel_gold" : "ui/panel";
        newCardLabel.IsActive = CardCollectDataMgr.CheckNewCardDeck(deckID);
        progressBar.UpdateDisplay(collectCount);
    }

    /// <summary>
    /// Reads the id at the moment of the click, so Init can rebind the button without a new
    /// handler. With no ClickEvent set, nothing happens.
    /// </summary>
    public void OnClick() => ClickEvent?.Invoke(deckID);
}
