// Stub: registers nothing yet.

namespace Gemvault.DeveloperTools;

/// <summary>Registers the popups of the developer tools.</summary>
public static class DeveloperToolsPages
{
    public static void Register() { }
}
