using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The season pass in the row below a popup. It leads to the pass's own purchase page, and names no price.</summary>
public sealed class BundleGameBattlePass : BundleBottom
{
    public override void BuyMe() =>
        Flow.Run(OpenOffer<BattlePassAdvanceDetailPopup>(BattlePassPages.Offer, page => page.SetBuyFinishCall(OnBought, returnAction)));

    protected override void ShowProduct()
    {
        price.Show(PriceButton.LocalPrice(product).Length > 0 ? LocalizationUtil.GetTextTableString("Shop_View_Button") : "");
        Goods.Children.Add(new PassPerks { UniformScale = 1.2f });
    }

    private void OnBought(EProductKey key)
    {
        UserDataManager.LevelLog.purchaseID = $"{key}";
        successCall?.Invoke(key);
    }
}
