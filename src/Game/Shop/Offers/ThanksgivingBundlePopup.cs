/*
 * Takes its product, stall and remaining time from the running festival event, and falls back to
 * fixed values when there is none.
 */
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The page of every festival's offer, which stays on sale after a purchase.</summary>
public sealed class ThanksgivingBundlePopup() : OfferPopup("FestivalBundlePopup_Text", () => Festival?.GetLeftTimeStr() ?? "")
{
    private static FestivalBundleEvent? Festival => FestivalBundleEvent.Instance;

    public override void ShowMe()
    {
        ShowAdTag();
        Purchase.RefreshProducts();
        Festival?.OpenPopup();
        base.ShowMe();
        ShowProduct(Festival?.GetProductKey() ?? EProductKey.ThanksgivingBundle, Festival?.festivalConfig?.stall ?? "harvest");
    }

    /// <summary>
    /// Only the home scene's call runs, so this page stays open behind the thank-you popup.
    /// </summary>
    protected override Action<EProductKey> AfterPurchase() => key => HomeSceneUIManager.Instance?.CloseCall(key);
}
