using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>All moves are used up: offers five more, for coins, a video or with a purchase. Only a second refusal ends the level.</summary>
public sealed partial class RevivePopupDisplayer : PopupPage
{
    private const int NewMoves = 5;
    private const float RoomForOffers = 100,
        ReadingSeconds = 0.4f;

    private readonly RevivePrices prices = Configs.Get<RevivePrices>(nameof(RevivePopupDisplayer));
    private readonly Counter coinText = new("ui/coin") { Fill = Vector2.Zero };
    private readonly PopupPanel panel = new("RevivePopup_Title", Hue.Red);
    private readonly ReviveOffer phase1Root = new();
    private readonly ReviveRatainCom phase2Root = new();
    private readonly TextButton coinButton = new(Hue.Green, "RevivePopup_Keep_Button") { Size = new(800, 164) };
    private readonly TextButton videoButton = new(Hue.Blue, "Free") { Size = new(800, 130), Icon = "ui/icon_video" };
    private readonly TextButton giveUpButton = new(Hue.Blue, "RevivePopup_GiveUp_Button") { Size = new(800, 130) };
    private readonly PeekingDog dog;
    private readonly Node mainRootTrans = new();
    private readonly ReviveBottomCom bottomCom = new() { Anchor = new(0.5f, 0), Y = 430 };
    private readonly VideoOffer video;

    /// <summary>How many revives were taken in this level: each costs more than the one before, up to the last price.</summary>
    private int reviveTimes;

    /// <summary>The shop was opened for the missing coins: once they are there, the level goes on by itself.</summary>
    private bool autoBuyFlag;

    private double showTime;

    /// <summary>A full-screen advertisement was asked for and has not closed yet.</summary>
    private bool isFullAdOpen;

    public RevivePopupDisplayer()
    {
        popup_name = "popup_relive";
        video = new VideoOffer("relive", ReviveByAD);
        (coinButton.clickEvent, videoButton.clickEvent, giveUpButton.clickEvent) = (ReviveCheck, OnClickReviveCheckAD, OnClickCloseBtn);
        panel.Rows.Add([phase1Root, phase2Root, coinButton, videoButton, giveUpButton]);
        dog = new PeekingDog(panel);
        mainRootTrans.Children.Add(panel);
        var coins = new SimpleButton
        {
            Anchor = new(0, 1),
            Position = new(136, -90),
            Size = new(216, 72),
            Children = { coinText },
            clickEvent = OpenShop,
        };
        Children.Add([coins, mainRootTrans, bottomCom, video]);
    }

    private RevivePriceInfo Price => prices.revivePrice[reviveTimes];

    public override void ShowMe()
    {
        if (UserDataManager.PurchaseComplete && autoBuyFlag && UserDataManager.Coin >= Price.price)
        {
            LogReviveSuccess(byAD: false, byPurchase: true);
            ReviveMe();
            return;
        }
        showTime = Stage!.Clock.Time;
        UpdateDisplay();
        base.ShowMe();
        bottomCom.ShowMe(reviveTimes, BuyGiftReviveMe);
        MainGameUIManager.ShowMoves(false);
        mainRootTrans.Y = bottomCom.IsActive ? RoomForOffers : 0;
        LogView();
    }

    public override async Flow HideMe()
    {
        MainGameUIManager.ShowMoves(true);
        await base.HideMe();
    }

    public void UpdateDisplay()
    {
        coinText.Value = UserDataManager.Coin;
        coinButton.Coins = Price.price;
        phase1Root.Show(NewMoves, Price.itemID.Select(item => prices.reviveItemSprite[item]));
        phase2Root.UpdateDisplayer();
        ShowPhase(isRefused: false);
    }

    /// <summary>Goes on for coins. Where they don't suffice the shop opens.</summary>
    public void ReviveCheck()
    {
        LogReviveClick(byAD: false);
        if (UserDataManager.Coin < Price.price)
        {
            autoBuyFlag = true;
            OpenShopForRest();
            return;
        }
        LogReviveSuccess(byAD: false, byPurchase: false);
        ReviveMe();
    }

    public void ReviveMe()
    {
        var (price, items) = (Price.price, Price.itemID);
        MainGameUIManager.LogCoinUse("relive", $"relive{reviveTimes + 1}", 1, price);
        UserDataManager.ReviveByCoin(price);
        GoOn(items.Length > 0 ? [.. items.Select(UserDataManager.GetConvertedPieceId)] : null);
    }

    public void OnClickReviveCheckAD()
    {
        if (video.bIsAdBtnLock)
            return;
        LogReviveClick(byAD: true);
        video.Show();
    }

    public void ReviveByAD()
    {
        LogReviveSuccess(byAD: true, byPurchase: false);
        GoOn(null);
    }

    /// <summary>One of the offers below was bought; the next price stays what it is.</summary>
    public void BuyGiftReviveMe(EProductKey product)
    {
        LogReviveSuccess(byAD: false, byPurchase: true);
        Revive(null);
        Flow.Run(PopupManager.BackToHome());
    }

    /// <summary>The counter of coins leads to the shop.</summary>
    public void OpenShop()
    {
        FirebaseSdk.LogEvent("popup_relive_coinsbar_click", new() { ["relive_times"] = UserDataManager.LevelLog.level_relive_times });
        autoBuyFlag = false;
        OpenShopForRest();
    }

    /// <summary>
    /// The first refusal shows what would be lost, if there is anything; the next one ends the level. Nobody refuses what he has not seen.
    /// </summary>
    public override void OnClickCloseBtn()
    {
        if (Stage!.Clock.Time - showTime < ReadingSeconds)
            return;
        if (ReviveRatainCom.NeedShowRetain() && !phase2Root.IsActive)
            Flow.Run(ShowLosses());
        else if (ButtonBase.CanClick() && !video.bIsAdBtnLock && !isFullAdOpen)
            GiveUp();
    }

    private static async Flow End(bool missesAd = false)
    {
        await PopupManager.CloseCurrentPageAsync();
        MainGameUIManager.OnLevelFailed(quitEvent: false);
        if (missesAd)
            FirebaseSdk.LogEvent("ad_fullscreen_blank");
    }

    private async Flow ShowLosses()
    {
        AudioManager.PlayAudio("g_game_fail2");
        using var hold = ButtonBase.Hold();
        ShowPhase(isRefused: true);
        await phase2Root.ShowRationAnim();
    }

    private void ShowPhase(bool isRefused)
    {
        (phase1Root.IsActive, phase2Root.IsActive) = (!isRefused, isRefused);
        videoButton.IsActive = reviveTimes == 0 && !isRefused;
        giveUpButton.IsActive = isRefused;
        panel.Ribbon.Title.Key = isRefused ? "RevivePopup_Lose_Title" : "RevivePopup_Title";
        dog.Feel(isRefused ? "sad" : "worried");
    }

    private void GoOn(int[]? powerups)
    {
        Revive(powerups);
        if (reviveTimes < prices.revivePrice.Length - 1)
            reviveTimes++;
        UserDataManager.LevelLog.level_relive_times++;
        Flow.Run(PopupManager.CloseCurrentPageAsync());
    }

    private void Revive(int[]? powerups)
    {
        GameManager.instance.Revive(NewMoves, powerups);
        MainGameUIManager.ReceiveMoves(NewMoves, phase1Root.MovesPlace);
        AudioManager.UnPauseBGM();
    }

    private void OpenShopForRest()
    {
        UserDataManager.LevelLog.shop_scene_name = "relive";
        PopupManager.OpenShop(-1, Price.price - UserDataManager.Coin);
    }

    private void GiveUp()
    {
        ReviveFailLog();
        if (!GameSDK_Utils.CanShowFullAd(true))
        {
            Flow.Run(End());
        }
        else if (AdSdk.IsFullAdLoaded())
        {
            isFullAdOpen = true;
            FirebaseSdk.LogEvent("ad_fullscreen_impression", new() { ["ad_gamescene"] = "levelfail" });
            GameSDK_Utils.ShowFullAd_Safe(OnFullAdClose);
        }
        else
        {
            Flow.Run(End(missesAd: true));
        }
    }

    private void OnFullAdClose(int errorCode)
    {
        isFullAdOpen = false;
        Flow.Run(End());
    }

    /// <summary>What a revive costs, and the start boosters that it brings along.</summary>
    public sealed class RevivePriceInfo
    {
        public int price { get; init; }
        public int[] itemID { get; init; } = [];
    }

    private sealed class RevivePrices
    {
        public RevivePriceInfo[] revivePrice { get; init; } = [];
        public string[] reviveItemSprite { get; init; } = [];
    }
}
