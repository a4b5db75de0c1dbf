/*
 * Tells a cancelled purchase from a failed one by the error code passed to RefreshText; until that
 * call, the failure texts from construction stand.
 */
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Shop;

/// <summary>Says that a purchase was cancelled or has failed. No selling page opens it, because the store has said so already.</summary>
public sealed class ShopFailedBuyPopupDisplayer : PopupPage
{
    /// <summary>
    /// The panel's own ribbon label, kept so that RefreshText can change the heading later.
    /// </summary>
    private readonly Label title;
    private readonly Heading failDes = new("Shop_BuyFailedDes");

    public ShopFailedBuyPopupDisplayer()
    {
        var panel = new PopupPanel("Shop_BuyFailedTitle")
        {
            Rows =
            {
                new Sprite("ui/icon_shop").FitInto(220),
                failDes,
                new Node(),
                new TextButton(Hue.Green, "Continue_Button") { Size = TextButton.MainSize, clickEvent = OnClickContinueBtn },
            },
        };
        title = panel.Ribbon.Title;
        Children.Add(panel);
    }

    public void RefreshText(int errorCode)
    {
        // Any code other than Cancelled, even an unknown one, reads as a failure. Both keys are
        // set on each call, so no text from an earlier code remains.
        bool isCancelled = errorCode == BillingSdk.Cancelled;
        title.Key = isCancelled ? "Shop_BuyCancelTitle" : "Shop_BuyFailedTitle";
        failDes.Key = isCancelled ? "Shop_BuyCancelDes" : "Shop_BuyFailedDes";
    }

    public void OnClickContinueBtn() => OnClickCloseBtn();
}
