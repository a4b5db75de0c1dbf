/*
 * Ties the event type and the two popup names to what they open. Register hands over factories, so
 * it builds no page itself, and it has to run before a popup is asked for by these names.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Registers the super rainbow with its popups.</summary>
public static class SuperRainbowPages
{
    public const string Main = "SuperRainbowMainPopup";
    public const string Rules = "SuperRainbowDetailInfoPopup";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.SuperRainbow, () => new SuperRainbowEvent());
        PopupPages.Instance.Register(Main, () => new SuperRainbowMainPopup());
        PopupPages.Instance.Register(Rules, () => new SuperRainbowDetailInfoPopup());
    }
}
