// Stub: the champions league never unlocks; only the members that other features call exist.

using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

public enum EChampionsLeagueState
{
    Normal,
    UnLock,
    InActivity,
    Reward,
    Finished,
}

/// <summary>The league that follows the main levels. It stays locked while no season is announced.</summary>
public sealed class ChampionsLeagueDataMgr
{
    private UserDataManager.NoneParamVoidCallback? start;
    private UserDataManager.NoneParamVoidCallback? stateChange;

    public static ChampionsLeagueDataMgr Instance => Stage.Current.Get<ChampionsLeagueDataMgr>();

    /// <summary>Raised when the player enters a season.</summary>
    public static event UserDataManager.NoneParamVoidCallback onChampStart
    {
        add => Instance.start += value;
        remove => Instance.start -= value;
    }

    public static event UserDataManager.NoneParamVoidCallback onChampStateChange
    {
        add => Instance.stateChange += value;
        remove => Instance.stateChange -= value;
    }

    public EChampionsLeagueState activityState { get; set; }

    /// <summary>The level that was last loaded for a round.</summary>
    public int NextLevelId { get; set; }

    /// <summary>The round to be played, counted from 1.</summary>
    public int RoundIndex => 1;
    public int ChampsId => 0;

    /// <summary>The last main level of the running season; 0 for none.</summary>
    public int ChampsRequestLevel => 0;
    public int NextChampsRequestLevel => 0;
    public int MaxRequestLevelId => 0;

    /// <summary>When the announced season ends.</summary>
    public long NextEndTime => 0;

    public IEnumerable<Robot> AllRobotInfo => [];
    public int WinPropCount => 0;
    public int TotalWinCount => 0;
    public int HighestWinCount => 0;
    public int TotalStarCount => 0;
    public bool BIsHasJoinedChamps => false;

    public void Initialize(ChampionsLeagueConfigSO config) { }

    /// <summary>True when every main level has been played and no season is available.</summary>
    public bool HasPlayedAll => activityState == EChampionsLeagueState.Normal && UserDataManager.MaxLevel < UserDataManager.NextLevelID;

    /// <summary>True from entering a season until its reward is claimed.</summary>
    public bool BIsInChampionState() => activityState > EChampionsLeagueState.UnLock;

    public void CheckNeedUnlockChamp() { }

    public void ShowChampOverTip() { }

    /// <summary>Opens the start popup of the next level, or says "coming soon" when no level is left.</summary>
    public void OnClickPlayBtnEvent(bool isJump)
    {
        if (HasPlayedAll)
            PopupManager.PopupText(PopupText.TextOf(PopupText.CommonText.ComingSoon));
        else
            Flow.Run(PopupManager.ShowPopPageAsync("StartPopup", isJump));
    }

    public int LogEventChampDurDay() => 0;

    public int LogEventChampsRank() => 0;
}
