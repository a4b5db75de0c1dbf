// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the kart race.</summary>
public static class KartRacePages
{
    public static void Register() { }
}
