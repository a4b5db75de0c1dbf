/*
 * Ties the duel's event and pages to their registries, and hands over the start gift through a
 * popup that other code can share.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>Registers the daily duel with its popups.</summary>
public static class OneToOnePages
{
    public const string Arena = "OneToOneEventMainPopup";
    public const string Rules = "EventDetailInfoPopup";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.OneToOne, () => new OneToOneEvent());
        PopupPages.Instance.Register(Arena, () => new OneToOneEventMainPopup());
        PopupPages.Instance.Register(Rules, () => new EventDetailInfoPopup());
    }

    /// <summary>Opens the popup that hands over the gift for a start, if that is due.</summary>
    public static async Flow ShowStartReward(bool overlap)
    {
        var model = OneToOneDataMgr.Instance;
        await PopupManager.WhenIdle();
        // Tested after the wait, because the state may have changed in the meantime.
        if (!model.eventData.bIsStartRewardDue)
            return;
        // The popup reads this reward when it is shown, so it must be set first.
        UserDataManager.Instance.SetEventStartReward(OneToOneDataMgr.StartReward);
        // StartRewardGranted is attached to the popup, not called, so it runs with the grant and
        // not on opening.
        if (
            await PopupManager.ShowPopPageAsync(CommonEventStartWithLifeTimePopup.Id, overlap: overlap)
            is CommonEventStartWithLifeTimePopup gift
        )
            gift.Granted = model.StartRewardGranted;
    }
}
