// Stub: registers nothing yet.

namespace Gemvault.Restoration;

/// <summary>Registers the popups and reward templates of the story chapters.</summary>
public static class ChapterPages
{
    public static void Register() { }
}
