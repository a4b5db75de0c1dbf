using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>The shop's card for the weekend offer. It is not shown in a level, where the offers don't exist.</summary>
public sealed class BundleWeekend : Bundle
{
    public BundleWeekend(ShopCard card)
        : base(card) =>
        Tweener.Children.Add(new TimeLeft(() => WeekendBundleEvent.Instance?.GetLeftTimeStr() ?? "") { Position = new(-310, 226) });

    public override bool FilterResult(int itemId, int coinNum) =>
        WeekendBundleEvent.Instance?.ActiveCheck() == true && base.FilterResult(itemId, coinNum);
}
