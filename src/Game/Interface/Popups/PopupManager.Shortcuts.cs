using Gemvault.App;
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Rewards;
using Gemvault.Shop;

namespace Gemvault.Interface;

// The popups that many rooms of the game ask for, each in one call that returns at once.
public sealed partial class PopupManager
{
    private const float NarrowScreen = 0.5f;
    private const string Shop = "ShopPopup";

    /// <summary>Offers to fill up the lives.</summary>
    public static void BuyLife(Action<BuyLifePopupDisplayer>? fill = null) =>
        Show<BuyLifePopupDisplayer>(IsNarrow(Stage.Current.Screen.Size) ? "BuyLifePopup_B" : "BuyLifePopup", page => fill?.Invoke(page));

    /// <summary>Screens that are taller than two widths have pages of their own.</summary>
    public static bool IsNarrow(Vector2 screen) => screen.X / screen.Y < NarrowScreen;

    /// <summary>Offers an item for coins: 0 to 2 are start boosters, 3 to 6 are props.</summary>
    public static void BuyItem(int itemID)
    {
        UserDataManager.LevelLog.buyItemLogFlag = true;
        UserDataManager.PurchaseComplete = false;
        BuyItemPopupDisplayer.itemID = itemID;
        Show("BuyItemPopup");
    }

    /// <summary>Without a shop nothing is offered for money.</summary>
    public static bool HasShop => PopupPages.Instance.Ids.Contains(Shop);

    /// <summary>Opens the shop with offers that hold an item (-1 for any) or the missing coins.</summary>
    public static void OpenShop(int itemID = -1, int coinCount = 0, Action<EProductKey>? closeCall = null) =>
        Show<ShopPopupDisplayer>(Shop, shop => shop.SetFilter(itemID, coinCount, closeCall));

    /// <summary>Shows rewards that were granted already.</summary>
    public static void ShowCommonRewardPopup(CommonRewardParams rewardParams, bool jumpTo = false, bool overlap = false) =>
        Show<CommonRewardPopup>(RewardPopup, popup => popup.ShowReward(rewardParams), jumpTo, overlap);

    /// <summary>Asks the player a question.</summary>
    public static void ShowConfirmPopup(ConfirmPopupParams question, bool jumpTo = false, bool overlap = false) =>
        Show<CommonConfirmPopupDisplayer>(ConfirmPopup, popup => popup.ShowConfirmPopup(question), jumpTo, overlap);

    /// <summary>Asks a question that is reported by these names.</summary>
    public static void ShowConfirmPopup(
        ConfirmPopupParams question,
        string popupLog,
        string OKLog,
        string CancelLog,
        bool jumpTo = false,
        bool overlap = false
    ) =>
        Show<CommonConfirmPopupDisplayer>(
            ConfirmPopup,
            popup =>
            {
                popup.SetLog(popupLog, OKLog, CancelLog);
                popup.ShowConfirmPopup(question);
            },
            jumpTo,
            overlap
        );

    /// <summary>The page that shows a won level.</summary>
    public static string SuccessPopup =>
        ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity ? "SuccessChampPopup" : "SuccessPopup";

    public static void ShowSuccessPopup() => Show(SuccessPopup);

    /// <summary>Says why there is no advertisement to watch now.</summary>
    public static void CheckNoAD()
    {
        if (!Stage.Current.Platform.Device.HasNetwork)
            Show("NoNetConnectionPopup", overlap: true);
        else if (CMPSdk.IsGDPRCountry() && CMPSdk.GetAdLevels() < 2)
            AskForConsent();
        else
            Show("NoADPopup", overlap: true);
    }

    /// <summary>Opens the form in which the player agrees to advertisements.</summary>
    public static void OpenCMP() => CMPSdk.UpdateCMP();

    /// <summary>Covers the screen between two scenes. The page stands outside the stack and is faded out by whoever asked for it.</summary>
    public static async Flow<LoadPopupDisplayer?> ShowHomeLoading()
    {
        if (Instance is not { } manager)
            return null;
        var page = (LoadPopupDisplayer)PopupPages.Instance.Make("LoadScenePopup");
        page.IsActive = false;
        manager.Children.Add(page);
        await Flow.Frame();
        page.ShowMe();
        return page;
    }

    private static void AskForConsent() =>
        ShowConfirmPopup(
            new()
            {
                type = ConfirmType.OneRedBtn,
                title = Stage.Current.Texts.Get("NoAd_LessCMPTitle"),
                content = Stage.Current.Texts.Get("NoAd_LessCMPDes"),
                okBtnTex = Stage.Current.Texts.Get("Continue_Button"),
                okCall = OpenCMP,
            }
        );

    /// <summary>Opens a page that needs nothing else.</summary>
    public static void Show(string id, bool jumpTo = false, bool overlap = false) => Show<PopupPage>(id, _ => { }, jumpTo, overlap);

    /// <summary>Opens a page and tells it what to show; nothing more happens when it does not come. What is still to be opened is announced.</summary>
    private static void Show<T>(string id, Action<T> fill, bool jumpTo = false, bool overlap = false)
        where T : PopupPage
    {
        if (PlannedPopups.Contains(id))
            Instance?.popupText.ShowText(Interface.PopupText.CommonText.ComingSoon);
        else
            Flow.Run(Open());

        async Flow Open()
        {
            if (await ShowPopPageAsync(id, jumpTo, overlap) is T page)
                fill(page);
        }
    }
}
