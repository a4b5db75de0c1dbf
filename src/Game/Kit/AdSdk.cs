// Stub: there is no ad service, so ads are only available in tests.

namespace Gemvault.Kit;

/// <summary>The ad SDK. On the desktop no ad is ever loaded, and every request succeeds at once.</summary>
public sealed class AdSdk
{
    private bool needShowFullAd;
    private bool isInited;

    private static AdSdk Instance => Stage.Current.Get<AdSdk>();

    /// <summary>Full-screen advertisements may be shown to this player.</summary>
    public static bool bIsNeedShowFullAd
    {
        get => Instance.needShowFullAd;
        set => Instance.needShowFullAd = value;
    }

    public static bool bIsAdsInited => Instance.isInited;

    public static bool HasInitedAds() => false;

    public static bool IsRewardAdLoaded() => FakeSdk.Instance.HasAds;

    public static bool IsFullAdLoaded() => FakeSdk.Instance.HasAds;

    public static bool IsBannerAdVisible() => false;

    public static void RemoveBannerAd() { }

    public static void InitAds(GameSdkNoneParamVoidCallback? adInitializedCallback)
    {
        adInitializedCallback?.Invoke();
        Instance.isInited = true;
    }

    public static void ShowBannerAd(
        bool isVisible,
        GameSdkStringParamVoidCallback? bannerAdClickedCallback = null,
        GameSdkNoneParamVoidCallback? bannerAdShownCallback = null,
        GameSdkStringParamVoidCallback? bannerAdImpressionCallback = null
    ) => bannerAdShownCallback?.Invoke();
}
