/*
 * Lets the player try a lost level again, with boosters and optionally a gift for watching a
 * video. ShowMe fills the page through Init, and TweenPage pulses it and then slides in the win
 * streak if that is unlocked. Both retry buttons go through the base class, which checks for a
 * life and then calls Enter to restart the scene. If the daily free life is used instead,
 * GetFreeLives does the last steps itself.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The popup after a lost level: it shows which goals were completed and offers a retry.</summary>
public sealed class RetryPopupDisplayer : LevelEntryPage
{
    private const float PanelYWithStreak = 152;
    private const float StreakY = -700;
    private const float PulseScale = 1.03f;
    private const float PulseSeconds = 0.1f;

    private readonly PopupPanel panel = new();
    private readonly Heading encouragement = new("RetryPopup_Text");
    private readonly GoalRow goalGroup = new();
    private readonly WinStreakDisplayer streakDisplayer = new(hasFrame: true);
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
            new TextButton(Hue.Green, "RetryPopup_Retry_Button")
            {
                Size = TextButton.MainSize,
                popup_module_name = "retry",
                clickEvent = ReStartLevel,
            },
            VideoButton(ReStartLevel_Ad),
        ]);
        streakTweener = new SimpleSlideTweener
        {
            Children = { streakDisplayer },
            parentObject = streakDisplayer,
            Y = StreakY,
            fromPos = new(0, -500),
        };
        // Starts hidden, so that the streak appears only when TweenPage slides it in.
        streakTweener.HideMe();
        Children.Add([streakTweener, panel]);
    }

    public override void ShowMe()
    {
        Init();
        base.ShowMe();
    }

    public void Init()
    {
        // The streak takes the place of the encouraging text, and the panel moves to make room for
        // it.
        encouragement.IsActive = !WinStreakDisplayer.IsUnlocked;
        panel.Y = WinStreakDisplayer.IsUnlocked ? PanelYWithStreak : 0;
        goalGroup.ShowResults();
        OfferBoosters(UserDataManager.LevelFileID);
        if (WinStreakDisplayer.IsUnlocked)
            streakDisplayer.InitDisplayer();
        panel.Ribbon.Title.Key = ChampionsLeagueDataMgr.Instance.BIsInChampionState() ? "RoundFail" : "Retry_LevelFailed";
        itemTweener.ShowMe();
    }

    public override void TweenPage()
    {
        // Plays the arrival only if the page isn't active yet, so a page that is already showing
        // doesn't pulse again.
        if (!IsActive)
            Flow.Run(Arrive());

        async Flow Arrive()
        {
            // Two loops back and forth mean one growth to 1.03 and one return to normal size, 0.1
            // seconds each.
            await this.ScaleTo(PulseScale, PulseSeconds).Loop(2, backAndForth: true);
            // A quick click can have restarted the level.
            if (WinStreakDisplayer.IsUnlocked && GameManager.instance is { GameSceneCancellation.IsCancellationRequested: false })
                await streakTweener.TweenIn();
        }
    }

    public void ReStartLevel() => Begin();

    /// <summary>
    /// A life is required before the video starts, and the boosters are consumed only when its gift
    /// is granted.
    /// </summary>
    public void ReStartLevel_Ad() => BeginByVideo();

    public override async Flow HideMe()
    {
        streakTweener.HideMe();
        await base.HideMe();
    }

    public override void OnClickCloseBtn() => GameManager.instance.SwitchSceneBack();

    protected override async Flow OfferFreeLife(CommonReward reward)
    {
        // Not awaited, so the board's interface goes away while the gift popup is opening.
        Flow.Run(MainGameUIManager.HideBoardUI());
        await base.OfferFreeLife(reward);
    }

    /// <summary>
    /// An ordinary retry shows the board at once. Only the free life path slides it in, having
    /// hidden the board's interface before.
    /// </summary>
    protected override void Enter() => Enter(skipSlideIn: true);

    protected override async Flow GetFreeLives()
    {
        ButtonBase.Lock();
        UserDataManager.GetFreeLiveCurDay();
        await Flow.Delay(1);
        // This path doesn't return to Begin, so the selected boosters must be consumed here before
        // the restart.
        TakeBoosters();
        Enter(skipSlideIn: false);
    }

    /// <summary>Restarts the level; <paramref name="skipSlideIn"/> makes the board appear instantly.</summary>
    private static void Enter(bool skipSlideIn)
    {
        // Must be set before Restart, so that the flag is already in place when the level starts
        // again.
        UserDataManager.IsRetryMode = skipSlideIn;
        GameManager.instance.Restart();
    }
}
