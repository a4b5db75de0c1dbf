/*
 * Asks for a purchase, a rewarded video or consent and shows the card that answers. Show attaches
 * the kit first, because the request, passed in as an action, must find it there.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The cards of the desktop's kit.</summary>
public static class KitCards
{
    public static void Store(Driver driver) => Show(driver, () => BillingSdk.StartBilling(EProductKey.Coins_5000, null, null));

    public static void Video(Driver driver) => Show(driver, () => GameSDK_Utils.ShowRewardAd_Safe(null, null));

    public static void Consent(Driver driver) => Show(driver, () => CMPSdk.UpdateCMP());

    private static void Show(Driver driver, Action request)
    {
        driver.AttachKit();
        SampleHome.Open(driver);
        request();
        driver.Seconds(1.1f);
    }
}
