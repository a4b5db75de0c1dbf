// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the champions league.</summary>
public static class ChampionsLeaguePages
{
    public static void Register() { }
}
