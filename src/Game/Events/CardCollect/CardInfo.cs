using System.Globalization;

namespace Gemvault.Events;

/// <summary>One card of an album. Its star level, deck and place in the deck count from 0.</summary>
/// <param name="cardFullID">Six digits: set (2), stars (1), deck (2) and card (1). It names the card's text and picture.</param>
public readonly record struct CardInfo(int cardStar, int deckID, int cardDeckID, string cardFullID)
{
    public const int StarLevels = 5;
    public const int DeckCount = 15;
    public const int DeckSize = 9;

    /// <summary>Its stars, 1 to 5. A duplicate is worth as many.</summary>
    internal int Stars => cardStar + 1;

    internal bool IsGolden => Stars == StarLevels;

    public static CardInfo Parse(string id) =>
        new(id[2] - '1', int.Parse(id.AsSpan(3, 2), CultureInfo.InvariantCulture) - 1, id[5] - '1', id);
}

/// <summary>A pack that has been drawn and recorded, with its best card first.</summary>
public sealed record OpenedPack(int StarLevel, List<(CardInfo Card, bool IsNew)> Cards);
