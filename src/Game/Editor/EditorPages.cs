// Stub: registers nothing yet.

namespace Gemvault.Editor;

/// <summary>Registers the scenes and popups of the level editor.</summary>
public static class EditorPages
{
    public static void Register() { }
}
