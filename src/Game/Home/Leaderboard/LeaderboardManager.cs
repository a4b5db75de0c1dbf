/*
 * Switches the rankings page between the weekly league and the ordinary leaderboards, and sizes
 * both to the space above the tab bar. The home screen calls RunWith once from its constructor,
 * then InitMe on arrival, which lays the page out and asks for the global list. Layout and
 * visibility go through Arrange, which derives them from the league's state and the selected tab.
 * Answers from the service land in the player's cache, and the list is redrawn from there.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Home;

/// <summary>The home screen's page of rankings: the weekly league once it is unlocked, and the global and local leaderboards.</summary>
public sealed partial class LeaderboardManager : Node
{
    /// <summary>
    /// An index into weeklyTopToggle, while LocalTab indexes regionTabs. Both must match the order
    /// of the labels passed to those bars.
    /// </summary>
    private const int WeeklyTab = 0;
    private const int LocalTab = 1;
    private const float TabsY = 190;

    /// <summary>The part of the page that the home screen's tab bar covers.</summary>
    private const float FooterHeight = 180;

    private readonly WeeklyLeaderDataMgr league = WeeklyLeaderDataMgr.Instance;
    private readonly TopBannerResizer topArea = new()
    {
        Anchor = new(0.5f, 1),
        Pivot = new(0.5f, 1),
        Size = new(Screen.Width, 100),
        Children = { new Sprite("ui/header_bar") { Fill = Vector2.Zero } },
    };
    private readonly TabBar weeklyTopToggle = new("RankingPage_Weekly_Tab", "RankingPage_Players_Tab")
    {
        Anchor = new(0.5f, 1),
        Y = -TabsY,
        Height = 88,
    };
    private readonly TabBar regionTabs = new("RankingPage_World_Tab", "RankingPage_Region_Tab") { Anchor = new(0.5f, 1) };
    private readonly Counter weeklyLeaderTime = new("ui/icon_clock") { Position = new(-375, -56), Size = new(240, 62) };
    private readonly IconButton infoButton = new("ui/icon_info", "ui/round_blue") { Name = "Info", Size = new(88, 88) };
    private readonly LeaderboardList list = new() { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0) };
    private readonly WeeklyLeaderMainUI weeklyMainUI = new() { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
    /// <summary>
    /// Holds the list and its region tabs, so that one switch hides both. RefreshLeaderBoard draws
    /// nothing while this node is not shown.
    /// </summary>
    private readonly Node normalLeader = new() { Fill = Vector2.Zero };

    public LeaderboardManager()
    {
        ClipsChildren = true;
        weeklyTopToggle.Changed = OnClickWeeklyTopBoardToggle;
        // Tapping the tab that is already selected runs the same handler, so it refreshes the view
        // too.
        weeklyTopToggle.Reselected = OnClickWeeklyTopBoardToggle;
        regionTabs.Changed = OnClickLeaderBoardToggle;
        regionTabs.Reselected = OnClickLeaderBoardToggle;
        infoButton.clickEvent = WeeklyLeaderMainUI.OnClickInfoBtn;
        list.Pulled = RequestAfterPull;
        weeklyMainUI.IsActive = false;
        normalLeader.Children.Add([list, regionTabs]);
        normalLeader.WhileShown(OnListShown, () => { });
        var header = new PageHeader("Home_Ranking_Tab", infoButton) { Children = { weeklyLeaderTime } };
        Children.Add([new PageBackground(), normalLeader, weeklyMainUI, weeklyTopToggle, topArea, header]);
        WhileShown(
            () => PageManager.onChangeToLeaderboard += OnEnterLeaderboard,
            () => PageManager.onChangeToLeaderboard -= OnEnterLeaderboard
        );
    }

    private bool HasLeague => league.ActivityState != EActivityState.Locked;
    /// <summary>
    /// The index alone is not enough: the weekly tab can be selected while the league is still
    /// locked and its tabs are hidden.
    /// </summary>
    private bool ShowsLeague => HasLeague && weeklyTopToggle.SelectedIndex == WeeklyTab;

    /// <summary>Drives the league and hears the service while the home screen is there, whichever page is in front.</summary>
    public void RunWith(Node home)
    {
        home.EverySecond(Tick);
        // The events are static, so a handler that was not removed would keep this page alive and
        // go on being called.
        home.WhileShown(
            () => GameSDKCallbackListener.OnGetRankDataSuccessEvent += OnGetRankRemoteDataSuccess,
            () => GameSDKCallbackListener.OnGetRankDataSuccessEvent -= OnGetRankRemoteDataSuccess
        );
        home.WhileShown(
            () => GameSDKCallbackListener.OnGetRankDataFailEvent += OnGetRankRemoteDataFailed,
            () => GameSDKCallbackListener.OnGetRankDataFailEvent -= OnGetRankRemoteDataFailed
        );
    }

    public void InitMe()
    {
        topArea.Resize();
        Arrange();
        // Sent whatever hasGetGlobalRank says. If the list is not in view, the answer only fills
        // the cache.
        Request(isLocal: false);
    }

    /// <summary>Redraws the player's name and avatar.</summary>
    public void UpdateUserInfo() => list.UpdateUserInfo();

    protected override void OnResized() => Arrange();

    private void OnEnterLeaderboard()
    {
        // Passing the current index again reruns Arrange, because the league may have been
        // unlocked since the last layout.
        OnClickWeeklyTopBoardToggle(weeklyTopToggle.SelectedIndex);
        if (!ShowsLeague)
            ShowLists();
        else if (!league.BHasEnterWeekly)
            league.FirstClickEnterWeekly();
    }

    private void OnClickWeeklyTopBoardToggle(int id)
    {
        // Must come before Arrange, which reads the selected index through ShowsLeague.
        weeklyTopToggle.Select(id);
        Arrange();
        if (ShowsLeague)
            weeklyMainUI.RefreshWeeklyRankData();
    }

    private void Tick()
    {
        if (!HasLeague)
            return;
        weeklyLeaderTime.Text.Text = league.GetLeftTimeStr();
        league.TickRefreshData();
    }

    /// <summary>Without the league, the leaderboard's own tabs move up into the place of the page's.</summary>
    private void Arrange()
    {
        // Distance from the page's top: 296 with the league, 200 without.
        float regionY = HasLeague ? TabsY + 106 : TabsY + 10;
        regionTabs.Y = -regionY;
        regionTabs.Size = HasLeague ? new(596, 76) : weeklyTopToggle.Size;
        list.Y = FooterHeight;
        // At a height of 1920 this gives 1376 with the league and 1472 without; a very low page
        // gives 0 rather than a negative height.
        list.Size = new(Width, Math.Max(0, Height - FooterHeight - regionY - 68));
        weeklyMainUI.Size = new(Width, Math.Max(0, Height - FooterHeight));
        weeklyTopToggle.IsActive = HasLeague;
        weeklyLeaderTime.IsActive = HasLeague;
        infoButton.IsActive = ShowsLeague;
        weeklyMainUI.IsActive = ShowsLeague;
        // The exact opposite of weeklyMainUI, so one of the two views is active. Showing this node
        // again triggers OnListShown.
        normalLeader.IsActive = !ShowsLeague;
    }
}
