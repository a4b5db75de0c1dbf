// Stub: no ad is shown; the callbacks run at once.

using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>Says when advertisements may appear, and shows them one at a time.</summary>
public sealed class GameSDK_Utils
{
    private const float TallScreen = 0.5f;

    private float fullAdShowInterval = 60;

    /// <summary>Until then no full-screen advertisement comes.</summary>
    private double nextShowAdTime;

    private static GameSDK_Utils Instance => Stage.Current.Get<GameSDK_Utils>();

    /// <summary>Seconds between two full-screen advertisements.</summary>
    public static float FullAdShowInterval
    {
        get => Instance.fullAdShowInterval;
        set => Instance.fullAdShowInterval = value;
    }

    /// <summary>
    /// True when a full-screen advertisement may come. Who asks with a time check means to show one: the pause until the next begins,
    /// even if none is there.
    /// </summary>
    public static bool CanShowFullAd(bool timeCheck)
    {
        if (UserDataManager.NextLevelID <= 1 || UserDataManager.IsPurchasedAny)
            return false;
        if (!timeCheck)
            return true;
        if (Stage.Current.Clock.Time <= Instance.nextShowAdTime)
            return false;
        BeginPause();
        return true;
    }

    /// <summary>Pages leave room for a banner while this holds: on tall screens, until the player has bought something.</summary>
    public static bool IsNeedShowBanner() =>
        Stage.Current.Screen.Size is var screen
        && screen.X / screen.Y <= TallScreen
        && UserDataManager.NextLevelID >= 1
        && !UserDataManager.IsPurchasedAny;

    /// <summary>Shows a video for a reward. Exactly one of the two answers comes, here before the call returns.</summary>
    public static void ShowRewardAd_Safe(
        GameSdkNoneParamVoidCallback? rewardedAdViewedCallback,
        GameSdkNoneParamVoidCallback? rewardedAdCanceledCallback
    )
    {
        UserDataManager.QVideoLogCheck();
        rewardedAdViewedCallback?.Invoke();
        BeginPause();
    }

    /// <summary>Shows a full-screen advertisement and answers with its closing code, here before the call returns.</summary>
    public static void ShowFullAd_Safe(GameSdkIntParamVoidCallback? fullAdClosedCallback) => fullAdClosedCallback?.Invoke(0);

    /// <summary>Called when the game comes back to the front, perhaps from an advertisement.</summary>
    public static void AdPauseCheck() { }

    private static void BeginPause() => Instance.nextShowAdTime = Stage.Current.Clock.Time + FullAdShowInterval;
}
