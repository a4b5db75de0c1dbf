using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>An offer on the home screen. Only its record outlives the home scene, and every check reads that anew.</summary>
public abstract class OfferEvent<TRecord>(EventType type) : EventBase
    where TRecord : EventRecord, new()
{
    private readonly Storage storage = new(type);

    public TRecord eventData
    {
        get => storage.eventData;
        protected set => storage.Replace(value);
    }

    /// <summary>Its popup is due at this arrival. The offers ask each other, so that only one of them shows.</summary>
    public bool BNeedShowFirstPopup => bNeedShowFirstPopup;

    protected static Clock Clock => Engine.Stage.Current.Clock;

    /// <summary>Its home button, once it has one.</summary>
    internal OfferButton? displayer { get; private set; }

    public override void SaveEventData() => storage.SaveEventData();

    /// <summary>The local date of a time in unix seconds.</summary>
    protected static DateOnly DateOf(long time) => DateOnly.FromDateTime(Clock.ToLocal(time));

    /// <summary>Shows a popup in its turn if it is due and no tutorial is running.</summary>
    protected static Flow ShowIf(bool isDue, string popup) => isDue && !GuideManager.IsGuiding ? PopupManager.ShowInTurn(popup) : Flow.Done;

    /// <summary>Reads the record; false if there is no readable one.</summary>
    protected bool LoadEventData() => storage.Load();

    protected void AddButton(Node parent, OfferButton button)
    {
        button.Name = $"{EventID}Button";
        displayer = button;
        parent.Children.Add(button);
        // The starter offer has the first turn, so that the others can give way to it, but the last button.
        StarterBundleEvent.Instance?.displayer?.BringToFront();
    }

    private sealed class Storage(EventType type) : EventModel<TRecord>(type)
    {
        public bool Load() => LoadEventData();

        public void Replace(TRecord record) => eventData = record;
    }
}
