/*
 * Follows a player who is short of lives through the refill popup: by coins, video, free refill,
 * waiting or the gift of the day. The private Open sets coins, uses up lives and shows
 * BuyLifePopup; the tests tap a button and then compare Owned and the analytics log. A refill
 * passes through CommonRewardPopup, and coins and lives change when that closes, so the tests look
 * at both moments.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>How a player without lives gets new ones.</summary>
public sealed class LivesTests : HomePageFixture
{
    private static (int Lives, int Coins) Owned => (UserDataManager.Life, UserDataManager.Coin);

    /// <summary>
    /// Three of five lives are missing. The log notes 3 lives for 900 coins at once, but the
    /// balance stays at 1000 until the reward popup closes and then falls to 100. Pressing Back
    /// there must neither cancel the purchase nor charge twice.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Coins_are_taken_when_the_lives_are(bool pressesBackMeanwhile)
    {
        Open(livesLost: 3, coins: 1000);
        driver.Tap("Fill up");
        driver.Until(() => Top == "CommonRewardPopup");
        Assert.Equal((2, 1000), Owned);
        Assert.Equal((3, 900), (Analytics.Log.Last("coins_use")!["item_count"], Analytics.Log.Last("coins_use")!["coins_count"]));

        if (pressesBackMeanwhile)
            driver.Press(Key.Back);
        driver.Until(() => Top == "Home");
        driver.Step();
        Assert.Equal((5, 100), Owned);
        Assert.Contains("Full", driver.Texts);
    }

    [Fact]
    public void Lives_that_came_back_meanwhile_cost_nothing()
    {
        Open(livesLost: 1, coins: 1000);
        driver.Tap("Fill up");
        driver.Until(() => Top == "CommonRewardPopup");
        // The missing life returns by itself while the reward popup is still open. Payment is
        // settled when that closes, and as nothing is left to fill, the 1000 coins stay.
        driver.Clock.Skip(TimeSpan.FromMinutes(31));
        driver.Until(() => Top == "Home");
        driver.Step();
        Assert.Equal((5, 1000), Owned);
    }

    [Fact]
    public void Exactly_enough_coins_buy_the_refill()
    {
        // The border case: 900 coins for a price of 900 leave 0. With 899, in a test below, the
        // shop opens and nothing is taken.
        Open(livesLost: 5, coins: 900);
        driver.Tap("Fill up");
        driver.Until(() => Top == "CommonRewardPopup");
        driver.Seconds(1);
        driver.Tap(Vector2.Zero);
        driver.Until(() => Owned == (5, 0));
        Assert.Equal("refill", Analytics.Log.Last("popup_module_click")!["popup_module_name"]);
    }

    [Fact]
    public void The_developers_video_button_pays_lives()
    {
        var kit = driver.AttachKit();
        // The video has to be loaded before the popup opens and be watched after the button's
        // method was called.
        kit.LoadAds();
        Open(livesLost: 5, coins: 0);
        ((BuyLifePopupDisplayer)PopupManager.CurrentPage!).Watch_Ad_Test();
        kit.WatchVideo();
        driver.Until(() => UserDataManager.Life > 0);
        Assert.Equal("ad_buy", Analytics.Log.Last("lives_get")!["lives_get_source"]);
    }

    [Fact]
    public void Too_few_coins_buy_nothing()
    {
        Open(livesLost: 5, coins: 899);
        driver.Tap("Fill up");
        driver.Seconds(1);
        Assert.Equal(("ShopPopup", (0, 899)), (Top, Owned));
    }

    /// <summary>
    /// The player could afford the 900 coins, but as long as a free refill is left, the green main
    /// button has to offer that.
    /// </summary>
    [Fact]
    public void Nobody_is_led_to_pay_for_what_he_can_have_for_nothing()
    {
        Open(livesLost: 5, coins: 2000);
        var main = driver
            .Find("BuyLifePopup")!
            .SelfAndDescendants()
            .OfType<TextButton>()
            .First(button => button.IsShown && button.Hue == Hue.Green);
        Assert.Equal("Free", main.Text);
    }

    [Fact]
    public void The_third_free_refill_needs_a_rest_of_four_hours()
    {
        for (int i = 0; i < 3; i++)
        {
            // Uses up the five lives that the round before has filled, so each round starts from
            // nothing.
            Open(livesLost: 5, coins: 0);
            driver.Tap("Free");
            driver.Until(() => Top == "CommonRewardPopup");
            driver.Until(() => Top == "Home");
            driver.Step();
            Assert.Equal((5, 0), Owned);
        }
        Open(livesLost: 5, coins: 0);
        // Two seconds bring the countdown from four hours to just below, hence the text that
        // begins with 03:59.
        driver.Seconds(2);
        Assert.Null(driver.Find("Free"));
        Assert.Contains(driver.Texts, text => text.StartsWith("03:59:"));
    }

    /// <summary>
    /// Without a kit, the video button opens NoADPopup over the life popup. The life popup can then
    /// close itself only once the cover is gone, so the covered case needs one press of Back and no
    /// more.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Time_that_fills_the_lives_closes_the_popup(bool isCovered)
    {
        Open(livesLost: 1, coins: 0);
        if (isCovered)
            driver.Tap("Watch video");
        driver.Seconds(1);
        Assert.Equal(isCovered ? "NoADPopup" : "BuyLifePopup", Top);
        driver.Clock.Skip(TimeSpan.FromMinutes(31));
        driver.Seconds(2);
        if (isCovered)
            driver.Press(Key.Back);
        driver.Until(() => Top == "Home", 3);
    }

    /// <summary>
    /// With lives left, the pass is the one possible offer. Without any, a player who has not
    /// bought yet gets the starter bundle and others the refill bundle. The pass is added in season
    /// if it is not owned; it comes second, but first for a buyer at level 50. The last case
    /// expects an empty list.
    /// </summary>
    [Theory]
    [InlineData(0, false, false, 1, true, EProductKey.StarterBundle, EProductKey.TravelPass)]
    [InlineData(0, false, false, 1, false, EProductKey.StarterBundle)]
    [InlineData(0, true, false, 100, true, EProductKey.RefillLifeBundle, EProductKey.TravelPass)]
    [InlineData(0, true, false, 50, true, EProductKey.TravelPass, EProductKey.RefillLifeBundle)]
    [InlineData(0, true, false, 50, false, EProductKey.RefillLifeBundle)]
    [InlineData(0, true, true, 50, true, EProductKey.RefillLifeBundle)]
    [InlineData(1, true, false, 50, true, EProductKey.TravelPass)]
    [InlineData(1, true, true, 50, true)]
    public void Offers_fit_the_player(int lives, bool hasBought, bool hasPass, int level, bool isSeason, params EProductKey[] offers)
    {
        var data = UserDataManager.Instance.userData;
        data.billingLog.bIsAlreadyPurchased = hasBought;
        data.billingLog.totalAmount = 1.5;
        data.nextLevel = level;
        BattlePassDataMgr.Instance.IsAdvanced = hasPass;
        BattlePassDataMgr.Instance.activityState = isSeason ? EBattlePassActivityState.InActivity : EBattlePassActivityState.Over;
        Assert.Equal(offers, BuyLifeBottomCom.GetShowProduceKeys(lives));
    }

    [Fact]
    public void The_gift_of_the_day_is_handed_out_once_and_flies_home()
    {
        int gifts = 0;
        var page = (GetFreeLifeTimePopup)Open("GetFreeLifeTimePopup");
        page.SetReward(
            new(RewardType.lifeTime, 30),
            () =>
            {
                gifts++;
                UserDataManager.GetFreeLiveCurDay();
            }
        );
        driver.Seconds(1.2f);
        // Impatient input on purpose: sixteen presses while the gift flies must still run the
        // callback once.
        for (int i = 0; i < 8; i++)
        {
            driver.Tap(Vector2.Zero);
            driver.Press(Key.Back);
        }
        driver.Until(() => Top == "Home" && ButtonBase.CanClick());
        driver.Seconds(3);
        Assert.Equal((1, false), (gifts, UserDataManager.CheckHasFreeLiveCanGetToday()));
        // The gift is 30 minutes of endless lives, so a few seconds later the counter begins with
        // 29.
        Assert.Contains(driver.Texts, text => text.StartsWith("29:"));
    }

    [Fact]
    public void The_gift_of_the_day_has_a_counter_in_front_of_the_shade_to_fly_to()
    {
        var page = (GetFreeLifeTimePopup)Open("GetFreeLifeTimePopup");
        page.SetReward(new(RewardType.lifeTime, 30), UserDataManager.GetFreeLiveCurDay);
        driver.Seconds(1.2f);
        driver.Tap(Vector2.Zero);
        driver.Seconds(0.2f);
        // The page needs exactly one visible counter of its own, as the home screen's lies behind
        // the shade. It must cover that one to within a unit, or the gift would fly to the wrong
        // place.
        var counter = page.Children.OfType<LifeDisplayer>().Single(node => node.IsShown);
        Assert.InRange(Vector2.Distance(counter.Icon.WorldPosition, HomeSceneUIManager.LifeIconTrans!.WorldPosition), 0, 1);
    }

    /// <summary>
    /// The popup comes last because it shows the coins and lives it finds. Players start with five
    /// lives, so livesLost: 3 leaves two.
    /// </summary>
    private void Open(int livesLost, int coins)
    {
        UserDataManager.Instance.userData.coins = coins;
        for (int i = 0; i < livesLost; i++)
            UserDataManager.UseLife_Test();
        UserDataManager.LevelLog.buy_lifes_scene = "home";
        Open("BuyLifePopup");
    }
}
