using Gemvault.App;
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Rewards;
using Gemvault.Shop;

namespace Gemvault.Interface;

// Shortcuts for the popups that many features open. They return without waiting for the popup.
public sealed partial class PopupManager
{
    private const float NarrowAspect = 0.5f;

    private Node? bannerADPopup;

    /// <summary>Offers to fill up the lives.</summary>
    public static void BuyLife(Action<BuyLifePopupDisplayer>? fill = null) =>
        Show<BuyLifePopupDisplayer>(IsNarrow(Stage.Current.Screen.Size) ? "BuyLifePopup_B" : "BuyLifePopup", page => fill?.Invoke(page));

    /// <summary>True for a screen more than twice as tall as wide, for which some pages have a variant.</summary>
    public static bool IsNarrow(Vector2 screen) => screen.X / screen.Y < NarrowAspect;

    /// <summary>Offers an item for coins: 0 to 2 are start boosters, 3 to 6 are props.</summary>
    public static void BuyItem(int itemID)
    {
        UserDataManager.LevelLog.buyItemLogFlag = true;
        UserDataManager.PurchaseComplete = false;
        BuyItemPopupDisplayer.itemID = itemID;
        Show("BuyItemPopup");
    }

    /// <summary>Opens the shop with offers that hold an item (-1 for any) or the missing coins.</summary>
    public static void OpenShop(int itemID = -1, int coinCount = 0, Action<EProductKey>? closeCall = null) =>
        Show<ShopPopupDisplayer>(ShopPages.Shop, shop => shop.SetFilter(itemID, coinCount, closeCall));

    /// <summary>Shows rewards that were granted already.</summary>
    public static void ShowCommonRewardPopup(CommonRewardParams rewardParams, bool jumpTo = false, bool overlap = false)
    {
        Stage.Current.Log.Info($"Reward popup, overlap: {overlap}");
        Show<CommonRewardPopup>(RewardPopup, popup => popup.ShowReward(rewardParams), jumpTo, overlap);
    }

    /// <summary>Shows a confirmation dialog.</summary>
    public static void ShowConfirmPopup(ConfirmPopupParams question, bool jumpTo = false, bool overlap = false) =>
        Show<CommonConfirmPopupDisplayer>(ConfirmPopup, popup => popup.ShowConfirmPopup(question), jumpTo, overlap);

    /// <summary>Shows a confirmation dialog with analytics names for itself and its buttons.</summary>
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

    /// <summary>The id of the popup for a won level.</summary>
    public static string SuccessPopup =>
        ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity ? "SuccessChampPopup" : "SuccessPopup";

    public static void ShowSuccessPopup() => Show(SuccessPopup);

    /// <summary>Shows why no advertisement is available, or asks for the missing consent.</summary>
    public static void CheckNoAD()
    {
        if (!Stage.Current.Platform.Device.HasNetwork)
            Show("NoNetConnectionPopup", overlap: true);
        else if (DeviceBridge.GetOrDefault(() => CMPSdk.IsGDPRCountry() && CMPSdk.GetAdLevels() < CMPSdk.FullConsent))
            AskForConsent();
        else
            Show("NoADPopup", overlap: true);
    }

    /// <summary>Opens the advertising consent form.</summary>
    public static void OpenCMP() => DeviceBridge.Try(() => CMPSdk.UpdateCMP());

    /// <summary>Shows the loading screen between two scenes. It is not on the stack, and the caller fades it out.</summary>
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

    /// <summary>Shows the dark band on which the advertising banner lies. It is not on the stack.</summary>
    public static void ShowBannerADPopup()
    {
        if (Instance is not { } manager)
            return;
        if (manager.bannerADPopup is null)
        {
            manager.bannerADPopup = new Sprite("")
            {
                Name = "ADPopup",
                Size = new(Screen.Width, FitterBanner.BannerHeight),
                Anchor = new(0.5f, 0),
                Pivot = new(0.5f, 0),
                Tint = Theme.DarkNavy,
            };
            manager.Children.Add(manager.bannerADPopup);
        }
        manager.bannerADPopup.IsActive = true;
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

    /// <summary>Opens a popup that takes no arguments.</summary>
    public static void Show(string id, bool jumpTo = false, bool overlap = false) => Show<PopupPage>(id, _ => { }, jumpTo, overlap);

    /// <summary>Closes every popup, and then opens one that takes no arguments.</summary>
    public static void ShowAlone(string id)
    {
        Flow.Run(Open());

        async Flow Open()
        {
            await BackToHome();
            Show(id);
        }
    }

    /// <summary>Opens a popup and, if it opened, passes it to <paramref name="fill"/>.</summary>
    private static void Show<T>(string id, Action<T> fill, bool jumpTo = false, bool overlap = false)
        where T : PopupPage
    {
        Flow.Run(Open());

        async Flow Open()
        {
            if (await ShowPopPageAsync(id, jumpTo, overlap) is T page)
                fill(page);
        }
    }
}
