/*
 * Ties the cave challenge to the home screen and the popup system. Register hands over factories
 * under the names below, and must run before a page is opened by name; ShowTrack is the way to
 * open the track, as it also passes on the outcome.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Registers the cave challenge with its popups.</summary>
public static class CaveVenturePages
{
    /// <summary>
    /// These names serve both to register and to open a page, so both sides must use the same
    /// constant.
    /// </summary>
    public const string Invitation = "CaveVentureNewEventPopup";
    public const string Gathering = "CaveVentureStartDetailPopup";
    public const string Track = "CaveVentureMainPopup";
    public const string Settlement = "CaveVentureSettlePopup";
    public const string Rules = "CaveVentureDetailInfoPopup";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.CaveVenture, () => new CaveVentureEvent());
        PopupPages.Instance.Register(Invitation, () => new CaveVentureNewEventPopup());
        PopupPages.Instance.Register(Gathering, () => new CaveVentureStartDetailPopup());
        PopupPages.Instance.Register(Track, () => new CaveVentureMainPopup());
        PopupPages.Instance.Register(Settlement, () => new CaveVentureSettlePopup());
        PopupPages.Instance.Register(Rules, () => new CaveVentureDetailInfoPopup());
    }

    /// <summary>Opens the track for a run that goes on, or for one that is lost.</summary>
    public static void ShowTrack(bool winFlag, bool jumpTo = false)
    {
        // Returns without waiting for the page, so callers can't rely on the track being open
        // afterwards.
        Flow.Run(Open());

        async Flow Open()
        {
            // Init has to wait until the page is open. If the result is not the track page,
            // nothing is played.
            if (await PopupManager.ShowPopPageAsync(Track, jumpTo) is CaveVentureMainPopup track)
                track.Init(winFlag);
        }
    }
}
