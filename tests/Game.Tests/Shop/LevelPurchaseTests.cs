/*
 * Buys from within a level and checks that the player returns to it, either revived with moves or
 * at the retry popup with lives. The constructor enters the level with 100 coins, and RunOut or
 * RunOutOfLives then brings up the popup from which a purchase starts. AssertRevived checks the
 * coins, the five moves and the product logged for the revive, which shows whether coins or the
 * purchase itself paid for it.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Shop.Tests;

/// <summary>Every way into the shop from a level comes back where it began.</summary>
public sealed class LevelPurchaseTests : Shopper
{
    private readonly LevelPlayer player;

    public LevelPurchaseTests()
    {
        Kit = Game.AttachKit();
        player = LevelPlayer.Enter(Game, 22);
        Coins = 100;
    }

    /// <summary>
    /// An initializer runs before the base constructor, so the driver exists by the time any
    /// constructor body uses it.
    /// </summary>
    protected override Driver Game { get; } = new();

    [Fact]
    public void Coins_from_the_shop_pay_the_revive_by_themselves()
    {
        RunOut();
        Game.Tap("RevivePopup_Keep_Button");
        WaitFor(ShopPages.Shop);
        Buy("StarterBundle");
        // The bundle adds 2000 coins, and the revive then takes its price by itself without
        // another tap: 100 + 2000 - 900 = 1200.
        AssertRevived(coins: 1200, "StarterBundle");
    }

    [Fact]
    public void The_starter_offer_revives_once_and_for_no_coins_even_after_a_look_into_the_shop()
    {
        RunOut();
        Game.Tap("RevivePopup_Keep_Button");
        WaitFor(ShopPages.Shop);
        // Looking into the shop and leaving it must not cancel the revive that a later purchase
        // brings.
        Game.Press(Key.Back);
        WaitFor("RevivePopup");
        ClickBuy();
        WaitFor(ShopPages.Starter);
        Assert.Equal("purchase1", Analytics.Log.Last("popup_relive_click")!["relive_type"]);
        Buy();
        // Here the purchase itself is the payment, so the full 100 + 2000 coins remain.
        AssertRevived(coins: 2100, "StarterBundle");
    }

    [Fact]
    public void The_moves_offer_revives()
    {
        // Records an earlier purchase, so that the starter offer no longer takes the place of the
        // offer under test.
        UserDataManager.Instance.PurchasedAny();
        Coins = 10_000;
        // Two revives are paid with coins first; the moves offer is bought on the third time out
        // of moves.
        for (int i = 0; i < 2; i++)
        {
            RunOut();
            Game.Tap("RevivePopup_Keep_Button");
        }
        RunOut();
        // With no coins left, the revive can come from the purchase alone, and the 1500 at the end
        // are the coins of the bundle.
        Coins = 0;
        Buy();
        Assert.Equal("gemvault.five_moves_bundle", Analytics.Log.Last("popup_relive_click")!["relive_product"]);
        AssertRevived(coins: 1500, "AddFiveStepBundle");
    }

    [Fact]
    public void The_season_pass_revives()
    {
        UserDataManager.Instance.PurchasedAny();
        // The pass is offered while its activity is running, so the state is set before the popup
        // opens.
        BattlePassDataMgr.Instance.activityState = EBattlePassActivityState.InActivity;
        RunOut();
        ClickBuy();
        WaitFor(BattlePassPages.Offer);
        ClickBuy();
        Kit.Buy();
        WaitFor(BattlePassPages.Bought);
        Game.Press(Key.Back);
        // The pass adds 1000 coins to the 100 and pays the revive, which follows when the thanks
        // are closed.
        AssertRevived(coins: 1100, "TravelPass");
        Assert.False(PopupManager.IsOpen);
    }

    [Fact]
    public void The_season_pass_below_the_refill_popup_leads_back_to_the_retry()
    {
        UserDataManager.Instance.PurchasedAny();
        UserDataManager.Instance.userData.billingLog.totalAmount = 100;
        BattlePassDataMgr.Instance.activityState = EBattlePassActivityState.InActivity;
        // Keeps the pass from expiring during the test.
        BattlePassDataMgr.Instance.eventData.endTime = long.MaxValue;
        RunOutOfLives();
        Game.Tap("View");
        WaitFor(BattlePassPages.Offer);
        ClickBuy();
        Kit.Buy();
        WaitFor(BattlePassPages.Bought);
        Game.Tap("Continue_Button");
        WaitFor("RetryPopup");
        Assert.Equal(8, UserDataManager.Life);
        Game.Seconds(1);
        Game.Tap("RetryPopup_Retry_Button");
        // An open popup or a level without moves would mean that the retry did not start properly.
        Game.Until(() => !PopupManager.IsOpen && GameManager.Moves > 0);
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offer_below_the_refill_popup_leads_back_to_the_retry(bool isStarter)
    {
        if (!isStarter)
            UserDataManager.Instance.PurchasedAny();
        RunOutOfLives();
        if (isStarter)
        {
            ClickBuy();
            WaitFor(ShopPages.Starter);
        }
        Buy();
        WaitFor("RetryPopup");
        Assert.True(UserDataManager.FullLife);
        // The retry popup must be the last one: closing it may not uncover the refill popup or the
        // offer.
        Game.Await(PopupManager.CloseCurrentPageAsync());
        Assert.False(PopupManager.IsOpen);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_shop_offers_the_missing_prop_and_the_level_goes_on_with_it()
    {
        const int cannon = 5;
        player.Wait();
        // At 6000 the prop costs more than the 100 coins at hand, so tapping its price leads to
        // the shop. The price also serves as the text by which the button is found.
        Foundation.Configs.Get<ItemPrices>().itemInfoList[cannon] = Foundation.Configs.Get<ItemPrices>().itemInfoList[cannon] with
        {
            price = 6000,
        };
        PopupManager.BuyItem(cannon);
        WaitFor("BuyItemPopup");
        Game.Tap("6,000");
        WaitFor(ShopPages.Shop);
        Assert.StartsWith("PremiumBundle LuxuryBundle", Cards);
        Buy("PremiumBundle");
        Game.Until(() => !PopupManager.IsOpen);
        Assert.Equal(9100, Coins);
        Assert.Empty(Game.Errors);
    }

    private void RunOut()
    {
        player.RunOut();
        WaitFor("RevivePopup");
    }

    private void RunOutOfLives()
    {
        RunOut();
        // One life is left, so giving up the level uses the last one.
        UserDataManager.Instance.userData.life = new() { value = 1 };
        // Giving up can take more than one press, so Back is repeated until the revive popup is no
        // longer on top.
        while (EventPlayer.Top == "RevivePopup")
        {
            Game.Press(Key.Back);
            Game.Seconds(0.6f);
        }
        WaitFor("RetryPopup");
        // Empties the lives before the refill popup is asked for. It opens over the retry popup,
        // to which the purchases then return.
        UserDataManager.Instance.userData.life = new();
        PopupManager.BuyLife();
        WaitFor("BuyLifePopup");
    }

    private void AssertRevived(int coins, string product)
    {
        // Waits until the level accepts moves again, since the revive finishes some time after the
        // popups close.
        Game.Until(() => player.CanMove);
        Assert.Equal((coins, 5), (Coins, GameManager.Moves));
        Assert.Equal(product, Analytics.Log.Last("level_relive_success")!["level_relive_product"]);
        Assert.Empty(Game.Errors);
    }
}
