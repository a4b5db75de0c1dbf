using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Restoration;
using static Gemvault.Events.EChampionsLeagueState;

namespace Gemvault.Events;

// Where a play button leads.
public sealed partial class ChampionsLeagueDataMgr
{
    /// <summary>True when every main level has been played and no season is available.</summary>
    public bool HasPlayedAll => activityState == Normal && UserDataManager.MaxLevelReached;

    /// <summary>Every area is restored, without which a season can't be entered.</summary>
    public static bool HasBuiltAll => IsInLastArea && BuildManager.BuildSceneComplete;

    private static bool IsInLastArea => UserDataManager.CurrentSceneID >= UserDataManager.SceneCount;

    /// <summary>Opens the start popup of the next level or round, or whatever stands before it.</summary>
    public void OnClickPlayBtnEvent(bool isJump)
    {
        if (HasPlayedAll)
            ShowComingSoon();
        else if (IsSettled)
            PopupManager.Show(ChampionsLeaguePages.Ranking);
        else if (activityState != UnLock)
            PopupManager.Show("StartPopup", isJump);
        else if (IsTooLateToEnter)
            ShowChampOverTip();
        else if (HasBuiltAll)
            PopupManager.ShowAlone(ChampionsLeaguePages.Entry);
        else
            PopupManager.Show(ChampionsLeaguePages.AreasFirst);
    }

    /// <summary>Says that the announced season is about to end.</summary>
    public void ShowChampOverTip() =>
        PopupManager.ShowConfirmPopup(
            new()
            {
                type = ConfirmType.OneRedBtn,
                title = LocalizationUtil.GetTextTableString("Champions_Top"),
                content = LocalizationUtil.GetTextTableString("Champions_NewLevelsStart"),
                okBtnTex = LocalizationUtil.GetTextTableString("TapToContinue"),
                okCall = TimeOverFinishInUnlockState,
                cancelCall = TimeOverFinishInUnlockState,
            },
            jumpTo: true
        );

    private static void ShowComingSoon()
    {
        PopupManager.PopupText(PopupText.TextOf(PopupText.CommonText.ComingSoon));
        AudioManager.PlayAudio("c_button_click");
        Vibration.SimpleVibrate(false);
    }
}
