/*
 * Brings up pages that sell something, each from the state it needs: a date within a festival, a
 * level that has run out of moves, or a sample offer. The claims open an endless pack and buy from
 * it at once, so the film has what follows the purchase.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Shop;

namespace Gemvault.Gallery.Shows;

/// <summary>
/// The festivals' stalls, the offers below the revive popup, and the claims of the endless pack. The samples have the other pages of the
/// shop.
/// </summary>
public static class Selling
{
    [Each(0, 9)]
    public static void Festival(Driver driver, int index)
    {
        // The clock is set before anything loads, to one day after the start of the chosen
        // festival.
        driver.Clock.Set(DateTimeOffset.FromUnixTimeSeconds(Configs.Get<FestivalList>()[index].startTime).AddDays(1));
        driver.AttachKit();
        EventPlayer.LoadAtLevel(60);
        SampleHome.Open(driver);
        driver.Step(3);
        PopupManager.Show(ShopPages.Festival);
        driver.Seconds(4);
    }

    [Film(4, 100)]
    public static void BelowRevive(Driver driver)
    {
        driver.AttachKit();
        var player = LevelPlayer.Enter(driver, 22);
        BattlePassDataMgr.Instance.activityState = EBattlePassActivityState.InActivity;
        Player.UserDataManager.Instance.userData.coins = 9000;
        // Three losses, but only two continue: the third popup stays open for the film. The coins
        // above are there to pay for going on.
        for (int i = 0; i < 3; i++)
        {
            player.RunOut();
            driver.WaitFor("RevivePopup");
            driver.Seconds(1);
            if (i < 2)
                driver.Tap("RevivePopup_Keep_Button");
        }
    }

    [Film(12, 10)]
    public static void Claim(Driver driver)
    {
        Testing.Samples.Offers.Endless(driver);
        driver.Tap("Buy");
    }

    [Film(12, 10)]
    public static void WideClaim(Driver driver)
    {
        Testing.Samples.Offers.EndlessWide(driver);
        driver.Tap("Buy");
    }
}
