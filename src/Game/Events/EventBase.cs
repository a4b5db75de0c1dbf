// Stub: has only the members that the home screen calls.

namespace Gemvault.Events;

/// <summary>A live event or an offer as the home screen sees it.</summary>
public abstract class EventBase
{
    /// <summary>True while it runs for this player.</summary>
    public virtual bool ActiveCheck() => false;

    /// <summary>What it does when the player comes home.</summary>
    public virtual Flow OnSceneStart(CancellationToken cancellation) => Flow.Done;
}
