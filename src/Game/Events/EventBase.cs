// Stub: has only the members that the home screen calls.

namespace Gemvault.Events;

/// <summary>The base class of live events and offers, as the home screen uses them.</summary>
public abstract class EventBase
{
    /// <summary>True while it runs for this player.</summary>
    public virtual bool ActiveCheck() => false;

    /// <summary>Runs each time the player arrives at the home screen.</summary>
    public virtual Flow OnSceneStart(CancellationToken cancellation) => Flow.Done;
}
