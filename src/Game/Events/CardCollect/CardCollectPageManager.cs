// Stub: shows a placeholder page.

using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The page of the card album.</summary>
public sealed class CardCollectPageManager : Node
{
    public CardCollectPageManager() =>
        Children.Add(new PlaceholderPage("CardPage_Title", "events/event_cards", "CardPage_Lock_Text", Hue.Purple));

    public void UpdateDisplay() { }

    public void EnterPage() { }
}
