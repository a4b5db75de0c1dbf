/*
 * Checks the weekly league from its unlock through scoring, overtaking and settlement to the claim
 * of the prize. Unlocked opens the league, Freeze gives the robots fixed scores so that the
 * player's rank is known, and Settled lets that week run out while its tab is open. Ranks count
 * from zero, and a player level with a robot stands ahead of it, so the number of robots ahead
 * equals the rank. Scores written straight into the data show up only after the game has run for a
 * moment, which is why many tests wait 1.1 seconds.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>The weekly league, played at the home screen. The tests' clock starts on a Monday at noon.</summary>
public sealed class WeeklyLeagueTests
{
    private const string Claim = "Common_Claim_Button";

    private static WeeklyLeaderDataMgr League => WeeklyLeaderDataMgr.Instance;
    /// <summary>
    /// Fetched on each use, so after a rollover or a restart it gives the week now running and not
    /// the one a test began with.
    /// </summary>
    private static WeeklyData Week => League.eventData.curWeeklyData;

    [Fact]
    public void The_unlocking_win_brings_the_tip_and_the_next_one_the_first_point()
    {
        var player = new EventPlayer(36, EventType.WeeklyLeader);
        // This win comes one level too early and leaves the league locked. The next one unlocks it
        // but earns no point itself.
        EventPlayer.RecordWin();
        Assert.Equal(EActivityState.Locked, League.ActivityState);
        player.Win();
        player.Game.WaitFor("The weekly league is open!");
        Assert.Equal((0, 0), (League.CreditPoints, League.UserRank));
        Assert.Equal(9, Week.robotInfos.DistinctBy(robot => robot.robotName).Count());
        // A win is worth one point here, whatever its multiplier or doubling. The restart shows
        // that the point was saved.
        player.Win(multiplier: 5, isDoubled: true);
        player.Restart();
        Assert.Equal(1, League.CreditPoints);
    }

    [Theory]
    [InlineData(0, Claim, 400)]
    [InlineData(2, Claim, 100)]
    [InlineData(3, "Continue_Button", 0)]
    public void A_settled_week_pays_three_places_once_and_the_next_week_follows(int robotsAhead, string button, int prize)
    {
        var player = Settled(robotsAhead);
        // Won while the old result still waits to be claimed, so its point belongs to the
        // following week, which therefore starts at 1.
        EventPlayer.RecordWin();
        // Read after the win, so that the difference below holds the prize alone.
        int coins = UserDataManager.Coin;
        // The second tap checks that a hasty double click is not paid twice.
        for (int click = 0; click < 2; click++)
            player.Game.Tap(button);
        player.Game.Seconds(5);
        Assert.False(League.ClaimReward());
        Assert.Equal((coins + prize, EWeeklyLeaderState.InProgress, 1), (UserDataManager.Coin, League.LeaderState, League.CreditPoints));
        Assert.Equal(robotsAhead, Analytics.Log.Last("WQ_reward_get")!["WQ_rank"]);
        Assert.True(EventPlayer.CanClick);
        Assert.Null(player.Game.Find(button));
        Assert.Empty(player.Game.Errors);
    }

    [Theory]
    [InlineData(true, -1, "76")]
    [InlineData(false, 1, "78")]
    public void A_row_that_changes_its_place_slides_in_from_its_neighbour(bool isUp, int side, string place)
    {
        var game = new Driver();
        Testing.Samples.Weekly.Running(game);
        var row = game.Find<WeeklyRankDisplayer>()!;
        var avatar = row.Find<Home.AvatarDisplayer>()!;
        float rest = avatar.WorldPosition.Y;
        // The argument is the place being left: from 77 a climb ends on 76 and a fall on 78. Y
        // grows upwards, so a climbing row starts below its resting height, which gives the sign
        // -1. The sign has to be read before the move is awaited, while the row is still
        // displaced.
        var move = isUp ? row.ShowRankUpAni(77) : row.ShowRankDownAni(77);
        Assert.Equal(side, Math.Sign(avatar.WorldPosition.Y - rest));
        game.Await(move);
        game.Step(3);
        Assert.Equal(rest, avatar.WorldPosition.Y, 0.5f);
        Assert.Equal(place, row.Find<PlaceMark>()!.Number.Text);
    }

    [Fact]
    public void Turning_the_page_during_the_claim_leaves_nothing_locked()
    {
        var player = Settled(robotsAhead: 0);
        player.Game.Tap(Claim);
        // Swipes across the screen while the claim is still playing, so the page turns away in the
        // middle of it.
        player.Game.Drag(new(-400, 300), new(400, 300));
        player.Game.Seconds(5);
        Assert.True(EventPlayer.CanClick);
        OpenTab(player);
        Assert.Null(player.Game.Find(Claim));
        Assert.NotNull(player.Game.Find("Robin"));
        Assert.Empty(player.Game.Errors);
    }

    [Fact, Trait("Speed", "Slow")]
    public void Whenever_the_game_is_closed_during_the_claim_the_prize_is_paid_once()
    {
        int coins = 0;
        EventPlayer.CloseAtEveryStep(
            () =>
            {
                var player = Settled(robotsAhead: 0);
                // Taken inside the set-up and before the tap, so the check compares with the
                // player just built and not with an earlier one.
                coins = UserDataManager.Coin;
                player.Game.Tap(Claim);
                return player;
            },
            seconds: 3,
            _ => Assert.Equal((false, coins + 400), (League.ClaimReward(), UserDataManager.Coin)),
            every: 60
        );
    }

    [Fact]
    public void A_climb_marks_the_tab_until_it_has_been_watched()
    {
        var player = Unlocked();
        // Four robots end on 50 points, four on 2 and one on 0, which puts the player with 0
        // points at rank 8. Two wins make 2 points, level with the middle four and so ahead of
        // them, at rank 4.
        Freeze(robotsAhead: 8, points: 2);
        Week.robotInfos[..4].ForEach(robot => robot.creditPoints = 50);
        League.SaveEventData();
        player.Game.Step();
        player.Restart();
        EventPlayer.RecordWin();
        player.Win();
        player.CloseAllPopups();
        Assert.True(League.IsShowRedDot());

        OpenTab(player);
        // Clicks are held back while the climb plays, and must come back within three seconds.
        Assert.False(EventPlayer.CanClick);
        player.Game.Until(() => EventPlayer.CanClick, 3);
        Assert.Equal((false, 4), (League.IsShowRedDot(), League.LastShowRank));
        // One sound for each place gained, from rank 8 to rank 4.
        Assert.Equal(4, player.Game.Speaker.Played.Count(sound => sound == "e_weekly_4rankup_mid"));
        var rows = player.Game.Find<WeeklyRankList>()!.SelfAndDescendants().OfType<WeeklyRankDisplayer>();
        // The list begins at index 3, one row above the player's new place, and runs down to the
        // last. Sorting by falling Y reads the rows from top to bottom.
        Assert.Equal(League.GetRanking()[3..], rows.OrderByDescending(row => row.Y).Select(row => row.Entry));
    }

    [Fact]
    public void Being_overtaken_brings_a_tip_that_a_restart_does_not_repeat()
    {
        var player = Unlocked();
        player.CloseAllPopups();
        // The robots are not frozen here, so three days of their play carry one past the idle
        // player.
        player.SkipDays(3);
        player.Lose();
        player.Game.WaitFor("Someone slipped past you.");
        int rank = League.UserRank;
        player.Restart();
        Assert.Equal(rank, League.UserRank);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 7)]
    public void Being_overtaken_is_no_news_after_a_climb_or_in_the_next_week(bool wins, int daysLater)
    {
        var player = Unlocked();
        // The player has 0 points and rank 4. Giving the fifth robot a single point pushes the
        // player down to 5, which makes the tip due.
        Freeze(robotsAhead: 4, points: 50);
        League.SaveEventData();
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        Week.robotInfos[4].creditPoints = 1;
        player.Game.Seconds(1.1f);
        Assert.True(League.BNeedShowDownTip);

        player.SkipDays(daysLater);
        player.Game.Seconds(1.1f);
        // One win draws level with that robot and takes rank 4 back, so the pending tip has lost
        // its reason. In the other case the new week does the same.
        if (wins)
            EventPlayer.RecordWin();
        player.Lose();
        player.CloseAllPopups();
        player.Game.Seconds(0.5f);
        Assert.Null(player.Game.Find("Someone slipped past you."));
    }

    [Fact]
    public void A_climb_is_no_longer_marked_once_the_place_is_lost()
    {
        var player = Unlocked();
        // Three robots have 1 point, so a single win draws level and lifts the player from rank 3
        // to 0. The robot raised to 2 points then takes first place away.
        Freeze(robotsAhead: 3, points: 1);
        player.Win();
        player.CloseAllPopups();
        Assert.Contains(Tabs(player), IsRedDot);
        Week.robotInfos[0].creditPoints = 2;
        player.Game.Seconds(1.1f);
        Assert.DoesNotContain(Tabs(player), IsRedDot);

        static bool IsRedDot(Node node) => node is Sprite { Picture: "ui/badge_red", IsShown: true };
    }

    [Fact]
    public void A_prize_lights_up_the_tab_as_soon_as_the_week_is_over()
    {
        var player = Unlocked();
        // With everyone on 0 the player comes first, so a prize is due without a single point.
        Freeze(robotsAhead: 0, points: 0);
        player.CloseAllPopups();
        player.SkipDays(7);
        player.Game.Seconds(1.1f);
        Assert.Contains(Tabs(player), node => node is Sprite { Picture: "ui/button_yellow", IsShown: true });
    }

    [Fact]
    public void A_week_that_ends_behind_a_waiting_one_is_replaced()
    {
        var player = Settled(robotsAhead: 1);
        // The clock goes from Monday noon to the next Monday and then eight days on, into the
        // third week. The first result is still unclaimed and keeps its rank of 1, while the
        // second week has given way to the third, hence an openCount of 3.
        player.Restart(daysLater: 8);
        Assert.Equal((EWeeklyLeaderState.Reward, 1, 3), (League.LeaderState, League.UserRank, League.eventData.openCount));
        Assert.True(Week.endTime > player.Game.Stage.Clock.Now);
    }

    [Fact]
    public void A_prize_is_shown_with_its_card_pack_as_soon_as_an_album_begins()
    {
        var player = Settled(robotsAhead: 1);
        // The album starts after the week was settled, so the prize already on show has to change
        // its picture.
        CardSeason.Start();
        player.Game.Seconds(1.1f);
        Assert.Contains(player.Game.Shown().OfType<Sprite>(), sprite => sprite.Picture == "rewards/reward_card_3");
    }

    [Fact]
    public void A_week_runs_from_monday_to_monday_across_daylight_saving_and_sunday_gives_a_head_start()
    {
        // In Berlin this is 23:30 on the Sunday when the clocks go forward, half an hour before
        // the week ends. That week lasts 167 hours and not 168. The robot has had almost no time
        // to play, so its 25 to 40 points are the head start.
        var sunday = new DateTimeOffset(2030, 3, 31, 21, 30, 0, TimeSpan.Zero);
        var player = Unlocked(new DeviceClock(sunday, TimeZones.Find("Europe/Berlin")));
        Assert.Equal(new DateTime(2030, 3, 25), player.Game.Stage.Clock.ToLocal(Week.startTime));
        Assert.Equal((7 * 24 - 1) * 3600, Week.endTime - Week.startTime);
        Assert.InRange(Week.robotInfos.Single(robot => robot.strategyIndex == 1).creditPoints, 25, 40);
    }

    /// <summary>
    /// The lead is measured against the robot's 10 points from Monday and sets the range of its
    /// next target. A lead of 200 still belongs to the lower range, and 201 is the first to reach
    /// 30 to 40.
    /// </summary>
    [Theory]
    [InlineData(0, 15, 20)]
    [InlineData(100, 18, 25)]
    [InlineData(200, 22, 30)]
    [InlineData(201, 30, 40)]
    public void A_robot_wins_its_target_round_by_round_and_more_when_the_player_leads(int lead, int least, int most)
    {
        var player = Unlocked();
        var robot = Week.robotInfos.Single(robot => robot.strategyIndex == 1);
        (robot.dayOfWeeks, robot.targetRounds, robot.speed) = ([DayOfWeek.Tuesday], 10, 600);
        Week.creditPoints = 10 + lead;
        // A round takes 600 seconds and only finished ones count: 1799 seconds hold two, and the
        // third is one second short.
        PlayUntil(robot.startPassTime + 1799);
        Assert.Equal(2, robot.creditPoints);

        // On Wednesday before six it has finished Monday, rested on Tuesday, and is still asleep.
        PlayUntil(Week.startTime + 53 * 3600);
        Assert.Equal((10, 0), (robot.creditPoints, robot.finishedRounds));
        Assert.InRange(robot.targetRounds, least, most);

        void PlayUntil(long time)
        {
            // Moves the clock and refreshes the league directly, so the scores follow from the
            // time alone and no frames have to be played.
            player.Game.Clock.Set(DateTimeOffset.FromUnixTimeSeconds(time));
            League.TickRefreshData();
        }
    }

    /// <summary>
    /// The first record has no week in it. The second has a null robot, and a last week with a
    /// state but no robots to rank. Both must give way to a full week of nine robots and the
    /// player, with no prize waiting.
    /// </summary>
    [Theory]
    [InlineData("""{"lockState":1}""")]
    [InlineData("""{"curWeeklyData":{"startTime":5,"endTime":9,"robotInfos":[null]},"lastWeeklyData":{"state":1}}""")]
    public void A_damaged_record_starts_a_new_week_and_pays_nothing(string record)
    {
        var player = Unlocked();
        UserDataManager.SaveEventData((int)EventType.WeeklyLeader, record);
        player.Game.Step();
        player.Restart();
        OpenTab(player);
        Assert.Equal((EWeeklyLeaderState.InProgress, 10), (League.LeaderState, League.GetRanking().Length));
        Assert.Empty(player.Game.Errors);
    }

    private static EventPlayer Unlocked(DeviceClock? clock = null)
    {
        // Starts one win short of the unlock. The win below opens the league and leaves the player
        // on 0 points.
        var player = new EventPlayer(37, EventType.WeeklyLeader, clock);
        player.Win();
        return player;
    }

    /// <summary>The week ends while its tab is open.</summary>
    private static EventPlayer Settled(int robotsAhead)
    {
        var player = Unlocked();
        Freeze(robotsAhead, points: 9);
        // The tab has to be open before the clock moves, so that the week is settled in front of
        // the player.
        OpenTab(player);
        player.SkipDays(7);
        player.Game.Seconds(1.1f);
        return player;
    }

    private static void Freeze(int robotsAhead, int points)
    {
        foreach (var (index, robot) in Week.robotInfos.Index())
        {
            robot.creditPoints = index < robotsAhead ? points : 0;
            // Puts each robot's first change out of reach, so the scores set here stay as they are
            // while the clock runs on.
            robot.firstChangeOffsetTime = int.MaxValue;
        }
        // Ranks the new scores at once but does not save them. A test that restarts afterwards has
        // to call SaveEventData first.
        Week.RefreshRank();
    }

    private static IEnumerable<Node> Tabs(EventPlayer player) => player.Game.Find<Home.BottomBannerDisplayer>()!.SelfAndDescendants();

    private static void OpenTab(EventPlayer player)
    {
        // A popup still open would take the tap meant for the tab. The wait at the end lets the
        // page come into view before a test looks at it.
        player.CloseAllPopups();
        player.Game.Seconds(0.5f);
        player.Game.Tap("Home_Ranking_Tab");
        player.Game.Seconds(1);
    }
}
