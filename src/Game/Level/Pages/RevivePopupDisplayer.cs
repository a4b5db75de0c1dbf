/*
 * Runs the popup that appears when the moves are used up. ShowMe draws the current price, or
 * completes a revive that was waiting for coins from the shop. Coins and video both end in
 * ReviveAndClose, which moves reviveTimes to the next price, while a bought offer calls Revive
 * directly and leaves the price alone. Declining goes through the page of losses, if there are
 * any, to GiveUp, which may show an advertisement before End fails the level.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Offers five more moves for coins, a video or a purchase when the moves have run out.</summary>
public sealed partial class RevivePopupDisplayer : PopupPage
{
    private const int NewMoves = 5;
    private const float PanelYWithOffers = 100;
    private const float ReadingSeconds = 0.4f;

    private readonly RevivePrices prices = Configs.Get<RevivePrices>();
    private readonly Counter coinText = new("ui/coin") { Fill = Vector2.Zero };
    private readonly PopupPanel panel = new("RevivePopup_Title", Hue.Red);
    private readonly ReviveOffer phase1Root = new();
    private readonly ReviveRatainCom phase2Root = new();
    private readonly TextButton coinButton = new(Hue.Green, "RevivePopup_Keep_Button") { Size = new(800, 164) };
    private readonly TextButton videoButton = new(Hue.Blue, "Free") { Size = new(800, 130), Icon = "ui/icon_video" };
    private readonly TextButton giveUpButton = new(Hue.Blue, "RevivePopup_GiveUp_Button") { Size = new(800, 130) };
    private readonly Row blueButtons = new() { Size = new(800, 130), Spacing = 20 };
    private readonly PeekingDog dog;
    private readonly Node mainRootTrans = new();
    private readonly ReviveBottomCom bottomCom = new() { Anchor = new(0.5f, 0), Y = 380 };
    private readonly RewardedVideoOffer video;

    /// <summary>The revives taken in this level, capped at the last price; it indexes the price list.</summary>
    private int reviveTimes;

    /// <summary>The shop was opened for missing coins, so the revive is bought automatically once there are enough.</summary>
    private bool autoBuyFlag;

    private double showTime;

    /// <summary>A full-screen advertisement was asked for and has not closed yet.</summary>
    private bool isFullAdOpen;

    public RevivePopupDisplayer()
    {
        popup_name = "popup_relive";
        video = new RewardedVideoOffer("relive", ReviveByAD) { UnlocksOnLoad = false };
        coinButton.clickEvent = ReviveCheck;
        videoButton.clickEvent = OnClickReviveCheckAD;
        giveUpButton.clickEvent = OnClickCloseBtn;
        blueButtons.Children.Add([videoButton, giveUpButton]);
        // Both phases sit in the same panel, and ShowPhase switches between them, so their order
        // here fixes only the layout.
        panel.Rows.Add([phase1Root, phase2Root, coinButton, blueButtons]);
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

    /// <summary>
    /// Needs at least one price in the configuration, since reviveTimes starts at 0. ReviveAndClose
    /// keeps the index within the list.
    /// </summary>
    private RevivePriceInfo Price => prices.revivePrice[reviveTimes];

    public override void ShowMe()
    {
        // All three conditions must hold: a purchase went through, the shop was opened by the
        // revive button, and the coins now cover the price. The revive then happens without
        // drawing the page again.
        if (UserDataManager.PurchaseComplete && autoBuyFlag && UserDataManager.Coin >= Price.price)
        {
            LogReviveSuccess(byAD: false, byPurchase: true);
            ReviveMe();
            return;
        }
        // Starts the period in which OnClickCloseBtn ignores taps.
        showTime = Stage!.Clock.Time;
        UpdateDisplay();
        base.ShowMe();
        bottomCom.ShowMe(reviveTimes, BuyGiftReviveMe);
        MainGameUIManager.ShowMoves(false);
        // Read after bottomCom.ShowMe, so the panel is raised according to the outcome of that
        // call.
        mainRootTrans.Y = bottomCom.IsActive ? PanelYWithOffers : 0;
        LogView();
    }

    /// <summary>
    /// Brings back the move counter that ShowMe hid, before waiting for the page to close.
    /// </summary>
    public override async Flow HideMe()
    {
        MainGameUIManager.ShowMoves(true);
        await base.HideMe();
    }

    /// <summary>
    /// Redraws everything that depends on coins or price and returns to the offer phase, so a page
    /// left on the losses does not reopen there.
    /// </summary>
    public void UpdateDisplay()
    {
        coinText.Value = UserDataManager.Coin;
        coinButton.Coins = Price.price;
        phase1Root.Show(NewMoves, Price.itemID.Select(item => prices.reviveItemSprite[item]));
        phase2Root.UpdateDisplayer();
        ShowPhase(isRefused: false);
    }

    /// <summary>Revives for coins, or opens the shop if there are too few.</summary>
    public void ReviveCheck()
    {
        // Logged before the coins are compared, so a click that only leads to the shop counts as
        // an attempt too.
        LogReviveClick(byAD: false);
        if (UserDataManager.Coin < Price.price)
        {
            autoBuyFlag = true;
            OpenShopForMissingCoins();
            return;
        }
        // Success is logged first because ReviveMe advances reviveTimes, after which Price would
        // describe the next revive.
        LogReviveSuccess(byAD: false, byPurchase: false);
        ReviveMe();
    }

    /// <summary>
    /// Pays and revives without checking the balance; both callers compare the coins beforehand.
    /// The use is labelled from one, so the first revive is "relive1". A price without items passes
    /// null instead of an empty list.
    /// </summary>
    public void ReviveMe()
    {
        var price = Price.price;
        var items = Price.itemID;
        MainGameUIManager.LogCoinUse("relive", $"relive{reviveTimes + 1}", 1, price);
        UserDataManager.ReviveByCoin(price);
        ReviveAndClose(items.Length > 0 ? [.. items.Select(UserDataManager.GetConvertedPieceId)] : null);
    }

    public void OnClickReviveCheckAD()
    {
        // Checked before logging, so taps on a locked button leave no click event.
        if (video.bIsAdBtnLock)
            return;
        LogReviveClick(byAD: true);
        video.Show();
    }

    /// <summary>
    /// Called by the video offer that the constructor sets up. It gives moves but no boosters, and
    /// it advances reviveTimes like a coin revive.
    /// </summary>
    public void ReviveByAD()
    {
        LogReviveSuccess(byAD: true, byPurchase: false);
        ReviveAndClose(null);
    }

    /// <summary>Revives after one of the offers was bought. The price of the next revive does not rise.</summary>
    public void BuyGiftReviveMe(EProductKey product)
    {
        LogReviveSuccess(byAD: false, byPurchase: true);
        Revive(null);
        Flow.Run(PopupManager.BackToHome());
    }

    /// <summary>Handles a tap on the coin counter.</summary>
    public void OpenShop()
    {
        FirebaseSdk.LogEvent("popup_relive_coinsbar_click", new() { ["relive_times"] = UserDataManager.LevelLog.level_relive_times });
        // A tap on the counter is not a request to revive, so ShowMe must not spend the coins by
        // itself afterwards.
        autoBuyFlag = false;
        OpenShopForMissingCoins();
    }

    /// <summary>
    /// Declines: the first time it shows what would be lost, if anything, and the next time it ends the level. It is ignored for
    /// <see cref="ReadingSeconds"/> after opening, so that a stray tap cannot decline.
    /// </summary>
    public override void OnClickCloseBtn()
    {
        if (Stage!.Clock.Time - showTime < ReadingSeconds)
            return;
        // The second tap arrives with phase2Root active and falls through to giving up. With
        // nothing to lose, the first accepted tap does so. The remaining conditions keep the level
        // from ending while a video is pending or an advertisement is open.
        if (ReviveRatainCom.NeedShowRetain() && !phase2Root.IsActive)
            Flow.Run(ShowLosses());
        else if (ButtonBase.CanClick() && !video.bIsAdBtnLock && !isFullAdOpen)
            GiveUp();
    }

    /// <summary>
    /// The popup is closed completely before the level is reported as failed. The flag only adds an
    /// event for an advertisement that was due but not loaded.
    /// </summary>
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
        // Held until the method returns, which is after the animation has finished.
        using var hold = ButtonBase.Hold();
        ShowPhase(isRefused: true);
        await phase2Root.ShowRationAnim();
    }

    private void ShowPhase(bool isRefused)
    {
        phase1Root.IsActive = !isRefused;
        phase2Root.IsActive = isRefused;
        // The video is offered only while reviveTimes is 0, the state before the first revive that
        // advances it.
        videoButton.IsActive = reviveTimes == 0;
        giveUpButton.IsActive = isRefused;
        blueButtons.IsActive = videoButton.IsActive || giveUpButton.IsActive;
        // Two buttons share the row as (800 - 20) / 2 = 390 each; a single one takes the full 800.
        float width = videoButton.IsActive && giveUpButton.IsActive ? (blueButtons.Width - blueButtons.Spacing) / 2 : blueButtons.Width;
        videoButton.Width = width;
        giveUpButton.Width = width;
        panel.Ribbon.Title.Key = isRefused ? "RevivePopup_Lose_Title" : "RevivePopup_Title";
        dog.SetMood(isRefused ? "sad" : "worried");
    }

    private void ReviveAndClose(int[]? powerups)
    {
        // Runs while the popup is still open, because the moves start from their position on the
        // page.
        Revive(powerups);
        // Stops at the last entry: with three prices the index goes 0, 1, 2 and stays at 2. The
        // counter in the level log below has no such cap.
        if (reviveTimes < prices.revivePrice.Length - 1)
            reviveTimes++;
        UserDataManager.LevelLog.level_relive_times++;
        Flow.Run(PopupManager.CloseCurrentPageAsync());
    }

    private void Revive(int[]? powerups)
    {
        GameManager.instance.Revive(NewMoves, powerups);
        MainGameUIManager.ReceiveMoves(NewMoves, phase1Root.MovesPosition);
        AudioManager.UnPauseBGM();
    }

    private void OpenShopForMissingCoins()
    {
        UserDataManager.LevelLog.shop_scene_name = "relive";
        PopupManager.OpenShop(-1, Price.price - UserDataManager.Coin);
    }

    /// <summary>
    /// Three outcomes: no advertisement is allowed and the level ends at once, one is loaded and
    /// the level ends when it closes, or one is due but missing and the level ends with a blank
    /// event.
    /// </summary>
    private void GiveUp()
    {
        ReviveFailLog();
        if (!GameSDK_Utils.CanShowFullAd(true))
        {
            Flow.Run(End());
        }
        else if (DeviceBridge.GetOrDefault(AdSdk.IsFullAdLoaded))
        {
            // Set before the advertisement is requested, so another tap on decline cannot end the
            // level a second time.
            isFullAdOpen = true;
            FirebaseSdk.LogEvent("ad_fullscreen_impression", new() { ["ad_gamescene"] = "levelfail" });
            GameSDK_Utils.ShowFullAd_Safe(OnFullAdClose);
        }
        else
        {
            Flow.Run(End(missesAd: true));
        }
    }

    /// <summary>
    /// The error code does not matter here: the level ends however the advertisement closed.
    /// </summary>
    private void OnFullAdClose(int errorCode)
    {
        isFullAdOpen = false;
        Flow.Run(End());
    }

    /// <summary>The price of a revive and the boosters that it includes.</summary>
    public sealed class RevivePriceInfo
    {
        public int price { get; init; }
        /// <summary>
        /// Each ID must be a valid index into reviveItemSprite, or UpdateDisplay throws. The
        /// analytics names tolerate unknown IDs.
        /// </summary>
        public int[] itemID { get; init; } = [];
    }

    [ConfigFile(nameof(RevivePopupDisplayer))]
    private sealed class RevivePrices
    {
        public RevivePriceInfo[] revivePrice { get; init; } = [];
        public string[] reviveItemSprite { get; init; } = [];
    }
}
