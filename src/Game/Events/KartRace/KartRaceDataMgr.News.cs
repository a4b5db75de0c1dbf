namespace Gemvault.Events;

/// <summary>The state and the place that the race's home button shows.</summary>
public readonly record struct KartRaceLastIconData(EKartRaceActivityState state, int rank);

// What the player has seen of the race, and what is yet to be shown.
public sealed partial class KartRaceDataMgr
{
    /// <summary>Raised when the state or the places have changed.</summary>
    public event Action? onActivityStateRefresh;

    /// <summary>It lags behind a won level until the token has flown to the button.</summary>
    public KartRaceLastIconData LastStateData { get; private set; }

    /// <summary>The token of a won level has yet to fly to the home button.</summary>
    public bool bNeedShowIconJump { get; set; }

    /// <summary>The invitation is to open at the next arrival.</summary>
    public bool BNeedShowFirstPopup { get; private set; }

    /// <summary>The track is to open at the next arrival, to show the race's end.</summary>
    public bool BNeedPopupAutoSettle { get; private set; }

    /// <summary>A race was closed, and the invitation to the next one has not been shown since.</summary>
    public bool IsInvitationDue { get; private set; }

    public bool BIsNeedShowIconRed => eventData.bShowRed;

    public bool NeedShowRedDot() => CanStart && EventTime.IsBeforeToday(eventData.newEventUnlockTime);

    public void RefreshIconData() => LastStateData = new(ActivityState, GetPlayerRank());

    public void OnRefreshRank()
    {
        RefreshIconData();
        onActivityStateRefresh?.Invoke();
    }

    /// <summary>Brings only the button's place up to date.</summary>
    public void RefreshSort()
    {
        LastStateData = LastStateData with { rank = GetPlayerRank() };
        onActivityStateRefresh?.Invoke();
    }

    /// <summary>The track has shown the current standings.</summary>
    public void DoFinishUI()
    {
        eventData.lastShowLevelCount = CurWinLevel;
        foreach (var robot in eventData.robotInfos)
            robot.lastShowWinLevelCount = robot.curWinLevelCount;
        BNeedPopupAutoSettle = false;
        OpenPopup();
    }

    public void OpenPopup()
    {
        BNeedShowFirstPopup = false;
        IsInvitationDue = false;
        eventData.lastLoginTime = Now;
        SaveEventData();
    }

    public void ClickIcon()
    {
        eventData.newEventUnlockTime = Now;
        SaveEventData();
    }
}
