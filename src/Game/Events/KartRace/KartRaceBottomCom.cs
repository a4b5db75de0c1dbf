// Stub: shows nothing yet.

namespace Gemvault.Events;

/// <summary>The race's banner below the level start popup.</summary>
public sealed class KartRaceBottomCom : Node
{
    public void ShowMe() { }
}
