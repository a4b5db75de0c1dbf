/*
 * Plays the kart race against four robots over 15 levels: unlocking, starting, overtaking,
 * finishing, running out of time and paying the prize. Unlocked brings a player past the unlocking
 * win, Racing also starts a race through the model, and Finish wins the last level and waits at
 * the track. The tests then move the clock or restart the game and compare the places in
 * KartRaceDataMgr with what the home button and the track show. Separate tests check a robot's
 * timetable and the pace it is given.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>The kart race, played at the home screen.</summary>
public sealed class RaceTests
{
    private const string Track = KartRacePages.Track;
    private const string Invitation = KartRacePages.Invitation;

    private static KartRaceDataMgr Race => KartRaceDataMgr.Instance;

    [Fact]
    public void A_race_leads_from_the_unlocking_win_to_its_prize_and_the_next_invitation()
    {
        // From level 43 the first win brings nothing and the second brings the invitation.
        var player = new EventPlayer(43, EventType.KartRace);
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        player.Win();
        player.WaitFor(Invitation);
        player.Game.Tap("OneToOne_Start");
        player.WaitFor(Track);
        // All five start level, and the player is listed last; a second start is refused while the
        // race runs.
        Assert.Equal((5, false), (Race.GetPlayerRank(), Race.StartEvent()));
        player.CloseAllPopups();

        player.Win();
        // LastStateData holds the place that was last shown, so it stays at 5 until the button has
        // caught up with the win and then becomes 1.
        Assert.Equal(5, Race.LastStateData.rank);
        Assert.Empty(player.CloseAllPopups());
        Assert.Equal(1, Race.LastStateData.rank);

        int coins = Finish(player);
        player.Game.Tap("Common_Claim_Button");
        // The tap has already claimed the prize, so a second claim fails even before the reward
        // popup opens.
        Assert.False(Race.ClaimReward());
        player.WaitFor("CommonRewardPopup");
        player.Game.Tap(Vector2.Zero);
        player.WaitFor(Invitation);
        Assert.Equal((coins + 200, 1, 1), (UserDataManager.Coin, Race.eventData.winStreak, Race.eventData.totalWinCount));
        Assert.Equal(1, Analytics.Log.Last("event_raceevent_reward_get")!["raceevent_result"]);
        Assert.Equal([Invitation], player.CloseAllPopups());
        Assert.Empty(player.Game.Errors);
    }

    /// <summary>
    /// One robot ahead makes the player second, which pays 75 coins; three make him fourth, which
    /// pays nothing.
    /// </summary>
    [Theory]
    [InlineData(1, "Common_Claim_Button", 75)]
    [InlineData(3, "Continue_Button", 0)]
    public void Robots_that_have_finished_stay_ahead_and_a_restart_never_pays_again(int robotsAhead, string button, int prize)
    {
        var player = Racing();
        // 15 levels are the full distance. The slice is a new list but holds the same robots, so
        // the race itself is changed.
        Race.eventData.robotInfos[..robotsAhead].ForEach(robot => robot.curWinLevelCount = 15);
        // Lets the robots take their finishing places before the player crosses the line.
        Race.TickRefreshData();
        int coins = Finish(player);
        player.Game.Tap(button);
        player.Restart();
        // Only the first place counts as a win here: the second is paid as well, but it leaves the
        // streak at -1 like the fourth.
        Assert.Equal((false, coins + prize, -1), (Race.ClaimReward(), UserDataManager.Coin, Race.eventData.winStreak));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_race_whose_time_ran_out_is_shown_once_and_leads_to_one_invitation(bool whileOpen)
    {
        var player = Racing();
        if (whileOpen)
        {
            player.Game.Tap(player.Game.Find<KartRaceHomeDisplayer>()!);
            player.WaitFor(Track);
            player.SkipDays(3);
            // The open track has to notice the end by itself, without an arrival at the home
            // screen.
            player.Game.Until(() => Race.ActivityState == EKartRaceActivityState.Finished, 2);
        }
        else
        {
            player.Restart(daysLater: 3);
            player.WaitFor(Track);
            Assert.NotNull(player.Game.Find("KartRace_GameOver"));
        }
        // The result is seen once and one invitation follows it; the win after that brings neither
        // back.
        Assert.Equal([Track, Invitation], player.CloseAllPopups());
        Assert.Equal((true, 1), (Race.CanStart, Race.eventData.totalFailCount));
        player.Win();
        Assert.Empty(player.CloseAllPopups());
    }

    [Theory]
    [InlineData("home")]
    [InlineData("track")]
    [InlineData("level")]
    [InlineData("closed")]
    public void A_race_ends_with_the_same_places_wherever_the_player_was(string place)
    {
        var player = Racing();
        // Five of 15 levels are too few to stay ahead of any robot, so the expected place is the
        // fifth.
        Race.eventData.winLevelCount = 5;
        Race.SaveEventData();
        // The changed record has to be written before the game may be closed in the next lines.
        player.Game.Step();
        // In the closed case the time passes between two starts; in the others the clock moves
        // while the game runs.
        if (place == "closed")
            player.Restart(daysLater: 2.1);
        else
            player.SkipDays(2.1);
        if (place == "level")
            player.Lose();
        else if (place == "track")
            player.Game.Tap(player.Game.Find<KartRaceHomeDisplayer>()!);
        player.Game.Until(() => Race.ActivityState == EKartRaceActivityState.Finished, 5);
        Assert.Equal((5, 5), (Race.GetPlayerRank(), Analytics.Log.Last("event_raceevent_end")!["raceevent_result"]));
        // The end is reported once, even where several screens could notice it.
        Assert.Single(Analytics.Log.Events, entry => entry.Name == "event_raceevent_end");
    }

    [Fact]
    public void The_button_shows_the_place_that_is_left_after_a_day_away()
    {
        var player = Racing();
        Race.eventData.winLevelCount = 5;
        Race.SaveEventData();
        player.Game.Step();
        player.Restart(daysLater: 1);
        player.CloseAllPopups();
        // The remembered place must equal the one computed now, and being behind the first proves
        // that the robots moved on during the day.
        Assert.Equal((Race.GetPlayerRank(), true), (Race.LastStateData.rank, Race.LastStateData.rank > 1));
    }

    [Fact]
    public void The_button_follows_the_race_at_home_through_a_lost_level_and_to_its_end()
    {
        var player = Racing();
        player.Win();
        player.CloseAllPopups();
        // One won level is enough to lead at first; then one robot passes within an hour and
        // another within the next five.
        Assert.Equal("1", ShownPlace());
        Wait(hours: 1);
        Assert.Equal("2", ShownPlace());
        player.SkipDays(5.0 / 24);
        player.Lose();
        player.Game.Until(() => player.Game.Find<KartRaceHomeDisplayer>() is not null);
        Assert.Equal("3", ShownPlace());
        // With this wait 54 hours have passed since the start and the race is over, so no place is
        // shown.
        Wait(hours: 48);
        Assert.Null(ShownPlace());

        void Wait(int hours)
        {
            // Dividing by 24.0 keeps the fraction of a day, which an integer division would cut to
            // 0.
            player.SkipDays(hours / 24.0);
            player.Game.Seconds(1.1f);
        }

        // Looks for a visible label with a single digit. It returns null if there is none, and
        // fails if two labels match.
        string? ShownPlace() =>
            player
                .Game.Find<KartRaceHomeDisplayer>()!
                .SelfAndDescendants()
                .OfType<Label>()
                .SingleOrDefault(label => label.IsShown && label.Text.Length == 1 && char.IsDigit(label.Text[0]))
                ?.Text;
    }

    [Fact]
    public void Of_robots_that_finish_while_the_player_is_away_the_faster_one_is_first()
    {
        var player = Racing();
        // Puts the slowest robot first, so that handing out places in list order would give a
        // wrong result.
        Race.eventData.robotInfos.Sort((a, b) => b.strategyIndex.CompareTo(a.strategyIndex));
        player.SkipDays(1.9);
        player.Game.Seconds(1.1f);
        // 0 means not finished. After 1.9 days only the last two in the list have arrived, the
        // fastest as first and the next as second.
        Assert.Equal([0, 0, 2, 1], Race.eventData.robotInfos.Select(robot => robot.finishRank));
        string[] fastestFirst = [.. Race.eventData.robotInfos.OrderBy(robot => robot.strategyIndex).Select(robot => robot.robotName)];
        Assert.Equal(fastestFirst[..2], Race.GetRanking().Take(2).Select(entry => entry.Name));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_track_opens_at_every_start_until_the_race_is_closed(bool isWon)
    {
        var player = Racing();
        if (isWon)
            Finish(player);
        else
            player.Restart(daysLater: 3);
        player.WaitFor(Track);
        // The result hasn't been closed yet, so the track must open again.
        player.Restart();
        player.WaitFor(Track);
        if (isWon)
        {
            // The back key leaves the prize where it is.
            player.Game.Press(Key.Back);
            // An unclaimed prize still waits after a week.
            player.Restart(daysLater: 7);
            player.WaitFor(Track);
            player.Game.Seconds(1.2f);
            player.Game.Tap("Common_Claim_Button");
        }
        player.CloseAllPopups();
        player.Restart();
        // The tuple is evaluated from left to right, so the popups are closed before CanStart is
        // read.
        Assert.Equal((0, true), (player.CloseAllPopups().Count, Race.CanStart));
    }

    [Fact]
    public void The_strip_starts_a_race_and_then_shows_its_places()
    {
        var player = Unlocked();
        Interface.PopupManager.Show("StartPopup");
        player.WaitFor("StartPopup");
        // The strip lies in the start popup, and its button starts the race without the
        // invitation.
        player.Game.Tap(player.Game.Find<KartRaceBottomCom>()!.Find<Interface.TextButton>()!);
        player.WaitFor(Track);
        player.Game.Press(Key.Back);
        player.WaitFor("StartPopup");
        // A robot's name on the screen shows that the strip has changed from the offer to the
        // places.
        Assert.NotNull(player.Game.Find(Race.eventData.robotInfos[0].robotName));
    }

    [Fact]
    public void The_invitation_and_the_dot_return_once_on_a_new_day()
    {
        var player = Unlocked();
        var dot = player.Game.Find<KartRaceHomeDisplayer>()!.RedDot;
        Assert.False(dot.IsShown);
        // The dot appears at home when the day changes, while the invitation waits for the next
        // start.
        player.SkipDays(1);
        player.Game.Seconds(1.1f);
        Assert.True(dot.IsShown);
        player.Restart();
        Assert.Equal([Invitation], player.CloseAllPopups());
        // Seeing the invitation again doesn't clear the dot.
        Assert.True(Race.NeedShowRedDot());
        player.Restart();
        Assert.Empty(player.CloseAllPopups());
    }

    [Fact]
    public void A_clock_set_back_hides_the_race_and_keeps_it()
    {
        var player = Racing();
        player.Win();
        player.Restart(daysLater: -1);
        // This win falls before the race's start and must not count, so one level is left in the
        // end and not two.
        player.Win();
        player.CloseAllPopups();
        Assert.Null(player.Game.Find<KartRaceHomeDisplayer>());
        player.Restart(daysLater: 1);
        Assert.Equal((true, 1), (Race.IsRunning, Race.CurWinLevel));
    }

    /// <summary>
    /// One record has a state but no robots, the other a list with an empty entry; neither can be
    /// continued as a race.
    /// </summary>
    [Theory]
    [InlineData("""{"state":5}""")]
    [InlineData("""{"state":3,"robotInfos":[null]}""")]
    public void A_record_without_a_race_offers_a_new_one(string record)
    {
        var player = Unlocked();
        UserDataManager.SaveEventData((int)EventType.KartRace, record);
        player.Game.Step();
        player.Restart();
        Assert.True(Race.CanStart);
    }

    [Fact]
    public void A_robot_follows_its_timetable()
    {
        var minutes = Enumerable
            .Range(0, 15)
            .Select(wins => new KartRaceRobotInfo
            {
                targetTimeStage1 = 60,
                targetTimeStage2 = 60,
                targetTimeStage3 = 140,
                curWinLevelCount = wins,
            })
            .Select(robot => robot.CalRobotLevelEndTime(0) / 60);
        // The stages last 60, 60 and 140 minutes, 260 in all. The first nine levels end 15 minutes
        // apart, the tenth 25 minutes later, and the rest follow every 20 minutes.
        Assert.Equal([15, 30, 45, 60, 75, 90, 105, 120, 135, 160, 180, 200, 220, 240, 260], minutes);
    }

    /// <summary>
    /// Averages and bounds are in minutes. After three losses, strategy 1 takes 110 to 129 against
    /// an average of 100. An average of 5 is held to 30. Strategy 4 takes 4320 minutes, three days,
    /// whatever the player's pace.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 100, 0, 150, 209)]
    [InlineData(1, 4, 100, -3, 110, 129)]
    [InlineData(1, 4, 5, 0, 30, 30)]
    [InlineData(2, 4, 100, -3, 760, 760)]
    [InlineData(2, 4, 600, 0, 960, 1919)]
    [InlineData(4, 4, 100, 0, 4320, 4320)]
    public void The_fast_robots_follow_the_players_pace(int strategy, int wins, int average, int streak, int least, int most)
    {
        _ = new Driver();
        var history = new KartRaceRecord
        {
            totalWinCount = wins,
            totalWinTimeCount = wins * average,
            winStreak = streak,
        };
        var robot = new KartRaceRobotInfo();
        robot.Enter(history, 0, strategy);
        Assert.InRange(robot.targetTimeStage1 + robot.targetTimeStage2 + robot.targetTimeStage3, least, most);
    }

    [Fact]
    public void The_button_shows_a_race_that_was_started_while_it_was_hidden()
    {
        var button = Unlocked().Game.Find<KartRaceHomeDisplayer>()!;
        // The button can't follow the start while it is inactive, so it has to read the race when
        // it is shown again.
        button.IsActive = false;
        Race.StartEvent();
        button.IsActive = true;
        Assert.Contains(button.SelfAndDescendants().OfType<Label>(), label => label.IsShown && label.Text == "5");
        Assert.False(Race.BIsNeedShowIconRed);
    }

    [Fact]
    public void A_kart_that_has_crossed_the_line_leaves_a_full_bar()
    {
        var game = new Driver();
        Testing.Samples.Race.Running(game);
        var bars = game.Stage.Root.SelfAndDescendants().OfType<KartRaceItem>().Select(lane => lane.Find<Interface.SimpleProgressBar>()!);
        // Scaling the filled share by 15 turns it back into won levels; the lane with 15 is the
        // finished one.
        Assert.Equal([11, 15, 8, 5, 2], bars.Select(bar => MathF.Round(15 * bar.progressRect.Width / bar.Width)));
    }

    /// <summary>
    /// Leaves the invitation closed and no race started. One win is enough from level 44, where the
    /// first test needs two from level 43.
    /// </summary>
    private static EventPlayer Unlocked()
    {
        var player = new EventPlayer(44, EventType.KartRace);
        player.Win();
        player.CloseAllPopups();
        player.Game.Seconds(0.5f);
        return player;
    }

    private static EventPlayer Racing()
    {
        var player = Unlocked();
        Race.StartEvent();
        // The step lets the started race be saved and shown before a test goes on or restarts.
        player.Game.Step();
        return player;
    }

    /// <summary>Wins the last level, watches the kart cross the line, and returns the player's coins.</summary>
    private static int Finish(EventPlayer player)
    {
        // With 14 of 15 levels done, the win that follows is the finish.
        Race.eventData.winLevelCount = 14;
        player.Win();
        player.WaitFor(Track);
        player.Game.Seconds(1.2f);
        // The prize is still unclaimed, so callers can use this as the amount to compare with.
        return UserDataManager.Coin;
    }
}
