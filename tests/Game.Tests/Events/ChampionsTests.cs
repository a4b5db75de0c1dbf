/*
 * Plays the champions league through the home screen, from the last main level over rounds,
 * ranking and prize to the next season. AtLevel prepares a saved player and a clock, InSeason also
 * enters the season, and EndSeason fixes the ranking, moves the clock past the end and opens the
 * settled page. The tests then read the League and UserDataManager state, which is static and
 * belongs to the player created last. What a test writes straight into that state has to be saved
 * before a restart, since the new start reads the saved record.
 */
using System.Text.Json.Nodes;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.LevelDrawing;
using Gemvault.Player;
using static Gemvault.Events.EChampionsLeagueState;

namespace Gemvault.Events.Tests;

/// <summary>The champions league, played at the home screen with the desktop kit's seasons.</summary>
public sealed class ChampionsTests
{
    private const string Entry = ChampionsLeaguePages.Entry;
    private const string Ranking = ChampionsLeaguePages.Ranking;
    private const string EnterButton = "ChampionsLeagueEnterPopup_Enter_Button";

    private static ChampionsLeagueDataMgr League => ChampionsLeagueDataMgr.Instance;

    [Fact]
    public void The_last_level_leads_to_a_season_its_prize_and_the_next_season()
    {
        var player = AtLevel(LevelPlan.LastLevel);
        Assert.Equal((Normal, LevelPlan.LastLevel), (League.activityState, UserDataManager.MaxLevel));
        player.Win();
        player.CloseAllPopups();
        Enter(player);
        int season = League.ChampsId;
        Assert.Equal(season, Analytics.Log.Last("JC_enter")!["JC_season_id"]);

        int stars = UserDataManager.Stars;
        // Multiplier 3, doubled, makes 6 crowns. The round number stays at 1 until the success
        // popup is closed, so crowns and round advance at different moments.
        EventPlayer.RecordWin(multiplier: 3, isDoubled: true);
        Assert.Equal((6, 1), (League.WinPropCount, League.RoundIndex));
        UserDataManager.CloseSuccessPopup();
        Assert.Equal(2, League.RoundIndex);
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        Assert.Contains("Round 2", player.Game.Texts);
        // A league round leaves the main progress alone: the next level is still the one after the
        // last, and no stars are added.
        Assert.Equal((LevelPlan.LastLevel + 1, stars), (UserDataManager.NextLevelID, UserDataManager.Stars));

        int coins = UserDataManager.Coin;
        // With no robot ahead the player is first, which pays 3000 coins. The claim that follows
        // the tap must return false, or the prize would be paid twice.
        EndSeason(player, robotsAhead: 0);
        player.Game.Tap("Common_Claim_Button");
        Assert.False(League.ClaimRewardSettle());
        player.CloseAllPopups();
        Assert.Equal((coins + 3000, 1, 9000), (UserDataManager.Coin, League.TotalWinCount, League.TotalStarCount));

        Enter(player);
        Assert.Equal((season + 1, 0, 1), (League.ChampsId, League.WinPropCount, League.RoundIndex));
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void A_round_is_played_after_a_fresh_start_and_its_crowns_fly_home()
    {
        var player = InSeason();
        player.Restart();
        player.CloseAllPopups();
        var game = player.Game;
        var level = StartRound(player);
        Assert.True(WinStreakDisplayer.IsUnlocked);
        // The popup tells whether the win counted for the league: SuccessChampPopup while the
        // season runs, SuccessPopup once it is over.
        level.Win(movesLeft: 0);
        game.Until(() => EventPlayer.Top == "SuccessChampPopup");
        game.Seconds(1);
        game.Tap("Continue_Button");
        game.Until(() => game.Find<ChampionsFlyToHomeIcon>() is not null);
        player.CloseAllPopups();
        // This was the first round of the season, so the crowns added last are also the total.
        Assert.Equal((2, League.LastAddChampProp), (League.RoundIndex, League.WinPropCount));
        Assert.Null(game.Find<ChampionsFlyToHomeIcon>());
        Assert.Empty(game.Errors);
    }

    /// <summary>The crowns fly for so long that the story page would begin its dialogue, which locks the pages until it is told.</summary>
    [Fact]
    public void A_swipe_before_the_crowns_fly_does_not_lock_the_pages()
    {
        var player = InSeason();
        player.Win(multiplier: 5);
        // Only three steps pass, so that the swipe comes before the crowns take off. The check
        // after it proves that the swipe really left the home page; without that the last
        // assertion would show nothing.
        player.Game.Step(3);
        player.Game.Drag(new(-350, 0), new(350, 0), steps: 3);
        Assert.False(HomeSceneUIManager.Instance!.Pages.IsAtHome);
        player.CloseAllPopups();
        Assert.False(HomeSceneUIManager.Instance.Tabs.LockFlag);
    }

    [Fact]
    public void A_round_that_outlasts_its_season_promises_no_star()
    {
        var player = InSeason();
        player.Restart();
        player.CloseAllPopups();
        var game = player.Game;
        var level = StartRound(player);

        // The season ends while the level is still open. The refresh lets the league notice this
        // before the win is recorded, so the win is shown as an ordinary one.
        player.SkipDays(15);
        League.RefreshRobotData();
        level.Win(movesLeft: 0);
        game.Until(() => EventPlayer.Top == "SuccessPopup");
        game.Seconds(3);

        Assert.DoesNotContain("+1", game.Texts);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Nine robots ahead mean place 10, the last that pays; ten mean place 11 and nothing. Entered
    /// eight days late, place 2 pays 1000, half of its 2000.
    /// </summary>
    [Theory]
    [InlineData(0, 9, 300)]
    [InlineData(0, 10, 0)]
    [InlineData(8, 1, 1000)]
    public void Closing_the_settled_page_pays_ten_places_and_a_late_entry_half(int daysLate, int robotsAhead, int prize)
    {
        var player = InSeason(daysLate);
        int coins = UserDataManager.Coin;
        EndSeason(player, robotsAhead);
        // Nobody taps the claim button here; closing the page has to pay. The player's 9000 crowns
        // count as the highest score even when the place earns nothing.
        player.CloseAllPopups();
        Assert.Equal((coins + prize, 9000, UnLock), (UserDataManager.Coin, League.HighestWinCount, League.activityState));
    }

    [Fact]
    public void Whenever_the_game_is_closed_the_prize_is_paid_once()
    {
        // Shared by the two local functions: Claim stores the balance before the season ends, and
        // CheckPaid compares with it after the game was closed. Place 3 pays 1000, so a lost prize
        // (+0) and a second payment (+2000) both fail.
        int coins = 0;
        EventPlayer.CloseAtEveryStep(Claim, seconds: 1, CheckPaid, every: 60);

        EventPlayer Claim()
        {
            var player = InSeason();
            coins = UserDataManager.Coin;
            EndSeason(player, robotsAhead: 2);
            player.Game.Press(Key.Back);
            return player;
        }

        void CheckPaid(EventPlayer player)
        {
            player.CloseAllPopups();
            Assert.Equal((coins + 1000, UnLock), (UserDataManager.Coin, League.activityState));
        }
    }

    [Fact]
    public void The_gate_ignores_the_back_key_and_a_second_click()
    {
        var player = AtLevel(LevelPlan.LastLevel + 1);
        OpenPage(player, Entry);
        player.Game.Press(Key.Back);
        // The button is looked up once, after the back key, which proves that the page is still
        // open. Keeping the reference lets the later taps go to the same button while the page is
        // already closing.
        var button = player.Game.Find(EnterButton)!;
        for (int i = 0; i < 4; i++)
        {
            player.Game.Tap(button);
            player.Game.Seconds(0.15f);
        }
        player.CloseAllPopups();
        Assert.Single(Analytics.Log.Events, entry => entry.Name == "JC_enter");
        Assert.Equal(InActivity, League.activityState);
    }

    [Fact]
    public void In_its_last_hour_a_season_stays_shut_and_the_next_one_opens_by_itself()
    {
        var player = AtLevel(LevelPlan.LastLevel + 1);
        // 59 minutes before the end, the home button opens a confirm popup instead of the entry
        // page. Skipping 0.1 days, which is 2.4 hours, passes that end, and Enter then succeeds
        // without a restart.
        player.Game.Clock.Set(DateTimeOffset.FromUnixTimeSeconds(League.NextEndTime - 59 * 60));
        OpenPage(player, "CommonConfirmPopup");
        player.CloseAllPopups();
        player.SkipDays(0.1);
        player.Game.Seconds(1.5f);
        Enter(player);
    }

    [Fact]
    public void A_hard_round_is_marked_although_no_main_level_is_left()
    {
        var player = InSeason();
        UserDataManager.GameLevel!.levelType = Board.GameLevel.Hard;
        HomeSceneUIManager.UpdateLevelButton();
        Assert.NotNull(player.Game.Find("Level_Hard"));
    }

    [Fact]
    public void The_pinned_row_scrolls_to_the_player()
    {
        var driver = new Driver();
        Testing.Samples.Champions.Running(driver);
        driver.Tap("PinnedRow");
        // Right after the tap the row is still pinned because scrolling takes time. It disappears
        // once the list has reached the player's own row.
        Assert.NotNull(driver.Find("PinnedRow"));
        driver.Seconds(0.3f);
        Assert.Null(driver.Find("PinnedRow"));
        Assert.True(driver.Find<RankingList>()!.RowAt(13)!.Entry.IsPlayer);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 1)]
    [InlineData(15, 1)]
    public void Unfinished_areas_come_first(int daysAway, int laterAreas)
    {
        // Two built stages leave the current area unfinished, and laterAreas puts the player that
        // many areas before the last one. Winning the last level therefore leads to the building
        // page, also when 15 days have passed in between.
        var player = AtLevel(LevelPlan.LastLevel, builtStages: 2, laterAreas: laterAreas);
        player.Win();
        player.Restart(daysAway);
        player.CloseAllPopups();
        player.Game.Seconds(0.5f);
        player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor(ChampionsLeaguePages.AreasFirst);
        player.Game.Tap("Continue_Button");
        player.Game.WaitFor("Build0");
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void Levels_that_an_update_brings_come_before_the_season_that_was_open(int builtStages)
    {
        int lastLevel = LevelPlan.LastLevel - 1;
        // The lambda captures the variable and not its value, so the increment below reaches the
        // config when the restart prepares the game again. The player stands at LastLevel, first
        // one past the limit, which unlocks the league, and then exactly on it, which makes a main
        // level playable.
        var player = AtLevel(LevelPlan.LastLevel, builtStages, prepare: _ => Configs.Get<GameConfigSO>().maxLevel = lastLevel);
        Assert.Equal(UnLock, League.activityState);

        lastLevel++;
        player.Restart();
        player.CloseAllPopups();
        player.Game.Seconds(0.5f);
        player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor("StartPopup");
    }

    [Fact]
    public void The_super_rainbows_play_button_leads_to_the_season_and_then_to_its_prize()
    {
        var player = AtLevel(LevelPlan.LastLevel + 1);
        PlayFromSuperRainbow();
        player.WaitFor(Entry);
        player.Game.Tap(EnterButton);
        player.WaitFor("Home");
        player.Game.Seconds(1);

        player.SkipDays(14);
        player.Game.Seconds(1.5f);
        PlayFromSuperRainbow();
        player.WaitFor(Ranking);

        // The same button leads to different pages: to the entry page before the season is
        // entered, and to the ranking once it has ended.
        void PlayFromSuperRainbow()
        {
            Interface.PopupManager.Show(SuperRainbowPages.Main);
            player.WaitFor(SuperRainbowPages.Main);
            player.Game.Tap("Common_Play_Button");
        }
    }

    [Fact]
    public void A_season_that_ends_takes_its_round_away_and_settles_its_open_ranking()
    {
        var player = InSeason();
        player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor("StartPopup");
        player.SkipDays(14);
        player.WaitFor("Home");
        Assert.False(HomeSceneUIManager.LevelBtn!.IsShown);

        // The second half needs a new player, because the first one's season is over. Here the
        // ranking is already open when the season ends and has to settle by itself within two
        // seconds.
        player = InSeason();
        OpenPage(player, Ranking);
        player.SkipDays(14);
        player.Game.WaitFor("Continue_Button", seconds: 2);
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(25)]
    [InlineData(400)]
    [InlineData(60, 130)] // The second one ends the season that was entered in the first.
    public void A_start_with_a_wrong_clock_never_leaves_the_player_without_a_round(params int[] errors)
    {
        var player = InSeason();
        foreach (int days in errors)
        {
            // The first start has the wrong clock and the second returns to the true time plus
            // 0.01 days, about 14 minutes. For -8 the steps are -8 and +8.01 days.
            GoOnAfter(days);
            GoOnAfter(0.01 - days);
        }
        // Ten weeks with the right clock follow, long enough for several seasons to end, so that
        // damage which shows only later is found too.
        for (int week = 0; week < 10; week++)
            GoOnAfter(7);

        // Settles a season that is over, then enters one if none is running. Enter checks that the
        // league is in activity, so a start that leaves the player without a season fails right
        // here.
        void GoOnAfter(double daysLater)
        {
            player.Restart(daysLater);
            player.CloseAllPopups();
            if (League.IsSettled)
            {
                OpenPage(player, Ranking);
                player.CloseAllPopups();
            }
            if (!League.IsRunning)
                Enter(player);
        }
    }

    [Fact]
    public void A_season_entered_before_its_start_is_over_at_its_end()
    {
        var player = InSeason();
        // The clock is ahead, and ends the season.
        player.Restart(daysLater: 15);
        player.CloseAllPopups();
        // Going back 14.9 of the 15 days leaves the clock 0.1 days after the first start, with
        // that season already settled. The season entered next has therefore not begun yet.
        player.Restart(daysLater: -14.9);
        OpenPage(player, Ranking);
        player.CloseAllPopups();
        Enter(player);
        // Guards the premise: if the season had already started when it was entered, the check
        // below would test an ordinary season.
        Assert.True(League.eventData.playerEnterTime < League.eventData.champsStartTime);

        player.Restart(daysLater: 60);
        Assert.True(League.IsSettled);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_season_that_ends_leaves_the_view_of_a_visited_area_free(int secondsIntoVisit)
    {
        // With 0 seconds the season ends while the visit is still opening, with 2 seconds during
        // the visit. In both cases the champions hall must stay away until the player is back on
        // the home page.
        var player = InSeason();
        HomeSceneUIManager.EnterReviewView(1);
        player.Game.Seconds(secondsIntoVisit);
        player.SkipDays(14);
        League.RefreshRobotData();
        player.Game.Seconds(2);
        Assert.True(League.IsSettled);
        Assert.Null(player.Game.Find<ChampionsHall>());

        HomeSceneUIManager.ExitReviewView();
        HomeSceneUIManager.Instance!.Tabs.SetPage(PageManager.HomePage, false);
        player.Game.Seconds(1);
        Assert.NotNull(player.Game.Find<ChampionsHall>());
    }

    [Fact]
    public void Robots_play_the_missed_days_before_a_season_is_settled_at_start_up()
    {
        var player = InSeason();
        player.Restart(daysLater: 40);
        // The player has no crowns and comes in at place 19, beyond the ten that pay, so the
        // season is Finished and not Reward. A quarter of 35 rounds is 8.75; rounded down to 8,
        // over 14 days, it gives the lower bound of 112 crowns.
        Assert.Equal((Finished, 19), (League.activityState, League.UserRank));
        // The keenest has 14 days of at least a quarter of 35 rounds; the laziest at most 15 days of 5 rounds with 2 crowns.
        Assert.InRange(League.AllRobotInfo.Single(robot => robot.strategyIndex == 1).winPropCount, 112, 1800);
        Assert.InRange(League.AllRobotInfo[^1].winPropCount, 14, 150);
    }

    /// <summary>
    /// The records go from JSON that breaks off, over a season without an id and lists with
    /// unreadable or null entries, to numbers out of range.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("""{"state":3,"champId":0}""")]
    [InlineData("""{"state":77,"finishedChamps":"x|,","robotInfos":[null,{}]}""")]
    [InlineData("""{"state":3,"champId":5,"startType":9,"userRank":-4,"roundCount":-7,"robotInfos":null}""")]
    public void A_damaged_record_costs_at_most_the_season(string record)
    {
        var player = AtLevel(LevelPlan.LastLevel + 1);
        UserDataManager.SaveEventData((int)EventType.ChampionsLeague, record);
        UserDataManager.SaveToFile();
        player.Restart();
        player.CloseAllPopups();
        // A season that the kit doesn't know is given a minute.
        player.SkipDays(0.01);
        player.Game.Seconds(1.5f);
        // The record decides whether there is a season to settle, so the ranking is opened only if
        // needed. In the end Enter has to succeed for all four records.
        if (League.IsSettled)
            OpenPage(player, Ranking);
        player.CloseAllPopups();
        Enter(player);
        Assert.Empty(player.Game.Errors);
    }

    [Theory]
    [InlineData("champsEndTime", 4)]
    [InlineData("champsStartTime", 90_000_000_000)]
    [InlineData("state", -1)]
    [InlineData("state", (long)Reward)]
    public void Damage_does_not_end_a_running_season(string member, long value)
    {
        var player = InSeason();
        // Read before the record is damaged, so that the restart has to restore the very same end
        // and not just some plausible one.
        long end = League.EndTime;
        RestartWithDamage(player, member, value);
        Assert.Equal((InActivity, end), (League.activityState, League.EndTime));
    }

    [Fact]
    public void A_damaged_state_does_not_put_the_league_before_the_main_levels()
    {
        var player = AtLevel(226);
        // Main levels are left at 226, so the level button must open the start popup of a main
        // level although the record says that the league is unlocked.
        RestartWithDamage(player, "state", (long)UnLock);
        player.Game.Seconds(0.5f);
        player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor("StartPopup");
    }

    [Fact]
    public void A_damaged_season_id_does_not_shut_the_player_out_of_later_seasons()
    {
        var player = InSeason();
        // The season with the false id first has to end and be settled. Enter then fails if that
        // huge id makes the league take the following seasons for old ones.
        RestartWithDamage(player, "champId", 1_000_000);
        player.Restart(daysLater: 15);
        player.CloseAllPopups();
        OpenPage(player, Ranking);
        player.CloseAllPopups();
        Enter(player);
    }

    [Fact]
    public void The_button_shows_a_place_that_was_lost_while_it_was_hidden_and_follows_the_language()
    {
        var game = InSeason().Game;
        var button = game.Find<ChampionsLeagueHomeBtn>()!;
        button.IsActive = false;
        // The slice is a new list but holds the same robot objects, so the league sees the change.
        // Three robots with 5 crowns pass the player, who has none and falls to place 4.
        League.AllRobotInfo[..3].ForEach(robot => robot.winPropCount = 5);
        League.RefreshSortRank();
        button.IsActive = true;
        Assert.Contains("Rank:4", game.Texts);
        // The button is not hidden and shown again here, so the text has to follow the change of
        // language by itself.
        game.Stage.Texts.Language = "de";
        Assert.Contains("Platz:4", game.Texts);
        Assert.Equal(LevelPlan.LastLevel, League.GetChampionRequestLvId);
    }

    /// <summary>
    /// The crowns won are the multiplier, times two if doubled: 3 gives 6, and 6 gives 12, of which
    /// only 10 fly.
    /// </summary>
    [Theory]
    [InlineData(1, false, 1)]
    [InlineData(3, true, 6)]
    [InlineData(6, true, 10)]
    public void The_overlay_flies_one_crown_for_each_that_was_won_but_at_most_ten(int multiplier, bool isDoubled, int flying)
    {
        var game = InSeason().Game;
        EventPlayer.RecordWin(multiplier, isDoubled);
        var overlay = new ChampionsLeagueHomeFly();
        HomeSceneUIManager.Instance!.Children.Add(overlay);
        // The flight is started and not awaited, because it advances only with the steps of the
        // loop below.
        Flow.Run(overlay.CollectFlashTween(default));
        HashSet<Rewards.TempFlyToHomeIcon> crowns = [];
        for (int step = 0; step < 5 * Stage.StepsPerSecond; step++)
        {
            // Crowns leave the overlay when they land, so they are collected before each step. The
            // set keeps a crown once, however many steps it is seen in.
            crowns.UnionWith(overlay.Children.OfType<Rewards.TempFlyToHomeIcon>());
            game.Step();
        }
        Assert.Equal(flying, crowns.Count(crown => crown.IsDestroyed));
    }

    private static LevelPlayer StartRound(EventPlayer player)
    {
        var game = player.Game;
        game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor("StartPopup");
        game.Tap("Common_Play_Button");
        game.Until(() => game.Stage.Scenes.ActiveName == GameScene.SceneName);
        var level = new LevelPlayer(game);
        level.Wait();
        return level;
    }

    /// <summary>A player in the last area, on the first day of a season or some days later.</summary>
    private static EventPlayer AtLevel(int level, int builtStages = 3, int daysLate = 0, int laterAreas = 0, Action<Driver>? prepare = null)
    {
        var clock = new DeviceClock(new DateTimeOffset(2030, 2, 25, 12, 0, 0, TimeSpan.Zero).AddDays(daysLate));
        // Delegates run in the order they are added, so a test's own preparation comes before the
        // kit is attached. A null prepare simply drops out of the sum.
        var player = new EventPlayer(level, EventType.ChampionsLeague, clock, prepare + (driver => driver.AttachKit()));
        UserDataManager.Instance.userData.currentScene = UserDataManager.SceneCount - laterAreas;
        Array.Fill(UserDataManager.BuildStage, builtStages);
        // The values above exist only in memory. They have to be saved before the restart, which
        // then decides from them what the home screen offers.
        UserDataManager.SaveToFile();
        player.Restart();
        player.CloseAllPopups();
        return player;
    }

    private static EventPlayer InSeason(int daysLate = 0)
    {
        // One past the last level means that no main level is left, which the league needs before
        // it can be entered.
        var player = AtLevel(LevelPlan.LastLevel + 1, daysLate: daysLate);
        Enter(player);
        return player;
    }

    private static void RestartWithDamage(EventPlayer player, string member, long value)
    {
        // Starts from the running league's own record, so that just one value is wrong. The member
        // has to be spelled as in the JSON: another name would add a member and damage nothing.
        var record = JsonNode.Parse(Json.Write(League.eventData))!;
        record[member] = value;
        UserDataManager.SaveEventData((int)EventType.ChampionsLeague, record.ToJsonString());
        UserDataManager.SaveToFile();
        player.Restart();
        player.CloseAllPopups();
    }

    /// <summary>
    /// Taps the league's home button and waits for the page that the caller expects. Which page
    /// opens depends on the league's state: entry, ranking or a confirm popup, so a wrong state
    /// shows up here as a failed wait.
    /// </summary>
    private static void OpenPage(EventPlayer player, string page)
    {
        // The shade of a popup that has just closed still takes clicks.
        player.Game.Seconds(0.5f);
        player.Game.Tap(player.Game.Find<ChampionsLeagueHomeBtn>()!);
        player.WaitFor(page);
    }

    /// <summary>
    /// Works only while a season is open for entry. The check at the end makes this helper a test
    /// in itself, and several tests finish with it for that reason.
    /// </summary>
    private static void Enter(EventPlayer player)
    {
        OpenPage(player, Entry);
        player.Game.Tap(EnterButton);
        player.WaitFor("Home");
        player.Game.Seconds(1);
        Assert.Equal(InActivity, League.activityState);
    }

    private static void EndSeason(EventPlayer player, int robotsAhead)
    {
        // Sets the place directly: robots with 10000 crowns are ahead of the player's 9000, so
        // robotsAhead = 9 gives place 10. The scores have to be set before the clock moves,
        // because the league settles the season with them.
        League.eventData.champPropCount = 9000;
        foreach (var robot in League.AllRobotInfo.Take(robotsAhead))
            robot.winPropCount = 10000;
        player.SkipDays(14);
        player.Game.Seconds(1.5f);
        OpenPage(player, Ranking);
    }
}
