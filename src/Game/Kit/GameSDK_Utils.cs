using Gemvault.Foundation;

namespace Gemvault.Kit;

/// <summary>Says when advertisements may appear, and shows them one at a time.</summary>
public sealed class GameSDK_Utils
{
    private float fullAdShowInterval = 60;

    private static GameSDK_Utils Instance => Stage.Current.Get<GameSDK_Utils>();

    /// <summary>Seconds between two full-screen advertisements.</summary>
    public static float FullAdShowInterval
    {
        get => Instance.fullAdShowInterval;
        set => Instance.fullAdShowInterval = value;
    }

    public static bool CanShowFullAd(bool timeCheck) => AbsentKit.Answers.HasAds;

    /// <summary>Pages leave room for a banner while this holds.</summary>
    public static bool IsNeedShowBanner() => false;

    /// <summary>Shows a video for a reward. Exactly one of the two answers comes, here before the call returns.</summary>
    public static void ShowRewardAd_Safe(GameSdkNoneParamVoidCallback? rewardedAdViewedCallback, GameSdkNoneParamVoidCallback? rewardedAdCanceledCallback)
    {
        UserDataManager.QVideoLogCheck();
        rewardedAdViewedCallback?.Invoke();
    }

    /// <summary>Shows a full-screen advertisement and answers with its closing code, here before the call returns.</summary>
    public static void ShowFullAd_Safe(GameSdkIntParamVoidCallback? fullAdClosedCallback) => fullAdClosedCallback?.Invoke(0);

    /// <summary>Called when the game comes back to the front, perhaps from an advertisement.</summary>
    public static void AdPauseCheck() { }
}
