using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

// What the header shows, and where it leads.
public sealed partial class HomeSceneUIManager
{
    private readonly HomeHeader gameTopArea = new();

    /// <summary>The header shows the player's picture, and so do the rankings.</summary>
    public static void UpdateAvatar()
    {
        Instance?.gameTopArea.Avatar.UpdateDisplay();
        Instance?.leaderboardManager.UpdateUserInfo();
    }

    /// <summary>Shows the coins that the player has, without those that are still flying to the counter.</summary>
    public static void UpdateCoinCount()
    {
        if (Instance is { } home)
            home.gameTopArea.Coins.Value = RewardCoinsDisplayer.ShownCoins;
    }

    public static void UpdateStarCount()
    {
        if (Instance is { } home)
            home.gameTopArea.Stars.Value = UserDataManager.Stars;
    }

    public static void UpdateLife() => Instance?.gameTopArea.Lives.UpdateLifeDisplay();

    public void BuyLife()
    {
        if (UserDataManager.FullLife || UserDataManager.InfiniteLife)
            PopupText(LocalizationUtil.GetTextTableString("Life_FullTip"));
        else
            OfferLives();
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
        if (GuideManager.IsGuiding && !PopupManager.IsOpen)
            GuideManager.Instance!.OverGuide(true);
    }

    private static void ShowPurchase(CommonReward[] rewards) =>
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.PurchaseComplete, rewards = rewards });

    private static void OfferLives()
    {
        (UserDataManager.LevelLog.buy_lifes_scene, UserDataManager.LevelLog.lives_get_scene) = ("home", "home");
        PopupManager.BuyLife(page => page.SetHomeTitle());
    }
}
