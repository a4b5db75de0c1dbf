using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Registers the popups that belong to no single event.</summary>
public static class EventPages
{
    public static void Register() =>
        PopupPages.Instance.Register(CommonEventStartWithLifeTimePopup.Id, () => new CommonEventStartWithLifeTimePopup());
}
