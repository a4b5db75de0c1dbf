/*
 * Runs purchases from the start of billing to the restoring of what was not granted. Launch stands
 * for a start of the game: it makes a new driver and kit on the same folder, so a second call
 * shows what survives a restart. A purchase is begun with StartBilling and then decided by the
 * kit, which buys or cancels. Results are read from the callbacks' list, the player's coins and
 * the analytics log.
 */
using Gemvault.Foundation;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Kit.Tests;

/// <summary>The catalogue, and purchases in the test store.</summary>
public class StoreTests
{
    private const string Coins = "gemvault.coins_5000";

    /// <summary>
    /// The folder outlives the drivers; purchases and the player's data pass through it from one
    /// launch to the next.
    /// </summary>
    private readonly MemoryFolder disk = new();
    private readonly List<string> answers = [];
    private Driver game = null!;
    private TestKit kit = null!;

    public StoreTests() => Launch();

    [Fact]
    public void Every_product_has_a_name_and_a_saved_price()
    {
        foreach (var product in Configs.Get<BillingConfigSO>().products.Values)
            Assert.True(
                game.Stage.Texts.Has(product.nameLocalKey) && UserDataManager.Instance.GetLocalPriceByKeyId(product.id) != "",
                product.id
            );
        // One exact price is checked too, as the loop above accepts any text that is not empty.
        Assert.Equal("$7.99", UserDataManager.Instance.GetLocalPriceByKeyId(Coins));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_faulty_catalogue_is_reported_at_the_start()
    {
        game = new Driver();
        var products = Configs.Get<BillingConfigSO>().products;
        // Three separate faults are made: a product is missing, two keys share one product, and a
        // price is zero. Each must be reported, giving three errors.
        products.Remove(EProductKey.GiftBundle);
        products[EProductKey.SummerBundle] = products[EProductKey.EasterBundle];
        products[EProductKey.Coins_1000] = products[EProductKey.Coins_1000] with { price = 0 };
        GameSDKConfig.Instance.Start();
        Assert.Equal(3, game.Stage.Log.Errors);
    }

    [Fact]
    public void A_purchase_is_granted_before_it_is_reported_and_is_never_restored()
    {
        // Grant gives the goods and consumes the purchase inside the success callback, and the
        // expected order of events shows that granting comes before the report.
        BillingSdk.StartBilling(EProductKey.Coins_5000, Grant, null);
        Assert.True(BillingSdk.bIsPaying);
        kit.Buy();
        Assert.False(BillingSdk.bIsPaying);
        Assert.Equal(
            ["purchase_product_granted", "purchase_success", "purchase_consume_success"],
            Analytics.Log.Events.Select(entry => entry.Name).Where(name => name.StartsWith("purchase"))
        );
        var success = Analytics.Log.Last("purchase_success")!;
        Assert.Equal(
            ["desk-1", "7.99", 1, "none"],
            [success["transaction_id"], success["price"], success["total_orders"], success["purchase_popup"]]
        );
        // The local price is text, but the price in dollars must be a double; it is compared to
        // four decimals.
        Assert.Equal(7.99, Assert.IsType<double>(success["price_USD"]), 4);
        // The purchase was consumed, so the next launch must find nothing to restore.
        Launch();
        Assert.False(GameSDKConfig.Instance.HasRestoreItem());

        static void Grant(string id, string order)
        {
            UserDataManager.BuyBundle(EProductKey.Coins_5000);
            BillingSdk.Consume(id, null, null);
        }
    }

    [Fact]
    public void A_cancelled_purchase_and_an_unknown_product_fail()
    {
        Start(EProductKey.Coins_5000);
        kit.Cancel();
        Start(EProductKey.None);
        kit.Settle();
        // A cancelled purchase fails with code 1 and an unknown product with 4. The second text
        // starts with a space because None has an empty id.
        Assert.Equal([$"{Coins} failed 1", " failed 4"], answers);
        Assert.Equal(Coins, Analytics.Log.Last("purchase_cancel")!["product_id"]);
        Assert.Equal([null, 4], [Analytics.Log.Last("purchase_fail")!["product_id"], Analytics.Log.Last("purchase_fail")!["fail_code"]]);
    }

    [Fact]
    public void Purchases_that_were_never_granted_are_restored_once_in_the_next_run()
    {
        // Start merely notes the id and neither grants nor consumes, so two purchases of 5000
        // coins stay open.
        for (int i = 0; i < 2; i++)
        {
            Start(EProductKey.Coins_5000);
            kit.Buy();
        }
        Launch();
        BillingSdk.QueryInappProductDetails(null, null);
        kit.Settle();
        // The balance is read after the relaunch and before the consumption, so the difference is
        // exactly the restored 2 × 5000 coins.
        int coins = UserDataManager.Coin;
        GameSDKConfig.Instance.ConsumeAllPurchase();
        Assert.Equal((coins + 10_000, true), (UserDataManager.Coin, UserDataManager.IsPurchasedAny));
        // Both purchases are merged into one reward of 10 000, not listed as two.
        Assert.Equal(10_000, GameSDKConfig.Instance.GetAllRestoreRewards().Single().value);
        Launch();
        Assert.False(GameSDKConfig.Instance.HasRestoreItem());
    }

    /// <summary>
    /// Success adds the bare id and failure adds id and code, so the list tells the outcomes apart.
    /// </summary>
    private void Start(EProductKey key) =>
        BillingSdk.StartBilling(key, (id, _) => answers.Add(id), (id, code) => answers.Add($"{id} failed {code}"));

    /// <summary>
    /// The fields are replaced, so a test that launches again must not keep the old game or kit in
    /// a local variable.
    /// </summary>
    private void Launch()
    {
        game = new Driver(data: disk);
        kit = game.AttachKit();
        // The prices arrive before the player is loaded.
        kit.Settle();
        UserDataManager.Instance.InitCheck(false);
        game.Step();
    }
}
