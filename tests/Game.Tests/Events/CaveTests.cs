/*
 * Plays the cave challenge from its invitation through seven wins to the shared pot, and also
 * through losses, timeouts, restarts and damaged records. Some tests go through the real screens
 * with Win and CloseAllPopups; others take the short way with Running and WinLevels, which change
 * the run without playing. A win counts only after the track has shown the one before it, so the
 * tests keep CurLevel and CurShowLevel in step through ShowFinished or a visit to the track. Most
 * tests then check which pages appear, the state of the cave and the coins.
 */
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>The cave challenge, played at the home screen and in a level.</summary>
public sealed class CaveTests
{
    private const string Invitation = CaveVenturePages.Invitation;
    private const string Track = CaveVenturePages.Track;
    private const string Settlement = CaveVenturePages.Settlement;

    private static CaveVentureDataMgr Cave => CaveVentureDataMgr.Instance;

    [Fact]
    public void A_run_leads_from_the_unlocking_win_over_seven_stones_to_the_pot()
    {
        var player = new EventPlayer(55, EventType.CaveVenture);
        // Nothing may open at the start, so the invitation further down must come from the win.
        Assert.Empty(player.CloseAllPopups());
        player.Win();
        player.WaitFor(Invitation);
        player.Game.Seconds(1);
        player.Game.Tap("OneToOne_Start");
        player.WaitFor(CaveVenturePages.Gathering);
        player.Game.Tap(Vector2.Zero);
        foreach (string tip in (string[])["There are 100 of you", "Every level you win is a jump", "All who make it across"])
        {
            player.WaitFor(Track);
            Assert.Contains(player.Game.Texts, text => text.StartsWith(tip));
            player.Game.Tap(Vector2.Zero);
        }
        // The click on the third tip leaves the track open without a tip, and this closes it.
        Assert.Equal([Track], player.CloseAllPopups());

        // The players that may be left of the 100 after each of the first six wins. The losses are
        // random, so only a range can be checked.
        foreach (var (least, most) in ((int, int)[])[(66, 85), (47, 59), (32, 43), (22, 29), (16, 19), (12, 15)])
        {
            player.Win();
            Assert.Equal([Track], player.CloseAllPopups());
            Assert.InRange(Cave.CurPlayerNum, least, most);
        }
        player.Win();
        player.Game.Until(() => EventPlayer.Top == Track);
        player.WaitFor(Track);
        // Coins that were won but not yet added to the balance are included. The sum is taken
        // before the pot is paid, so later the share is the only difference.
        int coins = UserDataManager.Coin + UserDataManager.Instance.userData.newCoin;
        player.Game.Press(Key.Back);
        player.WaitFor(Settlement);
        Assert.False(HomeSceneManager.HasArrived);
        // Settling again while the pot is being presented must be refused, or it would be paid
        // twice.
        Assert.False(Cave.SettleEvent(true));
        Assert.Equal([Settlement], player.CloseAllPopups());
        Assert.InRange(Cave.CurPlayerNum, 3, 7);
        // The division drops the remainder: 3 players left get 3333 coins each, and 7 get 1428.
        Assert.Equal(coins + 10000 / Cave.CurPlayerNum, UserDataManager.Coin);
        Assert.Equal((1, CaveVentureState.Readying), (Cave.TotalWinCount, Cave.GetCaveVentureState()));
        Assert.Equal(Cave.CurPlayerNum, Analytics.Log.Last("event_lavaevent_reward_get")!["lavaevent_remain_nums"]);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void A_lost_level_leaves_the_cave_and_the_next_run_starts_half_an_hour_later()
    {
        var player = Running();
        player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        player.WaitFor("StartPopup");
        player.Game.Tap("Common_Play_Button");
        player.Game.Until(() => player.Game.Stage.Scenes.ActiveName == GameScene.SceneName);
        player.Game.Seconds(5);
        new LevelPlayer(player.Game).Wait();
        var background = player.Game.Find<GameBgSwitcher>()!;
        Assert.Equal("levels/level_bg_cave", background.Picture);

        MainGameUIManager.OnLevelFailed(quitEvent: true);
        // Checked with no time passing in between, so the cave picture must go as soon as the run
        // is lost.
        Assert.NotEqual("levels/level_bg_cave", background.Picture);
        player.Game.WaitFor("CaveVentureMainPopup_Lose_Title");
        player.Game.Seconds(1);
        player.Game.Press(Key.Back);
        player.Game.Until(() => EventPlayer.Top == "RetryPopup");
        // The full half hour is left, and starting is refused until it has passed.
        Assert.Equal(("00:30:00", false), (Cave.GetLeftTimeStr(), Cave.StartEvent()));
        // 31 of the 1440 minutes of a day, one more than the wait.
        player.SkipDays(31 / 1440.0);
        Assert.True(Cave.StartEvent());
        Assert.Empty(player.Game.Errors);
    }

    /// <summary>
    /// Covers a run without wins, a run one win short of the pot, and a clock that was set back to
    /// before the run began.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(6, 2)]
    [InlineData(3, -2)]
    public void A_run_outside_its_time_is_lost_and_the_next_can_start_at_once(int wins, int daysLater)
    {
        var player = Running();
        WinLevels(wins);
        player.Game.Step();
        player.Restart(daysLater);
        player.WaitFor(Track);
        // Read while the track is still open. Closing it logs a second end, so the last entry
        // changes from timeout to fail.
        Assert.Equal("timeout", Analytics.Log.Last("event_lavaevent_end")!["lavaevent_result"]);
        Assert.Equal([Track], player.CloseAllPopups());
        Assert.Equal("fail", Analytics.Log.Last("event_lavaevent_end")!["lavaevent_result"]);
        Assert.True(Cave.StartEvent());
        EventPlayer.RecordWin();
        EventPlayer.RecordWin();
        // Two wins were recorded but only one counts, because the track has not shown the first.
        Assert.Equal(1, Cave.CurLevel);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_invitation_comes_later_if_it_could_not_open(bool isClosed)
    {
        var player = new EventPlayer(55, EventType.CaveVenture);
        player.Win();
        // Stops once the cave's button exists, before the invitation has been waited for, so that
        // either way of missing it can follow.
        player.Game.Until(() => player.Game.Find<CaveVentureHomeDisplayer>() is not null);
        // The game is closed at once, or the player follows the play button of an earlier page.
        if (isClosed)
            player.Restart();
        player.Game.Seconds(1);
        player.Win();
        Assert.Equal([Invitation], player.CloseAllPopups());
        player.Win();
        // The postponed invitation must come only once.
        Assert.Empty(player.CloseAllPopups());
    }

    [Fact]
    public void The_win_after_one_that_the_track_never_showed_counts_too()
    {
        var player = Running();
        // Recorded without a visit to the home screen, so the track is one win behind when the
        // game closes.
        EventPlayer.RecordWin();
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        player.Win();
        player.CloseAllPopups();
        // Both levels must be 2: the restart has to let the track catch up first, or the second
        // win would not count.
        Assert.Equal((2, 2), (Cave.CurLevel, Cave.CurShowLevel));
    }

    [Fact]
    public void A_loss_that_was_never_shown_is_settled_at_the_next_start()
    {
        var player = Running();
        player.Lose();
        player.Restart();
        // The track has to show the loss after the restart, and closing it settles the run.
        Assert.Equal([Track], player.CloseAllPopups());
        Assert.Equal((true, CaveVentureState.Readying), (Cave.eventData.bIsSettle, Cave.GetCaveVentureState()));
    }

    [Fact]
    public void Seven_wins_keep_their_pot_after_the_time_is_up_and_lock_the_cave_for_the_day()
    {
        var player = Running(driver => driver.AttachKit());
        // One win more than the run has stones, which must neither break the run nor cost the pot.
        WinLevels(8);
        player.Game.Step();
        player.Restart(daysLater: 2);
        Assert.Equal([Track, Settlement], player.CloseAllPopups());
        Assert.Equal(CaveVentureState.Lock, Cave.GetCaveVentureState());
        Assert.Null(player.Game.Find<CaveVentureHomeDisplayer>());
        // The lock lasts for the day only, so one day later a new run is on offer.
        player.SkipDays(1);
        Assert.Equal(CaveVentureState.ReadyStart, Cave.GetCaveVentureState());
    }

    [Fact]
    public void The_button_of_a_cave_that_is_locked_goes_although_the_pot_was_paid_before_it_slid_in()
    {
        var player = Running(driver => driver.AttachKit());
        WinLevels(6);
        // Marks the sixth win as shown, so that the real win that follows counts as the seventh
        // and pays the pot.
        Cave.ShowFinished();
        player.Win();
        Assert.Equal([Track, Settlement], player.CloseAllPopups());
        Assert.Null(player.Game.Find<CaveVentureHomeDisplayer>());
    }

    [Fact, Trait("Speed", "Slow")]
    public void Whenever_the_game_is_closed_the_pot_is_paid_once()
    {
        // Set by the setup and read by the check, so the setup must have run before each check.
        int coins = 0;
        EventPlayer.CloseAtEveryStep(
            () =>
            {
                var player = Running();
                WinLevels(6);
                Cave.ShowFinished();
                player.Win();
                coins = UserDataManager.Coin + UserDataManager.Instance.userData.newCoin;
                player.Game.Until(() => EventPlayer.Top == Track);
                // Starts the closing of the track without waiting for it, so that it is still
                // going on in the seconds during which the game gets closed.
                Flow.Run(CloseTrack());
                return player;
            },
            seconds: 7,
            player =>
            {
                player.CloseAllPopups();
                // Exactly one share and one win: closing the game at a bad moment may neither lose
                // the pot nor pay it again.
                Assert.Equal((coins + Cave.Share, 1), (UserDataManager.Coin, Cave.TotalWinCount));
            },
            every: 40
        );

        static async Flow CloseTrack()
        {
            // The track is left only once clicks are accepted.
            await Flow.Until(() => EventPlayer.CanClick);
            Interface.PopupManager.OnReturnPage();
        }
    }

    [Theory]
    [InlineData("{\"curLevel\": 99, \"curShowLevel\": -4, \"robotIcons\": [null], \"endTime\": 5, \"bIsFailed\": true}")]
    [InlineData("{\"robotIcons\": null, \"winDateTime\": 9000000000000000000, \"endTime\": 5}")]
    [InlineData("{\"startTime\": 5, \"endTime\": 9000000000}")]
    [InlineData("{\"bIsSettle\": true, \"endTime\": 5, \"nextStartTime\": 9000000000}")]
    [InlineData("{\"startT")]
    public void A_damaged_record_costs_at_most_the_run(string record)
    {
        var player = Running();
        // Replaces the record of a run that has already started, so the restart has to read the
        // damaged text.
        UserDataManager.SaveEventData((int)EventType.CaveVenture, record);
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        player.Game.Seconds(1);
        // A new run must be possible at once, even where the record names a later start.
        Assert.True(Cave.StartEvent());
        Assert.Empty(player.Game.Errors);
    }

    /// <summary>Wins levels of the run. The track has shown all but the last.</summary>
    private static void WinLevels(int count)
    {
        for (int i = 0; i < count; i++)
        {
            // Comes before the win, since a win counts only if the previous one has been shown.
            // After six rounds the sixth is therefore still unshown, and callers that go on to win
            // must call ShowFinished themselves.
            Cave.ShowFinished();
            EventPlayer.RecordWin();
        }
    }

    /// <summary>
    /// Starts a run without its invitation or tips: popups are closed first, and the guide is saved
    /// as done so that it does not cover the track. The check makes a run that did not start fail
    /// here rather than later in the test.
    /// </summary>
    private static EventPlayer Running(Action<Driver>? prepare = null)
    {
        var player = new EventPlayer(57, EventType.CaveVenture, prepare: prepare);
        player.CloseAllPopups();
        player.Game.Seconds(1);
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.CaveVentureGuide, 2);
        Assert.True(Cave.StartEvent());
        return player;
    }
}
