namespace Gemvault.Events;

/// <summary>One of the stars on a card's upper edge. It is grey while the card is missing.</summary>
public sealed class CardStar : Sprite
{
    public void UpdateDisplay(bool owned) => Picture = owned ? "cards/star_on" : "cards/star_off";
}
