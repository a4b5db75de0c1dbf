// Stub: the screen never opens.

namespace Gemvault.Restoration;

/// <summary>The screen on which buildings are restored.</summary>
public sealed class BuildUIManager : Node
{
    /// <summary>The screen is open to players.</summary>
    public static bool IsOpen => false;

    /// <summary>Purchases that are still on their way to the progress bar.</summary>
    public static int BuildingCount => 0;

    public Flow ShowMe(int buttonID = 0) => Flow.Done;

    public Flow HideMe() => Flow.Done;
}
