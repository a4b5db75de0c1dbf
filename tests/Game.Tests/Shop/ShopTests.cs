/*
 * Drives the shop and the pages that lead to it against the test store in Kit, and compares coins,
 * lives, visible cards and logged events with what was bought. OpenShop and OpenRefill bring a
 * fresh player to a starting page; ClickBuy only presses a button, while Buy also pays and closes
 * the thank-you popup. Where a test needs control over the store's reply, it sets an entry of
 * Kit.Answers to null before the click and sends the reply itself with Kit.Send. PayUntil stops a
 * purchase halfway, so that a restart can show whether the payment is still granted, and only
 * once.
 */
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop.Tests;

/// <summary>The shop at home, and that what is paid is granted exactly once.</summary>
public sealed class ShopTests : Shopper
{
    /// <summary>
    /// The moments lie in the order in which a purchase passes them. PayUntil has no branch for the
    /// last one: it is a granted purchase whose consumption is answered as usual.
    /// </summary>
    public enum Interruption
    {
        BeforePaying,
        BeforeGranting,
        BeforeConsuming,
        BeforeConfirmation,
    }

    [Theory]
    [InlineData(BillingSdk.Cancelled, "Shop_BuyCancelTitle", "Shop_BuyCancelDes")]
    [InlineData(BillingSdk.StoreError, "Shop_BuyFailedTitle", "Shop_BuyFailedDes")]
    public void The_failure_page_tells_a_cancelled_purchase_from_a_failed_one(int code, string title, string text)
    {
        OpenShop();
        PopupManager.Show(ShopPages.Failed);
        // The cast below needs the failure page to be the current one, so the test waits for it
        // before giving it a code.
        WaitFor(ShopPages.Failed);
        ((ShopFailedBuyPopupDisplayer)PopupManager.CurrentPage!).RefreshText(code);
        Assert.NotNull(Game.Find(title));
        Assert.NotNull(Game.Find(text));
        Game.Tap("Continue_Button");
        WaitFor(ShopPages.Shop);
    }

    [Fact]
    public void The_coin_counter_leads_through_a_purchase_to_its_rewards()
    {
        OpenShop();
        Assert.Equal("StarterBundle ValuedBundle Coins_1000 Coins_5000", Cards);
        Buy("Coins_5000");
        WaitFor("CommonRewardPopup");
        Assert.Equal(["CommonRewardPopup"], Player.CloseAllPopups());
        Assert.Equal(7000, Coins);
        // The order matters: the product is granted and reported before it is consumed, so a
        // purchase that breaks off in between has already reached the player.
        Assert.Equal(
            ["purchase_ready", "purchase_product_granted", "purchase_success", "purchase_consume_success"],
            Analytics.Log.Events.Select(entry => entry.Name).Where(name => name.StartsWith("purchase"))
        );
        Assert.Equal("homepage_coinsbar", Analytics.Log.Last("screen_shop_module_click")!["source_scene"]);

        // Records a bundle without going through the store, to see the featured cards change: the
        // starter is gone and the luxury bundle leads.
        UserDataManager.BuyBundle(EProductKey.LuxuryBundle);
        HomeSceneUIManager.Instance!.OnClickCoinBtn();
        WaitFor(ShopPages.Shop);
        Assert.Equal("LuxuryBundle GiftBundle Coins_5000 Coins_1000", Cards);
        Assert.Null(Game.Find("Shop_NoAds_Text"));
        Game.Tap("ShopPopup_More_Button");
        // Only the beginning is compared, since further coin packs follow in the full list.
        Assert.StartsWith("GiftBundle ValuedBundle PremiumBundle LuxuryBundle LegendaryBundle SupremeBundle Coins_1000 Coins_5000", Cards);
        Assert.Empty(Game.Errors);
    }

    /// <summary>
    /// An item of -1 asks for coins alone. The coin packs shown each cover the amount: 5,000 brings
    /// the packs of 5,000 and 10,000, and 30,000 those of 50,000 and 100,000. For 110,000 only a
    /// bundle is left, and for 999,999 nothing at all.
    /// </summary>
    [Theory]
    [InlineData(-1, 5000, "PremiumBundle LuxuryBundle Coins_5000 Coins_10000")]
    [InlineData((int)ItemID.gun, 30_000, "ValuedBundle LuxuryBundle Coins_50000 Coins_100000")]
    [InlineData(-1, 110_000, "SupremeBundle")]
    [InlineData(-1, 999_999, "")]
    public void It_features_what_the_player_is_missing(int item, int coins, string cards)
    {
        Arrive(level: 12);
        Player.CloseAllPopups();
        PopupManager.OpenShop(item, coins);
        WaitFor(ShopPages.Shop);
        Assert.Equal(cards, Cards);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void A_cancelled_or_failed_purchase_changes_nothing_and_a_second_click_waits_its_turn()
    {
        OpenShop();
        ClickBuy("Coins_1000");
        Kit.Cancel();
        Game.Seconds(0.5f);
        // From here on the test plays the store itself. A message names the product and then a
        // code, separated by a bar.
        Kit.Answers["startBilling"] = null;
        ClickBuy("Coins_1000");
        Kit.Send("OnHandlePurchaseFailed", "gemvault.coins_1000|6");
        Game.Seconds(0.5f);
        Assert.Equal((ShopPages.Shop, 2000), (EventPlayer.Top, Coins));

        ClickBuy("Coins_1000");
        Game.Seconds(0.5f);
        ClickBuy("Coins_5000");
        Kit.Send("OnHandlePurchaseSuccess", "gemvault.coins_1000|1");
        // The three calls are the cancelled, the failed and the successful purchase of 1,000
        // coins. The click on the 5,000 coins came while the last of these was open and started no
        // billing.
        Assert.Equal((3000, 3), (Coins, Kit.Calls.Count(call => call.Name == "BillingSdk.startBilling")));
    }

    [Theory]
    [InlineData("BillingSdk.startBilling")]
    [InlineData("BillingSdk.handleConsumePurchase")]
    [InlineData("AdSdk.isBannerAdVisible")]
    [InlineData("FirebaseSdk.logEvent")]
    public void A_failed_call_of_the_kit_costs_neither_this_purchase_nor_the_next(string call)
    {
        OpenShop();
        Kit.Fails = name => name == call;
        // While billing itself fails, nothing can be bought, so the first click only shows that
        // the failure leaves the shop usable. The other calls go on failing during the purchase
        // below.
        if (call == "BillingSdk.startBilling")
        {
            ClickBuy("Coins_5000");
            Game.Seconds(0.5f);
            Kit.Fails = _ => false;
        }
        Buy("Coins_1000");
        WaitFor("CommonRewardPopup");
        Assert.Equal(3000, Coins);
        // After a restart the same purchase must not come back as a restored one: there is no
        // popup, and the balance stays at 2,000 + 1,000.
        Player.Restart();
        Assert.Empty(Player.CloseAllPopups());
        Assert.Equal(3000, Coins);
    }

    [Fact]
    public void A_repeated_answer_does_not_pay_for_the_next_product()
    {
        OpenShop();
        Kit.Answers["startBilling"] = null;
        ClickBuy("Coins_5000");
        // The answer names another product than the one being bought, so neither is granted and
        // the balance stays at 2,000.
        Kit.Send("OnHandlePurchaseSuccess", "gemvault.coins_1000|1");
        Assert.Equal(2000, Coins);
    }

    [Fact]
    public void Two_offers_below_a_popup_follow_a_drag_to_the_nearer_one_and_alternate_when_left_alone()
    {
        var game = new Driver();
        Testing.Samples.Offers.BelowLives(game);
        var pager = game.Find<OfferRow>()!.Find<Pager>()!;
        // The drag begins on the buy button, which must not take it for a click.
        var start = pager.Find<PriceButton>()!.WorldPosition;
        // Both drags go left from the same point. 400 units are nearer to the first page, so the
        // row springs back; 700 units carry it to the second.
        foreach (var (distance, page) in new[] { (400, 0), (700, 1) })
        {
            game.Drag(start, start - new Vector2(distance, 0));
            game.Seconds(0.4f);
            Assert.Equal(page * pager.Width, pager.Offset, 1f);
        }
        // A drag that counted as a click on the price button would have started a payment.
        Assert.False(BillingSdk.bIsPaying);
        // With the 0.4 seconds after the last drag this makes 4.8 seconds on the second page. The
        // row must be back on the first after 5.4, so the change falls in between.
        game.Seconds(4.4f);
        Assert.Equal(1, pager.Page);
        game.Seconds(0.6f);
        Assert.Equal(0, pager.Offset, 1f);
    }

    [Fact]
    public void On_a_tall_screen_the_shop_ends_above_the_banner()
    {
        Arrive(level: 12);
        Player.CloseAllPopups();
        // The screen below has a ratio of 1080 / 2160 = 0.5, so the limit is lowered beneath that
        // first.
        Game.Stage.Screen.MinAspectRatio = 0.4f;
        Game.Stage.Screen.Resize(1080, 2160);
        PopupManager.OpenShop();
        WaitFor(ShopPages.Shop);
        var page = PopupManager.CurrentPage!;
        // The screen reaches from -1080 to 1080 in height. The page ends 167 units above its lower
        // edge, at -913, and touches the top.
        Assert.Equal(-1080 + 167, page.ToWorld(page.Bounds.Min).Y, 0.5f);
        Assert.Equal(1080, page.ToWorld(page.Bounds.Max).Y, 0.5f);
    }

    /// <summary>
    /// Starting from 2,000 coins, a payment adds 1,000 unless the game closes before it. Only a
    /// purchase that was paid but not yet granted shows the restore popups; in the last two cases
    /// the coins were there before the restart.
    /// </summary>
    [Theory]
    [InlineData(Interruption.BeforePaying, 2000, false)]
    [InlineData(Interruption.BeforeGranting, 3000, true)]
    [InlineData(Interruption.BeforeConsuming, 3000, false)]
    [InlineData(Interruption.BeforeConfirmation, 3000, false)]
    public void Wherever_the_game_is_closed_what_was_paid_is_granted_once(Interruption moment, int coins, bool isRestored)
    {
        OpenShop();
        PayUntil(moment);
        Player.Restart();
        // Every selling page asks the store again before the restore is shown.
        Purchase.RefreshProducts();
        Kit.Settle();
        Assert.Equal(isRestored ? [ShopPages.Complete, "CommonRewardPopup"] : [], Player.CloseAllPopups());
        Assert.Equal(coins, Coins);

        // Nothing is left over that would swallow the next restore of the same product.
        HomeSceneUIManager.Instance!.OnClickCoinBtn();
        WaitFor(ShopPages.Shop);
        // A second purchase of the same product is cut off between payment and grant. It must add
        // another 1,000 coins, whichever way the first one ended.
        PayUntil(Interruption.BeforeGranting);
        Player.Restart();
        Player.CloseAllPopups();
        Assert.Equal(coins + 1000, Coins);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Without_a_kit_only_loading_buttons_are_shown()
    {
        var game = new Driver();
        game.Stage.Texts.Language = "de";
        Testing.Samples.Offers.ShopWithoutPrices(game);
        Assert.Null(game.Find("Buy"));
        Assert.Contains("5 000", game.Texts);
        // The tap on a price must start nothing: a single Back then leads home, and no order is
        // counted.
        game.Tap("$7.99");
        game.Press(Key.Back);
        Assert.Equal(("Home", 0), (EventPlayer.Top, UserDataManager.TotalOrders));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offer_below_the_refill_popup_fills_the_lives(bool isStarter)
    {
        // A player who has bought nothing sees the starter below the popup, and its button leads
        // to a page of its own. After any purchase the offer there is sold directly.
        OpenRefill(hasBought: !isStarter);
        if (isStarter)
        {
            ClickBuy();
            WaitFor(ShopPages.Starter);
        }
        Buy();
        WaitFor("CommonRewardPopup");
        Game.Tap(Vector2.Zero);
        WaitFor("Home");
        Assert.True(UserDataManager.FullLife);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Too_few_coins_for_a_refill_lead_through_the_shop_and_back()
    {
        OpenRefill(hasBought: true);
        Coins = 100;
        Game.Tap("BuyLifePopup_Refill_Button");
        WaitFor(ShopPages.Shop);
        Buy("Coins_1000");
        WaitFor("BuyLifePopup");
        // The 100 coins left and the 1,000 bought, as the refill popup shows them on return.
        Assert.Contains("1,100", Game.Texts);
    }

    [Fact]
    public void The_starter_page_forgets_the_popup_that_opened_it_before()
    {
        OpenRefill(hasBought: false);
        ClickBuy();
        WaitFor(ShopPages.Starter);
        // Leaves the starter page without buying. Opened again by itself, it must sell the bundle
        // but no longer fill the lives, which therefore stay at 0.
        Player.CloseAllPopups();
        PopupManager.Show(ShopPages.Starter);
        WaitFor(ShopPages.Starter);
        Buy();
        WaitFor("CommonRewardPopup");
        Game.Tap(Vector2.Zero);
        WaitFor("Home");
        Assert.Equal(0, UserDataManager.Instance.userData.life.value);
    }

    [Fact]
    public void The_season_pass_comes_first_and_leads_to_its_own_page()
    {
        Arrive(level: 60, events: EventType.BattlePass);
        Player.Win();
        Player.CloseAllPopups();
        GuideManager.Instance!.OverGuide(true);
        HomeSceneUIManager.Instance!.OnClickCoinBtn();
        WaitFor(ShopPages.Shop);
        Assert.StartsWith("TravelPass StarterBundle", Cards);
        // For the pass this button starts no billing but opens the offer page, from which Back
        // returns to the shop.
        ClickBuy("TravelPass");
        WaitFor(BattlePassPages.Offer);
        Game.Press(Key.Back);
        WaitFor(ShopPages.Shop);
    }

    [Fact]
    public void The_season_pass_below_the_refill_popup_fills_the_lives_and_shows_its_rewards()
    {
        Arrive(level: 60, events: EventType.BattlePass);
        Player.Win();
        Player.CloseAllPopups();
        GuideManager.Instance!.OverGuide(true);
        UserDataManager.Instance.userData.life.value = 2;
        UserDataManager.Instance.userData.lifeRegenTime.ResetTime(900);
        HomeSceneUIManager.Instance!.BuyLife();
        WaitFor("BuyLifePopup");
        ClickBuy();
        WaitFor(BattlePassPages.Offer);
        // The steps of Buy are written out because the page that follows a payment here is the
        // pass's own, not the shop's thank-you popup.
        ClickBuy();
        Kit.Buy();
        WaitFor(BattlePassPages.Bought);
        Game.Seconds(2);
        Game.Press(Key.Back);
        WaitFor("BattlePassRewardPopup");
        Assert.Equal(8, UserDataManager.Life);
    }

    [Fact]
    public void Too_few_coins_for_a_booster_lead_through_the_shop_to_the_booster()
    {
        Arrive(level: 12);
        Player.CloseAllPopups();
        Coins = 0;
        PopupManager.BuyItem(0);
        WaitFor("BuyItemPopup");
        // Read before the purchase, so that the check below measures the gain and not the starting
        // stock.
        int rockets = UserDataManager.StartItemCount(0);
        Game.Tap(PopupManager.CurrentPage!.Find<TextButton>()!);
        WaitFor(ShopPages.Shop);
        Buy("ValuedBundle");
        // Nothing is tapped after the thank-you popup: the shop and the booster popup must both
        // have closed by themselves.
        WaitFor("Home");
        Assert.Equal(rockets + 2, UserDataManager.StartItemCount(0));
        Assert.Contains("4,000", Game.Texts);
    }

    private void OpenShop()
    {
        Arrive(level: 12);
        Player.CloseAllPopups();
        // Taps the coin counter by its text, so this works only with the starting balance of
        // 2,000, on which the expected amounts of the tests build.
        Game.Tap("2,000");
        WaitFor(ShopPages.Shop);
    }

    private void OpenRefill(bool hasBought)
    {
        Arrive(level: 12);
        Player.CloseAllPopups();
        // Has to happen before the popup opens, since it decides which offer appears there.
        if (hasBought)
            UserDataManager.Instance.PurchasedAny();
        UserDataManager.Instance.userData.life.value = 0;
        UserDataManager.Instance.userData.lifeRegenTime.ResetTime(900);
        HomeSceneUIManager.Instance!.BuyLife();
        WaitFor("BuyLifePopup");
    }

    /// <summary>Buys 1000 coins, and stops stepping the game at the given moment.</summary>
    private void PayUntil(Interruption moment)
    {
        // Has to be set before the click, or the store would already have answered.
        if (moment == Interruption.BeforeConsuming)
            Kit.Answers["handleConsumePurchase"] = null;
        ClickBuy("Coins_1000");
        Game.Seconds(0.6f);
        if (moment == Interruption.BeforePaying)
            return;
        int orders = UserDataManager.TotalOrders;
        Game.Tap("Kit_Buy_Button");
        // A waiting message means that the store has taken the payment but the game has not yet
        // heard of it. In the other cases the rise in orders shows that the grant is done.
        if (moment == Interruption.BeforeGranting)
            Game.Until(() => Kit.Outbox.Count > 0);
        else
            Game.Until(() => UserDataManager.TotalOrders > orders);
    }
}
