/*
 * Checks that rewards, timed boosters and purchases end up in the right counters, timers and log
 * entries. Each test starts a fresh game through the Driver and InitCheck, then grants something
 * through ObtainReward, AddStartItemTime or BuyBundle and reads the static members of
 * UserDataManager. Timed rewards are measured against the Driver's clock, which moves only when a
 * test skips it, so end times can be compared to the second. The expected sums build on a new
 * player's 2000 coins, 5 lives and 3 of each start booster.
 */
using Gemvault.Kit;
using static Gemvault.Player.UserDataManager;

namespace Gemvault.Player.Tests;

public class RewardTests
{
    /// <summary>
    /// Field initializers run in textual order, so the driver must stay above player, which reads
    /// Instance.
    /// </summary>
    private readonly Driver driver = new();
    private readonly UserDataManager player = Instance;

    public RewardTests() => player.InitCheck(false);

    [Fact]
    public void Every_kind_of_reward_arrives_where_it_is_counted()
    {
        // A life is spent first so that the 5 asserted below shows a refill and not just the
        // starting value.
        UseLife_Test();
        player.ObtainReward([.. Enum.GetValues<RewardType>().Select(type => new CommonReward(type, 30))], LogEventRewardItemGetSource.none);
        Assert.Equal((2030, 5, true), (Coin, Life, InfiniteLife));
        // Timed rewards are given in minutes: 30 of them are 1800 seconds.
        long end = driver.Clock.UtcNow.ToUnixTimeSeconds() + 1800;
        for (int i = 0; i < 3; i++)
            Assert.Equal((33, true, end), (StartItemCount(i), InfiniteStartItem(i), InfiniteStartItemTime(i)));
        for (int i = 0; i < 4; i++)
            Assert.Equal(30, PropCount(i));
        Assert.Equal((true, end), (InfiniteItem(RewardType.doubleTokenTime), InfiniteItemEndTime(RewardType.doubleTokenTime)));
        // With the source none, ObtainReward logs no rewards_get entry.
        Assert.Null(Analytics.Log.Last("rewards_get"));

        // The inventory holds copies: spending from one must not change the other.
        player.UseStartItem(0);
        player.userData.startItems[0].value = 1;
        Assert.Equal(33, GetItemCount(RewardType.rocket));
    }

    [Fact]
    public void Rewards_are_logged_in_their_order_with_their_source()
    {
        player.ObtainReward([new(RewardType.coin, 100), new(RewardType.gun, 2)], LogEventRewardItemGetSource.area_reward);
        var reports = Analytics.Log.Events.Where(entry => entry.Name == "rewards_get").ToArray();
        // The log uses its own reward names, here "speedjavelin" for gun, and numbers the rewards
        // of one call from 1.
        Assert.Equal(["coin", "speedjavelin"], reports.Select(report => report["reward_name"]));
        Assert.Equal([1, 2], reports.Select(report => report["reward_get_seq"]));
        Assert.All(reports, report => Assert.Equal("area_reward", report["reward_get_source"]));
    }

    [Fact]
    public void A_running_unlimited_period_grows_and_an_expired_one_restarts()
    {
        long now = driver.Clock.UtcNow.ToUnixTimeSeconds();
        AddStartItemTime(1, 30, true);
        driver.Clock.Skip(TimeSpan.FromMinutes(20));
        // Ten minutes are left, so the new 30 are added to the old end: 1800 + 1800 = 3600 seconds
        // after the start.
        AddStartItemTime(1, 30, true);
        Assert.Equal(now + 3600, InfiniteStartItemTime(1));
        driver.Clock.Skip(TimeSpan.FromMinutes(60));
        // Now 80 minutes (4800 seconds) have passed and the period ended at 3600, so the 30
        // minutes count from the present moment.
        AddStartItemTime(1, 30, true);
        Assert.Equal(now + 4800 + 1800, InfiniteStartItemTime(1));
        driver.Clock.Skip(TimeSpan.FromMinutes(31));
        // The period ended a minute ago, at 6600 against 6660 seconds. The tick comes before the
        // check, which expects the stored end time to be back at 0.
        UpdateTick();
        Assert.Equal((false, 0L), (InfiniteStartItem(1), InfiniteStartItemTime(1)));
    }

    [Theory]
    [InlineData(EProductKey.StarterBundle, true, EProductKey.None, EProductKey.None)]
    [InlineData(EProductKey.LuxuryBundle, false, EProductKey.LuxuryBundle, EProductKey.None)]
    [InlineData(EProductKey.GiftBundle, false, EProductKey.None, EProductKey.None)]
    [InlineData(EProductKey.Coins_5000, false, EProductKey.None, EProductKey.Coins_5000)]
    public void A_purchase_is_recorded_and_granted(EProductKey key, bool isStarter, EProductKey lastBundle, EProductKey lastCoins)
    {
        int heard = 0;
        onBuySuccess += () => heard++;
        var product = GameSDKConfig.Instance.GetProductInfoByKey(key);
        // Summing also covers a product without coins, which gives 0.
        int coins = product.rewards.Where(reward => reward.type == RewardType.coin).Sum(reward => reward.value);
        BuyBundle(key);
        // Only some products are remembered as the last purchase: the starter bundle sets its own
        // flag instead, and the gift bundle leaves all three values at their defaults.
        Assert.Equal((isStarter, lastBundle, lastCoins), (IsStarterBundlePurchased, LastPurchasedBundleKey, LastPurchasedCoinKey));
        Assert.Equal((1, (double)product.price, true, true, 1), (TotalOrders, TotalAmount, IsPurchasedAny, PurchaseComplete, heard));
        Assert.Equal((2000 + coins, "20300304"), (Coin, player.userData.billingLog.firstTime));
    }

    [Theory]
    [InlineData(RewardType.lifeTime, 59, "59 m")]
    [InlineData(RewardType.bombTime, 120, "2h")]
    [InlineData(RewardType.doubleTokenTime, 90, "1h 30m")]
    [InlineData(RewardType.coin, 500, "×500")]
    public void Amounts_read_as_time_or_number(RewardType type, int amount, string text) =>
        Assert.Equal(text, Util.GetRewardNumShowStr(type, amount));
}
