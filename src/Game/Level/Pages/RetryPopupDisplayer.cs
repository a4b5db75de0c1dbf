using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The page after a lost level: what was reached, and another try.</summary>
public sealed class RetryPopupDisplayer : LevelEntryPage
{
    private const float RoomForStreak = 152,
        StreakPlace = -700,
        PulseScale = 1.03f,
        PulseSeconds = 0.1f;

    private readonly PopupPanel panel = new();
    private readonly Heading encouragement = new("RetryPopup_Text");
    private readonly GoalRow goalGroup = new();
    private readonly WinStreakDisplayer streakDisplayer = new(standsAlone: true);
    private readonly SimpleSlideTweener streakTweener;

    public RetryPopupDisplayer()
        : base("retry", "retry")
    {
        popup_name = "popup_retry";
        switcher = new PanelSwitcher(panel);
        panel.Rows.Add([
            encouragement,
            goalGroup,
            boosterTitle,
            Boosters(),
            new Node { Height = 20 },
            new TextButton(Hue.Green, "RetryPopup_Retry_Button") { Size = new(560, 190), clickEvent = ReStartLevel },
            VideoButton("StartPopup_Watch_Button"),
        ]);
        streakTweener = new SimpleSlideTweener
        {
            Children = { streakDisplayer },
            parentObject = streakDisplayer,
            Y = StreakPlace,
            fromPos = new(0, -500),
        };
        Children.Add([streakTweener, panel]);
    }

    public override void ShowMe()
    {
        Init();
        base.ShowMe();
    }

    public void Init()
    {
        encouragement.IsActive = !WinStreakDisplayer.IsUnlocked;
        panel.Y = WinStreakDisplayer.IsUnlocked ? RoomForStreak : 0;
        goalGroup.ShowResults();
        OfferBoosters(UserDataManager.LevelFileID);
        if (WinStreakDisplayer.IsUnlocked)
            streakDisplayer.InitDisplayer();
        streakTweener.HideMe();
        panel.Ribbon.Title.Key = ChampionsLeagueDataMgr.Instance.BIsInChampionState() ? "RoundFail" : "Retry_LevelFailed";
        itemTweener.ShowMe();
    }

    public override void TweenPage()
    {
        if (!IsActive)
            Flow.Run(Arrive());

        async Flow Arrive()
        {
            await this.ScaleTo(PulseScale, PulseSeconds).Loop(2, backAndForth: true);
            if (WinStreakDisplayer.IsUnlocked && !GameManager.instance.GameSceneCancellation.IsCancellationRequested)
                await streakTweener.TweenIn();
        }
    }

    public void ReStartLevel() => Begin();

    public override async Flow HideMe()
    {
        streakTweener.HideMe();
        await base.HideMe();
    }

    public override void OnClickCloseBtn() => GameManager.instance.SwitchSceneBack();

    protected override async Flow OfferFreeLife()
    {
        Flow.Run(MainGameUIManager.HideBoardUI());
        await base.OfferFreeLife();
    }

    protected override void Enter() => Enter(comesAtOnce: true);

    protected override async Flow GetFreeLives()
    {
        ButtonBase.Lock();
        UserDataManager.GetFreeLiveCurDay();
        await Flow.Delay(1);
        TakeBoosters();
        Enter(comesAtOnce: false);
    }

    /// <summary>The same board stands there at once, unless the player has been away from it.</summary>
    private static void Enter(bool comesAtOnce)
    {
        UserDataManager.IsRetryMode = comesAtOnce;
        GameManager.instance.Restart();
    }
}
