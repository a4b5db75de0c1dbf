using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The page of the weekend offer. A purchase closes it, because the offer is then over.</summary>
public sealed class WeekendBundlePopup() : OfferPopup("WeekendBundlePopup_Text", () => WeekendBundleEvent.Instance?.GetLeftTimeStr() ?? "")
{
    public override void ShowMe()
    {
        Purchase.RefreshProducts();
        WeekendBundleEvent.Instance?.OpenPopup();
        base.ShowMe();
        ShowAdTag();
        ShowProduct(EProductKey.WeekendBundle, "weekend");
    }

    protected override Action<EProductKey> AfterPurchase() =>
        key => Purchase.ClosePageThen(() => HomeSceneUIManager.Instance?.CloseCall(key));
}
