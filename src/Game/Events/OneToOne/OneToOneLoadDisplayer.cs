// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The two players of the duel, while a level loads.</summary>
public sealed class OneToOneLoadDisplayer : Node
{
    public void ShowMe() { }
}
