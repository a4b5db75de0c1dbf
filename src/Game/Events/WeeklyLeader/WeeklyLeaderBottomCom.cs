// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The strip of the weekly league below a won level.</summary>
public sealed class WeeklyLeaderBottomCom : Node
{
    public void ShowMe() { }
}
