// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The strip of the race below the start of a level.</summary>
public sealed class KartRaceBottomCom : Node
{
    public void ShowMe() { }
}
