/*
 * Draws whichever week WeeklyLeaderDataMgr currently shows, and redraws it when the model reports
 * a change of state. ShowWeek is the common path: it takes one ranking, fills the podiums and the
 * list from it, and sets the bottom bar. Two longer flows build on it: ShowClimb plays an unseen
 * climb and then marks it as seen, and CloseWeek claims or ends a settled week, slides the old
 * standings away and brings in the running week. Both use Animate, whose isAnimating flag keeps
 * redraws out while things move.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The weekly league's tab: the podium, the list of the other places, and a bar that closes a settled week.</summary>
public sealed class WeeklyLeaderMainUI : Node
{
    private const float HedgeY = 1076;
    private const float PodiumFootY = 26;
    private const float BarHeight = 170;

    private readonly WeeklyLeaderDataMgr model = WeeklyLeaderDataMgr.Instance;
    /// <summary>
    /// In order of place: index 0 is the first place. ShowWeek pairs it with the ranking by
    /// position, and ClaimAndLeave indexes it with the player's rank from 0.
    /// </summary>
    private readonly WeeklyPodium[] rankDisplayerList =
    [
        new(1, Hue.Red) { Y = PodiumFootY },
        new(2, Hue.Blue) { Position = new(-350, PodiumFootY) },
        new(3, Hue.Green) { Position = new(350, PodiumFootY) },
    ];
    private readonly WeeklyRankList list = new() { Y = -HedgeY, Pivot = new(0.5f, 1) };
    private readonly SimpleSlideTweener topTweener = new() { fromPos = new(0, -720), toPos = new(0, -720) };
    private readonly SimpleSlideTweener bottomTweener = new() { Anchor = new(0.5f, 0), toPos = new(0, -260) };
    private readonly TextButton settleButton = new(Hue.Green) { Size = new(520, 140), Y = 88 };
    private readonly Puppet finishGraphic = new("weekly/finish") { Y = -800 };
    private readonly Sprite ground = new("weekly/back") { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0) };

    /// <summary>While rows move they keep what they show, whatever happens in the model.</summary>
    private bool isAnimating;

    public WeeklyLeaderMainUI()
    {
        settleButton.clickEvent = () => Flow.Run(CloseWeek());
        bottomTweener.Children.Add([new Sprite("ui/footer_bar") { Y = 100, IsTouchable = true }, settleButton]);
        topTweener.Children.Add([
            new Sprite("weekly/wreath") { Y = HedgeY - 545, Children = { new Particles("twinkle") { UniformScale = 2.6f } } },
            .. rankDisplayerList,
        ]);
        // Clips at the hedge line, so that the podiums sink out of sight there when topTweener
        // slides them down by 720.
        var behindHedge = new Node
        {
            Y = -HedgeY,
            Pivot = new(0.5f, 0),
            Size = new(Screen.Width, HedgeY),
            ClipsChildren = true,
            Children = { topTweener },
        };
        var garden = new Node
        {
            Anchor = new(0.5f, 1),
            Children =
            {
                new Sprite("weekly/back") { Pivot = new(0.5f, 1) },
                new Ribbon(Hue.Green, "WeeklyLeader_Title") { Y = -326, Size = new(660, 136) },
                list,
                behindHedge,
                new Sprite("weekly/hedge") { Y = -HedgeY },
                finishGraphic,
            },
        };
        Children.Add([ground, garden, bottomTweener]);
        // A hidden tab misses these events; OnShown makes up for it by redrawing.
        WhileShown(() => model.onActicityStateChange += RefreshWeeklyRankData, () => model.onActicityStateChange -= RefreshWeeklyRankData);
    }

    /// <summary>A climb within the list starts from the rank that was last seen.</summary>
    private int StartRank =>
        model.BNeedShowUpRed && model.UserRank >= WeeklyData.PaidPlaces ? Math.Max(model.LastShowRank, model.UserRank) : model.UserRank;

    public static void OnClickInfoBtn() => PopupManager.Show(WeeklyLeaderPages.Rules);

    /// <summary>Fills in the ten places, and plays a climb that the player has not seen yet.</summary>
    public void RefreshWeeklyRankData()
    {
        if (isAnimating)
            return;
        ShowWeek(StartRank);
        if (model.BNeedShowUpRed)
            Flow.Run(ShowClimb());
    }

    /// <summary>It also passes by when other pages are turned, which does not count as seeing a climb.</summary>
    protected override void OnShown()
    {
        if (!isAnimating)
            ShowWeek(StartRank);
    }

    protected override void OnResized() =>
        list.Size = new(Screen.Width, Math.Max(0, Height - HedgeY - (bottomTweener.IsActive ? BarHeight : 0)));

    private void ShowWeek(int playerRank)
    {
        var ranking = model.GetRanking(playerRank);
        foreach (var (podium, entry) in rankDisplayerList.Zip(ranking))
            podium.UpdateDisplay(entry);
        list.Show(ranking);
        RefreshWeeklyState();
    }

    private void RefreshWeeklyState()
    {
        bottomTweener.IsActive = model.LeaderState != EWeeklyLeaderState.InProgress;
        // Undoes the slide of ClaimAndLeave, so that the bar is in place when the next settled
        // week needs it.
        bottomTweener.Y = 0;
        settleButton.Key = model.LeaderState == EWeeklyLeaderState.Reward ? "Common_Claim_Button" : "Continue_Button";
        // The list's height depends on whether the bar is active, which may just have changed.
        OnResized();
    }

    private async Flow ShowClimb()
    {
        if (model.UserRank < WeeklyData.PaidPlaces)
        {
            foreach (var podium in Enumerable.Reverse(rankDisplayerList))
                podium.ShowRankChangeAni();
        }
        else
        {
            await Animate(() => list.DoChangeTween(StartRank, model.UserRank));
            ShowWeek(model.UserRank);
        }
        // Must come last: it clears the climb's mark and moves LastShowRank, after which StartRank
        // is simply the present rank and there is no slide left to play.
        model.RefreshRedDotState();
    }

    private async Flow CloseWeek()
    {
        if (isAnimating || model.LeaderState == EWeeklyLeaderState.InProgress)
            return;
        await Animate(ClaimAndLeave);
        // Needed here because the model's own event, raised during the claim, was ignored while
        // isAnimating was set.
        RefreshWeeklyRankData();
        list.StopScrolling();
        list.Offset = 0;
        Flow.Run(topTweener.TweenIn());
        await Flow.Delay(0.05f);
        list.TweenIn();
        await HomeSceneUIManager.ShowWaitingPacks();
    }

    /// <summary>The week is closed at once, so that nothing can interrupt the claim; then it only leaves the screen.</summary>
    private async Flow ClaimAndLeave()
    {
        // Rank and prize are read before the claim, because afterwards the model already answers
        // for the running week.
        int rank = model.UserRank;
        CommonReward[] rewards = model.GetRewardByIndex(rank + 1) ?? [];
        var barLeaves = bottomTweener.TweenOut();
        // Gives the list the bar's room while the bar is still active and sliding. It does not add
        // up over the weeks, as OnResized later sets the height afresh.
        list.Height += BarHeight;
        if (model.ClaimReward())
        {
            HomeSceneUIManager.UpdateCoinCount();
            HomeSceneUIManager.UpdateLife();
            await rankDisplayerList[rank].OnClaimReward(rewards);
        }
        else
        {
            model.FailSettle();
        }

        AudioManager.PlayAudio("e_weekly_refresh");
        Flow.Run(topTweener.TweenOut());
        await Flow.Delay(0.05f);
        list.TweenOut();
        await Flow.Delay(0.5f);

        AudioManager.PlayAudio("e_weekly_refreshlight");
        Vibration.SimpleVibrate(false);
        _ = finishGraphic.Play("animation");
        // The refresh that follows puts the bar back to Y 0, so its slide has to be over first.
        await barLeaves;
        await Flow.Frame();
    }

    private async Flow Animate(Func<Flow> animation)
    {
        using var hold = ButtonBase.Hold();
        isAnimating = true;
        try
        {
            await animation();
        }
        finally
        {
            // Reset even if the animation throws; otherwise the tab would ignore every later
            // refresh.
            isAnimating = false;
        }
    }
}
