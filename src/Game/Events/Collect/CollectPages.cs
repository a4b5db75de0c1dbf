using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Registers the collect event with its popups.</summary>
public static class CollectPages
{
    public const string Trail = "CollectEventMainPopup";
    public const string Invitation = "CollectNewEventPopup";

    /// <summary>The popup that stands for the event: the invitation until the run has a piece.</summary>
    public static string Current => CollectDataMgr.Instance.Progress > 0 ? Trail : Invitation;

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.Collect, () => new CollectEvent());
        PopupPages.Instance.Register(Trail, () => new CollectEventMainPopup());
        PopupPages.Instance.Register(Invitation, () => new CollectNewEventPopup());
    }
}
