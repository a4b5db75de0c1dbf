namespace Gemvault.Events;

/// <summary>The page of the card album.</summary>
public sealed class CardCollectPageManager : Node
{
    public void UpdateDisplay() { }
    public void EnterPage() { }
}
