// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the season pass.</summary>
public static class BattlePassPages
{
    public static void Register() { }
}
