using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The page of an offer: an <see cref="OfferStall"/> with a buy button.</summary>
public abstract class OfferPopup : PopupPage
{
    private const float LiftForAdTag = 20;

    private readonly string textKey;
    private readonly PriceButton price;
    private readonly NoAdsStrip adTag = new() { Position = FromTopLeft.OfScreen(540, 1810), IsActive = false };
    private OfferStall? stall;
    private EProductKey eProductKey;

    /// <param name="textKey">The offer's description.</param>
    /// <param name="leftTime">The time that it has left; null for an offer without an end.</param>
    protected OfferPopup(string textKey, Func<string>? leftTime)
    {
        this.textKey = textKey;
        Shade = 0.8f;
        price = new PriceButton(new(560, 180), OnClickBuyBtn) { Position = FromTopLeft.OfScreen(540, 1630) };
        price.ScaleTo(1.04f, 0.8f).Oscillate();
        bundleRoot.Children.Add([price, new CloseButton { Position = FromTopLeft.OfScreen(990, 110) }]);
        if (leftTime is not null)
            bundleRoot.Children.Add(new TimeLeft(leftTime) { Position = FromTopLeft.OfScreen(540, 312) });
        Children.Add([bundleRoot, adTag]);
    }

    protected Node bundleRoot { get; } = new();

    private Product product => GameSDKConfig.Instance.GetProductInfoByKey(eProductKey);

    /// <summary>What follows when the player has closed the thank-you popup. It is asked for when the purchase is paid.</summary>
    protected abstract Action<EProductKey> AfterPurchase();

    protected void ShowProduct(EProductKey key, string stallName)
    {
        eProductKey = key;
        price.Show(product);
        if (stall?.Name == stallName)
            return;
        stall?.Destroy();
        stall = new OfferStall(stallName, product, textKey);
        bundleRoot.Children.Insert(0, stall);
    }

    protected void ShowAdTag()
    {
        adTag.IsActive = !UserDataManager.IsPurchasedAny;
        bundleRoot.Y = adTag.IsActive ? LiftForAdTag : 0;
    }

    private void OnClickBuyBtn()
    {
        if (Purchase.Start(eProductKey, BuySuccess))
            Purchase.LogReady(product);
    }

    private void BuySuccess(string productId, string orderId) => Flow.Run(Purchase.Complete(eProductKey, AfterPurchase()));
}
