using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The page of the card album.</summary>
public sealed class CardCollectPageManager : Node
{
    public CardCollectPageManager() => Children.Add(new QuietPage("Home_Cards_Tab", "ui/icon_album", Hue.Purple));

    public void UpdateDisplay() { }
    public void EnterPage() { }
}
