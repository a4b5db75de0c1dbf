// Stub: registers nothing yet.

namespace Gemvault.Events;

/// <summary>Registers the popups and reward templates of the super rainbow.</summary>
public static class SuperRainbowPages
{
    public static void Register() { }
}
