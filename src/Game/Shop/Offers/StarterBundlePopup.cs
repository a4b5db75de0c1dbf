using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The page of the starter offer, opened at home or from the row below the revive and refill popups.</summary>
public sealed class StarterBundlePopup : OfferPopup
{
    private Action<EProductKey>? action;
    private Action? closeAction;

    public StarterBundlePopup()
        : base("StarterBundlePopup_Text", leftTime: null)
    {
        popup_name = "popup_starterbundle";
        bundleRoot.Y = -40;
    }

    public override void ShowMe()
    {
        SetBuyFinishCall(null, null);
        Purchase.RefreshProducts();
        StarterBundleEvent.Instance?.OpenPopup();
        base.ShowMe();
        ShowProduct(EProductKey.StarterBundle, "starter");
    }

    /// <summary>Sets what follows a purchase and what follows closing the page. Call it after the page has opened.</summary>
    public void SetBuyFinishCall(Action<EProductKey>? call, Action? closeAction)
    {
        action = call;
        this.closeAction = closeAction;
    }

    public override void OnClickCloseBtn() => Purchase.ClosePageThen(() => closeAction?.Invoke());

    /// <summary>The callback is kept here because closing the thank-you popup shows this page again, which clears it.</summary>
    protected override Action<EProductKey> AfterPurchase()
    {
        var opener = action;
        return HomeSceneUIManager.Exist ? key => Flow.Run(CloseThisInHome(key, opener)) : key => CloseThis(key, opener);
    }

    /// <summary>The offer is over, so the page closes: through its opener's callback if there is one.</summary>
    private static void CloseThis(EProductKey key, Action<EProductKey>? opener)
    {
        if (opener is null)
            Flow.Run(PopupManager.CloseCurrentPageAsync());
        else
            opener(key);
    }

    /// <summary>Closes the page first: afterwards the reward popup would be on top, and be closed in its place.</summary>
    private static async Flow CloseThisInHome(EProductKey key, Action<EProductKey>? opener)
    {
        CloseThis(key, opener);
        await PopupManager.WhenIdle();
        HomeSceneUIManager.Instance?.CloseCall(key);
    }
}
