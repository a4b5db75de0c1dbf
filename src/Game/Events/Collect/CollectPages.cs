// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the collect event.</summary>
public static class CollectPages
{
    public static void Register() { }
}
