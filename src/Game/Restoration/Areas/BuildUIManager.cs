// Stub: the screen never opens.

namespace Gemvault.Restoration;

/// <summary>The screen on which buildings are restored.</summary>
public sealed class BuildUIManager : Node
{
    /// <summary>True when players can use this screen.</summary>
    public static bool IsOpen => false;

    /// <summary>The number of purchases whose animation has not reached the progress bar yet.</summary>
    public static int BuildingCount => 0;

    public Flow ShowMe(int buttonID = 0) => Flow.Done;

    public Flow HideMe() => Flow.Done;
}
