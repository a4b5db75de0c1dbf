// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the weekly league.</summary>
public static class WeeklyLeaderPages
{
    public static void Register() { }
}
