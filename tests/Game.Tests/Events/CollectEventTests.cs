/*
 * Drives the collect event through a simulated game and checks what the player sees, earns and
 * keeps after a restart. AfterWin puts the run at a box, sets the cleared pieces and wins a level;
 * the tests then tap, wait or restart through EventPlayer and its Game driver. In a running event
 * a single reached box waits at home for a tap, while several at once are paid in one popup, hence
 * WaitForBox for the one and RewardPopup for the other. The model, the coins and the analytics log
 * are static state, so a value to compare with is read before the action that changes it.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;
using Samples = Gemvault.Testing.Samples;

namespace Gemvault.Events.Tests;

/// <summary>The collect event, played at the home screen.</summary>
public sealed class CollectEventTests
{
    private const string Invitation = CollectPages.Invitation;
    private const string RewardPopup = "CommonRewardPopup";

    /// <summary>
    /// Looked up again at each use, so a test that restarts the game does not hold on to an
    /// instance from before.
    /// </summary>
    private static CollectDataMgr Model => CollectDataMgr.Instance;

    [Fact]
    public void The_unlocking_win_earns_nothing_and_later_ones_count_their_multiplied_pieces()
    {
        var player = new EventPlayer(35, EventType.Collect);
        Assert.Empty(player.CloseAllPopups());
        Assert.Null(player.Game.Find<CollectEventHomeDisplayer>());

        CollectRun.Clear(3);
        // This win opens the run, so its 3 pieces are not counted and the progress below is still
        // 0.
        player.Win();
        Assert.Equal([Invitation], player.CloseAllPopups());
        Assert.Equal(0, Model.Progress);
        // A run lasts 72 hours, which is why the tests further down skip 3.1 days to land just
        // behind its end.
        Assert.Equal(72 * 3600, (int)Analytics.Log.Last("event_collectevent_start")!["collectevent_remain_time"]!);

        // The 3 pieces set above still apply: 3 times the multiplier 3 times 2 for the doubling
        // gives the 18 of the label tapped next.
        player.Win(multiplier: 3, isDoubled: true);
        Assert.Empty(player.CloseAllPopups());
        player.Game.Tap("18/20");
        player.WaitFor(CollectPages.Trail);
        player.Game.Tap("Info");
        player.WaitFor(Invitation);
        player.Game.Tap("Common_Play_Button");
        player.WaitFor("StartPopup");
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void The_home_page_can_not_be_left_in_the_interval_before_its_turn()
    {
        // With the champions league ahead of it in the order, the collect event has to wait for
        // its turn, which creates the interval under test.
        var player = AfterWin(box: 0, pieces: 25, () => Configs.Get<EventOrder>().events = [EventType.ChampionsLeague, EventType.Collect]);
        player.Game.Until(() => !HomeSceneUIManager.Instance!.CanClick());
        // Clicks must come back only together with the box. If they came back earlier, IsBoxShown
        // would be false here.
        player.Game.Until(() => HomeSceneUIManager.Instance!.CanClick());
        Assert.True(IsBoxShown(player));
    }

    /// <summary>
    /// The first four boxes cost 20, 40, 60 and 80 pieces, and what is left over goes into the next
    /// bar. For box 2 and 139 pieces, 60 pay for the box and 79 remain, so the bar reads 79/80.
    /// Boxes 0 and 2 hold 25 coins, boxes 1 and 3 none.
    /// </summary>
    [Theory]
    [InlineData(0, 25, 25, "5/40")]
    [InlineData(1, 40, 0, "0/60")]
    [InlineData(2, 139, 25, "79/80")]
    [InlineData(3, 81, 0, "1/100")]
    public void One_reached_box_waits_for_a_click(int box, int won, int coins, string bar)
    {
        var player = AfterWin(box, won);
        WaitForBox(player);
        int before = UserDataManager.Coin;
        // Waiting must not pay the box; only the tap does.
        player.Game.Seconds(2);
        Assert.Equal(box, Model.eventData.paidBoxes);
        player.Game.Tap(Vector2.Zero);
        player.Game.Seconds(0.2f);
        // A second tap shortly after the first must not pay again or skip a box, so paidBoxes may
        // rise by one only.
        player.Game.Tap(Vector2.Zero);
        Assert.Empty(player.CloseAllPopups());
        Assert.Equal((box + 1, before + coins), (Model.eventData.paidBoxes, UserDataManager.Coin));
        Assert.Contains(bar, player.Game.Texts);
        Assert.True(HomeSceneUIManager.Instance!.Pages.IsDraggable);
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void A_bar_that_is_hidden_while_it_fills_falls_silent()
    {
        var game = AfterWin(0, 25).Game;
        // Both the looping sound and the vibration must have begun, or the silence checked below
        // would prove nothing.
        game.Until(() => game.Vibrator.IsRunning && game.Speaker.Loops.Contains("c_progress_plus"));
        game.Find<CollectEventHomeDisplayer>()!.IsActive = false;
        game.Step();
        Assert.Empty(game.Speaker.Loops);
        Assert.False(game.Vibrator.IsRunning);
    }

    [Fact]
    public void Several_reached_boxes_are_paid_in_one_popup()
    {
        int coins = 0;
        // The 125 pieces cover the boxes of 20, 40 and 60 and leave 5 for the bar of 80. Their
        // prizes of 25, 0 and 25 coins add up to the 50 in the popup.
        var player = AfterWin(0, 125, () => coins = UserDataManager.Coin);
        player.WaitFor(RewardPopup);
        Assert.Contains("50", player.Game.Texts);
        Assert.Equal([RewardPopup], player.CloseAllPopups());
        Assert.Equal((3, coins + 50), (Model.eventData.paidBoxes, UserDataManager.Coin));
        // The log names the last box paid, counted from zero, so three boxes give 2.
        Assert.Equal(2, Analytics.Log.Last("event_collectevent_reward_get")!["collectevent_rewardid"]);
        Assert.Contains("5/80", player.Game.Texts);
    }

    [Fact]
    public void A_win_keeps_its_multiplier_if_the_game_is_closed_before_home()
    {
        var player = new EventPlayer(40, EventType.Collect);
        player.CloseAllPopups();
        CollectRun.Clear(1);
        // One piece times 5 times 2 gives the 10 expected after the restart. The win is recorded
        // without coming home, so the multiplier has to survive in the save.
        EventPlayer.RecordWin(multiplier: 5, isDoubled: true);
        player.Game.Step();
        player.Restart();
        player.CloseAllPopups();
        Assert.Equal(10, Model.Progress);
    }

    [Fact]
    public void The_card_packs_of_a_batch_are_all_opened()
    {
        var player = AfterWin(7, 630, () => CardSeason.Start());
        // Emptied after the win, so that the count below covers only the packs handed out by the
        // reward popup.
        CardCollectDataMgr.PackQueue.Clear();
        player.WaitFor(RewardPopup);
        Assert.Equal(2, CardCollectDataMgr.PackQueue.Count);
        player.Game.Until(() => EventPlayer.CanClick);
        player.Game.Press(Key.Back);
        player.WaitFor("DrawCardPopup");
    }

    [Fact]
    public void Summing_keeps_every_card_pack()
    {
        CardPackReward pack = new() { type = RewardType.cardPack_2star, value = 1 };
        CommonReward coins = new(RewardType.coin, 25);
        // Coins are added up at the place of the first one, while each pack stays an entry of its
        // own, because two packs are two things to open.
        var sums = CommonReward.SumByType([coins, pack, coins, pack]);
        Assert.Equal(["coin 50", "cardPack_2star 1", "cardPack_2star 1"], sums.Select(reward => $"{reward}"));
        // The sum must go into a new reward; adding to the first one passed in would change a
        // prize that others may still hold.
        Assert.Equal(25, coins.value);
    }

    /// <summary>
    /// Box 23 is the last. Starting there, only one box is reached and it takes two taps; starting
    /// at 22, the pieces reach two boxes, so they come in the popup and need no tap.
    /// </summary>
    [Theory]
    [InlineData(23, 2)]
    [InlineData(22, 0)]
    public void The_last_box_starts_the_next_run_with_the_other_piece(int box, int clicks)
    {
        var player = AfterWin(box, 3000);
        for (int i = 0; i < clicks; i++)
        {
            WaitForBox(player);
            player.Game.Tap(Vector2.Zero);
        }
        Assert.Equal(clicks > 0 ? [Invitation] : [RewardPopup, Invitation], player.CloseAllPopups());
        // The next run uses the piece at index 1, is the second one opened, and starts at 0:
        // surplus pieces of the 3000 are not carried over.
        Assert.Equal((1, 2, 0), (CollectDataMgr.CurTargetIdIndex, Model.eventData.openCount, Model.Progress));
        Assert.Equal("Redhat", Analytics.Log.Last("event_collectevent_complete")!["collectevent_type"]);
        Assert.Contains("0/2", player.Game.Texts);
        Assert.Empty(player.Game.Errors);
    }

    /// <summary>
    /// One case lies behind the end of the 72 hours, the other before the start, as after a clock
    /// set back. Both must replace the run.
    /// </summary>
    [Theory]
    [InlineData(3.1)]
    [InlineData(-1)]
    public void A_run_outside_its_time_is_replaced_and_pays_what_was_reached(double daysLater)
    {
        var player = AfterWin(0, 30);
        WaitForBox(player);
        // Read while the box still waits unpaid, so the 25 coins have to come from the popup after
        // the restart.
        int coins = UserDataManager.Coin;
        player.Restart(daysLater);
        Assert.Equal([RewardPopup, Invitation], player.CloseAllPopups());
        Assert.Equal((coins + 25, 1, 0), (UserDataManager.Coin, CollectDataMgr.CurTargetIdIndex, Model.Progress));
        Assert.Equal(0, Analytics.Log.Last("event_collectevent_end")!["collectevent_rewardid"]);
    }

    /// <summary>
    /// The run ends between the win and the arrival at home, once with the game closed and once
    /// with it left running.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_last_win_of_a_run_reaches_its_boxes_even_if_it_comes_home_after_the_end(bool isClosed)
    {
        var player = new EventPlayer(40, EventType.Collect);
        player.CloseAllPopups();
        CollectRun.Clear(15);
        // 15 pieces doubled make 30, enough for the first box of 20 with its 25 coins.
        EventPlayer.RecordWin(isDoubled: true);
        int coins = UserDataManager.Coin;
        // The success popup is still open.
        player.Game.Step();
        if (isClosed)
        {
            player.Restart(daysLater: 3.1);
        }
        else
        {
            player.SkipDays(3.1);
            player.Game.Stage.Scenes.Load(HomeScene.SceneName);
            player.Game.Step();
        }
        Assert.Equal([RewardPopup, Invitation], player.CloseAllPopups());
        // A second restart shows that the prize was saved as paid and is not handed out again.
        player.Restart();
        player.CloseAllPopups();
        Assert.Equal((coins + 25, 1, 0), (UserDataManager.Coin, CollectDataMgr.CurTargetIdIndex, Model.Progress));
    }

    [Fact]
    public void A_run_that_ends_under_its_open_page_is_replaced_silently_when_a_level_starts()
    {
        var player = AfterWin(0, 5);
        player.CloseAllPopups();
        player.Game.Tap("5/20");
        player.WaitFor(CollectPages.Trail);
        player.SkipDays(3.1);
        // Long enough for the open page to refresh its remaining time, which must no longer read
        // as two days.
        player.Game.Seconds(1.1f);
        Assert.DoesNotContain(player.Game.Texts, text => text.StartsWith("2d"));
        player.CloseAllPopups();
        // Starting the level swaps the run, so coming home shows no invitation although the target
        // index has moved on to 1.
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        Assert.Equal((1, 0), (CollectDataMgr.CurTargetIdIndex, Model.Progress));
        Assert.Empty(player.Game.Errors);
    }

    /// <summary>
    /// Progress counts from the start of the run, not of the box: box 2 begins at 60, so 60 more
    /// pieces give 120. In the last case the run is completed and the new one stands at 0.
    /// </summary>
    [Theory, Trait("Speed", "Slow")]
    [InlineData(0, 125, 50, 125)]
    [InlineData(2, 60, 25, 120)]
    [InlineData(22, 2500, 575, 0)]
    public void Whenever_the_game_is_closed_the_win_counts_once_and_its_boxes_are_paid_once(int box, int won, int prize, int progress)
    {
        int coins = 0;
        EventPlayer.CloseAtEveryStep(
            () => AfterWin(box, won, () => coins = UserDataManager.Coin),
            seconds: 9,
            player =>
            {
                // Depending on when the game was closed, the restart leads to a popup, to a
                // waiting box or to a home screen with nothing left to pay. The wait accepts each
                // of them.
                player.Game.Until(() => EventPlayer.CanClick && (PopupManager.IsOpen || HomeSceneManager.HasArrived || IsBoxShown(player)));
                if (IsBoxShown(player))
                    player.Game.Tap(Vector2.Zero);
                player.CloseAllPopups();
                Assert.Equal((coins + prize, progress), (UserDataManager.Coin, Model.Progress));
            },
            every: 60
        );
    }

    [Fact]
    public void Red_gems_pop_up_in_a_level_and_fly_to_the_bar_at_home()
    {
        var driver = new Driver();
        var level = LevelPlayer.Enter(driver, 37);
        // Plays on until a piece of the event shows up or the level takes no more moves.
        while (driver.Find<CollectEventVFX>() is null && level.Wait())
        {
            level.Move();
            driver.Seconds(0.5f);
        }
        level.Win(movesLeft: 2);
        driver.WaitFor(PopupManager.SuccessPopup);
        driver.Seconds(2);
        driver.Press(Key.Back);
        driver.Until(() => driver.Find<CollectFlyingObject>() is not null);
        // The event's progress must match the red pieces the level really counted, times the
        // doubling. The range check keeps 0 equal to 0 from passing.
        int cleared = UserDataManager.ClearedPieceDict[Constants.PieceRedId];
        Assert.InRange(cleared, 1, 500);
        Assert.Equal(cleared * UserDataManager.DoubleManeyTimes, Model.Progress);
    }

    [Theory]
    [InlineData("8", typeof(CollectEventMainBoxTip))]
    [InlineData("9", typeof(CollectEventMainLockTip))]
    [InlineData("7", null)]
    [InlineData("6", null)]
    public void Only_the_boxes_ahead_show_a_tip(string row, Type? tip)
    {
        var driver = new Driver();
        Samples.Collect.Trail(driver);
        driver.Tap(row);
        driver.Seconds(0.3f);
        // Without a tip the type is null as well, so one comparison covers both kinds of row.
        Assert.Equal(tip, driver.Find<CollectEventMainTipBase>()?.GetType());
    }

    [Fact]
    public void The_trail_opens_with_the_current_box_in_its_middle()
    {
        var driver = new Driver();
        Samples.Collect.Trail(driver);
        var page = driver.Find<CollectEventMainPopup>()!;
        var list = page.Find<ListView>()!;
        // Compares two fractions of the scroll range, so the test does not depend on the height of
        // the page.
        Assert.Equal(list.Offset / list.MaxOffset, page.GetItemNormalizedPos(Model.NextRewardIndex), tolerance: 0.01f);
    }

    [Fact]
    public void A_tip_does_not_stay_behind_when_the_wheel_moves_the_trail()
    {
        var driver = new Driver();
        Samples.Collect.Tip(driver);
        driver.Stage.Input.Send(new InputEvent(InputKind.Wheel, new(0, 3)));
        driver.Seconds(0.3f);
        Assert.Null(driver.Find<CollectEventMainTipBase>());
    }

    /// <summary>
    /// The first record can be read but holds impossible numbers; the second is not complete JSON.
    /// Either way a new run with its invitation must follow.
    /// </summary>
    [Theory]
    [InlineData("{\"progress\":-5,\"curTargetIdIndex\":9,\"paidBoxes\":99,\"endTime\":99999999999999999}")]
    [InlineData("[")]
    public void A_damaged_record_costs_one_run(string record)
    {
        var player = new EventPlayer(40, EventType.Collect);
        player.CloseAllPopups();
        UserDataManager.SaveEventData((int)EventType.Collect, record);
        player.Game.Step();
        player.Restart();
        Assert.Equal([Invitation], player.CloseAllPopups());
        Assert.Empty(player.Game.Errors);
    }

    private static bool IsBoxShown(EventPlayer player) => player.Game.Find<CollectEventBoxGetRewardDisplayer>() is not null;

    /// <summary>
    /// The box alone is not enough: a tap sent before clicks are accepted would be lost.
    /// </summary>
    private static void WaitForBox(EventPlayer player) => player.Game.Until(() => EventPlayer.CanClick && IsBoxShown(player));

    /// <summary>
    /// Returns right after the win with the popups still to come, so callers can watch the arrival.
    /// The optional action runs after the setup and before the win, the moment to note the coins or
    /// change a setting.
    /// </summary>
    private static EventPlayer AfterWin(int box, int pieces, Action? beforeWin = null)
    {
        var player = new EventPlayer(40, EventType.Collect);
        player.CloseAllPopups();
        CollectRun.MoveTo(box, 0);
        CollectRun.Clear(pieces);
        beforeWin?.Invoke();
        player.Win();
        return player;
    }
}
