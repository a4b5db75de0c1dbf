namespace Gemvault.Events;

/// <summary>
/// A live event or offer on the home screen. It is created anew with each home scene, so whatever must last is in its
/// <see cref="EventModel{TRecord}"/>. Register it in <see cref="HomeEvents"/>.
/// </summary>
public abstract class EventBase : Node
{
    public EventType EventID { get; internal set; }

    /// <summary>It has a first popup to show at this arrival.</summary>
    public bool bNeedShowFirstPopup { get; protected set; }

    /// <summary>It has a settlement to show at this arrival.</summary>
    public bool bNeedShowSettle { get; protected set; }

    public bool bNeedAwaitPopup => bNeedShowFirstPopup || bNeedShowSettle;

    /// <summary>Decides whether it is available now, and sets its flags for this arrival.</summary>
    public abstract bool ActiveCheck();

    /// <summary>Adds its home button to the parent. Called only when it is available.</summary>
    public abstract void ShowMe(Node parent);

    /// <summary>Its arrival work, such as flying tokens, side by side with the other events'. Called even if it is unavailable.</summary>
    public virtual Flow OnSceneStart(CancellationToken cancellation) => Flow.Done;

    /// <summary>Its popups, after the arrival work of all events, one event at a time. Called even if it is unavailable.</summary>
    public virtual Flow StartCallback() => Flow.Done;

    /// <summary>Shows the tutorial for its button if one is due, and returns whether it did.</summary>
    public virtual bool ShowIconGuide() => false;

    /// <summary>Writes its model's record.</summary>
    public abstract void SaveEventData();
}
