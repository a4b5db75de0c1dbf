// Stub: there is no ad service; availability comes from AbsentKit.

namespace Gemvault.Kit;

/// <summary>Advertisements. Without the kit none is ever loaded, and whatever is asked for succeeds at once.</summary>
public sealed class AdSdk
{
    private bool needShowFullAd,
        isInited;

    private static AdSdk Instance => Stage.Current.Get<AdSdk>();

    /// <summary>Full-screen advertisements may be shown to this player.</summary>
    public static bool bIsNeedShowFullAd
    {
        get => Instance.needShowFullAd;
        set => Instance.needShowFullAd = value;
    }

    public static bool bIsAdsInited => Instance.isInited;

    public static bool HasInitedAds() => false;

    public static bool IsRewardAdLoaded() => AbsentKit.Answers.HasAds;

    public static bool IsFullAdLoaded() => AbsentKit.Answers.HasAds;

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
