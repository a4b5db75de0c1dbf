/*
 * Records store purchases in billingLog and grants their rewards. BuyBundle runs the whole
 * sequence: it notes the kind of product, adds the price to the totals, marks the player as a
 * buyer and then hands out the rewards. The SaveMe calls on the way share one write at the end of
 * the step, so the record and the rewards are saved together.
 */
using System.Globalization;
using Gemvault.Kit;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>
    /// Kept in memory only, so it is false again after a restart.
    /// </summary>
    private bool isPurchaseComplete;

    public static bool IsStarterBundlePurchased => Instance.userData.billingLog.bStarterBundlePurchased;
    public static EProductKey LastPurchasedBundleKey => Instance.userData.billingLog.lastPurchasedBundleKey;
    public static EProductKey LastPurchasedCoinKey => Instance.userData.billingLog.lastPurchasedCoinKey;
    public static bool IsPurchasedAny => Instance.userData.billingLog.bIsAlreadyPurchased;
    public static int TotalOrders => Instance.userData.billingLog.totalOrders;
    public static double TotalAmount => Instance.userData.billingLog.totalAmount;

    /// <summary>Set when a purchase has been granted. The page that sold it reads and resets it.</summary>
    public static bool PurchaseComplete
    {
        get => Instance.isPurchaseComplete;
        set => Instance.isPurchaseComplete = value;
    }

    /// <summary>Records a purchase and grants its rewards.</summary>
    public static void BuyBundle(EProductKey productKey)
    {
        var store = Instance;
        // These ranges depend on the numeric order of EProductKey, so a key inserted between two
        // coin packs counts as a coin pack. A key that matches no branch still adds to the totals
        // and grants its rewards.
        if (productKey is >= EProductKey.Coins_1000 and <= EProductKey.Coins_100000)
            store.PurchasedProductCoin(productKey);
        else if (productKey is >= EProductKey.ValuedBundle and <= EProductKey.SupremeBundle)
            store.PurchasedProduct(productKey);
        else if (productKey == EProductKey.StarterBundle)
            store.PurchasedStarterBundle();
        var product = GameSDKConfig.Instance.GetProductInfoByKey(productKey);
        BuySuccess(product.price);
        store.PurchasedAny();
        // The buySuccess handlers have already run by now, so they see the new totals but not yet
        // these rewards.
        store.ObtainReward(product.rewards, LogEventRewardItemGetSource.none);
        PurchaseComplete = true;
        store.SaveMe();
    }

    /// <summary>Adds a purchase to the totals. The caller saves.</summary>
    public static void BuySuccess(float amount)
    {
        ref var log = ref Instance.userData.billingLog;
        log.totalOrders++;
        log.totalAmount += amount;
        log.lastAmount = amount;
        // The invariant culture keeps the Gregorian year, which a device culture with another
        // calendar would replace.
        log.lastTime = Stage.Current.Clock.Today.ToString("yyyyMMdd", CultureInfo.InvariantCulture);
        // Filled only once, so after the first purchase both dates are equal, and later ones move
        // only lastTime.
        if (string.IsNullOrEmpty(log.firstTime))
            log.firstTime = log.lastTime;
    }

    public void PurchasedProduct(EProductKey key)
    {
        userData.billingLog.lastPurchasedBundleKey = key;
        // LoadMe clears levelLog, so this name lasts only until the next load, unlike the key
        // saved above.
        levelLog.purchaseID = key.ToString();
        SaveMe();
    }

    public void PurchasedProductCoin(EProductKey key)
    {
        userData.billingLog.lastPurchasedCoinKey = key;
        levelLog.purchaseID = key.ToString();
        SaveMe();
    }

    public void PurchasedStarterBundle()
    {
        userData.billingLog.bStarterBundlePurchased = true;
        SaveMe();
    }

    public void PurchasedAny()
    {
        userData.billingLog.bIsAlreadyPurchased = true;
        SaveMe();
        InvokeSafely(buySuccess);
        // The rewards are granted after this, and must not depend on the banner.
        if (DeviceBridge.GetOrDefault(AdSdk.IsBannerAdVisible))
            DeviceBridge.Try(AdSdk.RemoveBannerAd);
    }

    public void TestModeToggleAd()
    {
        // Flips only this flag, so IsPurchasedAny can be false while TotalOrders is above zero.
        userData.billingLog.bIsAlreadyPurchased = !userData.billingLog.bIsAlreadyPurchased;
        SaveMe();
    }
}
