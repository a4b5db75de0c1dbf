// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the daily bonus.</summary>
public static class DailyBonusPages
{
    public static void Register() { }
}
