// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>Shows the duel's two players on the loading screen.</summary>
public sealed class OneToOneLoadDisplayer : Node
{
    public void ShowMe() { }
}
