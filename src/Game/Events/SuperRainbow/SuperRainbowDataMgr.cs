using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The super rainbow: ten wins switch it on, and the next loss switches it off. A loss while counting costs nothing.</summary>
public sealed class SuperRainbowDataMgr : EventModel<SuperRainbowRecord>
{
    public const int UnlockLevel = 291;
    public const int WinsNeeded = 10;

    private int eventUnlockLevel = int.MaxValue;

    public SuperRainbowDataMgr()
        : base(EventType.SuperRainbow)
    {
        UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;
        UserDataManager.onLevelFailed += OnLevelFailed;
    }

    /// <summary>The home button is to show that the super rainbow was lost.</summary>
    public event Action? onIconDecrease;

    public static SuperRainbowDataMgr Instance => Stage.Current.Get<SuperRainbowDataMgr>();

    public ESuperRainbowState activityState { get; set; }

    /// <summary>Every rainbow of the next level is a super rainbow.</summary>
    public bool BSuperRainbowActive => activityState == ESuperRainbowState.Effective;
    public int CurWinCount => eventData.winStreakPro;

    /// <summary>The count on the screens, which follows <see cref="CurWinCount"/> once the change has been animated.</summary>
    public int CurShowCount { get; private set; }

    /// <summary>A counted win has yet to fly to the home button.</summary>
    public bool needShowIconJump { get; private set; }

    /// <summary>It has just been switched on, and has yet to be presented.</summary>
    public bool needShowUnlockSuperRainbow { get; private set; }

    /// <summary>It has just been lost, and the home button has yet to show that.</summary>
    public bool needShowIconDecrease { get; private set; }

    /// <summary>The tutorial for the home button is due.</summary>
    public bool needShowIconUnlock { get; private set; }

    public void Initialize()
    {
        bool hasRecord = LoadEventData();
        activityState = hasRecord ? eventData.state : ESuperRainbowState.Locked;
        eventUnlockLevel = UnlockLevel;
        CurShowCount = CurWinCount;
    }

    public override void SaveEventData()
    {
        if (activityState == ESuperRainbowState.Locked)
            return;
        eventData.state = activityState;
        base.SaveEventData();
    }

    public void IconJumpFinished()
    {
        needShowIconJump = false;
        CurShowCount = CurWinCount;
    }

    public void IconChangeFinished()
    {
        needShowIconDecrease = false;
        CurShowCount = CurWinCount;
    }

    public void ResetShowUnlockSuperRainbow() => needShowUnlockSuperRainbow = false;

    /// <summary>Notes that the tutorial for the home button has been shown.</summary>
    public void ShowIconGuide() => needShowIconUnlock = false;

    public void StartShowIconDecrease() => onIconDecrease?.Invoke();

    private void OnLevelFirstSuccess()
    {
        if (activityState == ESuperRainbowState.UnAchieved)
            CountWin();
        else if (activityState == ESuperRainbowState.Locked && eventUnlockLevel < UserDataManager.NextLevelID)
            UnlockEvent();
    }

    private void OnLevelFailed()
    {
        if (BSuperRainbowActive)
            ResetUnAchieveState();
    }

    private void CountWin()
    {
        eventData.winStreakPro++;
        needShowIconJump = true;
        if (CurWinCount >= WinsNeeded)
        {
            needShowUnlockSuperRainbow = true;
            activityState = ESuperRainbowState.Effective;
            SuperRainbowAnalytics.SwitchedOn();
        }
        SaveEventData();
    }

    private void UnlockEvent()
    {
        StartCounting();
        needShowIconUnlock = true;
        SuperRainbowAnalytics.Unlocked();
    }

    private void ResetUnAchieveState()
    {
        StartCounting();
        needShowIconDecrease = true;
        // If it was lost before it could be presented, there is nothing to present.
        needShowUnlockSuperRainbow = false;
        needShowIconJump = false;
        SuperRainbowAnalytics.Lost();
    }

    private void StartCounting()
    {
        activityState = ESuperRainbowState.UnAchieved;
        eventData.winStreakPro = 0;
        CurShowCount = 0;
        SaveEventData();
    }
}
