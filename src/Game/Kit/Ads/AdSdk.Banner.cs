/*
 * Loads and shows the banner through the device bridge and passes its answers on to the caller's
 * callbacks. Each request stores the callbacks on the shared instance, subscribes static handlers
 * to the listener's events and only then calls the bridge, so an immediate answer finds them in
 * place. Load and shown callbacks stay for later answers, while click and impression callbacks are
 * used once per show request.
 */
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

// The banner. It reloads by itself, so its load and shown callbacks are kept after an answer.
public sealed partial class AdSdk
{
    private GameSdkNoneParamVoidCallback? mBannerAdLoadSuccessCallback;
    private GameSdkIntParamVoidCallback? mBannerAdLoadFailCallback;
    private GameSdkStringParamVoidCallback? mBannerAdClickedCallback;
    private GameSdkNoneParamVoidCallback? mBannerAdShownCallback;
    private GameSdkStringParamVoidCallback? mBannerAdImpressionCallback;

    public static void LoadBannerAd(
        GameSdkNoneParamVoidCallback? bannerAdLoadSuccessCallback,
        GameSdkIntParamVoidCallback? bannerAdLoadFailCallback
    )
    {
        // A new load request replaces both callbacks, and a null argument silences that answer.
        Instance.mBannerAdLoadSuccessCallback = bannerAdLoadSuccessCallback;
        Instance.mBannerAdLoadFailCallback = bannerAdLoadFailCallback;
        OnBannerAdLoadSuccessEvent += OnBannerAdLoaded;
        OnBannerAdLoadFailEvent += OnBannerAdLoadFailed;
        DeviceBridge.Request(androidClassPath, "loadBannerAd", OnBannerAdLoaded);
    }

    public static void ShowBannerAd(
        bool isVisible,
        GameSdkStringParamVoidCallback? bannerAdClickedCallback = null,
        GameSdkNoneParamVoidCallback? bannerAdShownCallback = null,
        GameSdkStringParamVoidCallback? bannerAdImpressionCallback = null
    )
    {
        // These are stored and subscribed even when isVisible is false, since the flag is only
        // passed on to the bridge.
        Instance.mBannerAdClickedCallback = bannerAdClickedCallback;
        Instance.mBannerAdShownCallback = bannerAdShownCallback;
        Instance.mBannerAdImpressionCallback = bannerAdImpressionCallback;
        OnBannerAdClickedEvent += OnBannerAdClicked;
        OnBannerAdShownEvent += OnBannerAdShown;
        OnBannerAdImpressionEvent += OnBannerAdImpression;
        DeviceBridge.Request(androidClassPath, "showBannerAd", OnBannerAdShown, isVisible);
    }

    private static void OnBannerAdLoaded() => Instance.mBannerAdLoadSuccessCallback?.Invoke();

    private static void OnBannerAdLoadFailed(int errorCode) => Instance.mBannerAdLoadFailCallback?.Invoke(errorCode);

    private static void OnBannerAdShown() => Instance.mBannerAdShownCallback?.Invoke();

    /// <summary>
    /// Reports one click per ShowBannerAd call: the slot is emptied and the handler unsubscribed,
    /// so later clicks stay silent until the next call.
    /// </summary>
    private static void OnBannerAdClicked(string adSource)
    {
        Instance.mBannerAdClickedCallback?.Invoke(adSource);
        Instance.mBannerAdClickedCallback = null;
        OnBannerAdClickedEvent -= OnBannerAdClicked;
    }

    private static void OnBannerAdImpression(string adSource)
    {
        Instance.mBannerAdImpressionCallback?.Invoke(adSource);
        Instance.mBannerAdImpressionCallback = null;
        OnBannerAdImpressionEvent -= OnBannerAdImpression;
    }
}
