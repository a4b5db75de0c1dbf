/*
 * Plays the cup event, in which wins earn cups and the player is ranked against 49 robots until
 * the run ends after four days. Unlocked and WithFirstCup bring a player to the start of a run or
 * to its first cup, and EndRun fixes the cups and restarts behind the end, where the ranking page
 * waits to be claimed. The tests then check prizes, the change of runs, the robots' daily play and
 * what survives closing the game. Cup is static state behind them all, and many tests write its
 * eventData directly to reach a situation without playing for it.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>The cup event, played at the home screen.</summary>
public sealed class CupTests
{
    private const string Ranking = TrophyHuntPages.Ranking;
    private const string Invitation = TrophyHuntPages.Invitation;
    private const int FirstPrize = 300;

    private static TrophyHuntDataMgr Cup => TrophyHuntDataMgr.Instance;

    [Fact]
    public void A_run_leads_from_the_unlocking_win_to_its_prize_and_the_next_run()
    {
        var player = new EventPlayer(39, EventType.TrophyHunt);
        // One level too early: this win brings neither a popup nor a button, and only the next one
        // opens the run, itself without earning a cup.
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        Assert.Null(player.Game.Find<TrophyHuntHomeDisplayer>());

        player.Win();
        Assert.Equal([Invitation], player.CloseAllPopups());
        Assert.Equal(0, Cup.PlayerCupCount);

        // A win is worth one cup times its multiplier, doubled here: 5 times 2 gives 10. Being the
        // first cups of the run, they also bring the ranking page and the infinite life.
        player.Win(multiplier: 5, isDoubled: true);
        Assert.Equal([Ranking], player.CloseAllPopups());
        Assert.Equal(10, Cup.PlayerCupCount);
        Assert.True(UserDataManager.InfiniteLife);

        player.Win(multiplier: 3);
        Assert.Empty(player.CloseAllPopups());
        Assert.Equal(13, Cup.PlayerCupCount);

        EndRun(player, cups: 900);
        int coins = UserDataManager.Coin;
        player.Game.Tap("Common_Claim_Button");
        // The tap has already settled the prize, so a second claim is refused even before the
        // reward popup appears.
        Assert.False(Cup.ClaimRewardSettle());
        player.WaitFor("CommonRewardPopup");
        player.Game.Tap(Vector2.Zero);
        player.WaitFor(Invitation);
        Assert.Equal(coins + FirstPrize, UserDataManager.Coin);
        // The new run starts without cups as number two, and the first place counts as a streak of
        // one.
        Assert.Equal((0, 2, 1), (Cup.PlayerCupCount, Cup.eventData.refreshCount, Cup.eventData.winStreak));
        Assert.Equal(900, Analytics.Log.Last("event_cupevent_reward_get")!["cupevent_userCupNum"]);

        player.Game.Tap("Common_Play_Button");
        player.WaitFor("StartPopup");
        Assert.Empty(player.Game.Errors);
    }

    /// <summary>
    /// Nine robots ahead put the player tenth, the last place with a prize. Ten ahead make it the
    /// eleventh, and the invitation follows at once.
    /// </summary>
    [Theory]
    [InlineData(9, 50, "CommonRewardPopup")]
    [InlineData(10, 0, Invitation)]
    public void Closing_the_settled_page_pays_ten_places(int robotsAhead, int prize, string nextPopup)
    {
        var player = WithFirstCup();
        player.CloseAllPopups();
        // 2000 cups lie above the 900 that EndRun gives the player, so exactly these robots are
        // ahead.
        foreach (var robot in Cup.eventData.robotInfos.Take(robotsAhead))
            robot.winCupCount = 2000;
        EndRun(player, cups: 900);
        int coins = UserDataManager.Coin;
        Assert.Equal([Ranking, nextPopup], player.CloseAllPopups().Take(2));
        // Tenth place pays, yet the streak turns to -1 in both cases.
        Assert.Equal((coins + prize, -1, true), (UserDataManager.Coin, Cup.eventData.winStreak, Cup.IsRunning));
    }

    [Fact, Trait("Speed", "Slow")]
    public void Whenever_the_game_is_closed_the_first_cup_brings_one_gift() =>
        EventPlayer.CloseAtEveryStep(
            WithFirstCup,
            seconds: 8,
            player =>
            {
                player.CloseAllPopups();
                Assert.True(UserDataManager.InfiniteLife);
                // 31 minutes, written in days, outlast a single gift. Time from a second one would
                // still be running.
                player.Restart(daysLater: 31.0 / 60 / 24);
                player.CloseAllPopups();
                Assert.False(UserDataManager.InfiniteLife);
            },
            every: 40
        );

    [Fact]
    public void Whenever_the_game_is_closed_the_prize_is_paid_once()
    {
        int coins = 0;
        // Claim returns right after the key press, so the closings fall into the claim and the
        // payout that follow.
        EventPlayer.CloseAtEveryStep(Claim, seconds: 2, CheckPaid, every: 60);

        EventPlayer Claim()
        {
            var player = WithFirstCup();
            EndRun(player, cups: 900);
            coins = UserDataManager.Coin;
            player.Game.Press(Key.Back);
            return player;
        }

        void CheckPaid(EventPlayer player)
        {
            // If the game closed before the claim was saved, closing the ranking page claims now;
            // otherwise nothing is left to claim. The total is the same.
            player.CloseAllPopups();
            Assert.Equal(coins + FirstPrize, UserDataManager.Coin);
        }
    }

    [Fact]
    public void A_run_without_a_cup_restarts_silently()
    {
        var player = Unlocked();
        player.CloseAllPopups();
        // Five days are more than the four of a run. Without a cup there is nothing to settle, so
        // the end and the refresh come as a pair and no page opens.
        player.SkipDays(5);
        player.Game.Seconds(1.1f);
        Assert.Equal(["event_cupevent_end", "event_cupevent_refresh"], Analytics.Log.Events.TakeLast(2).Select(entry => entry.Name));
        Assert.Equal("Home", EventPlayer.Top);
    }

    [Fact]
    public void A_clock_set_back_hides_the_run_until_it_is_right_again()
    {
        var player = WithFirstCup();
        player.Restart(daysLater: -1);
        // A win while the run is hidden must not count: once the clock is right again there is
        // still one cup.
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        Assert.Null(player.Game.Find<TrophyHuntHomeDisplayer>());
        player.Restart(daysLater: 1);
        Assert.Equal((true, 1), (Cup.IsRunning, Cup.PlayerCupCount));
    }

    /// <summary>
    /// The records range from broken JSON and a wrong root type to fields of the wrong type, null
    /// robots and a negative rank.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("[1]")]
    [InlineData("""{"state":77,"cupCount":"many","robotInfos":[null,{}]}""")]
    [InlineData("""{"state":2,"cupCount":5,"userRank":-4,"robotInfos":null}""")]
    public void A_damaged_record_costs_at_most_the_run(string record)
    {
        var player = Unlocked();
        UserDataManager.SaveEventData((int)EventType.TrophyHunt, record);
        // Written to the file at once, so that the restart reads the damaged record.
        UserDataManager.SaveToFile();
        player.Restart();
        player.CloseAllPopups();
        player.Win();
        player.CloseAllPopups();
        // Names must be distinct as well, so a list filled up with copies would fail.
        Assert.Equal(49, Cup.eventData.robotInfos.DistinctBy(robot => robot.robotName).Count());
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void Robots_make_up_for_missed_days_and_keep_their_hours()
    {
        var player = Unlocked();
        // From noon to seven in the morning, two days later: only the keenest play so early.
        player.Restart(daysLater: 43.0 / 24);
        player.Game.Seconds(1);
        var robots = Cup.eventData.robotInfos;
        // Robots of strategy 1, and only they, have cups for the new day.
        Assert.All(robots, robot => Assert.Equal(robot.strategyIndex == 1, robot.todayTotalCup > 0));
        // These have not played today, so their 16 to 22 cups all come from the days the game was
        // closed.
        Assert.All(robots.Where(robot => robot.strategyIndex == 2), robot => Assert.InRange(robot.winCupCount, 16, 22));
        // Sorted by strategy index, the four groups make up the 49 robots.
        Assert.Equal([3, 7, 15, 24], robots.CountBy(robot => robot.strategyIndex).OrderBy(pair => pair.Key).Select(pair => pair.Value));
    }

    /// <summary>
    /// Both start at noon in Berlin on the day before the clocks change. Seven o'clock two days
    /// later is normally 43 hours away, 42 when an hour is dropped in March and 44 when one is
    /// repeated in October.
    /// </summary>
    [Theory]
    [InlineData("2027-03-27T11:00Z", 42)]
    [InlineData("2026-10-24T10:00Z", 44)]
    public void Robots_keep_local_hours_across_daylight_saving(string noon, int hoursUntilSeven)
    {
        var player = Unlocked(new DeviceClock(DateTimeOffset.Parse(noon), TimeZones.Find("Europe/Berlin")));
        // A quarter to six local time, when nobody has played yet. The half hour added below leads
        // to a quarter past six, when the keenest have.
        player.Restart(daysLater: (hoursUntilSeven - 1.25) / 24);
        player.Game.Seconds(1);
        Assert.All(Cup.eventData.robotInfos, robot => Assert.Equal(0, robot.todayTotalCup));
        player.SkipDays(0.5 / 24);
        player.Game.Seconds(1.1f);
        Assert.All(Cup.eventData.robotInfos, robot => Assert.Equal(robot.strategyIndex == 1, robot.todayTotalCup > 0));
        // The length of the run is measured in elapsed hours, so the changed clocks neither
        // shorten nor stretch it.
        Assert.Equal(96 * 3600, Cup.eventData.endTime - Cup.eventData.startTime);
    }

    [Fact]
    public void A_run_that_ends_during_a_level_counts_the_win_and_pays_once()
    {
        var player = WithFirstCup();
        player.CloseAllPopups();
        Cup.eventData.cupCount = 900;
        player.SkipDays(4.1);
        player.Win();
        player.CloseAllPopups();
        // The win made after the end still counts, 900 plus 1, and the run waits for its claim
        // instead of being replaced.
        Assert.Equal((ETrophyHuntState.Reward, 901), (Cup.ActivityState, Cup.PlayerCupCount));

        int coins = UserDataManager.Coin;
        using (Interface.ButtonBase.Hold())
            player.Game.Tap(player.Game.Find<TrophyHuntHomeDisplayer>()!);
        player.WaitFor(Ranking);
        // Repeated presses hit the page while it is closing and must not claim the prize again.
        for (int press = 0; press < 3; press++)
            player.Game.Press(Key.Back);
        player.CloseAllPopups();
        Assert.Equal(coins + FirstPrize, UserDataManager.Coin);
    }

    [Fact]
    public void A_run_is_over_for_the_robots_too()
    {
        var player = WithFirstCup();
        player.CloseAllPopups();
        // A quarter of an hour before the end at noon. Most robots would play in the afternoon.
        player.SkipDays(3.99);
        player.Game.Seconds(1.1f);
        var before = CupsOfTheLazy();
        player.Game.Step();
        // Even with weeks to catch up on, robots may only play until the end of the run.
        player.Restart(daysLater: 35);
        Assert.Equal(ETrophyHuntState.Finished, Cup.ActivityState);
        Assert.Equal(before, CupsOfTheLazy());

        // Copies the counts into a dictionary, because the robots themselves could change between
        // the two readings.
        static Dictionary<string, int> CupsOfTheLazy() =>
            Cup
                .eventData.robotInfos.Where(robot => robot.strategyIndex >= 3)
                .ToDictionary(robot => robot.robotName, robot => robot.winCupCount);
    }

    [Theory]
    [InlineData("home")]
    [InlineData("level")]
    [InlineData("closed")]
    public void The_button_shows_the_place_that_is_left_after_a_day(string where)
    {
        var player = WithFirstCup();
        player.CloseAllPopups();
        player.SkipDays(1);
        if (where == "level")
            player.Lose();
        else if (where == "closed")
            player.Restart();
        player.CloseAllPopups();
        player.Game.Seconds(1.1f);
        // Only robots with more cups are ahead; a tie leaves the player in front.
        int robotsAhead = Cup.eventData.robotInfos.Count(robot => robot.winCupCount > Cup.PlayerCupCount);
        var texts = player.Game.Find<TrophyHuntHomeDisplayer>()!.SelfAndDescendants().OfType<Label>().Select(label => label.Text);
        Assert.Contains($"{robotsAhead + 1}", texts);
        // Guards the test: with nobody ahead, the place would be 1 whether or not the robots had
        // played.
        Assert.True(robotsAhead > 0);
    }

    [Fact]
    public void A_run_settled_while_home_is_open_keeps_its_place_when_the_game_is_closed()
    {
        var player = WithFirstCup();
        player.CloseAllPopups();
        player.SkipDays(3.99);
        player.Game.Seconds(1.1f);
        Cup.eventData.cupCount = 900;
        // With all cups equal, the numbers alone do not tell the place, so it has to be kept from
        // the settlement.
        Cup.eventData.robotInfos.ForEach(robot => robot.winCupCount = 900);
        Cup.SaveEventData();
        player.SkipDays(0.01);
        player.Game.Seconds(1.1f);
        int place = Cup.UserRank;
        Assert.Equal(ETrophyHuntState.Reward, Cup.ActivityState);

        player.Restart(daysLater: 1);
        Assert.Equal((ETrophyHuntState.Reward, place), (Cup.ActivityState, Cup.UserRank));
    }

    /// <summary>
    /// The two numbers at the end are the smallest and largest target. With no wins, slot 0 gets 12
    /// at a streak of -4 and 12 or 13 at -3; with four wins, a streak of -3 instead of -2 lowers 22
    /// to 29 down to 16 to 23.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -4, 12, 12)]
    [InlineData(0, 0, -3, 12, 13)]
    [InlineData(0, 4, -2, 22, 29)]
    [InlineData(0, 4, -3, 16, 23)]
    [InlineData(3, 4, 0, 19, 23)]
    [InlineData(10, 4, 0, 6, 9)]
    [InlineData(25, 3, 0, 1, 3)]
    public void Daily_targets_follow_the_players_history(int slot, int wins, int streak, int min, int max)
    {
        _ = new Driver();
        var history = new TrophyHuntRecord
        {
            totalWinCount = wins,
            totalWinCupCount = 100 * wins,
            winStreak = streak,
        };
        // Targets are drawn at random, so 500 draws are taken to meet both ends of the range,
        // which must match exactly.
        int[] targets = [.. Enumerable.Range(0, 500).Select(_ => TrophyHuntStrategy.OfSlot(slot).GetTodayTargetCup(history))];
        Assert.Equal((min, max), (targets.Min(), targets.Max()));
    }

    [Fact]
    public void The_pinned_row_leads_to_the_players_own_and_then_gives_way()
    {
        var game = new Driver();
        Testing.Samples.Cup.Running(game);
        game.Tap("PinnedRow");
        game.Step();
        Assert.Null(game.Find("PinnedRow"));
        // The name appears once: the row in the list is in view and the pinned one no longer
        // repeats it.
        Assert.Single(game.Texts, "Robin");
    }

    /// <summary>
    /// The win opens the run but earns no cup, and its popups are left open.
    /// </summary>
    private static EventPlayer Unlocked(DeviceClock? clock = null)
    {
        var player = new EventPlayer(40, EventType.TrophyHunt, clock);
        player.Win();
        return player;
    }

    private static EventPlayer WithFirstCup()
    {
        var player = Unlocked();
        player.Win();
        return player;
    }

    /// <summary>
    /// Saves before the restart so that the cups are kept, then comes back 4.1 days later, just
    /// behind the end of the four-day run.
    /// </summary>
    private static void EndRun(EventPlayer player, int cups)
    {
        Cup.eventData.cupCount = cups;
        Cup.SaveEventData();
        player.Game.Step();
        player.Restart(daysLater: 4.1);
        player.WaitFor(Ranking);
    }
}
