// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The duel's banner below the level start popup.</summary>
public sealed class OneToOneEventBottomCom : Node
{
    public void ShowMe() { }
}
