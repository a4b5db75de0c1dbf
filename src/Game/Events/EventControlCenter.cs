using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Runs the events' steps of an arrival at home. An event that throws is logged, and the others go on.</summary>
public sealed class EventControlCenter : Node
{
    private const float StartInterval = 0.1f;

    private readonly EventOrder order = Configs.Get<EventOrder>();
    private readonly List<EventBase> events = [];

    public EventControlCenter()
    {
        Stage.Current.Set(this);
        foreach (var type in order.events)
            Safely.Run(() => Create(type));
    }

    public static EventControlCenter? Instance => Stage.Current.Find<EventControlCenter>();

    /// <summary>True when an event has a first popup or a settlement to show at this arrival.</summary>
    public bool BNeedAwaitPopup { get; private set; }

    /// <summary>Cancels the events' home screen flows when the player leaves for a level.</summary>
    public CancellationTokenSource EventCancellation { get; private set; } = new();

    /// <summary>An event's home object; null outside the home scene.</summary>
    public static T? Get<T>()
        where T : EventBase => Instance?.events.OfType<T>().FirstOrDefault();

    /// <summary>Shows the buttons of the available events.</summary>
    public void EventInit()
    {
        BNeedAwaitPopup = false;
        EventCancellation = new();
        foreach (var liveEvent in events)
            Safely.Run(() => ShowIfActive(liveEvent));
    }

    /// <summary>Runs the events' arrival work. With <paramref name="needWait"/>, input is locked until all of it is done.</summary>
    public async Flow EventStartCheck(bool needWait)
    {
        using var touchLock = needWait ? new TouchLock() : null;
        // What runs alone is presented on the home page, which the player must not leave in the intervals before it.
        var lastAlone = events.FindLast(RunsAlone);
        using var pageLock = lastAlone is null ? null : new TouchLock();
        List<Flow> pending = [];
        // The cave's arrival work has already run, before anything else was shown.
        foreach (var liveEvent in events.Where(liveEvent => liveEvent.EventID != EventType.CaveVenture))
        {
            var work = Safely.Await(() => liveEvent.OnSceneStart(EventCancellation.Token));
            if (RunsAlone(liveEvent))
            {
                await work;
                if (liveEvent == lastAlone)
                    pageLock?.Dispose();
                continue;
            }
            pending.Add(work);
            await Flow.Delay(StartInterval);
        }
        await Flow.All(pending);
    }

    /// <summary>Lets each event show its popups, and then shows at most one tutorial for an event's button.</summary>
    public async Flow EventStartCallback()
    {
        foreach (var liveEvent in events)
        {
            await Safely.Await(liveEvent.StartCallback);
            if (EventCancellation.IsCancellationRequested)
                return;
        }
        // The lock would swallow a click that has already begun.
        await Flow.Until(() => !ButtonBase.IsPressed);
        using (ButtonBase.Hold())
            await Flow.Frame();
        if (EventCancellation.IsCancellationRequested || !events.Exists(ShowIconGuide))
            return;
        HomeSceneUIManager.CardCollectDelayCheck = true;
        Stage!.Log.Info("SetDelayCheck------------------------------");
    }

    private static bool RunsAlone(EventBase liveEvent) =>
        liveEvent.EventID == EventType.Collect
        || liveEvent.EventID == EventType.SuperRainbow && SuperRainbowDataMgr.Instance.needShowUnlockSuperRainbow;

    private static bool ShowIconGuide(EventBase liveEvent)
    {
        bool isShown = false;
        Safely.Run(() => isShown = liveEvent.ShowIconGuide());
        return isShown;
    }

    private void Create(EventType type)
    {
        if (HomeEvents.Instance.Make(type) is not { } liveEvent)
            return;
        events.Add(liveEvent);
        Children.Add(liveEvent);
    }

    private void ShowIfActive(EventBase liveEvent)
    {
        if (!liveEvent.ActiveCheck())
            return;
        liveEvent.ShowMe(ButtonParent(liveEvent.EventID));
        BNeedAwaitPopup |= liveEvent.bNeedAwaitPopup;
    }

    private Node ButtonParent(EventType type)
    {
        var home = HomeSceneUIManager.Instance!;
        if (order.leftColumn.Contains(type))
            return home.homeBtnsLayoutGroups[0];
        return order.rightColumn.Contains(type) ? home.homeBtnsLayoutGroups[1] : home.EventBarRoot;
    }
}
