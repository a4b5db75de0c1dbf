// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The weekly league's banner below the win popup.</summary>
public sealed class WeeklyLeaderBottomCom : Node
{
    public void ShowMe() { }
}
