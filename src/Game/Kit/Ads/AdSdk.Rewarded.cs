/*
 * Loads and shows rewarded videos through the kit and passes the answers to the caller's
 * callbacks. Loading and showing work alike: they store the callbacks on the stage's AdSdk,
 * subscribe private handlers to the listener's static events, and only then send the request. A
 * handler runs its callback, clears it and unsubscribes, so a callback serves one answer. Each
 * kind of callback has a single field, so a newer request replaces the callbacks of one still
 * pending.
 */
using Gemvault.Player;
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

// Rewarded videos.
public sealed partial class AdSdk
{
    private GameSdkNoneParamVoidCallback? mRewardedAdLoadSuccessCallback;
    private GameSdkIntParamVoidCallback? mRewardedAdLoadFailCallback;
    private GameSdkNoneParamVoidCallback? mRewardedAdViewedCallback;
    private GameSdkNoneParamVoidCallback? mRewardedAdCanceledCallback;
    private GameSdkStringParamVoidCallback? mRewardedAdClickedCallback;
    private GameSdkStringParamVoidCallback? mRewardedAdImpressionCallback;

    public static void LoadRewardAd(
        GameSdkNoneParamVoidCallback? rewardedAdLoadCallback,
        GameSdkIntParamVoidCallback? rewardedAdLoadFailCallback
    )
    {
        Instance.mRewardedAdLoadSuccessCallback = rewardedAdLoadCallback;
        Instance.mRewardedAdLoadFailCallback = rewardedAdLoadFailCallback;
        OnRewardAdLoadSuccessEvent += OnRewardAdLoaded;
        OnRewardAdLoadFailEvent += OnRewardAdLoadFailed;
        // Sent last, because without a kit OnRewardAdLoaded runs at once and needs the callback
        // fields already filled.
        DeviceBridge.Request(androidClassPath, "loadRewardAd", OnRewardAdLoaded);
    }

    /// <summary>
    /// Doesn't check that a video is loaded or that another show is running;
    /// GameSDK_Utils.ShowRewardAd_Safe refuses a second show before it gets here.
    /// </summary>
    public static void ShowRewardAd(
        GameSdkNoneParamVoidCallback? rewardedAdViewedCallback,
        GameSdkNoneParamVoidCallback? rewardedAdCanceledCallback,
        GameSdkStringParamVoidCallback? rewardedAdClickedCallback = null,
        GameSdkStringParamVoidCallback? rewardedAdImpressionCallback = null
    )
    {
        Instance.mRewardedAdViewedCallback = rewardedAdViewedCallback;
        Instance.mRewardedAdCanceledCallback = rewardedAdCanceledCallback;
        Instance.mRewardedAdClickedCallback = rewardedAdClickedCallback;
        Instance.mRewardedAdImpressionCallback = rewardedAdImpressionCallback;
        OnRewardAdViewedEvent += OnRewardAdViewed;
        OnRewardAdCanceledEvent += OnRewardAdCanceled;
        OnRewardAdClickedEvent += OnRewardAdClicked;
        OnRewardAdImpressionEvent += OnRewardAdImpression;
        DeviceBridge.Request(androidClassPath, "showRewardAd", OnRewardAdViewed);
    }

    private static void OnRewardAdLoaded()
    {
        Instance.mRewardedAdLoadSuccessCallback?.Invoke();
        ResetRewardAdLoad();
    }

    private static void OnRewardAdLoadFailed(int errorCode)
    {
        Instance.mRewardedAdLoadFailCallback?.Invoke(errorCode);
        ResetRewardAdLoad();
    }

    /// <summary>
    /// Success and failure exclude each other, so either answer drops both handlers. One left
    /// behind would be subscribed a second time by the next load.
    /// </summary>
    private static void ResetRewardAdLoad()
    {
        Instance.mRewardedAdLoadSuccessCallback = null;
        Instance.mRewardedAdLoadFailCallback = null;
        OnRewardAdLoadSuccessEvent -= OnRewardAdLoaded;
        OnRewardAdLoadFailEvent -= OnRewardAdLoadFailed;
    }

    private static void OnRewardAdViewed()
    {
        // Runs even when the caller passed no callback, and before the callback can change the
        // player's data.
        UserDataManager.QVideoLogCheck();
        Instance.mRewardedAdViewedCallback?.Invoke();
        ResetRewardAdShow();
    }

    private static void OnRewardAdCanceled()
    {
        Instance.mRewardedAdCanceledCallback?.Invoke();
        ResetRewardAdShow();
    }

    /// <summary>
    /// Leaves the click and impression handlers alone, since neither event ends a show; each
    /// unsubscribes on its own event.
    /// </summary>
    private static void ResetRewardAdShow()
    {
        Instance.mRewardedAdViewedCallback = null;
        Instance.mRewardedAdCanceledCallback = null;
        OnRewardAdViewedEvent -= OnRewardAdViewed;
        OnRewardAdCanceledEvent -= OnRewardAdCanceled;
    }

    /// <summary>
    /// Reports the first click only: the callback is cleared afterwards, while the viewed and
    /// cancelled callbacks stay in place for the end of the show.
    /// </summary>
    private static void OnRewardAdClicked(string adSource)
    {
        Instance.mRewardedAdClickedCallback?.Invoke(adSource);
        Instance.mRewardedAdClickedCallback = null;
        OnRewardAdClickedEvent -= OnRewardAdClicked;
    }

    private static void OnRewardAdImpression(string adSource)
    {
        Instance.mRewardedAdImpressionCallback?.Invoke(adSource);
        Instance.mRewardedAdImpressionCallback = null;
        OnRewardAdImpressionEvent -= OnRewardAdImpression;
    }
}
