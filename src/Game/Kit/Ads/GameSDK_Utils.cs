using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>Decides when ads may appear, and shows them one at a time.</summary>
public sealed partial class GameSDK_Utils
{
    private const float TallScreen = 0.5f;

    private float fullAdShowInterval = 60;

    /// <summary>The clock time until which no full-screen ad is shown.</summary>
    private double nextShowAdTime;

    public static GameSDK_Utils instance => Stage.Current.Get<GameSDK_Utils>();

    /// <summary>Seconds between two full-screen advertisements.</summary>
    public static float FullAdShowInterval
    {
        get => instance.fullAdShowInterval;
        set => instance.fullAdShowInterval = value;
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
        if (Stage.Current.Clock.Time <= instance.nextShowAdTime)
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

    private static void StartCooldown() => instance.nextShowAdTime = Stage.Current.Clock.Time + FullAdShowInterval;
}
