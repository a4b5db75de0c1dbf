/*
 * Loads and shows full-screen ads with callbacks that each serve a single answer. A request stores
 * its callbacks on the shared instance, subscribes the handlers and then calls the bridge. A load
 * ends with either success or failure, which clears both callbacks together, while closing, click
 * and impression each clear only their own.
 */
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

// Interstitials.
public sealed partial class AdSdk
{
    private GameSdkNoneParamVoidCallback? mFullAdLoadSuccessCallback;
    private GameSdkIntParamVoidCallback? mFullAdLoadFailCallback;
    private GameSdkIntParamVoidCallback? mFullAdClosedCallback;
    private GameSdkStringParamVoidCallback? mFullAdClickedCallback;
    private GameSdkStringParamVoidCallback? mFullAdImpressionCallback;

    public static void LoadFullAd(
        GameSdkNoneParamVoidCallback? fullAdLoadSuccessCallback,
        GameSdkIntParamVoidCallback? fullAdLoadFailCallback
    )
    {
        Instance.mFullAdLoadSuccessCallback = fullAdLoadSuccessCallback;
        Instance.mFullAdLoadFailCallback = fullAdLoadFailCallback;
        OnFullAdLoadSuccessEvent += OnFullAdLoaded;
        OnFullAdLoadFailEvent += OnFullAdLoadFailed;
        // The success handler is both subscribed to the event and handed to the bridge. If both
        // routes answer, the second finds the callback already null and does nothing.
        DeviceBridge.Request(androidClassPath, "loadFullAd", OnFullAdLoaded);
    }

    public static void ShowFullAd(
        GameSdkIntParamVoidCallback? fullAdClosedCallback,
        GameSdkStringParamVoidCallback? fullAdClickedCallback = null,
        GameSdkStringParamVoidCallback? fullAdImpressionCallback = null
    )
    {
        Instance.mFullAdClosedCallback = fullAdClosedCallback;
        Instance.mFullAdClickedCallback = fullAdClickedCallback;
        Instance.mFullAdImpressionCallback = fullAdImpressionCallback;
        OnFullAdClosedEvent += OnFullAdClosed;
        OnFullAdClickedEvent += OnFullAdClicked;
        OnFullAdImpressionEvent += OnFullAdImpression;
        // The closed handler needs an error code, so the lambda supplies 0 when the answer comes
        // through the bridge's own callback.
        DeviceBridge.Request(androidClassPath, "showFullAd", () => OnFullAdClosed(0));
    }

    private static void OnFullAdLoaded()
    {
        Instance.mFullAdLoadSuccessCallback?.Invoke();
        ResetFullAdLoad();
    }

    private static void OnFullAdLoadFailed(int errorCode)
    {
        Instance.mFullAdLoadFailCallback?.Invoke(errorCode);
        ResetFullAdLoad();
    }

    /// <summary>
    /// Success and failure exclude each other, so either one drops both handlers; otherwise the
    /// unused one would linger into the next load.
    /// </summary>
    private static void ResetFullAdLoad()
    {
        Instance.mFullAdLoadSuccessCallback = null;
        Instance.mFullAdLoadFailCallback = null;
        OnFullAdLoadSuccessEvent -= OnFullAdLoaded;
        OnFullAdLoadFailEvent -= OnFullAdLoadFailed;
    }

    private static void OnFullAdClosed(int errorCode)
    {
        Instance.mFullAdClosedCallback?.Invoke(errorCode);
        Instance.mFullAdClosedCallback = null;
        OnFullAdClosedEvent -= OnFullAdClosed;
    }

    /// <summary>
    /// Leaves the closed callback alone, so a click does not end the wait for the ad to close.
    /// </summary>
    private static void OnFullAdClicked(string adSource)
    {
        Instance.mFullAdClickedCallback?.Invoke(adSource);
        Instance.mFullAdClickedCallback = null;
        OnFullAdClickedEvent -= OnFullAdClicked;
    }

    private static void OnFullAdImpression(string adSource)
    {
        Instance.mFullAdImpressionCallback?.Invoke(adSource);
        Instance.mFullAdImpressionCallback = null;
        OnFullAdImpressionEvent -= OnFullAdImpression;
    }
}
