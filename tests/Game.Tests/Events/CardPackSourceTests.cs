/*
 * Earns card packs from contests, the trail, the pass, the shop and the star chest, and checks
 * that each leads to the page that opens it, with the right source in the analytics log. Collector
 * starts a player with one event and then the card season, and WithPassTiers adds progress in the
 * pass. OpenPacks does the shared work of collecting the reward, clicking through the packs and
 * checking that none is left. Other tests let the album end first and check that no pack page
 * appears, or that a reward already on screen still pays out.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Shop;
using Samples = Gemvault.Testing.Samples;

namespace Gemvault.Events.Tests;

/// <summary>Whatever gives a card pack during a season leads to the page that opens it.</summary>
public sealed class CardPackSourceTests
{
    private const string RewardPopup = "CommonRewardPopup";

    private static BattlePassDataMgr Pass => BattlePassDataMgr.Instance;

    [Theory]
    [InlineData("cup", "event_cupevent_2")]
    [InlineData("race", "race_car_reward_1")]
    [InlineData("weekly", "WQ_reward_2")]
    [InlineData("duel", "event_1")]
    public void The_prize_of_a_contest_opens_its_pack(string contest, string source)
    {
        var driver = new Driver();
        Action<Driver> win = contest switch
        {
            "cup" => Samples.Cup.Won,
            "race" => Samples.Race.First,
            "weekly" => Samples.Weekly.Won,
            _ => Samples.Duel.Won,
        };
        win(driver);
        // The season starts between the win and the claim, so the pack has to be opened although
        // the contest was won before the season began.
        CardSeason.Start();
        driver.Tap(contest == "duel" ? "Continue_Button" : "Common_Claim_Button");
        OpenPacks(driver, source);
    }

    [Fact]
    public void A_chest_of_the_trail_opens_its_pack()
    {
        var player = Collector(40, EventType.Collect);
        CollectRun.MoveTo(2, 0);
        CollectRun.Clear(60);
        player.Win();
        OpenPacks(player.Game, "collectevent_2");
        // CloseAllPopups returns the pages it had to close, in order. None here means that the
        // packs were the last thing to be shown.
        Assert.Empty(player.CloseAllPopups());
    }

    [Fact]
    public void A_pack_from_the_pass_that_completes_a_deck_leads_back_to_the_track()
    {
        var player = WithPassTiers(5);
        // Owning the whole first deck beforehand makes it complete whatever the pack draws, so the
        // completion page does not depend on chance.
        Array.Fill(CardCollectDataMgr.OwnedCards[0], 1);
        PopupManager.Show(BattlePassPages.Track);
        player.WaitFor(BattlePassPages.Track);
        // Tiers count from zero: item 5 is the last one that WithPassTiers(5) has reached, and the
        // source names the same index.
        player.Game.Tap(PopupManager.CurrentPage!.SelfAndDescendants().OfType<BattlePassItem>().ElementAt(5).freeReward);
        OpenPacks(player.Game, "bp_free_5");
        player.WaitFor(CardCollectPages.DeckComplete);
        player.Game.Tap(Vector2.Zero);
        player.WaitFor(BattlePassPages.Track);
        Assert.Equal([BattlePassPages.Track], player.CloseAllPopups());
    }

    [Fact]
    public void The_end_of_the_pass_opens_the_packs_that_were_not_claimed()
    {
        var player = WithPassTiers(5);
        // Ten days are enough to end the pass but not the album, so the unclaimed packs can still
        // be opened.
        player.Restart(daysLater: 10);
        player.WaitFor(BattlePassPages.SeasonEnd);
        player.Game.Tap("Continue_Button");
        OpenPacks(player.Game, "bp_finished_free");
    }

    [Fact]
    public void A_prize_that_has_waited_until_the_album_is_over_holds_no_packs()
    {
        var player = WithPassTiers(5);
        // After thirty days both the pass and the album are over.
        player.Restart(daysLater: 30);
        player.WaitFor(BattlePassPages.SeasonEnd);
        int boosters = Enumerable.Range(0, 3).Sum(UserDataManager.StartItemCount);
        // The proof is that the pack page is absent from this list, while the prize itself is
        // still presented.
        Assert.Equal([BattlePassPages.SeasonEnd, RewardPopup, CardCollectPages.End, RewardPopup], player.CloseAllPopups());
        // The rest of the prize must arrive: a player who lost everything along with the packs
        // would have no more boosters than before.
        Assert.True(Enumerable.Range(0, 3).Sum(UserDataManager.StartItemCount) > boosters);
    }

    [Fact]
    public void A_chest_of_the_trail_that_has_waited_until_the_album_is_over_holds_no_packs()
    {
        var player = Collector(40, EventType.Collect);
        CollectRun.MoveTo(2, 60);
        player.Game.Step();
        player.Restart(daysLater: 30);
        // As with the pass, the chest is still presented but no pack page follows. A new
        // invitation to the trail comes before the end of the album.
        Assert.Equal([RewardPopup, CollectPages.Invitation, CardCollectPages.End, RewardPopup], player.CloseAllPopups());
    }

    [Fact]
    public void A_pack_that_is_on_the_screen_when_the_album_ends_is_still_paid()
    {
        var player = WithPassTiers(5);
        PopupManager.Show(BattlePassPages.Track);
        player.WaitFor(BattlePassPages.Track);
        // Ends the album under the open track. The two seconds that follow put the end in the past
        // before the reward is clicked.
        CardCollectDataMgr.Instance.eventData.eventEndTime = player.Game.Stage.Clock.Now;
        player.Game.Seconds(2);
        player.Game.Tap(PopupManager.CurrentPage!.SelfAndDescendants().OfType<BattlePassItem>().ElementAt(5).freeReward);
        OpenPacks(player.Game, "bp_free_5");
    }

    [Fact]
    public void A_pack_in_a_bought_bundle_is_opened()
    {
        // Filled in by the callback that Collector passes on, so it can be used only once the
        // player has been built.
        TestKit kit = null!;
        var player = Collector(12, EventType.Collect, driver => kit = driver.AttachKit());
        var shop = GameSDKConfig.Instance;
        var product = shop.GetProductInfoByPid(shop.GetProductIdByKey(EProductKey.Coins_5000));
        // The product keeps its place and button in the shop, but its first reward is now a pack.
        product.rewards[0] = new(RewardType.cardPack_3star, 1);
        HomeSceneUIManager.Instance!.OnClickCoinBtn();
        player.WaitFor(ShopPages.Shop);
        player.Game.Tap(PopupManager.CurrentPage!.Find<Bundle>("Coins_5000")!.Find<TextButton>("Buy")!);
        kit.Buy();
        player.WaitFor(ShopPages.Complete);
        player.Game.Tap("Continue_Button");
        OpenPacks(player.Game, "empty");
    }

    [Fact]
    public void Packs_that_the_back_key_has_passed_over_are_opened_at_the_next_arrival()
    {
        var player = Collector(60, EventType.Collect);
        CardCollectDataMgr.Instance.eventData.ownedStars = 100;
        CardCollectStarPopup.OpenChest(1);
        player.WaitFor(RewardPopup);
        // The back key closes the reward without opening the packs, which stay queued for the next
        // arrival at home.
        Assert.Equal([RewardPopup], player.CloseAllPopups());
        // A loss does as well as a win here, since only the return to the home screen matters.
        player.Lose();
        OpenPacks(player.Game, "diamond_exchange_1");
    }

    /// <summary>
    /// The clock starts at a fixed time, so the days that tests skip end at the same point of each
    /// schedule. Popups from the start are closed before the season begins, so they cannot mix with
    /// those a test waits for.
    /// </summary>
    private static EventPlayer Collector(int level, EventType only, Action<Driver>? prepare = null)
    {
        var player = new EventPlayer(level, only, new(new DateTimeOffset(2026, 5, 25, 12, 0, 0, TimeSpan.Zero)), prepare);
        player.CloseAllPopups();
        CardSeason.Start();
        return player;
    }

    private static EventPlayer WithPassTiers(int tiers)
    {
        var player = Collector(48, EventType.BattlePass);
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.BattlePassGuide1, 0);
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.BattlePassGuide2, 2);
        player.Win();
        // Adds up the keys of tiers 0 to tiers, hence the + 1: for 5 that is six tiers, and item 5
        // can be claimed.
        Pass.eventData.totalKeyCount = Configs.Get<BattlePassConfigSO>().rewards.Take(tiers + 1).Sum(tier => tier.targetKeyNum);
        Pass.TweenCompleteAll();
        // Several tests restart the game, and the new key count has to be in the saved record by
        // then.
        Pass.SaveEventData();
        player.CloseAllPopups();
        return player;
    }

    /// <summary>Collects whatever is presented, and then clicks through the packs.</summary>
    private static void OpenPacks(Driver game, string source)
    {
        // Waits up to 15 seconds for the pack page. It clicks only while a reward is presented, so
        // other pages are left alone and show up as the actual value if the wait fails.
        for (int i = 0; i < 30 && EventPlayer.Top != CardCollectPages.Pack; i++)
        {
            if (EventPlayer.Top == RewardPopup || game.Find<HomeRewardPanel>() is not null)
                game.Tap(Vector2.Zero);
            game.Seconds(0.5f);
        }
        Assert.Equal(CardCollectPages.Pack, EventPlayer.Top);
        Assert.Equal(source, Analytics.Log.Last("collection_cardpack_open")!["cardpack_source"]);
        // The limit of 30 clicks turns a page that does not close into a failed check below
        // instead of an endless loop.
        for (int i = 0; i < 30 && EventPlayer.Top == CardCollectPages.Pack; i++)
        {
            game.Tap(Vector2.Zero);
            game.Seconds(0.5f);
        }
        Assert.NotEqual(CardCollectPages.Pack, EventPlayer.Top);
        Assert.Empty(CardCollectDataMgr.PackQueue);
        Assert.Empty(game.Errors);
    }
}
