/*
 * Builds the analytics events for a purchase's course: success, cancellation or failure, then
 * granting and consumption. The methods read the player's state, the product catalogue and the
 * store's prices when called, and pass the result to FirebaseSdk. They keep nothing, so the caller
 * decides when an event is due and which figures it sees.
 */
using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>The analytics events of the store's answers.</summary>
internal static class BillingAnalytics
{
    /// <summary>
    /// The popups that LogSuccess reports by name. The match is exact and case-sensitive.
    /// </summary>
    private static readonly string[] sellingPopups =
    [
        "popup_battlepass",
        "popup_nomore_lives",
        "popup_level",
        "popup_retry",
        "popup_endless",
        "popup_starterbundle",
        "popup_more_lives",
    ];

    /// <summary>
    /// Totals and level are read at the time of the call, so they include this purchase only if the
    /// caller has already added it. The local price is text without a currency symbol, and empty
    /// without a kit. Price and amount are equal because the quantity is 1.
    /// </summary>
    public static void LogSuccess(string productId, string orderId)
    {
        var log = UserDataManager.LevelLog;
        FirebaseSdk.LogEvent(
            "purchase_success",
            new()
            {
                ["transaction_id"] = orderId,
                ["product_id"] = CatalogueId(productId),
                ["price"] = BillingSdk.GetLocalPrice(productId, false),
                ["currency"] = BillingSdk.GetCurrencyCode(),
                ["price_USD"] = Price(productId),
                ["quantity"] = 1,
                ["amount"] = BillingSdk.GetLocalPrice(productId, false),
                ["total_amount_USD"] = UserDataManager.TotalAmount,
                ["total_orders"] = UserDataManager.TotalOrders,
                ["user_level"] = UserDataManager.NextLevelID,
                ["purchase_page"] = log.Screen_name,
                ["purchase_popup"] = sellingPopups.Contains(log.Popup_name) ? log.Popup_name : "none",
                ["user_type"] = UserDataManager.LogEventUserType(),
                ["JC_rank"] = ChampionsLeagueDataMgr.Instance.LogEventChampsRank(),
            }
        );
    }

    /// <summary>
    /// Takes no code, since cancelling has an event of its own. The popup name is sent as it
    /// stands, whereas LogSuccess turns a name outside sellingPopups into "none".
    /// </summary>
    public static void LogCancel(string productId)
    {
        var log = UserDataManager.LevelLog;
        FirebaseSdk.LogEvent(
            "purchase_cancel",
            new()
            {
                ["product_id"] = CatalogueId(productId),
                ["price_USD"] = Price(productId),
                ["total_amount_USD"] = UserDataManager.TotalAmount,
                ["purchase_scene"] = log.purchase_scene,
                ["purchase_page"] = log.Screen_name,
                ["purchase_popup"] = log.Popup_name,
                ["user_type"] = UserDataManager.LogEventUserType(),
            }
        );
    }

    /// <summary>
    /// The code is passed on unchanged. With BillingSdk.UnknownProduct (4) the catalogue lacks the
    /// id, so CatalogueId gives null.
    /// </summary>
    public static void LogFail(string productId, int code) =>
        FirebaseSdk.LogEvent(
            "purchase_fail",
            new()
            {
                ["product_id"] = CatalogueId(productId),
                ["price_USD"] = Price(productId),
                ["total_amount_USD"] = UserDataManager.TotalAmount,
                ["fail_code"] = code,
            }
        );

    /// <summary>
    /// BillingSdk.Consume calls this right after sending its request, whatever the answer. Without
    /// a kit the consume callback has therefore already run when this event is logged.
    /// </summary>
    public static void LogGranted(string productId) =>
        FirebaseSdk.LogEvent(
            "purchase_product_granted",
            new() { ["product_id"] = CatalogueId(productId), ["price_USD"] = Price(productId) }
        );

    /// <summary>
    /// Sends the id without the catalogue check, so product_id is present even for a product that
    /// the catalogue lacks. LogConsumeFail does the same.
    /// </summary>
    public static void LogConsumeSuccess(string productId) =>
        FirebaseSdk.LogEvent("purchase_consume_success", new() { ["product_id"] = productId, ["price_USD"] = Price(productId) });

    public static void LogConsumeFail(string productId, int code) =>
        FirebaseSdk.LogEvent(
            "purchase_consume_fail",
            new()
            {
                ["product_id"] = productId,
                ["price_USD"] = Price(productId),
                ["fail_code"] = code,
            }
        );

    /// <summary>Null for an id that the catalogue lacks, which leaves the parameter out.</summary>
    private static string? CatalogueId(string productId) => GameSDKConfig.Instance.CheckProductInfoByPid(productId) ? productId : null;

    /// <summary>A double, because analytics drop floats.</summary>
    private static double Price(string productId) => GameSDKConfig.Instance.GetProductInfoByPid(productId).price;
}
