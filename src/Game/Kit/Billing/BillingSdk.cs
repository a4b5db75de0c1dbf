using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>The store: prices, purchases and their consumption. Without a kit there are no prices, and requests succeed at once.</summary>
public sealed partial class BillingSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.billing.BillingSdk";

    /// <summary>The error code of a purchase that the player cancelled.</summary>
    public const int Cancelled = 1;

    /// <summary>The error code for a product that the catalogue lacks.</summary>
    public const int UnknownProduct = 4;

    /// <summary>The error code for a store that could not be reached.</summary>
    public const int StoreError = 6;

    private bool isPaying;

    /// <summary>True from a purchase request until its answer.</summary>
    public static bool bIsPaying => Instance.isPaying;

    private static BillingSdk Instance => Stage.Current.Get<BillingSdk>();

    public static void InitBillingSDK(string productIds) => DeviceBridge.Init(androidClassPath, "init", productIds);

    /// <summary>Refreshes the products. Success also asks for unconsumed purchases and saves the local prices.</summary>
    public static void QueryInappProductDetails(GameSdkNoneParamVoidCallback? success, GameSdkIntParamVoidCallback? fail)
    {
        PrepareQueryProductDetailsCallbacks(success, fail);
        DeviceBridge.Request(androidClassPath, "queryInappProductDetails", OnQueryProductDetailsSuccess);
    }

    public static void QuerySubsProductDetails(GameSdkNoneParamVoidCallback? success, GameSdkIntParamVoidCallback? fail)
    {
        PrepareQueryProductDetailsCallbacks(success, fail);
        DeviceBridge.Request(androidClassPath, "querySubsProductDetails", OnQueryProductDetailsSuccess);
    }

    /// <summary>Asks for the purchases that were paid for but not consumed.</summary>
    public static void RestoreInappPurchase(GameSdkStringStringParamVoidCallback? success, GameSdkStringIntParamVoidCallback? fail)
    {
        PrepareRestoreCallbacks(success, fail);
        DeviceBridge.Request(androidClassPath, "queryInappStates", () => OnHandleRestoreSuccess("", ""));
    }

    public static void RestoreSubsPurchase(GameSdkStringStringParamVoidCallback? success, GameSdkStringIntParamVoidCallback? fail)
    {
        PrepareRestoreCallbacks(success, fail);
        DeviceBridge.Request(androidClassPath, "querySubsStates", () => OnHandleRestoreSuccess("", ""));
    }

    /// <summary>Starts a purchase. On success the caller grants the rewards and calls <see cref="Consume"/>.</summary>
    public static void StartBilling(
        EProductKey key,
        GameSdkStringStringParamVoidCallback? success,
        GameSdkStringIntParamVoidCallback? fail
    ) => Purchase(GameSDKConfig.Instance.GetProductIdByKey(key), success, fail);

    public static void Purchase(string productId, GameSdkStringStringParamVoidCallback? success, GameSdkStringIntParamVoidCallback? fail)
    {
        PreparePurchaseCallbacks(success, fail);
        if (DeviceBridge.Kit is not null)
        {
            Instance.isPaying = true;
            DeviceBridge.Call(androidClassPath, "startBilling", productId);
        }
        else if (GameSDKConfig.Instance.CheckProductInfoByPid(productId))
        {
            OnHandlePurchaseSuccess(productId, "");
        }
        else
        {
            OnHandlePurchaseFail(productId, UnknownProduct);
        }
    }

    /// <summary>Tells the store that a purchase has been granted, so that it is never restored.</summary>
    public static void Consume(string productId, GameSdkStringParamVoidCallback? success, GameSdkStringIntParamVoidCallback? fail)
    {
        PrepareConsumeCallbacks(success, fail);
        DeviceBridge.Request(androidClassPath, "handleConsumePurchase", () => OnHandleConsumePurchaseSuccess(productId), productId);
        BillingAnalytics.LogGranted(productId);
    }

    public static string GetLocalPrice(string productId, bool needSymbol) =>
        DeviceBridge.Get(androidClassPath, "getLocalPrice", "", productId, needSymbol);

    public static string GetCurrencyCode() => DeviceBridge.Get(androidClassPath, "getCurrencyCode", "");

    public static string GetDescription(string productId) => DeviceBridge.Get(androidClassPath, "getDescription", "", productId);

    public static long GetSubscribeExpiresTimeInMillis(string productId) =>
        DeviceBridge.Get(androidClassPath, "getSubscribeExpiresTimeInMillis", 0L, productId);

    public static bool IsReady() => DeviceBridge.Get(androidClassPath, "isReady", false);

    public static void SetProductIds(ISet<string> consumeIds, ISet<string> nonConsumeIds, ISet<string> subscribeIds)
    {
        if (DeviceBridge.Kit is not null)
            DeviceBridge.Call(
                androidClassPath,
                "setProductIds",
                CreateJavaSetFromStrings(consumeIds),
                CreateJavaSetFromStrings(nonConsumeIds),
                CreateJavaSetFromStrings(subscribeIds)
            );
    }

    private static object CreateJavaSetFromStrings(ISet<string> texts)
    {
        var kit = DeviceBridge.Kit!;
        object set = kit.New("java.util.HashSet", []);
        foreach (string text in texts)
            kit.CallOn(set, "add", [kit.New("java.lang.String", [text])], typeof(bool));
        return set;
    }
}
