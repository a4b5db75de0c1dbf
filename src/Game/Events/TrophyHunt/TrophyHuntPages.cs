using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Registers the cup event with its popups and its reward template.</summary>
public static class TrophyHuntPages
{
    public const string Ranking = "TrophyHuntMainPopup";
    public const string Invitation = "TrophyHuntNewEventPopup";

    /// <summary>The popup that stands for the event: the invitation until the player has a cup.</summary>
    public static string Current => TrophyHuntDataMgr.Instance.PlayerCupCount > 0 ? Ranking : Invitation;

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.TrophyHunt, () => new TrophyHuntEvent());
        PopupPages.Instance.Register(Ranking, () => new TrophyHuntMainPopup());
        PopupPages.Instance.Register(Invitation, () => new TrophyHuntNewEventPopup());
        RewardTemplates.Instance.Register(RewardUIType.CustomBoxReward, () => new CommonBoxRewardDisplayer());
    }
}
