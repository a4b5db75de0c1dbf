using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Interface;

/// <summary>Shows the player's coins and opens the shop.</summary>
public class ShopButton : SimpleButton
{
    public ShopButton()
    {
        var counter = new Counter("ui/coin", hasPlus: true) { Fill = Vector2.Zero };
        coinNumText = counter.Text;
        coinIcon = counter.Icon;
        Children.Add(counter);
        Size = new(290, 72);
    }

    public Label coinNumText { get; }

    /// <summary>The target of flying coins.</summary>
    public Node coinIcon { get; }

    /// <summary>Shows the coins that the player has, without those that are still flying to the counter.</summary>
    public void RefreshCoins() => coinNumText.SetKey("Number", RewardCoinsDisplayer.ShownCoins);

    protected override void OnShown()
    {
        UserDataManager.onBuySuccess += RefreshCoins;
        UserDataManager.onCoinRefresh += RefreshCoins;
        RefreshCoins();
    }

    protected override void OnHidden()
    {
        UserDataManager.onBuySuccess -= RefreshCoins;
        UserDataManager.onCoinRefresh -= RefreshCoins;
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        if (!CanClick())
            return;
        Click();
        PopupManager.OpenShop();
    }
}
