// Stub: no ad is shown; the callbacks run at once.

using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>Decides when ads may appear, and shows them one at a time.</summary>
public sealed class GameSDK_Utils
{
    private const float TallScreen = 0.5f;

    private float fullAdShowInterval = 60;

    /// <summary>The clock time until which no full-screen ad is shown.</summary>
    private double nextShowAdTime;

    private static GameSDK_Utils Instance => Stage.Current.Get<GameSDK_Utils>();

    /// <summary>Seconds between two full-screen advertisements.</summary>
    public static float FullAdShowInterval
    {
        get => Instance.fullAdShowInterval;
        set => Instance.fullAdShowInterval = value;
    }

    /// <summary>
    /// True when a full-screen ad may be shown. With <paramref name="timeCheck"/>, a true result also starts the cooldown, even if no ad is
    /// loaded.
    /// </summary>
    public static bool CanShowFullAd(bool timeCheck)
    {
        if (UserDataManager.NextLevelID <= 1 || UserDataManager.IsPurchasedAny)
            return false;
        if (!timeCheck)
            return true;
        if (Stage.Current.Clock.Time <= Instance.nextShowAdTime)
            return false;
        StartCooldown();
        return true;
    }

    /// <summary>True when pages must leave space for a banner ad: on tall screens, until the player has bought something.</summary>
    public static bool IsNeedShowBanner() =>
        Stage.Current.Screen.Size is var screen
        && screen.X / screen.Y <= TallScreen
        && UserDataManager.NextLevelID >= 1
        && !UserDataManager.IsPurchasedAny;

    /// <summary>Shows a rewarded video. Exactly one of the callbacks runs; on the desktop, before this method returns.</summary>
    public static void ShowRewardAd_Safe(
        GameSdkNoneParamVoidCallback? rewardedAdViewedCallback,
        GameSdkNoneParamVoidCallback? rewardedAdCanceledCallback
    )
    {
        UserDataManager.QVideoLogCheck();
        rewardedAdViewedCallback?.Invoke();
        StartCooldown();
    }

    /// <summary>Shows a full-screen ad and passes its close code to the callback; on the desktop, before this method returns.</summary>
    public static void ShowFullAd_Safe(GameSdkIntParamVoidCallback? fullAdClosedCallback) => fullAdClosedCallback?.Invoke(0);

    /// <summary>Called when the game regains focus, perhaps after an ad.</summary>
    public static void AdPauseCheck() { }

    private static void StartCooldown() => Instance.nextShowAdTime = Stage.Current.Clock.Time + FullAdShowInterval;
}
