// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the card album.</summary>
public static class CardCollectPages
{
    public static void Register() { }
}
