/*
 * Plays an idle sample home screen through a Driver and checks paging, the touch lock, the level
 * button, countdowns, stars and tutorials. xUnit makes a new instance for each case, so the
 * constructor opens a fresh screen for it. A test then changes the static user data or sends
 * input, lets game time pass, and compares texts, nodes and manager state. Much of that state is
 * static, so data has to be in place before the call that redraws the screen from it.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>The idle home screen: its pages, buttons and tutorials.</summary>
public class HomeScreenTests
{
    private readonly Driver game = new();
    private readonly HomeSceneUIManager home;

    /// <summary>
    /// The order matters: Instance is read after the sample has opened the screen, and the half
    /// second lets the opening settle before a test sends input.
    /// </summary>
    public HomeScreenTests()
    {
        SampleHome.Open(game);
        home = HomeSceneUIManager.Instance!;
        game.Seconds(0.5f);
    }

    private static UserDataManager.UserData Player => UserDataManager.Instance.userData;

    /// <summary>
    /// 216 is a fifth of a width of 1080, and a drag of exactly that length stays on page 2, while
    /// 230 turns to a neighbour. Even a drag of 1000 moves by one page, to 3. A negative distance,
    /// a drag to the left, raises the page number.
    /// </summary>
    [Theory]
    [InlineData(-216, 2)]
    [InlineData(-230, 3)]
    [InlineData(230, 1)]
    [InlineData(-1000, 3)]
    public void A_drag_past_a_fifth_of_the_screen_turns_one_page(float distance, int page)
    {
        game.Drag(new(0, 100), new(distance, 100), 20);
        // The new page number counts as soon as the finger is up. What is visible follows later,
        // so the level button is looked for after another second.
        Assert.Equal((page, false), (home.Pages.CurrentPage, home.Pages.IsDraging));
        game.Seconds(1);
        Assert.Equal(page == PageManager.HomePage, game.Find<LevelButton>() is not null);
    }

    [Fact]
    public void Nobody_turns_beyond_the_first_and_the_last_page()
    {
        // The opening dialogue would keep the player on the story page.
        StoryPlayer.SetProgress(chapter: 0, built: 0);
        // More drags than it takes from page 2 to the first page, so the last ones push against
        // the edge. The six drags back do the same at the other end.
        for (int i = 0; i < 4; i++)
            Drag(500);
        Assert.Equal(PageManager.AreaPage, home.Pages.CurrentPage);
        for (int i = 0; i < 6; i++)
            Drag(-500);
        Assert.Equal(PageManager.AlbumPage, home.Pages.CurrentPage);

        void Drag(float distance)
        {
            game.Drag(new(0, 100), new(distance, 100));
            // Lets the turn finish, so that the next drag starts from a page at rest.
            game.Seconds(1);
        }
    }

    /// <summary>
    /// The second tap comes twelve steps after the first and must win without the leaderboard being
    /// announced twice. IsDraging also covers a slide begun by a tab: it is still set 0.7 seconds
    /// after the second tap and cleared 0.2 seconds later.
    /// </summary>
    [Fact]
    public void Two_quick_taps_on_tabs_arrive_once()
    {
        int rankings = 0;
        PageManager.onChangeToLeaderboard += () => rankings++;
        game.Tap("Home_Ranking_Tab");
        Assert.True(home.Pages.IsDraging);
        game.Step(12);
        game.Tap("Home_Areas_Tab");
        game.Seconds(0.7f);
        Assert.True(home.Pages.IsDraging);
        game.Seconds(0.2f);
        Assert.Equal((PageManager.AreaPage, false, 1), (home.Pages.CurrentPage, home.Pages.IsDraging, rankings));
        Assert.Equal("screen_areas", Analytics.Log.Last("screen_view")!["screen_name"]);
    }

    /// <summary>
    /// The lock falls between Move and Up, with the page already pulled 400 to the left. The
    /// release must neither turn the page nor leave it hanging there, and the tab must do nothing
    /// while the slider is disabled.
    /// </summary>
    [Fact]
    public void Pages_that_are_locked_in_the_midst_of_a_drag_come_back()
    {
        game.Stage.Input.Send(new(InputKind.Down, new(0, 100)));
        game.Step();
        game.Stage.Input.Send(new(InputKind.Move, new(-400, 100)));
        game.Step();
        HomeSceneUIManager.DisablePageSlider();
        game.Stage.Input.Send(new(InputKind.Up, new(-400, 100)));
        game.Seconds(1);
        game.Tap("Home_Ranking_Tab");
        game.Seconds(1);
        Assert.True(home.Pages.IsAtHome);
        // IsAtHome speaks for the page number alone; the button's position shows that the page has
        // really slid back to the middle.
        Assert.InRange(game.Find<LevelButton>()!.WorldPosition.X, -1, 1);
    }

    [Fact]
    public void Pages_follow_the_shape_of_the_window()
    {
        game.Tap("Home_Ranking_Tab");
        game.Seconds(1);
        // A tall, a wide and a usual window in turn, on the same open page. After two steps it has
        // to fill the screen and be centred, as position zero is the middle.
        foreach (var (width, height) in new[] { (500, 1100), (1600, 900), (1080, 1920) })
        {
            game.Stage.Screen.Resize(width, height);
            game.Step(2);
            var page = game.Stage.Root.Find<LeaderboardManager>()!;
            Assert.Equal((game.Stage.Screen.Size, Vector2.Zero), (page.Size, Vector2.Round(page.WorldPosition)));
        }
    }

    /// <summary>
    /// True adds a lock and false takes one away. The calls give 0, 1, 2, 1, so the screen is still
    /// locked at the first check, and one more release frees it. If the first release counted as
    /// -1, the sum would be 0 there and the tap would go through.
    /// </summary>
    [Fact]
    public void The_touch_lock_counts_and_is_never_below_zero()
    {
        HomeSceneUIManager.ChangeLockTouchState(false);
        HomeSceneUIManager.ChangeLockTouchState(true);
        HomeSceneUIManager.ChangeLockTouchState(true);
        HomeSceneUIManager.ChangeLockTouchState(false);
        Assert.False(home.CanClick());
        game.Tap(HomeSceneUIManager.LevelBtn!);
        game.Seconds(0.5f);
        Assert.False(PopupManager.IsOpen);
        HomeSceneUIManager.ChangeLockTouchState(false);
        game.Tap(HomeSceneUIManager.LevelBtn!);
        game.Seconds(0.5f);
        Assert.True(home.CanClick() && PopupManager.IsOpen);
    }

    [Theory]
    [InlineData(0, "Level_Hard", false)]
    [InlineData(1, "Level_Hard", true)]
    [InlineData(2, "Level_SuperHard", true)]
    [InlineData(4, "Level_SuperHard", false)]
    public void The_level_button_warns_of_hard_levels(int type, string warning, bool isSeen)
    {
        // This nextLevel is a record with number and type, unlike the plain number of the same
        // name in the user data. The button shows the change once UpdateLevelButton has run.
        UserDataManager.Instance.nextLevel = new() { level = 25, levelType = type };
        HomeSceneUIManager.UpdateLevelButton();
        Assert.Equal(isSeen, game.Find(warning) is not null);
    }

    [Fact]
    public void Double_tokens_are_counted_down_to_their_last_second()
    {
        UserDataManager.Instance.ObtainReward(
            CommonReward.SingleRewardArray(RewardType.doubleTokenTime, 1),
            LogEventRewardItemGetSource.none
        );
        // Half a second of offset keeps the checks away from the moment at which the text changes.
        // They fall 1.5, 60.5 and 61.5 seconds after the one-minute reward, so zero is still shown
        // just after the minute and is gone a second later.
        game.Clock.Skip(TimeSpan.FromSeconds(0.5));
        game.Seconds(1);
        Assert.Contains("00:00:59", game.Texts);
        game.Seconds(59);
        Assert.Contains("00:00:00", game.Texts);
        game.Seconds(1);
        Assert.DoesNotContain("00:00:00", game.Texts);
    }

    [Fact]
    public void After_the_last_level_the_button_promises_more()
    {
        Player.nextLevel = UserDataManager.MaxLevel + 1;
        // Forgets earlier sounds, so that the check below concerns this tap. While buttons are
        // held, a tap must not even click.
        game.Speaker.Played.Clear();
        using (ButtonBase.Hold())
            game.Tap(HomeSceneUIManager.LevelBtn!);
        Assert.Empty(game.Speaker.Played);
        game.Tap(HomeSceneUIManager.LevelBtn!);
        game.Step(5);
        Assert.Contains(game.Stage.Texts.Get("ComingSoon"), game.Texts);
        Assert.False(PopupManager.IsOpen);

        // The star hint has a play button of its own, a second way to a level that does not exist.
        HomeSceneUIManager.ShowStarHint();
        game.Seconds(1);
        game.Tap("Common_Play_Button");
        game.Seconds(1);
        Assert.Null(game.Find("StartPopup"));
    }

    /// <summary>
    /// Stage 14 still leaves something to build, and 15 completes the area. Area 4 has no
    /// successor, so nothing is offered there. An unlocked league waits until building is done,
    /// while a running one or one with a reward takes the place at once; the reward also hides the
    /// level button.
    /// </summary>
    [Theory]
    [InlineData(EChampionsLeagueState.Normal, 14, 1, "build")]
    [InlineData(EChampionsLeagueState.Normal, 15, 1, "new area")]
    [InlineData(EChampionsLeagueState.Normal, 15, 4, "")]
    [InlineData(EChampionsLeagueState.UnLock, 15, 4, "champions")]
    [InlineData(EChampionsLeagueState.UnLock, 14, 4, "build")]
    [InlineData(EChampionsLeagueState.InActivity, 3, 2, "champions")]
    [InlineData(EChampionsLeagueState.Reward, 15, 4, "champions")]
    public void Building_the_next_area_and_the_league_take_turns(EChampionsLeagueState league, int stages, int area, string expected)
    {
        ChampionsLeagueDataMgr.Instance.activityState = league;
        Player.currentScene = area;
        UserDataManager.totBuildStage = stages;
        home.RefreshChampHomeState();
        var shown = game.Shown().ToArray();
        string[] seen =
        [
            .. shown.Any(node => node is Label { Key: "BuildButton" }) ? ["build"] : Array.Empty<string>(),
            .. shown.Any(node => node is Label { Key: "Home_NewArea_Button" }) ? ["new area"] : Array.Empty<string>(),
            .. HomeSceneUIManager.ChampionsTrans!.IsShown ? ["champions"] : Array.Empty<string>(),
        ];
        // Joining what is seen makes two buttons at the same time fail too, as in "build,
        // champions".
        Assert.Equal(expected, string.Join(", ", seen));
        Assert.Equal(league != EChampionsLeagueState.Reward, HomeSceneUIManager.LevelBtn!.IsShown);
    }

    /// <summary>
    /// At level 11 ten levels are won, so 10 stars are due. A set winFlag leaves out the latest
    /// win's star (9), and a built first stage its price of 1 (9). At level 41 in area 2, 40 stars
    /// less 30 for the first area leave 10. A player who has more keeps it, as with 12 or 500, and
    /// area 99 must not raise an error.
    /// </summary>
    [Theory]
    [InlineData(11, false, 1, 0, 8, 10)]
    [InlineData(11, false, 1, 0, 12, 12)]
    [InlineData(11, true, 1, 0, 8, 9)]
    [InlineData(11, false, 1, 1, 2, 9)]
    [InlineData(41, false, 2, 0, 3, 10)]
    [InlineData(41, false, 99, 0, 500, 500)]
    public void Missing_stars_are_given_back_and_none_is_taken(int level, bool won, int area, int stage, int stars, int expected)
    {
        Player.currentScene = area;
        Player.winFlag = won;
        Player.stars = stars;
        UserDataManager.CurrentLevelID = level;
        Player.buildStage[0] = stage;
        home.InitMe();
        Assert.Equal(expected, UserDataManager.Stars);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_frozen_column_closes_its_gap_only_when_it_is_released()
    {
        Testing.Samples.AllEvents.Home(new Driver());
        // Hides the field of the same name, because the line above has opened another home screen
        // in a new Driver.
        var home = HomeSceneUIManager.Instance!;
        var column = home.homeBtnsLayoutGroups[0];
        float height = column.Height;
        home.SetLayoutGroupsEnableState(false);
        column.Children[0].IsActive = false;
        Assert.Equal(height, column.Height);
        home.SetLayoutGroupsEnableState(true);
        Assert.True(column.Height < height);
    }

    /// <summary>
    /// ShowGuide returns whether the tutorial has begun. A second one is refused while the first
    /// runs, and a finished one is refused for good, although another may then start on the same
    /// target.
    /// </summary>
    [Fact]
    public void A_tutorial_holds_the_player_until_he_does_what_it_says()
    {
        var guide = GuideManager.Instance!;
        var avatar = HomeSceneUIManager.AvatarTrans!;
        Assert.True(guide.ShowGuide(GuideModelKey.Profile, 0, avatar));
        Assert.False(guide.ShowGuide(GuideModelKey.CardCollect, 0, HomeSceneUIManager.LevelBtn!));
        game.Seconds(0.5f);
        game.Tap(HomeSceneUIManager.LevelBtn!);
        game.Press(Key.Back);
        game.Drag(new(0, 100), new(-500, 100));
        game.Seconds(1);
        Assert.Equal((false, true, true), (PopupManager.IsOpen, home.Pages.IsAtHome, GuideManager.IsGuiding));

        game.Tap(avatar);
        game.Seconds(0.5f);
        Assert.False(GuideManager.IsGuiding);
        // The target was lifted to another layer for the tutorial and must be handed back.
        Assert.Null(avatar.Layer);
        game.Await(PopupManager.BackToHome());
        Assert.False(guide.ShowGuide(GuideModelKey.Profile, 0, avatar));
        Assert.True(guide.ShowGuide(GuideModelKey.CardCollect, 0, avatar));
    }

    [Fact]
    public void A_tutorial_waits_for_its_page_and_a_light_one_ends_with_any_touch()
    {
        var guide = GuideManager.Instance!;
        // Replaces the configuration with two small guides: one that ends with a touch, and one
        // bound to the page StarHint. The second is refused until that page is open.
        Configs.Set(
            new GuideConfigSO
            {
                allGuideInfo = new()
                {
                    [GuideModelKey.Profile] = [new() { isLeakGuide = true, canRepeat = true }],
                    [GuideModelKey.BattlePassGuide2] = [new() { popName = "StarHint" }],
                },
            }
        );
        Assert.False(guide.ShowGuide(GuideModelKey.BattlePassGuide2, 0, home));
        Assert.True(guide.ShowGuide(GuideModelKey.Profile, 0, HomeSceneUIManager.AvatarTrans!));
        Assert.True(GuideManager.IsLeakGuide);
        game.Tap(new Vector2(0, 700));
        Assert.False(GuideManager.IsGuiding);
        // A touch beside the target ends the light guide without recording it as complete.
        Assert.False(UserDataManager.Instance.IsGuideComplete(GuideModelKey.Profile, 0));

        game.Await(PopupManager.ShowPopPageAsync("StarHint"));
        Assert.True(guide.ShowGuide(GuideModelKey.BattlePassGuide2, 0, home));
    }
}
