using System.Globalization;
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The steps of a purchase that all selling pages share: start it, grant and consume it, and thank the player.</summary>
public static class Purchase
{
    /// <summary>
    /// Asks the store for a product. Returns false while another purchase is unanswered, because that answer would be taken for this
    /// one's.
    /// </summary>
    public static bool Start(EProductKey key, GameSdkStringStringParamVoidCallback success)
    {
        if (BillingSdk.bIsPaying)
            return false;
        string id = GameSDKConfig.Instance.GetProductIdByKey(key);
        // No answer follows a failed call, and only an answer lets the bridge take the next purchase.
        if (!DeviceBridge.Try(() => BillingSdk.StartBilling(key, BuySuccess, BuyFail)))
            GameSDKCallbackListener.OnPurchaseFailEvent?.Invoke(id, BillingSdk.StoreError);
        return true;

        // A repeated answer to an earlier purchase pays for nothing.
        void BuySuccess(string productId, string orderId)
        {
            if (productId == id)
                success(productId, orderId);
        }
    }

    /// <summary>Grants and consumes a paid product, then opens the thank-you popup.</summary>
    /// <param name="key">The product.</param>
    /// <param name="closeCall">Runs when that popup has closed.</param>
    /// <param name="replacesPage">Whether the popup replaces the selling page instead of covering it.</param>
    public static async Flow Complete(EProductKey key, Action<EProductKey> closeCall, bool replacesPage = false)
    {
        UserDataManager.BuyBundle(key);
        UserDataManager.LevelLog.purchaseID = key.ToString();
        // Marked before the save, so that closing the game can't leave the offer on sale.
        if (key == EProductKey.WeekendBundle)
            WeekendBundleEvent.Instance?.BuySuccess();
        GameSDKConfig.Instance.SaveAndConsume(GameSDKConfig.Instance.GetProductIdByKey(key));
        await PopupManager.WhenIdle();
        var page = await PopupManager.ShowPopPageAsync(ShopPages.Complete, jumpTo: replacesPage, overlap: !replacesPage);
        if (page is ShopCompleteBuyPopupDisplayer thanks)
            thanks.SetCloseCall(key, closeCall);
        else
            closeCall(key);
    }

    /// <summary>Closes the top page, and calls <paramref name="next"/> only then: a page requested sooner would be dropped.</summary>
    public static void ClosePageThen(Action next)
    {
        Flow.Run(Close());

        async Flow Close()
        {
            await PopupManager.WhenIdle();
            await PopupManager.CloseCurrentPageAsync();
            await PopupManager.WhenIdle();
            next();
        }
    }

    /// <summary>Asks the store for its prices and its unconsumed purchases. A failure does not keep a page from opening.</summary>
    public static void RefreshProducts() => DeviceBridge.Try(() => BillingSdk.QueryInappProductDetails(null, null));

    /// <summary>Logs the analytics event for a click on a buy button.</summary>
    public static void LogReady(Product product) =>
        FirebaseSdk.LogEvent(
            "purchase_ready",
            new()
            {
                ["product_id"] = product.id,
                ["price_USD"] = (double)product.price,
                ["total_amount_USD"] = UserDataManager.TotalAmount,
                ["total_orders"] = UserDataManager.TotalOrders,
                ["user_level"] = UserDataManager.NextLevelID,
                ["user_type"] = UserDataManager.LogEventUserType(),
                ["JC_rank"] = ChampionsLeagueDataMgr.Instance.LogEventChampsRank(),
            }
        );

    /// <summary>The coins of a product, its first reward, in groups of three digits that a space separates in every language.</summary>
    public static string CoinText(Product product) =>
        product.rewards is [var coins, ..] ? coins.value.ToString("N0", CultureInfo.InvariantCulture).Replace(',', ' ') : "";

    /// <summary>A failed or cancelled purchase shows nothing: the store has told the player.</summary>
    private static void BuyFail(string productId, int errorCode) { }
}
