namespace Gemvault.Events;

/// <summary>A deck's emblem, 200 wide, with its name below.</summary>
public sealed class CardDeckDisplayer : Node
{
    public CardDeckDisplayer() => Children.Add([deckMainImage, deckNameText]);

    public Sprite deckMainImage { get; } = new();

    public Label deckNameText { get; } =
        new()
        {
            Y = -130,
            FontSize = 34,
            MaxWidth = 262,
            MaxHeight = 68,
            Wraps = true,
        };

    /// <summary>The style of the name on a dark ground; by default it has the deck's ink.</summary>
    public TextStyle? NameStyle { get; init; }

    public void UpdateDisplay(int deckID)
    {
        var season = CardCollectDataMgr.CardUIInfoSO;
        deckMainImage.Picture = season.deckImage[deckID];
        deckNameText.Key = season.DeckNameKey(deckID);
        deckNameText.Style = NameStyle ?? CardCollectDataMgr.ThemeSO.Ink(CardCollectDataMgr.DeckThemeColor(deckID));
    }
}
