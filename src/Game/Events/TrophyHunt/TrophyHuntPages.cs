// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the trophy hunt.</summary>
public static class TrophyHuntPages
{
    public static void Register() { }
}
