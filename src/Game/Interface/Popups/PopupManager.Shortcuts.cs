using Gemvault.Shop;

namespace Gemvault.Interface;

// The popups that many rooms of the game ask for, each in one call that returns at once.
public sealed partial class PopupManager
{
    private const float NarrowScreen = 0.5f;

    public static void BuyLife()
    {
        var screen = Stage.Current.Screen.Size;
        Flow.Run(ShowPopPageAsync(screen.X / screen.Y < NarrowScreen ? "BuyLifePopup_B" : "BuyLifePopup"));
    }

    /// <summary>Shows rewards that were granted already.</summary>
    public static void ShowCommonRewardPopup(CommonRewardParams rewardParams, bool jumpTo = false, bool overlap = false)
    {
        Flow.Run(Open());

        async Flow Open()
        {
            if (await ShowPopPageAsync(RewardPopup, jumpTo, overlap) is CommonRewardPopup popup) popup.ShowReward(rewardParams);
        }
    }

    /// <summary>Asks the player a question.</summary>
    public static void ShowConfirmPopup(ConfirmPopupParams question, bool jumpTo = false, bool overlap = false) =>
        ShowConfirmPopup(question, "", "", "", jumpTo, overlap);

    /// <summary>Asks a question that is reported by these names.</summary>
    public static void ShowConfirmPopup(
        ConfirmPopupParams question, string popupLog, string OKLog, string CancelLog, bool jumpTo = false, bool overlap = false)
    {
        Flow.Run(Open());

        async Flow Open()
        {
            if (await ShowPopPageAsync("CommonConfirmPopup", jumpTo, overlap) is not CommonConfirmPopupDisplayer popup) return;
            popup.SetLog(popupLog, OKLog, CancelLog);
            popup.ShowConfirmPopup(question);
        }
    }

    /// <summary>Opens the shop with offers that hold an item (-1 for any) or the missing coins.</summary>
    public static void OpenShop(int itemID = -1, int coinCount = 0, Action<EProductKey>? closeCall = null)
    {
        Flow.Run(Open());

        async Flow Open()
        {
            if (await ShowPopPageAsync("ShopPopup") is ShopPopupDisplayer shop) shop.SetFilter(itemID, coinCount, closeCall);
        }
    }
}
