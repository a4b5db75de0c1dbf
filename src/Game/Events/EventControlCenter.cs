// Stub: starts no events yet.

namespace Gemvault.Events;

/// <summary>Starts the live events each time the player arrives at the home screen.</summary>
public sealed class EventControlCenter
{
    /// <summary>True when an event has a popup to show that others must wait for.</summary>
    public bool BNeedAwaitPopup => false;

    /// <summary>Cancels the events' home screen flows when the player leaves for a level.</summary>
    public CancellationTokenSource EventCancellation { get; private set; } = new();

    public void EventInit() => EventCancellation = new();

    public Flow EventStartCheck(bool needWait) => Flow.Done;

    public Flow EventStartCallback() => Flow.Done;
}
