/*
 * Loads and shows app-open ads, keeping the caller's callbacks on the shared instance until the
 * bridge or a listener event answers. Either outcome of a load clears both load callbacks, and
 * closing clears its own, so each request is answered at most once.
 */
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

// App-open advertisements.
public sealed partial class AdSdk
{
    private GameSdkNoneParamVoidCallback? mOpenAdLoadSuccessCallback;
    private GameSdkIntParamVoidCallback? mOpenAdLoadFailCallback;
    private GameSdkNoneParamVoidCallback? mOpenAdClosedCallback;

    public static void LoadOpenAd(GameSdkNoneParamVoidCallback? openAdLoadCallback, GameSdkIntParamVoidCallback? openAdLoadFailCallback)
    {
        Instance.mOpenAdLoadSuccessCallback = openAdLoadCallback;
        Instance.mOpenAdLoadFailCallback = openAdLoadFailCallback;
        OnOpenAdLoadSuccessEvent += OnOpenAdLoaded;
        OnOpenAdLoadFailEvent += OnOpenAdLoadFailed;
        // Comes last because the handlers read the stored callbacks, which must be there if the
        // answer is immediate.
        DeviceBridge.Request(androidClassPath, "loadOpenAd", OnOpenAdLoaded);
    }

    public static void ShowOpenAd(GameSdkNoneParamVoidCallback? openAdClosedCallback)
    {
        Instance.mOpenAdClosedCallback = openAdClosedCallback;
        OnOpenAdClosedEvent += OnOpenAdClosed;
        DeviceBridge.Request(androidClassPath, "showOpenAd", OnOpenAdClosed);
    }

    private static void OnOpenAdLoaded()
    {
        Instance.mOpenAdLoadSuccessCallback?.Invoke();
        ResetOpenAdLoad();
    }

    private static void OnOpenAdLoadFailed(int errorCode)
    {
        Instance.mOpenAdLoadFailCallback?.Invoke(errorCode);
        ResetOpenAdLoad();
    }

    /// <summary>
    /// Runs after the callback, because clearing the slots first would leave nothing to invoke.
    /// </summary>
    private static void ResetOpenAdLoad()
    {
        Instance.mOpenAdLoadSuccessCallback = null;
        Instance.mOpenAdLoadFailCallback = null;
        OnOpenAdLoadSuccessEvent -= OnOpenAdLoaded;
        OnOpenAdLoadFailEvent -= OnOpenAdLoadFailed;
    }

    /// <summary>
    /// Takes no error code, so the same method serves the event and the bridge directly.
    /// </summary>
    private static void OnOpenAdClosed()
    {
        Instance.mOpenAdClosedCallback?.Invoke();
        Instance.mOpenAdClosedCallback = null;
        OnOpenAdClosedEvent -= OnOpenAdClosed;
    }
}
