using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Shop;

namespace Gemvault.Home;

// The bar at the top of the home page: who the player is, and what he has.
public sealed partial class HomeSceneUIManager
{
    private const float HeaderMiddle = 56, AvatarSize = 134;

    private readonly AvatarDisplayer avatarDisplayer = new() { Zoom = AvatarSize / 240 };
    private readonly LifeDisplayer lifeIcon = new() { Position = InHeader(287) };
    private readonly Counter coinTrans = new("ui/coin", hasPlus: true) { Size = new(282, 72), Position = InHeader(568) };
    private readonly Counter hammerTrans = new("ui/star") { Size = new(176, 72), Position = InHeader(836) };
    private SimpleButton guideAvatar = null!;

    /// <summary>The header shows the player's picture, and so do the rankings.</summary>
    public static void UpdateAvatar()
    {
        Instance?.avatarDisplayer.UpdateDisplay();
        Instance?.leaderboardManager.UpdateUserInfo();
    }

    /// <summary>Shows the coins that the player has, without those that are still flying to the counter.</summary>
    public static void UpdateCoinCount()
    {
        if (Instance is { } home) home.coinTrans.Value = RewardCoinsDisplayer.ShownCoins;
    }

    public static void UpdateStarCount()
    {
        if (Instance is { } home) home.hammerTrans.Value = UserDataManager.Stars;
    }

    public static void UpdateLife() => Instance?.lifeIcon.UpdateLifeDisplay();

    public void BuyLife()
    {
        if (UserDataManager.FullLife || UserDataManager.InfiniteLife) PopupText(LocalizationUtil.GetTextTableString("Life_FullTip"));
        else OfferLives();
    }

    public void OnClickAvatar() => Flow.Run(ShowProfile());
    public void OnClickSetBtn() => PopupManager.Show("SettingPopup");

    public void OnClickCoinBtn()
    {
        UserDataManager.LevelLog.shop_scene_name = "homepage_coinsbar";
        PopupManager.OpenShop(closeCall: CloseCall);
    }

    /// <summary>Shows what was bought.</summary>
    public void CloseCall(EProductKey key) => ShowPurchase(GameSDKConfig.Instance.GetProductInfoByKey(key).rewards);

    /// <summary>Shows what was paid for earlier, and is granted only now.</summary>
    public void RestoreCompleteCall() => ShowPurchase(GameSDKConfig.Instance.GetAllRestoreRewards());

    /// <summary>The page ends the lesson that led here. Without the page nobody would.</summary>
    private static async Flow ShowProfile()
    {
        PopupManager.Show("ProfilePopup");
        await Flow.Until(() => !PopupManager.IsBusy);
        if (GuideManager.IsGuiding && !PopupManager.IsOpen) GuideManager.Instance!.OverGuide(true);
    }

    private static void ShowPurchase(CommonReward[] rewards) =>
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.PurchaseComplete, rewards = rewards });

    private static void OfferLives()
    {
        (UserDataManager.LevelLog.buy_lifes_scene, UserDataManager.LevelLog.lives_get_scene) = ("home", "home");
        PopupManager.BuyLife(page => page.SetHomeTitle());
    }

    private static Vector2 InHeader(float x) => new(x - Screen.Width / 2, -HeaderMiddle);

    private Node Header()
    {
        guideAvatar = new SimpleButton { Size = new(AvatarSize, AvatarSize), Position = new(87 - Screen.Width / 2, -78), clickEvent = OnClickAvatar, Children = { avatarDisplayer } };
        return new TopAreaMarginer
        {
            Anchor = new(0.5f, 1),
            Children =
            {
                new Sprite("ui/header_bar") { Pivot = new(0.5f, 1) },
                lifeIcon,
                ButtonOver(lifeIcon, BuyLife),
                coinTrans,
                ButtonOver(coinTrans, OnClickCoinBtn),
                hammerTrans,
                new IconButton("ui/icon_settings") { Size = new(88, 88), Position = InHeader(1003), clickEvent = OnClickSetBtn },
                guideAvatar,
            },
        };
    }

    private static SimpleButton ButtonOver(Node counter, Action click) =>
        new() { Size = counter.Size, Position = counter.Position, SimpleZoomIn = false, clickEvent = click };
}
