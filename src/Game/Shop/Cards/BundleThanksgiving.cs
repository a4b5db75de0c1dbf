/*
 * Dresses a shop card as whatever festival offer is running, asking the event anew at each use
 * instead of keeping it. InitData takes the product, name, log name and pictures from the event,
 * and FilterResult admits the card only while the event is active and the base filter agrees.
 */
using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The shop's card for the running festival. It is not shown in a level, where the offers don't exist.</summary>
public sealed class BundleThanksgiving : Bundle
{
    private readonly Sprite bundleIcon = new() { Position = new(-404, 204), UniformScale = 0.7f };

    public BundleThanksgiving(ShopCard card)
        : base(card) =>
        Tweener.Children.Add([bundleIcon, new TimeLeft(() => Festival?.GetLeftTimeStr() ?? "") { Position = new(-186, 226) }]);

    private static FestivalBundleEvent? Festival => FestivalBundleEvent.Instance;

    public override void InitData(EProductKey key, Action<EProductKey>? successCall)
    {
        if (Festival is not { } festival)
        {
            base.InitData(key, successCall);
            return;
        }
        // None, which the shop passes for its cards, stands for the festival's own product; an
        // explicit key is kept.
        base.InitData(key == EProductKey.None ? festival.GetProductKey() : key, successCall);
        bundleName.Text = festival.GetProductName();
        // A festival without a style of its own leaves the card's current one.
        bundleName.Style = festival.GetNameFontMat() ?? bundleName.Style;
        logName = festival.LogName;
        bundleIcon.Picture = festival.GetProductShopIcon();
        bundleBg.Picture = festival.GetProduceShopBg() ?? bundleBg.Picture;
    }

    public override bool FilterResult(int itemId, int coinNum) => Festival?.ActiveCheck() == true && base.FilterResult(itemId, coinNum);
}
