using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>The shop's card for the paid track of the season pass. It leads to the pass's own purchase page.</summary>
public sealed class BundleBattlePass : Bundle
{
    public BundleBattlePass(ShopCard card)
        : base(card)
    {
        coinIcon.IsActive = false;
        Tweener.Children.Add(new PassPerks { Position = commonRewardComs.Position });
    }

    public override bool FilterResult(int itemId, int coinNum) =>
        HomeSceneUIManager.Exist
        && BattlePassDataMgr.Instance is { IsAdvanced: false } pass
        && pass.ActiveCheck()
        && base.FilterResult(itemId, coinNum);

    public override void BuyMe() => PopupManager.Show(BattlePassPages.Offer, overlap: true);

    /// <summary>The button leads on even without a price, and then shows an arrow.</summary>
    protected override void ShowProduct()
    {
        price.loadBtn.IsActive = false;
        price.buyBtn.Text = PriceButton.LocalPrice(product);
        price.buyBtn.Icon = price.buyBtn.Text.Length > 0 ? null : "ui/arrow_right";
    }
}
