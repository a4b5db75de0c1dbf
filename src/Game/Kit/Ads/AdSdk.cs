/*
 * Sets up the kit's advertisement module and reports its state, through DeviceBridge calls to one
 * Android class. InitAdSDK hands over the ad units, then InitAds starts the ads; the answer
 * reaches OnAdInitialized, which sets isInited and loads the first ads. Callbacks and flags live
 * on the current stage's AdSdk, while the kit's events are static, so the handlers are static too
 * and look the instance up when they run. Each getter passes a fallback, which is its result
 * without a kit.
 */
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

/// <summary>The advertisement module. Without a kit no advertisement counts as loaded, and every request succeeds at once.</summary>
public sealed partial class AdSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.ad.AdSdk";

    private GameSdkNoneParamVoidCallback? mAdInitializedCallback;
    private GameSdkAdPaidCallback? mAdPaidCallback;
    private bool needShowFullAd;
    /// <summary>
    /// Set by OnAdInitialized and cleared when InitAdSDK hands over new guaranteed ids. It gates
    /// IsRewardAdLoaded and IsFullAdLoaded.
    /// </summary>
    private bool isInited;

    /// <summary>Full-screen advertisements may be shown to this player.</summary>
    public static bool bIsNeedShowFullAd
    {
        get => Instance.needShowFullAd;
        set => Instance.needShowFullAd = value;
    }

    /// <summary>True once <see cref="InitAds"/> has been answered.</summary>
    public static bool bIsAdsInited => Instance.isInited;

    private static AdSdk Instance => Stage.Current.Get<AdSdk>();

    /// <summary>Hands the configured advertisement units to the module.</summary>
    public static void InitAdSDK()
    {
        // Without a kit the configuration isn't read, and isInited keeps its value.
        if (DeviceBridge.Kit is null)
            return;
        var config = GameSDKConfig.Instance;
        InitAdSDK(
            config.RewardedAdHighId,
            config.RewardedAdLowId,
            config.FullAdHighIdA,
            config.FulLAdLowIdA,
            config.BannerAdId,
            config.TestDeviceId
        );
    }

    public static void InitAdSDK(
        string rewardedAdGuaranteedIdHigh,
        string rewardedAdGuaranteedIdLow,
        string fullAdGuaranteedIdHigh,
        string fullAdGuaranteedIdLow,
        string bannerAdId,
        string[]? testSignatureSHA1List
    )
    {
        // Cleared before the module starts again, so that rewarded and full-screen ads count as
        // not loaded until InitAds is answered.
        Instance.isInited = false;
        DeviceBridge.Init(
            androidClassPath,
            "init",
            rewardedAdGuaranteedIdHigh,
            rewardedAdGuaranteedIdLow,
            fullAdGuaranteedIdHigh,
            fullAdGuaranteedIdLow,
            bannerAdId,
            testSignatureSHA1List ?? []
        );
    }

    /// <summary>
    /// Chosen by the bool in fifth place, where the other overload takes a string. It takes one id
    /// per format, adds an open ad, and leaves isInited as it is.
    /// </summary>
    public static void InitAdSDK(
        string rewardedAdId,
        string fullAdId,
        string bannerAdId,
        string openAdId,
        bool isDebug,
        string[]? testSignatureSHA1List
    ) => DeviceBridge.Init(androidClassPath, "init", rewardedAdId, fullAdId, bannerAdId, openAdId, isDebug, testSignatureSHA1List ?? []);

    public static void SetAmazonAdId(string amazonAppId, string amazonBannerAdId, string amazonFullAdId, string amazonRewardedAdId) =>
        DeviceBridge.Call(androidClassPath, "setAmazonAdId", amazonAppId, amazonBannerAdId, amazonFullAdId, amazonRewardedAdId);

    /// <summary>Starts advertisements. The answer loads the first of each format; later ones are the kit's task.</summary>
    public static void InitAds(GameSdkNoneParamVoidCallback? adInitializedCallback)
    {
        Instance.mAdInitializedCallback = adInitializedCallback;
        OnAdInitializedEvent += OnAdInitialized;
        // The callback and handler must be in place by now: without a kit OnAdInitialized runs at
        // once, before InitAds returns.
        DeviceBridge.Request(androidClassPath, "initAds", OnAdInitialized);
    }

    /// <summary>
    /// Asks the kit itself, unlike bIsAdsInited. Without a kit this stays false, even after InitAds
    /// has set the flag.
    /// </summary>
    public static bool HasInitedAds() => DeviceBridge.Get(androidClassPath, "hasInitedAds", false);

    /// <summary>
    /// Until InitAds is answered this is false without asking the kit. The banner and open ad
    /// checks have no such gate.
    /// </summary>
    public static bool IsRewardAdLoaded() => bIsAdsInited && DeviceBridge.Get(androidClassPath, "isRewardAdLoaded", false);

    public static bool IsFullAdLoaded() => bIsAdsInited && DeviceBridge.Get(androidClassPath, "isFullAdLoaded", false);

    public static bool IsBannerLoaded() => DeviceBridge.Get(androidClassPath, "isBannerLoaded", false);

    public static bool IsBannerAdVisible() => DeviceBridge.Get(androidClassPath, "isBannerAdVisible", false);

    public static bool IsOpenAdLoaded() => DeviceBridge.Get(androidClassPath, "isOpenAdLoaded", false);

    public static float GetBannerAdHeight() => DeviceBridge.Get(androidClassPath, "getBannerAdHeight", 0f);

    public static void SetRemoveAdMode(bool needRemoveAd) => DeviceBridge.Call(androidClassPath, "setRemoveAdMode", needRemoveAd);

    public static bool GetRemoveAdMode() => DeviceBridge.Get(androidClassPath, "getRemoveAdMode", false);

    public static void RemoveBannerAd() => DeviceBridge.Call(androidClassPath, "removeBannerAd");

    /// <summary>
    /// The handler stays subscribed after it has run, unlike those of the one-time requests,
    /// because payments recur. Passing null silences it without unsubscribing.
    /// </summary>
    public static void SetAdPaidCallback(GameSdkAdPaidCallback? adPaidCallback)
    {
        Instance.mAdPaidCallback = adPaidCallback;
        OnAdPaidEvent += onPaidEvent;
    }

    private static void onPaidEvent(double value, string currencyCode, string adtype, string adapterName) =>
        Instance.mAdPaidCallback?.Invoke(value, currencyCode, adtype, adapterName);

    private static void OnAdInitialized()
    {
        // Runs while isInited is still false, so a callback that asks for loaded ads here gets
        // false.
        Instance.mAdInitializedCallback?.Invoke();
        Instance.mAdInitializedCallback = null;
        OnAdInitializedEvent -= OnAdInitialized;
        Instance.isInited = true;
        LoadFullAd(null, null);
        LoadRewardAd(null, null);
        // Needs a width of at most half the height, and a player who has bought nothing: 1080 x
        // 2400 gives 0.45 and shows the banner, 1080 x 1920 gives 0.56 and doesn't.
        if (GameSDK_Utils.IsNeedShowBanner())
            ShowBannerAd(true);
    }
}
