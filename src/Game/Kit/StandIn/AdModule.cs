/*
 * Answers the ad calls of the desktop kit. Run carries out a command and replies with messages
 * through the kit, while Get answers a question at once; an unknown call gives false or null,
 * which the kit turns into an exception. Loading a rewarded video succeeds when HasVideo holds,
 * and showing one opens a VideoCard, whose yes or no picks the message.
 */
namespace Gemvault.Kit;

/// <summary>Offers a placeholder for the rewarded video. There are never interstitials or banners.</summary>
internal sealed class AdModule(DesktopKit kit) : IKitModule
{
    private const int NoFill = 3;

    private bool isInited;

    /// <summary>
    /// Needs initAds first. In a consent country the saved level must also be full: with no choice
    /// saved it is null, so this is false and loadRewardAd reports NoFill.
    /// </summary>
    private bool HasVideo => isInited && (!DesktopKit.Config.isConsentCountry || kit.State.consentLevel == CMPSdk.FullConsent);

    public bool Run(string method, object[] args)
    {
        switch (method, args)
        {
            case ("init", [DesktopKit.Activity, string, string, string, string, string, string[]]):
            case ("removeBannerAd", []):
                break;
            case ("initAds", []):
                isInited = true;
                kit.Send("OnAdInitialized");
                break;
            // The guarded case stands before the plain one, which takes what the guard turns away.
            case ("loadRewardAd", []) when HasVideo:
                kit.Send("OnRewardAdLoaded");
                break;
            case ("loadRewardAd", []):
                kit.Send("OnRewardAdLoadFailed", NoFill);
                break;
            case ("loadFullAd", []):
                kit.Send("OnFullAdLoadFailed", NoFill);
                break;
            case ("loadBannerAd", []):
                kit.Send("OnBannerAdLoadFailed", NoFill);
                break;
            case ("showRewardAd", []):
                new VideoCard().Open(isViewed => kit.Send(isViewed ? "OnRewardAdViewed" : "OnRewardAdCanceled"));
                break;
            case ("showFullAd", []):
                kit.Send("OnFullAdClosed", 0);
                break;
            case ("showBannerAd", [bool]):
                kit.Send("OnBannerAdShown");
                break;
            default:
                return false;
        }
        return true;
    }

    public object? Get(string method, object[] args) =>
        (method, args) switch
        {
            ("hasInitedAds", []) => isInited,
            ("isRewardAdLoaded", []) => HasVideo,
            ("isFullAdLoaded" or "isBannerAdVisible", []) => false,
            _ => null,
        };
}
