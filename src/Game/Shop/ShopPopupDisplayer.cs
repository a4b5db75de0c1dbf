// Stub: shows nothing yet.

using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The shop.</summary>
public partial class ShopPopupDisplayer : PopupPage
{
    private int neededItem = -1;
    private int missingCoins;
    private Action<EProductKey>? closeCall;

    /// <summary>Shows only offers that contain an item (-1 for any) or the missing coins. The callback runs after a purchase.</summary>
    public void SetFilter(int itemID, int coin, Action<EProductKey>? closeCall)
    {
        neededItem = itemID;
        missingCoins = coin;
        this.closeCall = closeCall;
    }
}
