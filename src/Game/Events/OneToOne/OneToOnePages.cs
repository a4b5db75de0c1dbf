// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the daily duel.</summary>
public static class OneToOnePages
{
    public static void Register() { }
}
