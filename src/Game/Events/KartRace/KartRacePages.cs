using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the kart race with its popups and its reward template.</summary>
public static class KartRacePages
{
    public const string Track = "KartRaceMainPopup";
    public const string Invitation = "KartRaceNewEventPopup";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.KartRace, () => new KartRaceEvent());
        PopupPages.Instance.Register(Track, () => new KartRaceMainPopup());
        PopupPages.Instance.Register(Invitation, () => new KartRaceNewEventPopup());
        RewardTemplates.Instance.Register(RewardUIType.KartRaceReward, () => new KartRaceGetRewardDisplayer());
    }

    /// <summary>What a start button does: starts a race, opens the track, and points out the first prize.</summary>
    internal static async Flow StartRace(bool jumpTo)
    {
        if (PopupManager.IsBusy || !KartRaceDataMgr.Instance.StartEvent())
            return;
        if (await PopupManager.ShowPopPageAsync(Track, jumpTo) is KartRaceMainPopup track)
            track.ShowFirstRewardTip();
    }
}
