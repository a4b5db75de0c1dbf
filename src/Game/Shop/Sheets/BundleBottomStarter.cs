namespace Gemvault.Shop;

/// <summary>The starter offer in the row below a popup. It leads to the offer's own page.</summary>
public sealed class BundleBottomStarter : BundleBottom
{
    public override void BuyMe() =>
        Flow.Run(OpenOffer<StarterBundlePopup>(ShopPages.Starter, page => page.SetBuyFinishCall(successCall, returnAction)));
}
