/*
 * Plays the season pass through its months: earning keys, claiming free and paid rewards, buying
 * the pass, settling the end and starting the next season. InSeason builds a player with a running
 * season, by default on 2 May, so a jump of 31 days lands on 2 June. PlaySettlement, PlayUntil and
 * ClickUntil carry the player through the pages, while BattlePassDataMgr holds the state that is
 * checked. Many tests set the clock back or close the game halfway, to show that a purchase isn't
 * lost and a reward isn't paid twice.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Shop;
using static Gemvault.Events.BattlePassCellState;
using static Gemvault.Events.BattlePassPages;
using static Gemvault.Events.EBattlePassActivityState;

namespace Gemvault.Events.Tests;

/// <summary>The season pass, played at the home screen.</summary>
public sealed class SeasonPassTests
{
    private const string RewardPopup = "CommonRewardPopup";
    private const int UnlockLevel = 48;

    private static BattlePassDataMgr Pass => BattlePassDataMgr.Instance;
    /// <summary>
    /// The keys that complete every tier; whatever a player has beyond them goes to the bank.
    /// </summary>
    private static int TrackKeys => Configs.Get<BattlePassConfigSO>().rewards.Sum(tier => tier.targetKeyNum);

    [Fact]
    public void A_month_leads_from_the_tutorial_over_the_purchase_and_the_bank_to_the_next_season()
    {
        // Filled in by the prepare callback while the player is being created.
        TestKit kit = null!;
        var player = new EventPlayer(UnlockLevel, EventType.BattlePass, StartOfMay(), driver => kit = driver.AttachKit());
        var game = player.Game;
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        // The win that opens the season earns no key itself. The season's name is the year
        // followed by the month without a leading zero, so May 2026 is 20265.
        Assert.Equal((0, "20265", true), (Pass.TotalKeyCount, Pass.eventData.currYearMonth, GuideManager.IsGuiding));

        OpenTrack(player);
        int coins = UserDataManager.Coin;
        game.Tap("Common_Claim_Button");
        game.Seconds(1.5f);
        Assert.Equal(coins + 50, UserDataManager.Coin);
        game.Tap("Info");
        player.WaitFor(Rules);
        game.Press(Key.Back);
        player.WaitFor(Track);
        // The paid reward isn't owned yet, so tapping it leads to the offer, which also completes
        // the tutorial.
        game.Tap(Row(0).advanceReward);
        player.WaitFor(Offer);
        Assert.False(GuideManager.IsGuiding);
        Assert.Equal("event_BP", Analytics.Log.Last("tutorial_complete")!["tutorial_name"]);

        game.Tap("Buy");
        kit.Buy();
        player.WaitFor(Bought);
        game.Tap("Continue_Button");
        player.WaitFor(Gifts);
        game.Tap(Vector2.Zero);
        game.Seconds(1);
        // The first tap doesn't close the gifts; it takes a second one to reach the track.
        Assert.Equal(Gifts, EventPlayer.Top);
        game.Tap(Vector2.Zero);
        player.WaitFor(Track);
        // 50 coins from the free reward and 2000 from the first paid one, which the purchase
        // claims by itself.
        Assert.Equal((coins + 2050, 8, 5), (UserDataManager.Coin, UserDataManager.Life, UserDataManager.UserAvatarFrameID));
        Assert.Equal((Claimed, UnFinish), (Row(0).advanceReward.State, Row(1).advanceReward.State));
        player.CloseAllPopups();

        player.Win(multiplier: 5, isDoubled: true);
        player.CloseAllPopups();
        // Rows 1 and 2 are reached, each with a free and a paid reward: four to claim. Row 0 has
        // been emptied already.
        Assert.Equal(4, game.Find<BattlePassHomeDisplayer>()!.Badge.Number);
        OpenTrack(player);
        game.Seconds(3);
        game.Tap(Row(2).advanceReward);
        game.Seconds(0.3f);
        // Claiming the paid side of a row leaves its free side open.
        Assert.Equal((UnClaim, Claimed, UnFinish), (Row(2).freeReward.State, Row(2).advanceReward.State, Row(3).freeReward.State));
        player.CloseAllPopups();

        Pass.eventData.totalKeyCount = TrackKeys + 25;
        Pass.SaveEventData();
        game.Step();
        // Taken before the restart, while the rewards still wait; the bank's coins are not part of
        // it.
        var waiting = Pass.GetNormalCanClaimRewards();
        player.Restart(daysLater: 31);
        player.WaitFor(SeasonEnd);
        coins = UserDataManager.Coin;
        player.Game.Tap("Continue_Button");
        // The first popup brings the rewards of the tiers, the second those of the bank.
        Collect(player);
        Collect(player);
        Assert.Empty(player.CloseAllPopups());
        // The 25 keys beyond the track have passed two steps of the bank at 100 coins each.
        Assert.Equal(coins + 200 + waiting.Single(reward => reward.type == RewardType.coin).value, UserDataManager.Coin);
        Assert.Equal((PreStart, null), (Pass.activityState, player.Game.Find<BattlePassHomeDisplayer>()));

        player.Win();
        Assert.Equal([SeasonStart], player.CloseAllPopups());
        // As in May, the win that begins the season earns no key.
        Assert.Equal(("20266", "20265", 0), (Pass.eventData.currYearMonth, Pass.eventData.finishedBattlePass, Pass.TotalKeyCount));
        Assert.Equal((5, 0, true), (UserDataManager.MaxLife, UserDataManager.UserAvatarFrameID, UserDataManager.FullLife));

        // Back to 13 May, inside a season that is already settled: the pass reports a wrong time
        // and the win earns nothing.
        player.Restart(daysLater: -20);
        player.Win();
        Assert.Equal((TimeError, 0), (Pass.activityState, Pass.TotalKeyCount));
        // Restart replaces the game, so the errors of the first and of the last one are looked at.
        Assert.Empty(game.Errors.Concat(player.Game.Errors));
    }

    [Theory]
    [InlineData(19, 1, 0, 9, false)]
    [InlineData(20, 2, 0, 0, false)]
    [InlineData(130, 3, 0, 100, false)]
    [InlineData(131, 3, 1, 1, false)]
    [InlineData(330, 3, 2, 100, false)]
    [InlineData(331, 3, 3, 1, true)]
    [InlineData(1000, 3, 3, 100, true)]
    public void Keys_pass_the_tiers_and_then_fill_the_bank(int keys, int tiers, int steps, int left, bool isFull)
    {
        BattlePassReward tier = new() { targetKeyNum = 10 };
        // Three tiers of 10 keys come before the bank, whose steps take 100 each. A bank step
        // counts only once a key goes beyond it: 130 keys leave 100 in an unfinished step, 131
        // finish it and leave 1. The last step stays at 100 however many keys follow.
        var stage = StageInfo.Of(keys, new() { rewards = [tier, tier, tier], bonusBankRewardCfg = new(3000, 300, 100) });
        Assert.Equal(
            (tiers, steps, left, isFull),
            (stage.curIndex, stage.bonusBankCompleteIndex, stage.leftProgress, stage.isBonusBankAllComplete)
        );
    }

    [Theory]
    [InlineData(1, 3, InActivity)]
    [InlineData(0, 0, Settle)]
    public void The_months_last_second_earns_nothing(int secondsLeft, int keys, EBattlePassActivityState state)
    {
        var player = InSeason();
        // Moves the clock to just before the end, or exactly onto it.
        player.Game.Clock.Skip(TimeSpan.FromSeconds(Pass.eventData.endTime - secondsLeft - player.Game.Stage.Clock.Now));
        EventPlayer.RecordWin(multiplier: 3);
        // One second before the end the win still brings its 3 keys; at the end time itself the
        // season is already due for settlement.
        Assert.Equal((keys, state), (Pass.TotalKeyCount, Pass.activityState));
    }

    /// <summary>
    /// The Berlin rows have a clock change on the last day of the month, so the offset at midnight
    /// differs from the one at the start. The New York row has none, but crosses the year.
    /// </summary>
    [Theory]
    [InlineData("Europe/Berlin", "2030-03-10", "2030-03-31T22:00:00Z", "20304")]
    [InlineData("Europe/Berlin", "2027-10-10", "2027-10-31T23:00:00Z", "202711")]
    [InlineData("America/New_York", "2026-12-10", "2027-01-01T05:00:00Z", "20271")]
    public void A_season_ends_at_local_midnight_whatever_the_clocks_did_meanwhile(string zone, string day, string midnight, string next)
    {
        var player = InSeason(clock: new(DateTimeOffset.Parse($"{day}T12:00Z"), TimeZones.Find(zone)));
        player.Game.Clock.Set(DateTimeOffset.Parse(midnight).AddSeconds(-30));
        player.Win();
        player.CloseAllPopups();
        // Thirty seconds before local midnight a win still counts; the same win at midnight leads
        // to the settlement instead.
        Assert.Equal((1, InActivity), (Pass.TotalKeyCount, Pass.activityState));

        player.Game.Clock.Set(DateTimeOffset.Parse(midnight));
        player.Win();
        PlaySettlement(player);
        player.Restart();
        Assert.Equal([SeasonStart], player.CloseAllPopups());
        Assert.Equal(next, Pass.eventData.currYearMonth);
    }

    [Fact]
    public void A_clock_set_back_freezes_the_pass_and_keeps_what_was_bought()
    {
        var player = InSeason();
        player.Restart(daysLater: 31);
        PlaySettlement(player);
        // This win begins the June season; the one after the purchase earns its first key.
        player.Win();
        player.CloseAllPopups();
        Pass.BuySuccess();
        player.Win();

        // Back in May the June season is frozen: the win adds nothing and the home button is gone.
        player.Restart(daysLater: -20);
        player.Win();
        Assert.Empty(player.CloseAllPopups());
        Assert.Null(player.Game.Find<BattlePassHomeDisplayer>());

        player.Restart(daysLater: 20);
        Assert.Empty(player.CloseAllPopups());
        // June continues with the same single key and the pass still owned.
        Assert.Equal((InActivity, true, 1), (Pass.activityState, Pass.IsAdvanced, Pass.TotalKeyCount));
    }

    /// <param name="wins">The second one begins the next month's season.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_month_that_a_wrong_clock_has_ended_too_early_does_not_cost_the_pass(int wins)
    {
        var player = InSeason();
        Pass.BuySuccess();
        player.Game.Step();
        player.Restart(daysLater: 31);
        PlaySettlement(player);
        for (int i = 0; i < wins; i++)
        {
            player.Win();
            player.CloseAllPopups();
        }

        // A tenth of a day less than the jump ahead, so the corrected clock stands a little after
        // the real start and not before it.
        player.Restart(daysLater: -30.9);
        player.CloseAllPopups();
        // Must be read now, since the next restart changes the state.
        bool isOpenThisMonth = IsOpen();
        player.Restart(daysLater: 31);
        // It is enough that the pass is open in one of the two months: either May goes on or June
        // has it.
        Assert.True(isOpenThisMonth || IsOpen());

        static bool IsOpen() => Pass is { activityState: InActivity, IsAdvanced: true };
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_clock_that_is_behind_begins_no_season_that_would_soon_be_over(bool isFirst)
    {
        var player = isFirst ? new EventPlayer(UnlockLevel, EventType.BattlePass, StartOfMay()) : InSeason();
        // The game has seen June by now; in the first case without any season.
        player.Restart(daysLater: 31);
        if (!isFirst)
            PlaySettlement(player);

        // More than a year back, so a season begun here would be long over when the clock is right
        // again.
        player.Restart(daysLater: -400);
        player.Win();
        player.CloseAllPopups();
        // Whoever sees the pass may buy it.
        if (Pass.ActiveCheck())
            Pass.BuySuccess();
        bool isBought = Pass.IsAdvanced;

        player.Restart(daysLater: 400);
        player.Win();
        player.CloseAllPopups();
        // June must be running, and a pass bought under the wrong clock must still be open in it.
        Assert.Equal((InActivity, "20266", isBought), (Pass.activityState, Pass.eventData.currYearMonth, Pass.IsAdvanced));
    }

    [Fact]
    public void A_pass_bought_while_a_settled_season_is_frozen_opens_the_next_one()
    {
        var player = InSeason();
        player.Restart(daysLater: 31);
        PlaySettlement(player);
        // Begins the June season, which the jump to July then ends and settles.
        player.Restart();
        player.Restart(daysLater: 31);
        PlaySettlement(player);

        player.Restart(daysLater: -62);
        Assert.Equal(TimeError, Pass.activityState);
        // No season is running at this point, so the purchase has to be kept until one starts.
        Pass.BuySuccess();
        player.Game.Step();

        player.Restart(daysLater: 62);
        Assert.Equal((InActivity, true), (Pass.activityState, Pass.IsAdvanced));
    }

    [Fact]
    public void A_reward_claimed_after_the_month_ended_on_the_open_track_is_not_settled_again()
    {
        var player = InSeason();
        OpenTrack(player);
        // The month ends while the track is open, and the reward on it can still be claimed.
        player.SkipDays(31);
        int coins = UserDataManager.Coin;
        player.Game.Tap("Common_Claim_Button");
        player.Game.Seconds(1.5f);
        Assert.Contains(LocalizationUtil.GetTextTableString("Event_Finish"), player.Game.Texts);
        player.Restart();
        // No reward popup follows the end page, because the only waiting reward was paid on the
        // track.
        Assert.Equal([SeasonEnd], player.CloseAllPopups());
        Assert.Equal((coins + 50, PreStart), (UserDataManager.Coin, Pass.activityState));
    }

    [Fact]
    public void Card_packs_open_over_the_track_and_after_the_settlement()
    {
        var player = InSeason(extraKeys: 1);
        var album = CardSeason.Start();
        // Keeps the card album open past the end of the month, so that the settlement's packs
        // still find it.
        album.eventEndTime += 60 * TimeSpan.SecondsPerDay;
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.CardCollect, 0);
        // Counts the packs on the whole track by relying on the card packs standing at the end of
        // the RewardType order. It is read before the first pack is claimed and so includes it.
        int packs = Pass.GetNormalCanClaimRewards().Where(sum => sum.type >= RewardType.cardPack_1star).Sum(sum => sum.value);
        OpenTrack(player);
        // Brings row 3 into view so that it can be tapped.
        PopupManager.CurrentPage!.SelfAndDescendants().OfType<Scroll>().First().Offset = 500;
        player.Game.Step();
        player.Game.Tap(Row(3).freeReward);
        player.WaitFor(CardCollectPages.Pack);
        ClickUntil(player, Track);
        Assert.Equal((1, Claimed), (album.season_pack_open.Sum(), Row(3).freeReward.State));
        player.CloseAllPopups();

        player.SkipDays(31);
        player.Lose();
        player.WaitFor(SeasonEnd);
        player.Game.Tap("Continue_Button");
        Collect(player);
        player.WaitFor(CardCollectPages.Pack);
        // The packs open one after another, and each tap moves on until the home screen is left.
        ClickUntil(player, "Home");
        Assert.Equal((packs, 0, PreStart), (album.season_pack_open.Sum(), CardCollectDataMgr.PackQueue.Count, Pass.activityState));
        Assert.Empty(player.Game.Errors);
    }

    [Fact]
    public void Whenever_the_game_is_closed_after_a_purchase_in_the_shop_its_coins_come_exactly_once()
    {
        TestKit kit = null!;
        // The page on which the game is closed: before the gifts, while they are shown, or after
        // they have been taken.
        foreach (string lastPage in new[] { Bought, Gifts, Track })
        {
            var player = InSeason(prepare: driver => kit = driver.AttachKit());
            int coins = UserDataManager.Coin;
            HomeSceneUIManager.Instance!.OnClickCoinBtn();
            player.WaitFor(ShopPages.Shop);
            player.Game.Tap(PopupManager.CurrentPage!.Find<Bundle>("TravelPass")!.Find<TextButton>("Buy")!);
            player.WaitFor(Offer);
            player.Game.Tap("Buy");
            kit.Buy();
            player.WaitFor(Bought);
            if (lastPage != Bought)
                player.Game.Tap("Continue_Button");
            ClickUntil(player, lastPage);
            player.Game.Step();

            player.Restart();
            Assert.Empty(player.CloseAllPopups());
            // Closed before the track, the first paid reward is still unclaimed and is paid by
            // this call; closed on the track, it has been paid and the call fails. Either way the
            // coins rise by 2000 once.
            Assert.Equal(lastPage != Track, Pass.ClaimReward(0, true));
            Assert.Equal((true, coins + 2000, 8), (Pass.IsAdvanced, UserDataManager.Coin, UserDataManager.Life));
        }
    }

    [Fact]
    public void Every_reward_of_the_track_and_the_full_bank_are_paid_once()
    {
        var player = InSeason(extraKeys: 501, isOwner: true);
        foreach (int tier in Enumerable.Range(0, 31))
        {
            // The first claim on each side succeeds and the repeated one is refused.
            Assert.Equal((true, true), (Pass.ClaimReward(tier, false), Pass.ClaimReward(tier, true)));
            Assert.Equal((false, false), (Pass.ClaimReward(tier, false), Pass.ClaimReward(tier, true)));
        }
        int coins = UserDataManager.Coin;
        OpenTrack(player);
        player.Game.Tap("Bank");
        // The game is closed while the reward is still being shown, when the coins must already
        // have been credited.
        player.WaitFor(RewardPopup);
        player.Restart();
        Assert.False(Pass.ClaimBonusBankReward());
        // 501 keys go one beyond the bank's last step, which makes it pay its full 5000 coins.
        // With nothing left to claim, the pass is over.
        Assert.Equal((coins + 5000, Over), (UserDataManager.Coin, Pass.activityState));
    }

    [Fact]
    public void Without_the_paid_track_the_bank_pays_nothing()
    {
        // The bank is just as full as in the test above; only the paid track is missing.
        InSeason(extraKeys: 501);
        int coins = UserDataManager.Coin;
        Assert.Equal((false, coins), (Pass.ClaimBonusBankReward(), UserDataManager.Coin));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_settlement_that_is_broken_off_goes_on_and_pays_once(bool closesGame)
    {
        var player = InSeason(extraKeys: 11, isOwner: true);
        // 11 extra keys pass one step of the bank, worth 100 coins, on top of the coins in the
        // waiting tiers.
        int coins = UserDataManager.Coin + 100 + Pass.GetNormalCanClaimRewards().Single(reward => reward.type == RewardType.coin).value;
        player.Restart(daysLater: 400);
        // There are two reward popups, for the tiers and for the bank, and the settlement is
        // broken off at each.
        for (int popup = 0; popup < 2; popup++)
        {
            player.WaitFor(SeasonEnd);
            player.Game.Press(Key.Back);
            player.WaitFor(RewardPopup);
            if (closesGame)
            {
                player.Restart();
                continue;
            }
            player.CloseAllPopups();
            // Coming home from a lost level takes the settlement up again, as a restart does in
            // the other case.
            player.Lose();
        }
        // Both parts are paid, so only the end page is left and no reward appears a third time.
        Assert.Equal([SeasonEnd], player.CloseAllPopups());
        Assert.Equal((coins, PreStart), (UserDataManager.Coin, Pass.activityState));
    }

    [Fact]
    public void A_forced_settlement_pays_the_running_season()
    {
        var player = InSeason();
        int coins = UserDataManager.Coin;
        // Settles in the middle of May, without the clock having reached the end.
        EventControlCenter.Get<BattlePassEvent>()!.ForceSettle();
        PlaySettlement(player);
        Assert.Equal((coins + 50, PreStart), (UserDataManager.Coin, Pass.activityState));
    }

    [Fact]
    public void The_buttons_ring_fills_when_the_keys_land_and_keeps_them_after_a_lost_level()
    {
        var player = InSeason();
        float empty = Ring();
        player.Win();
        player.Game.Until(() => player.Game.Find<BattlePassHomeDisplayer>() is not null);
        // The keys are already earned, but the ring waits for them to land.
        Assert.Equal(empty, Ring());
        player.CloseAllPopups();
        player.Game.Seconds(1);
        float filled = Ring();
        player.Lose();
        player.CloseAllPopups();
        // The loss builds the home screen anew, and its ring must start from the filled state.
        Assert.Equal((true, filled), (filled > empty, Ring()));

        // Finds the ring by its picture, since the button contains other sprites too.
        float Ring() =>
            player
                .Game.Find<BattlePassHomeDisplayer>()!
                .SelfAndDescendants()
                .OfType<Sprite>()
                .Single(sprite => sprite.Picture == "pass/ring_fill")
                .FillAmount;
    }

    [Fact]
    public void The_home_button_works_under_the_button_lock()
    {
        var player = InSeason();
        // Held until the test ends, so the tap happens under the lock.
        using var hold = ButtonBase.Hold();
        player.Game.Seconds(0.2f);
        player.Game.Tap(player.Game.Find<BattlePassHomeDisplayer>()!);
        player.Game.Seconds(1);
        Assert.Equal(Track, EventPlayer.Top);
    }

    [Fact]
    public void The_settlement_opens_every_pack_that_was_earned()
    {
        var player = InSeason();
        var tiers = Configs.Get<BattlePassConfigSO>().rewards;
        // The ref variable changes the tiers inside the configuration's own array.
        foreach (ref var tier in tiers.AsSpan(0, 3))
            tier.freeReward_Dynamic = new() { defaultRewards = [new(RewardType.cardPack_3star, 1), new(RewardType.coin, 5)] };
        Pass.eventData.totalKeyCount = 10;
        player.SkipDays(31);
        player.Lose();
        player.WaitFor(SeasonEnd);
        // The waiting rewards are added up by type over the three tiers.
        Assert.Equal(
            [(RewardType.cardPack_3star, 3), (RewardType.coin, 15)],
            Pass.GetNormalCanClaimRewards().Select(sum => (sum.type, sum.value))
        );
        player.Game.Press(Key.Back);
        var grants = Analytics.Log.Events.Where(entry => entry.Name == "rewards_get" && entry["reward_get_source"] is "bp_finished_free");
        // Packs are granted one at a time, so that each can be opened, while the coins come as one
        // sum of 15.
        Assert.Equal([1, 1, 1, 15], grants.Take(4).Select(entry => (int)entry["reward_count"]!));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_purchase_survives_closing_the_game_at_once(bool isBetweenSeasons)
    {
        var player = InSeason();
        if (isBetweenSeasons)
        {
            player.SkipDays(31);
            // Stands for a settled May whose successor hasn't begun.
            Pass.activityState = PreStart;
        }
        Pass.BuySuccess();
        player.Game.Step();
        player.Restart();
        // The purchase counts after the restart and, between seasons, also begins the next one.
        // Eight lives belong to the paid pass.
        Assert.Equal((true, InActivity, 8), (Pass.IsAdvanced, Pass.activityState, UserDataManager.MaxLife));
    }

    /// <summary>The moments in the life of a season at which a purchase can reach the game, in their order.</summary>
    public enum Moment
    {
        /// <summary>
        /// PlayUntil compares these values with &gt;=, so their order is part of how it works.
        /// </summary>
        LastDay,
        MonthOver,
        EndShown,
        RewardsShown,
        RewardsLeft,
        Settled,
        NextSeason,
    }

    /// <summary>The store can confirm a purchase long after the click, and a restart turns it into a restored one.</summary>
    [Theory]
    [InlineData(Moment.LastDay, false, false)]
    [InlineData(Moment.LastDay, true, false)]
    [InlineData(Moment.MonthOver, false, false)]
    [InlineData(Moment.MonthOver, true, false)]
    [InlineData(Moment.EndShown, false, false)]
    [InlineData(Moment.EndShown, true, false)]
    [InlineData(Moment.RewardsShown, false, false)]
    [InlineData(Moment.RewardsShown, true, true)]
    [InlineData(Moment.RewardsLeft, false, false)]
    [InlineData(Moment.RewardsLeft, true, true)]
    [InlineData(Moment.Settled, false, true)]
    [InlineData(Moment.Settled, true, true)]
    [InlineData(Moment.NextSeason, false, true)]
    [InlineData(Moment.NextSeason, true, true)]
    public void Whenever_the_pass_is_paid_it_opens_the_passed_tiers_or_the_next_season(Moment moment, bool restarts, bool opensNext)
    {
        TestKit kit = null!;
        var player = InSeason(prepare: driver =>
        {
            kit = driver.AttachKit();
            // Every tier but the first gets one cannon on the free side and one gun on the paid
            // side, so the props tell which side was paid.
            foreach (ref var tier in Configs.Get<BattlePassConfigSO>().rewards.AsSpan(1))
            {
                tier.freeReward_Dynamic = new() { defaultRewards = [new(RewardType.cannon, 1)] };
                tier.advancedReward_Dynamic = new() { defaultRewards = [new(RewardType.gun, 1)] };
            }
        });
        // Exactly enough keys for four tiers, three of which bring a cannon and a gun.
        Pass.eventData.totalKeyCount = Configs.Get<BattlePassConfigSO>().rewards.Take(4).Sum(tier => tier.targetKeyNum);
        Pass.TweenCompleteAll();
        // Without an answer the tap on Buy leaves the purchase open, and the test decides later
        // when it is confirmed.
        kit.Answers["startBilling"] = null;
        PopupManager.Show(Offer);
        player.WaitFor(Offer);
        player.Game.Tap("Buy");
        player.CloseAllPopups();
        // Taken before the season is played on, so that only what the settlement and the purchase
        // add is counted.
        var (paid, free) = (UserDataManager.PropCount(1), UserDataManager.PropCount(2));

        PlayUntil(player, moment);
        string product = GameSDKConfig.Instance.GetProductIdByKey(EProductKey.TravelPass);
        // After a restart the purchase comes back as a restored one; otherwise the store's late
        // message arrives in the running game.
        if (restarts)
        {
            player.Restart();
            GameSDKConfig.Instance.RestorePurchase(product);
        }
        else
        {
            kit.Send("OnHandlePurchaseSuccess", $"{product}|1");
        }
        player.CloseAllPopups();
        // For the last day of May this ends the month; the later moments are already in June.
        player.Game.Clock.Set(StartOfMay().UtcNow.AddMonths(1));
        // Several arrivals give the settlement and the start of June time to happen, and lost
        // levels add no keys.
        for (int level = 0; level < 4; level++)
        {
            player.Lose();
            player.CloseAllPopups();
        }
        Assert.Equal(("20266", opensNext), (Pass.eventData.currYearMonth, Pass.IsAdvanced));
        // A payment that opens the passed tiers brings their three guns, while one that goes to
        // June brings none. The three cannons come in either case.
        Assert.Equal((opensNext ? 0 : 3, 3), (UserDataManager.PropCount(1) - paid, UserDataManager.PropCount(2) - free));
        Assert.Empty(player.Game.Errors);
    }

    /// <summary>An earlier purchase that the store had not answered can be restored to an owner.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_second_purchase_in_a_season_opens_the_next_one_and_no_more(bool isSeasonRepeated)
    {
        var player = InSeason(isOwner: true);
        // The season is already owned, so this purchase has to be saved up for the next one.
        Pass.BuySuccess();
        player.Game.Step();
        if (isSeasonRepeated)
        {
            // One start with a clock that is ahead ends the month too early.
            player.Restart(daysLater: 31);
            PlaySettlement(player);
            player.Restart(daysLater: -30.9);
            player.CloseAllPopups();
            // May is open again for its owner, and the extra purchase must not be used up by that.
            Assert.True(Pass.IsAdvanced);
        }
        // June is opened by the second purchase; July must be closed again.
        foreach (bool isOwner in new[] { true, false })
        {
            player.Restart(daysLater: 31);
            PlaySettlement(player);
            player.Lose();
            player.CloseAllPopups();
            Assert.Equal(isOwner, Pass.IsAdvanced);
        }
    }

    [Fact]
    public void A_purchase_during_a_level_tells_its_opener_and_shows_its_gifts_at_home()
    {
        var player = InSeason();
        var game = player.Game;
        HomeSceneUIManager.SwitchScene();
        // Waits until the home screen is gone and clicks are possible, so the purchase really
        // happens away from home.
        game.Until(() => !HomeSceneUIManager.Exist && ButtonBase.CanClick());
        game.Seconds(2);
        List<EProductKey> told = [];
        var offer = (BattlePassAdvanceDetailPopup)game.Await(PopupManager.ShowPopPageAsync(Offer))!;
        offer.SetBuyFinishCall(told.Add, null);
        offer.DebugBuy();
        game.Seconds(1);
        game.Tap("Continue_Button");
        game.Seconds(0.5f);
        // The opener is told once, and the gifts are held back until the player is home again.
        Assert.Equal([EProductKey.TravelPass], told);
        Assert.False(PopupManager.IsOpen);

        player.Lose();
        player.WaitFor(Gifts);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_restored_purchase_opens_the_track()
    {
        InSeason();
        GameSDKConfig.Instance.RestorePurchase(GameSDKConfig.Instance.GetProductIdByKey(EProductKey.TravelPass));
        // Hands over the restored purchase, after which the track must be open.
        GameSDKConfig.Instance.ConsumeAllPurchase();
        Assert.True(Pass.IsAdvanced);
    }

    [Fact]
    public void A_replay_that_is_cut_short_leaves_the_final_state_and_is_not_repeated()
    {
        // The replay of new keys is broken off at three different points.
        foreach (float seconds in new[] { 0.1f, 1.5f, 2.2f })
        {
            var player = InSeason();
            // 23 keys reach rows 1 to 3 and leave 3 of the 10 for the next one.
            Pass.eventData.totalKeyCount = 23;
            OpenTrack(player);
            player.Game.Seconds(seconds);
            player.CloseAllPopups();
            var lastReport = Analytics.Log.Last("BP_reward_unlock");
            OpenTrack(player);
            // Compares the very same log entry: the second opening must not report the unlocked
            // rewards again.
            Assert.Same(lastReport, Analytics.Log.Last("BP_reward_unlock"));
            Assert.Contains("3/10", player.Game.Texts);
            Assert.All(
                [1, 2, 3],
                tier => Assert.Equal((UnClaim, 1f), (Row(tier).freeReward.State, Row(tier).freeReward.ClaimBtn.UniformScale))
            );
        }
    }

    [Fact]
    public void The_tutorial_goes_on_if_the_game_was_closed_right_after_the_first_claim()
    {
        var player = InSeason(knowsTrack: false);
        OpenTrack(player);
        player.Game.Tap("Common_Claim_Button");
        // Closes the game at once after the claim, before the tutorial has moved on by itself.
        player.Restart();
        player.CloseAllPopups();
        OpenTrack(player);
        player.Game.Tap(Row(0).advanceReward);
        player.WaitFor(Offer);
        Assert.False(GuideManager.IsGuiding);
    }

    /// <summary>
    /// The first record can't be read at all. The second can, but has a state of 9, the largest
    /// possible end time, a negative number of keys and no list of claims.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("""{"state":9,"endTime":9223372036854775807,"totalKeyCount":-4,"claimedFreeIndexs":null}""")]
    public void A_damaged_record_costs_at_most_its_season(string text)
    {
        var player = InSeason();
        UserDataManager.SaveEventData((int)EventType.BattlePass, text);
        UserDataManager.SaveToFile();
        player.Restart();
        // Three wins with an arrival each leave enough chances to drop the record and begin a
        // season.
        for (int level = 0; level < 3; level++)
        {
            player.Win();
            player.CloseAllPopups();
        }
        OpenTrack(player);
        // The season must end within a month, so the extreme end time can't have survived.
        Assert.InRange(Pass.eventData.endTime - player.Game.Stage.Clock.Now, 1, 31 * TimeSpan.SecondsPerDay);
        Assert.Empty(player.Game.Errors);
    }

    private static DeviceClock StartOfMay() => new(new DateTimeOffset(2026, 5, 2, 12, 0, 0, TimeSpan.Zero));

    /// <summary>A player in a running season; with extra keys, that far beyond the last tier.</summary>
    private static EventPlayer InSeason(
        int extraKeys = 0,
        bool isOwner = false,
        bool knowsTrack = true,
        DeviceClock? clock = null,
        Action<Driver>? prepare = null
    )
    {
        // Starts at the unlock level, so the first win below is the one that opens the season.
        var player = new EventPlayer(UnlockLevel, EventType.BattlePass, clock ?? StartOfMay(), prepare);
        // Marks the tutorials as done; without the second mark, opening the track goes on with its
        // tutorial.
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.BattlePassGuide1, 0);
        if (knowsTrack)
            UserDataManager.Instance.SaveGuideStep(GuideModelKey.BattlePassGuide2, 2);
        player.Win();
        // Set after the win, once there is a season to change. It opens the paid track without a
        // purchase and so without its gifts.
        Pass.IsAdvanced = isOwner;
        Pass.eventData.totalKeyCount = extraKeys > 0 ? TrackKeys + extraKeys : 0;
        // Treats the keys as already shown, so that tests don't have to sit through their replay.
        Pass.TweenCompleteAll();
        player.CloseAllPopups();
        return player;
    }

    private static void OpenTrack(EventPlayer player)
    {
        player.Game.Seconds(0.2f);
        player.Game.Tap(player.Game.Find<BattlePassHomeDisplayer>()!);
        player.WaitFor(Track);
    }

    private static void Collect(EventPlayer player)
    {
        player.WaitFor(RewardPopup);
        player.Game.Tap(Vector2.Zero);
        player.Game.Seconds(0.5f);
    }

    /// <summary>
    /// For seasons with one reward popup only. A season with keys in the bank shows a second one
    /// and would fail the last check.
    /// </summary>
    private static void PlaySettlement(EventPlayer player)
    {
        player.WaitFor(SeasonEnd);
        player.Game.Tap("Continue_Button");
        Collect(player);
        Assert.Empty(player.CloseAllPopups());
    }

    /// <summary>Plays a season without the pass up to a moment.</summary>
    private static void PlayUntil(EventPlayer player, Moment moment)
    {
        if (moment >= Moment.MonthOver)
            player.SkipDays(31);
        if (moment >= Moment.EndShown)
        {
            player.Lose();
            player.WaitFor(SeasonEnd);
        }
        if (moment >= Moment.RewardsShown)
        {
            player.Game.Tap("Continue_Button");
            player.WaitFor(RewardPopup);
        }
        // Collecting before the popups are closed separates a finished settlement from one left
        // while its rewards were shown.
        if (moment >= Moment.Settled)
            Collect(player);
        if (moment >= Moment.RewardsLeft)
            player.CloseAllPopups();
        if (moment == Moment.NextSeason)
            EventPlayer.RecordLoss();
    }

    /// <summary>
    /// Taps through gifts and packs whose number varies. The limit of 100 ends the loop if the page
    /// never comes, and the wait then reports it.
    /// </summary>
    private static void ClickUntil(EventPlayer player, string page)
    {
        for (int clicks = 0; clicks < 100 && EventPlayer.Top != page; clicks++)
        {
            player.Game.Tap(Vector2.Zero);
            player.Game.Seconds(1);
        }
        player.WaitFor(page);
    }

    /// <summary>
    /// Counts from 0 in the order of the tree and looks the row up anew each time; the track has to
    /// be the current page.
    /// </summary>
    private static BattlePassItem Row(int tier) => PopupManager.CurrentPage!.SelfAndDescendants().OfType<BattlePassItem>().ElementAt(tier);
}
