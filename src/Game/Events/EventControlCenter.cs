// Stub: starts no events yet.

namespace Gemvault.Events;

/// <summary>Lets every live event do its part when the player comes home.</summary>
public sealed class EventControlCenter
{
    /// <summary>True when an event has a popup to show that others must wait for.</summary>
    public bool BNeedAwaitPopup => false;

    /// <summary>Ends all that the events do on this arrival; cancelled when the player leaves for a level.</summary>
    public CancellationTokenSource EventCancellation { get; private set; } = new();

    public void EventInit() => EventCancellation = new();

    public Flow EventStartCheck(bool needWait) => Flow.Done;

    public Flow EventStartCallback() => Flow.Done;
}
