// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The strip of the duel below the start of a level.</summary>
public sealed class OneToOneEventBottomCom : Node
{
    public void ShowMe() { }
}
