/*
 * Reports the outcome of product queries, purchases, restores and consumption. Where a text has
 * two fields, the handler splits it into a product id and an order id or error code, and drops the
 * message if that fails. It then raises the event, and only afterwards calls BillingAnalytics or
 * GameSDKConfig where there is something to record, so an exception thrown by a subscriber skips
 * that last step. The failure messages with a product id share ReadFailure for parsing and
 * tracing.
 */
namespace Gemvault.Kit;

// The messages of the store. Analytics follow the event, so that the totals include the purchase.
public sealed partial class GameSDKCallbackListener
{
    private static void OnQueryProductDetailsSuccess(string text)
    {
        Trace("-------Query Product Details Success-------");
        OnQueryProductDetailsSuccessEvent?.Invoke();
    }

    private static void OnQueryProductDetailsFailed(string text)
    {
        if (!Expect(Parse(text, out int code), $"Invalid error code message: {text}"))
            return;
        Trace($"-------Query Product Details Failed. ErrorCode is {text}-------");
        OnQueryProductDetailsFailEvent?.Invoke(code);
    }

    private static void OnHandlePurchaseSuccess(string text)
    {
        if (!Expect(ParsePair(text, out string productId, out string orderId), "Invalid purchaseInfo format."))
            return;
        Trace($"-------OnHandlePurchaseSuccess: productId is {productId}, orderId is {orderId}-------");
        OnPurchaseSuccessEvent?.Invoke(productId, orderId);
        BillingAnalytics.LogSuccess(productId, orderId);
    }

    private static void OnHandlePurchaseFailed(string text)
    {
        // A null from ReadFailure doesn't match the pattern, so the method returns here; past this
        // point productId and code are set.
        if (ReadFailure(nameof(OnHandlePurchaseFailed), text, "Invalid purchaseFailInfo format.") is not var (productId, code))
            return;
        OnPurchaseFailEvent?.Invoke(productId, code);
        // Subscribers hear of a cancelled purchase through the same fail event; analytics log it
        // separately and without the code.
        if (code == BillingSdk.Cancelled)
            BillingAnalytics.LogCancel(productId);
        else
            BillingAnalytics.LogFail(productId, code);
    }

    private static void OnHandleRestoreSuccess(string text)
    {
        if (!Expect(ParsePair(text, out string productIds, out string orderId), "Invalid purchaseInfo format."))
            return;
        Trace($"-------OnHandleRestoreSuccess: productId is {productIds}, orderId is {orderId}-------");
        OnRestoreSuccessEvent?.Invoke(productIds, orderId);
        // Runs after the event, so subscribers are called before the config is told of the
        // restored products.
        GameSDKConfig.Instance.RestorePurchase(productIds);
    }

    private static void OnHandleRestoreFailed(string text)
    {
        if (ReadFailure(nameof(OnHandleRestoreFailed), text, "Invalid purchaseFailInfo format.") is var (productId, code))
            OnRestoreFailEvent?.Invoke(productId, code);
    }

    private static void OnHandleConsumePurchaseSuccess(string productId)
    {
        Trace($"-------OnHandleConsumePurchaseSuccess: productId is {productId}-------");
        OnConsumeSuccessEvent?.Invoke(productId);
        BillingAnalytics.LogConsumeSuccess(productId);
    }

    private static void OnHandleConsumePurchaseFailed(string text)
    {
        const string warning = "OnHandleConsumePurchaseFailed: Invalid consumeFailInfo format.";
        if (ReadFailure(nameof(OnHandleConsumePurchaseFailed), text, warning) is not var (productId, code))
            return;
        OnConsumeFailEvent?.Invoke(productId, code);
        BillingAnalytics.LogConsumeFail(productId, code);
    }

    /// <summary>Parses and logs a product id with an error code; null if the text has another shape.</summary>
    private static (string ProductId, int Code)? ReadFailure(string message, string text, string warning)
    {
        // Set in advance because && skips the number's Parse when the pair is malformed, which
        // would leave code unassigned.
        int code = 0;
        // "gems|7" gives ("gems", 7); "gems", "gems|x" and "gems|7|1" all give null.
        if (!Expect(ParsePair(text, out string productId, out string field) && Parse(field, out code), warning))
            return null;
        Trace($"-------{message}: productId is {productId}, errorCode is {field}-------");
        return (productId, code);
    }
}
