// Stub: registers nothing yet.

namespace Gemvault.Restoration;

/// <summary>Registers the popups and reward templates of the home areas.</summary>
public static class AreaPages
{
    public static void Register() { }
}
