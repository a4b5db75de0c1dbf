/*
 * Carries the store's answers back to whoever asked. Product queries, purchases, restores and
 * consumption each have a success and a fail callback, and follow one path: a Prepare method
 * stores the pair and subscribes two handlers, the request goes out, and the handler that is
 * called runs its callback and resets the pair. Prepare must come before the request, because
 * without a kit the answer arrives at once. Each kind holds one pending pair, so a second request
 * of the same kind replaces the callbacks of the first.
 */
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

// The callbacks of the pending requests, and the handlers of their answers.
public sealed partial class BillingSdk
{
    private GameSdkNoneParamVoidCallback? mQueryProductDetailsSuccessCallback;
    private GameSdkIntParamVoidCallback? mQueryProductDetailsFailCallback;
    private GameSdkStringStringParamVoidCallback? mPurchaseSuccessCallback;
    private GameSdkStringIntParamVoidCallback? mPurchaseFailCallback;
    private GameSdkStringStringParamVoidCallback? mRestoreSuccessCallback;
    private GameSdkStringIntParamVoidCallback? mRestoreFailCallback;
    private GameSdkStringParamVoidCallback? mConsumeSuccessCallback;
    private GameSdkStringIntParamVoidCallback? mConsumeFailCallback;

    /// <summary>
    /// Serves both in-app and subscription queries, which therefore share one pair of callbacks.
    /// </summary>
    private static void PrepareQueryProductDetailsCallbacks(GameSdkNoneParamVoidCallback? success, GameSdkIntParamVoidCallback? fail)
    {
        Instance.mQueryProductDetailsSuccessCallback = success;
        Instance.mQueryProductDetailsFailCallback = fail;
        OnQueryProductDetailsSuccessEvent += OnQueryProductDetailsSuccess;
        OnQueryProductDetailsFailEvent += OnQueryProductDetailsFail;
    }

    private static void OnQueryProductDetailsSuccess()
    {
        Instance.mQueryProductDetailsSuccessCallback?.Invoke();
        ResetQueryProductDetailsCallback();
        // Asks for purchases that were paid for but not consumed, after subscription queries too.
        // No caller waits for this answer, hence the nulls; the restore handlers still run and
        // unsubscribe.
        RestoreInappPurchase(null, null);
        GameSDKConfig.Instance.SaveLocalPrice();
    }

    private static void OnQueryProductDetailsFail(int errorCode)
    {
        Instance.mQueryProductDetailsFailCallback?.Invoke(errorCode);
        ResetQueryProductDetailsCallback();
    }

    /// <summary>
    /// Removes both handlers, whichever one was called. If the other stayed, the next Prepare would
    /// subscribe it again, and one answer would then run it twice.
    /// </summary>
    private static void ResetQueryProductDetailsCallback()
    {
        Instance.mQueryProductDetailsSuccessCallback = null;
        Instance.mQueryProductDetailsFailCallback = null;
        OnQueryProductDetailsSuccessEvent -= OnQueryProductDetailsSuccess;
        OnQueryProductDetailsFailEvent -= OnQueryProductDetailsFail;
    }

    private static void PreparePurchaseCallbacks(GameSdkStringStringParamVoidCallback? success, GameSdkStringIntParamVoidCallback? fail)
    {
        Instance.mPurchaseSuccessCallback = success;
        Instance.mPurchaseFailCallback = fail;
        OnPurchaseSuccessEvent += OnHandlePurchaseSuccess;
        OnPurchaseFailEvent += OnHandlePurchaseFail;
    }

    private static void OnHandlePurchaseSuccess(string productId, string orderId)
    {
        // Cleared before the callback, so that bIsPaying is already false inside it, and stays
        // false if the callback throws.
        Instance.isPaying = false;
        // The callback may call Consume directly: consumption has its own fields and events, which
        // the purchase reset below doesn't touch.
        Instance.mPurchaseSuccessCallback?.Invoke(productId, orderId);
        ResetPurchaseCallback();
    }

    /// <summary>
    /// Also called directly by Purchase when there is no kit and the catalogue lacks the product,
    /// with the code UnknownProduct (4).
    /// </summary>
    private static void OnHandlePurchaseFail(string productId, int errorCode)
    {
        Instance.isPaying = false;
        Instance.mPurchaseFailCallback?.Invoke(productId, errorCode);
        ResetPurchaseCallback();
    }

    private static void ResetPurchaseCallback()
    {
        Instance.mPurchaseSuccessCallback = null;
        Instance.mPurchaseFailCallback = null;
        OnPurchaseSuccessEvent -= OnHandlePurchaseSuccess;
        OnPurchaseFailEvent -= OnHandlePurchaseFail;
    }

    /// <summary>
    /// Shared by in-app and subscription restores, so the callbacks can't tell from the pair which
    /// of the two was asked.
    /// </summary>
    private static void PrepareRestoreCallbacks(GameSdkStringStringParamVoidCallback? success, GameSdkStringIntParamVoidCallback? fail)
    {
        Instance.mRestoreSuccessCallback = success;
        Instance.mRestoreFailCallback = fail;
        OnRestoreSuccessEvent += OnHandleRestoreSuccess;
        OnRestoreFailEvent += OnHandleRestoreFail;
    }

    /// <summary>
    /// Without a kit both arguments are empty strings, so a callback must accept an answer that
    /// names no purchase.
    /// </summary>
    private static void OnHandleRestoreSuccess(string productIds, string orderId)
    {
        Instance.mRestoreSuccessCallback?.Invoke(productIds, orderId);
        ResetRestoreCallback();
    }

    private static void OnHandleRestoreFail(string productId, int errorCode)
    {
        Instance.mRestoreFailCallback?.Invoke(productId, errorCode);
        ResetRestoreCallback();
    }

    private static void ResetRestoreCallback()
    {
        Instance.mRestoreSuccessCallback = null;
        Instance.mRestoreFailCallback = null;
        OnRestoreSuccessEvent -= OnHandleRestoreSuccess;
        OnRestoreFailEvent -= OnHandleRestoreFail;
    }

    private static void PrepareConsumeCallbacks(GameSdkStringParamVoidCallback? success, GameSdkStringIntParamVoidCallback? fail)
    {
        Instance.mConsumeSuccessCallback = success;
        Instance.mConsumeFailCallback = fail;
        OnConsumeSuccessEvent += OnHandleConsumePurchaseSuccess;
        OnConsumeFailEvent += OnHandleConsumePurchaseFail;
    }

    /// <summary>
    /// The id comes from the kit's event or, without a kit, from the Consume call itself.
    /// </summary>
    private static void OnHandleConsumePurchaseSuccess(string productId)
    {
        Instance.mConsumeSuccessCallback?.Invoke(productId);
        ResetConsumeCallback();
    }

    private static void OnHandleConsumePurchaseFail(string productId, int errorCode)
    {
        Instance.mConsumeFailCallback?.Invoke(productId, errorCode);
        ResetConsumeCallback();
    }

    /// <summary>
    /// Touches only the consume pair, so a purchase or restore that is still pending keeps its
    /// callbacks.
    /// </summary>
    private static void ResetConsumeCallback()
    {
        Instance.mConsumeSuccessCallback = null;
        Instance.mConsumeFailCallback = null;
        OnConsumeSuccessEvent -= OnHandleConsumePurchaseSuccess;
        OnConsumeFailEvent -= OnHandleConsumePurchaseFail;
    }
}
