// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the cave challenge.</summary>
public static class CaveVenturePages
{
    public static void Register() { }
}
