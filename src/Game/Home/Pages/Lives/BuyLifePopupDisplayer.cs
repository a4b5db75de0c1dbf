using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>
/// Offers a refill of lives: for coins, for free, for a video or with a purchase. It closes itself when the lives have regenerated.
/// </summary>
public sealed partial class BuyLifePopupDisplayer : PopupPage, IUpdatePerSecond
{
    private const int Price = 900;
    private const float SpaceForOffers = 140;
    private static readonly Vector2 primaryButtonSize = new(800, 164);
    private static readonly Vector2 secondaryButtonSize = new(800, 130);

    private readonly PopupPanel panel = new();
    private readonly Node heart = new() { Size = new(800, 250) };
    private readonly LightText lifeCount = new(120, null, Hue.Red) { Y = 6, MaxWidth = 160 };
    private readonly Counter lifeTimer = new("ui/icon_clock") { Size = new(290, 80) };
    private readonly Note note = new("BuyLifePopup_Text", 36);
    private readonly TextButton freeBtn = new(Hue.Green, "Free") { Size = primaryButtonSize, Icon = "ui/icon_gift" };
    private readonly TextButton buyBtn = new(Hue.Green, "BuyLifePopup_Refill_Button") { Coins = Price, popup_module_name = "refill" };
    private readonly TextButton freeGreyBtn = new(Hue.Grey)
    {
        Size = secondaryButtonSize,
        Icon = "ui/icon_gift",
        IsTouchable = false,
    };
    private readonly BuyLifeBottomCom bottomCom = new() { Anchor = new(0.5f, 0), Y = 300 };
    private readonly RewardedVideoOffer video;
    private bool iscanBuyFree;

    public BuyLifePopupDisplayer()
    {
        var picture = new Sprite("ui/heart") { Children = { lifeCount } }.FitInto(250);
        picture.PlayMotion(Motion.Breathe, 3).Loop();
        heart.Children.Add([new Particles("twinkle") { UniformScale = 1.8f }, picture]);
        var adButton = new TextButton(Hue.Blue, "Common_Watch_Button")
        {
            Size = secondaryButtonSize,
            Icon = "ui/icon_video",
            clickEvent = OnClickADBtn,
        };
        freeBtn.clickEvent = OnClickFreeBtn;
        buyBtn.clickEvent = Buy_life;
        panel.Rows.Add([
            heart,
            new Row
            {
                Spacing = 24,
                Children =
                {
                    new Heading("BuyLifePopup_Next_Label") { MaxWidth = 0 },
                    lifeTimer,
                },
            },
            note,
            new Node(),
            freeBtn,
            buyBtn,
            freeGreyBtn,
            adButton,
        ]);
        video = new RewardedVideoOffer("lives", FillForVideo) { IsConsentEnough = false };
        new PeekingDog(panel).SetMood("worried");
        Children.Add([panel, bottomCom, video]);
    }

    private static int MissingLives => UserDataManager.MaxLife - UserDataManager.Life;

    public override void ShowMe()
    {
        popup_name = "popup_nomore_lives";
        panel.Ribbon.Title.Key = UserDataManager.Life > 0 ? "BuyLife_banner_home" : "BuyLifePopup_Title";
        MainClock.RegisterCUPS(this);
        base.ShowMe();
        bottomCom.ShowMe(UserDataManager.Life, Buy_lifeBundle);
        panel.Y = bottomCom.IsActive ? SpaceForOffers : 0;
        // A lifted panel has to be shorter, or the dog would reach beyond the screen.
        note.IsActive = !bottomCom.IsActive;
        heart.Height = bottomCom.IsActive ? 210 : 250;
        LogView();
    }

    public override async Flow HideMe()
    {
        MainClock.UnregisterCUPS(this);
        await base.HideMe();
    }

    /// <summary>Sets the title for the home screen, where the popup can be opened while lives are left.</summary>
    public void SetHomeTitle()
    {
        panel.Ribbon.Title.Key = "BuyLife_banner_home";
        popup_name = "popup_more_lives";
        UserDataManager.LevelLog.popup_name = popup_name;
    }

    public void Tick() => UpdateDisplay();

    public void UpdateDisplay()
    {
        lifeCount.Text = $"{UserDataManager.Life}";
        lifeTimer.Text.Text = MainClock.GetShotLeftTimeFormat(TimeTo(UserDataManager.LifeRegenTime));
        var cooldown = TimeTo(UserDataManager.LifeFreeCoolDownTime);
        iscanBuyFree = cooldown <= TimeSpan.Zero;
        freeBtn.IsActive = iscanBuyFree;
        freeGreyBtn.IsActive = !iscanBuyFree;
        // While the refill is free, the paid button is the secondary one.
        buyBtn.Hue = iscanBuyFree ? Hue.Blue : Hue.Green;
        buyBtn.Size = iscanBuyFree ? secondaryButtonSize : primaryButtonSize;
        freeGreyBtn.Text = cooldown.TotalHours > 1 ? MainClock.GetLeftTimeFormat(cooldown) : MainClock.GetShotLeftTimeFormat(cooldown);
    }

    /// <summary>Refills the lives for coins, or opens the shop when the player has too few.</summary>
    public void Buy_life()
    {
        LogClickBuy("coins_refill");
        int missingCoins = Price - UserDataManager.Coin;
        int lives = MissingLives;
        if (missingCoins > 0)
        {
            UserDataManager.LevelLog.shop_scene_name = "buy_lives";
            PopupManager.OpenShop(-1, missingCoins);
            return;
        }
        LogCoinUse(lives);
        LogLivesGet("coins_refill", lives);
        Refill(lives, BuyLifeCall);
    }

    /// <summary>Charges the coins and refills the lives, unless they have regenerated meanwhile.</summary>
    public static void BuyLifeCall()
    {
        if (!UserDataManager.FullLife)
            UserDataManager.BuyLife(Price);
    }

    public void OnClickFreeBtn()
    {
        if (!iscanBuyFree)
            return;
        LogClickBuy("free");
        int lives = MissingLives;
        LogLivesGet("free_refill", lives);
        Refill(lives, UserDataManager.AddLifeByFree);
    }

    public void OnClickADBtn() => video.Show();

    /// <summary>For the developers' pages.</summary>
    public void Watch_Ad_Test() => OnClickADBtn();

    /// <summary>Handles the purchase of one of the offers below the popup.</summary>
    public void Buy_lifeBundle(EProductKey key)
    {
        string? source = key switch
        {
            EProductKey.StarterBundle => "starter_refill",
            EProductKey.RefillLifeBundle => "refill_refill",
            _ => null,
        };
        if (source is not null)
            LogLivesGet(source, MissingLives);
        Close();
        UserDataManager.BuyLife(0);
        if (!HomeSceneUIManager.Exist)
            Flow.Run(PopupManager.ShowPopPageAsync("RetryPopup"));
        else if (key == EProductKey.RefillLifeBundle)
            HomeSceneUIManager.Instance!.CloseCall(key);
    }

    /// <summary>Closes the popup when the last life has regenerated.</summary>
    public void OnFullLife() => Flow.Run(CloseWhenOnTop());

    protected override void OnShown() => UserDataManager.onLifeFull += OnFullLife;

    protected override void OnHidden() => UserDataManager.onLifeFull -= OnFullLife;

    private static TimeSpan TimeTo(long time) => TimeSpan.FromSeconds(Math.Max(0, time - Stage.Current.Clock.Now));

    private static void Close() => Flow.Run(PopupManager.CloseCurrentPageAsync());

    /// <summary>Refills at once in a level, and on the home screen when the heart has reached the counter.</summary>
    private static void Refill(int lives, Action fill)
    {
        Close();
        if (!HomeSceneUIManager.Exist)
        {
            fill();
            return;
        }
        HomeSceneUIManager.UpdateCoinCount();
        PopupManager.ShowCommonRewardPopup(RewardParams(lives, Claim), jumpTo: true);

        void Claim()
        {
            fill();
            HomeSceneUIManager.UpdateCoinCount();
            HomeSceneUIManager.UpdateLife();
            Close();
        }
    }

    private static CommonRewardParams RewardParams(int lives, Action? claimAction) =>
        new()
        {
            type = RewardUIType.BuyLifeReward,
            rewards = CommonReward.SingleRewardArray(RewardType.life, lives),
            claimAction = claimAction,
        };

    private void FillForVideo()
    {
        // The lives returned during the video and the popup closed itself. Closing again would hit the page below.
        if (!IsShown)
            return;
        int lives = MissingLives;
        if (lives > 0)
            LogLivesGet("ad_buy", 1);
        Close();
        UserDataManager.AddLifeByAd();
        HomeSceneUIManager.UpdateLife();
        if (HomeSceneUIManager.Exist)
            PopupManager.ShowCommonRewardPopup(RewardParams(lives, null), jumpTo: true);
    }

    private async Flow CloseWhenOnTop()
    {
        await Flow.Until(() => !IsActive || (!PopupManager.IsBusy && IsOnTop));
        if (IsActive)
            Close();
    }
}
