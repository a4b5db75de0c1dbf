/*
 * Plays the daily duel from its unlocking win to its prize, and checks its timing, the rival's
 * strength, the split bar and what survives a closed game or a damaged record. At builds a player
 * on a UTC clock, and Started goes on to begin a duel through the model without tapping through
 * its pages. Tests then move the clock, restart the game or record wins, and compare the titles
 * that CloseAllPopups returns with the state in OneToOneDataMgr. Changes made straight to
 * eventData are followed by a save and a step where a restart has to find them.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>The daily duel, played at the home screen and in a level.</summary>
public sealed class DuelTests
{
    private const string Arena = OneToOnePages.Arena;
    private const string Gift = CommonEventStartWithLifeTimePopup.Id;

    /// <summary>
    /// Looked up at each use, so a test that restarts the game doesn't keep hold of a model from
    /// before the restart.
    /// </summary>
    private static OneToOneDataMgr Duel => OneToOneDataMgr.Instance;

    [Fact]
    public void A_duel_leads_from_the_unlocking_win_to_its_prize_and_the_next_days_offer()
    {
        // No popup is due at level 59; the win that follows is what brings up the arena.
        var player = At("2026-12-31 09:00", level: 59);
        Assert.Empty(player.CloseAllPopups());
        player.Win();
        player.WaitFor(Arena);
        player.Game.Tap("OneToOne_Start");
        player.WaitFor(Gift);
        // The tap has already started the duel, so a second start is refused.
        Assert.False(Duel.StartEvent());
        Assert.Equal([Gift, OneToOnePages.Rules, Arena], player.CloseAllPopups());
        Assert.True(UserDataManager.InfiniteLife);

        player.Win(multiplier: 3, isDoubled: true);
        Assert.Empty(player.CloseAllPopups());
        // A plain win brings 5 lightning here, so the multiplier of 3 and the doubling make 5 × 3
        // × 2 = 30.
        Assert.Equal(30, Duel.LightNum);

        // Raising the player to the rival's target makes this duel a won one, whatever target was
        // drawn.
        Duel.eventData.lightningNum = Duel.eventData.robotLightTargetNum;
        Duel.SaveEventData();
        player.Game.Step();
        // 0.55 days are 13.2 hours, which leads from 09:00 to about 22:12 on the same day.
        player.Restart(daysLater: 0.55);
        player.WaitFor(Arena);
        // Read while the arena is still open, because the prize arrives as the popups are closed.
        int coins = UserDataManager.Coin;
        Assert.Equal([Arena, "CommonRewardPopup"], player.CloseAllPopups());
        // The prize has been paid by now, so settling again must return false and leave the coins
        // alone.
        Assert.False(Duel.Settlement());
        Assert.InRange(UserDataManager.Coin - coins, 50, 100);
        Assert.Equal((1, "win"), (OneToOneDataMgr.WinStreakReal, Analytics.Log.Last("event_pveevent_end")!["pveevent_result"]));
        Assert.Null(player.Game.Find<OneToOneEventHomeDisplayer>());

        // Still 31 December, so the finished duel is not followed by another offer; the half day
        // after it crosses into the new year and brings one.
        player.Restart();
        Assert.Empty(player.CloseAllPopups());
        player.Restart(daysLater: 0.5);
        Assert.Equal([Arena], player.CloseAllPopups());
        Assert.Equal((0, 2), (Duel.LightNum, Duel.eventData.openCount));
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void The_strip_starts_a_duel_and_a_played_level_brings_its_lightning_home()
    {
        var player = At("2026-03-10 09:00");
        player.CloseAllPopups();
        player.Game.Seconds(0.5f);
        player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor("StartPopup");
        player.Game.Tap("OneToOne_Start");
        player.WaitFor(Gift);
        // Closing the gift leads to the rules, and closing those leads to the arena, the same
        // order as in the test above.
        player.Game.Press(Key.Back);
        player.WaitFor(OneToOnePages.Rules);
        player.Game.Press(Key.Back);
        player.WaitFor(Arena);
        // The arena's button only opens the start popup; the button of the same name there enters
        // the level.
        player.Game.Tap("Common_Play_Button");
        player.WaitFor("StartPopup");
        player.Game.Tap("Common_Play_Button");
        player.Game.Until(() => player.Game.Find<OneToOneLoadDisplayer>() is not null);
        player.Game.Until(() => player.Game.Stage.Scenes.ActiveName == GameScene.SceneName);
        player.Game.Seconds(5);
        new LevelPlayer(player.Game).Win(movesLeft: 2);
        player.Game.WaitFor("SuccessPopup", 60);
        player.Game.Seconds(4);
        player.Game.Press(Key.Back);
        player.Game.Until(() => HomeSceneManager.HasArrived);
        // The count of cleared lightning pieces is the source of the duel's lightning, so the
        // expected total is computed from it and not fixed.
        int gathered = UserDataManager.ClearedPieceDict[Constants.PieceLightningId];
        Assert.InRange(gathered, 10, 2000);
        Assert.Equal(gathered * UserDataManager.DoubleManeyTimes, Duel.LightNum);
        Assert.Empty(player.Game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_won_after_the_end_counts_and_a_lost_duel_pays_nothing(bool isClosedAfterWin)
    {
        // The win is recorded at 22:50 while the duel runs, but it reaches the home screen only
        // after 14.4 hours, at about 13:14 on the next day.
        var player = Started("2026-03-10 22:50");
        EventPlayer.RecordWin();
        player.Game.Step();
        player.SkipDays(0.6);
        // Closing the game between the win and the arrival must not change any of the results
        // below.
        if (isClosedAfterWin)
            player.Restart();
        player.Game.Stage.Scenes.Load(HomeScene.SceneName);
        player.Game.Step();
        Assert.Equal([Arena], player.CloseAllPopups());
        // The late win still adds its 5 lightning, yet the duel is lost: the last result becomes
        // -1 and the streak stays at 0.
        Assert.Equal((5, -1, 0), (Duel.LightNum, Duel.eventData.recentWinOrFail, OneToOneDataMgr.WinStreakReal));
        Assert.Null(Analytics.Log.Last("event_pveevent_reward_get"));
        // Only the start after the settlement offers a new duel, and the offer alone doesn't start
        // it.
        player.Restart();
        Assert.Equal([Arena], player.CloseAllPopups());
        Assert.False(Duel.HasStarted);
    }

    [Theory]
    [InlineData("21:30", false)]
    [InlineData("22:30", true)]
    public void An_offer_ends_at_eleven_but_a_late_first_one_keeps_its_button(string time, bool keepsButton)
    {
        var player = At($"2026-03-10 {time}");
        player.CloseAllPopups();
        // Both rows are checked at 23:10: the offer first seen at 21:30 has lost its button, the
        // one first seen at 22:30 still has it.
        player.Game.Clock.Set(DateTimeOffset.Parse("2026-03-10 23:10Z"));
        player.Game.Seconds(1.1f);
        Assert.Equal((keepsButton, false), (player.Game.Find<OneToOneEventHomeDisplayer>() is not null, Duel.IsInGame()));
    }

    [Fact]
    public void The_rival_plays_its_rounds_within_the_first_hour()
    {
        var player = Started("2026-03-10 09:00");
        // A fixed number of rounds makes the expected progress computable.
        Duel.eventData.robotTargetWinNum = 20;
        player.SkipDays(20 / 1440.0);
        player.Game.Seconds(1.1f);
        // After 20 of 60 minutes an even pace would give 20 / 3, about 6.7 rounds, so 5 to 7
        // leaves room for an uneven one.
        Assert.InRange(Duel.eventData.robotCurWinNum, 5, 7);
        player.SkipDays(45 / 1440.0);
        player.Game.Seconds(1.1f);
        // 65 minutes have passed in all, so the rounds are complete and the rival's lightning has
        // reached its target exactly.
        Assert.Equal((20, Duel.eventData.robotLightTargetNum), (Duel.eventData.robotCurWinNum, Duel.RedLightNum));
    }

    /// <summary>
    /// Four wins with 4000 lightning average 1000, and the target lies between 850 and 1149, or 701
    /// and 849 after three losses. With three wins the average of 3000 has no such effect. An
    /// average of 0 gives 701, and one of 10000 is held to 3021 at most.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 604, 1096)]
    [InlineData(3, 9000, -2, 604, 896)]
    [InlineData(4, 4000, -2, 850, 1149)]
    [InlineData(4, 4000, -3, 701, 849)]
    [InlineData(4, 0, 0, 701, 701)]
    [InlineData(4, 40000, 1, 2417, 3021)]
    public void The_rival_is_matched_to_the_player(int wins, int lightning, int streak, int least, int most)
    {
        _ = new Driver();
        EventPlayer.LoadAtLevel(62);
        Duel.eventData.eventWinNum = wins;
        Duel.eventData.totalWinLightningNum = lightning;
        Duel.eventData.recentWinOrFail = streak;
        // The target is drawn at random, so a single start would say little about the bounds.
        for (int i = 0; i < 100; i++)
        {
            // An end time of 0 puts the previous duel in the past; otherwise the next StartEvent
            // would be refused and the old target checked again.
            Duel.eventData.endTime = 0;
            Duel.StartEvent();
            Assert.InRange(Duel.eventData.robotLightTargetNum, least, most);
        }
    }

    /// <summary>
    /// The bar is 600 wide, so the split stays between 180 and 420. 186 against 126 gives 186 / 312
    /// × 600 = 357.69, and the fraction is dropped.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 300)]
    [InlineData(900, 100, 420)]
    [InlineData(50, 950, 180)]
    [InlineData(186, 126, 357)]
    public void Neither_bar_is_shorter_than_30_percent(int player, int robot, int width)
    {
        _ = new Driver();
        var slider = new OneToOneSlider();
        slider.RefreshSlider(player, robot);
        Assert.Equal(width, slider.Split);
    }

    /// <summary>
    /// The first function sets up a recorded win on its way home, and the last one checks the
    /// outcome after the game was closed at some moment of the four seconds.
    /// </summary>
    [Fact, Trait("Speed", "Slow")]
    public void Whenever_the_game_is_closed_a_win_is_credited_once() =>
        EventPlayer.CloseAtEveryStep(
            () =>
            {
                var player = Started("2026-03-10 09:00");
                // At first, the success popup is still open.
                EventPlayer.RecordWin(multiplier: 3);
                player.Game.Step();
                player.Game.Stage.Scenes.Load(HomeScene.SceneName);
                return player;
            },
            seconds: 4,
            player =>
            {
                player.CloseAllPopups();
                // 5 × 3 for one win; 0 would mean that it was lost and 30 that it was counted
                // twice.
                Assert.Equal(15, Duel.LightNum);
            }
        );

    [Fact]
    public void A_level_that_is_won_with_the_last_move_brings_the_least_lightning()
    {
        var player = Started("2026-03-10 09:00");
        UserDataManager.Instance.OnEnterGameSceneInitializeGameData();
        // No lightning piece was cleared, yet the win brings the least amount of 5, times the
        // multiplier of 3.
        UserDataManager.Instance.OnReleasePieceRecordData(Constants.PieceLightningId, 0);
        player.Win(multiplier: 3);
        player.CloseAllPopups();
        Assert.Equal(15, Duel.LightNum);
    }

    [Fact]
    public void A_win_in_an_older_save_which_has_no_multiplier_counts_once()
    {
        var player = Started("2026-03-10 09:00");
        EventPlayer.RecordWin(multiplier: 3);
        // Zero stands for the field that an older save lacks. It must be read as 1, since 5 × 0
        // would take the win's lightning away.
        Duel.eventData.winMultiplier = 0;
        Duel.SaveEventData();
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        Assert.Equal(5, Duel.LightNum);
    }

    [Fact, Trait("Speed", "Slow")]
    public void Whenever_the_game_is_closed_a_start_brings_one_gift() =>
        EventPlayer.CloseAtEveryStep(
            () =>
            {
                var player = At("2026-03-10 09:00");
                player.WaitFor(Arena);
                player.Game.Tap("OneToOne_Start");
                player.WaitFor(Gift);
                // The gift is being closed as the observed two seconds begin, so the closings fall
                // around the moment it is granted.
                player.Game.Press(Key.Back);
                return player;
            },
            seconds: 2,
            player =>
            {
                player.CloseAllPopups();
                // One gift is 15 minutes of infinite life, and less than a minute may have passed
                // since.
                Assert.InRange(UserDataManager.InfiniteLifeExpireTime - player.Game.Stage.Clock.Now, 14 * 60, 15 * 60);
            },
            every: 12
        );

    /// <summary>
    /// The first record describes a running duel without a rival, the second an ended one with a
    /// missing name, an icon of 99 and negative rounds, and the third breaks off in the middle of
    /// the JSON.
    /// </summary>
    [Theory]
    [InlineData("""{"openCount":1,"startTime":5,"endTime":9000000000}""")]
    [InlineData("""{"openCount":1,"endTime":5,"robotName":null,"robotIcon":99,"robotCurWinNum":-3}""")]
    [InlineData("""{"startT""")]
    public void A_damaged_record_costs_at_most_the_days_duel(string record)
    {
        var player = Started("2026-03-10 09:00");
        // Replaces the good record that Started has just produced; the restart then has to load
        // this one.
        UserDataManager.SaveEventData((int)EventType.OneToOne, record);
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        Assert.Empty(player.Game.Errors);

        // Whatever became of the damaged day, the next one must offer a duel that can really be
        // started.
        player.Restart(daysLater: 1);
        Assert.Equal([Arena], player.CloseAllPopups());
        Assert.True(Duel.StartEvent());
    }

    /// <summary>Each start of the game takes a second.</summary>
    private static EventPlayer At(string time, int level = 62) =>
        new(
            level,
            EventType.OneToOne,
            new DeviceClock(DateTimeOffset.Parse($"{time}Z"), TimeZoneInfo.Utc),
            game => game.Clock.Skip(TimeSpan.FromSeconds(1))
        );

    /// <summary>
    /// Gives a running duel whose offer has been closed and whose start gift counts as granted, so
    /// that later arrivals are not mixed up with either.
    /// </summary>
    private static EventPlayer Started(string time)
    {
        var player = At(time);
        player.CloseAllPopups();
        // The rival's name and icon are made before the start, as the duel is begun here without
        // the arena page.
        Duel.MakeRobotIconAndName();
        Duel.StartEvent();
        Duel.StartRewardGranted();
        return player;
    }
}
