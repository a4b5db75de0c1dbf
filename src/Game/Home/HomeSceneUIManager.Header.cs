using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Home;

// The header's counters and buttons.
public sealed partial class HomeSceneUIManager
{
    private readonly HomeHeader gameTopArea = new();

    /// <summary>Refreshes the player's avatar in the header and in the rankings.</summary>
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

    /// <summary>Shows the rewards of a purchase.</summary>
    public void CloseCall(EProductKey key) => ShowPurchase(GameSDKConfig.Instance.GetProductInfoByKey(key).rewards);

    /// <summary>Shows the rewards of restored purchases.</summary>
    public void RestoreCompleteCall() => ShowPurchase(GameSDKConfig.Instance.GetAllRestoreRewards());

    /// <summary>Opens the profile popup, which ends the profile tutorial. If it fails to open, the tutorial is ended here.</summary>
    private static async Flow ShowProfile()
    {
        PopupManager.Show("ProfilePopup");
        await PopupManager.WhenIdle();
        if (GuideManager.IsGuiding && !PopupManager.IsOpen)
            GuideManager.Instance!.OverGuide(true);
    }

    private static void ShowPurchase(CommonReward[] rewards) =>
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.PurchaseComplete, rewards = rewards });

    private static void OfferLives()
    {
        UserDataManager.LevelLog.buy_lifes_scene = "home";
        UserDataManager.LevelLog.lives_get_scene = "home";
        PopupManager.BuyLife(page => page.SetHomeTitle());
    }
}
