/*
 * Brings the game to a shop or offer page that a test can look at. OpenShop and Open both start
 * with ComeHome, which sets the clock, attaches the kit unless told not to, loads a player and
 * opens home; they then show the page and let time pass. The state is kept in the game's
 * singletons, so changes to player or event data belong between ComeHome and the call that shows
 * the page. ShopWithPass builds its own player instead and leaves the clock alone.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Testing.Samples;

/// <summary>The shop and the pages of the offers.</summary>
public static class Offers
{
    private static readonly DateTimeOffset ChristmasWeekend = new(2026, 12, 26, 12, 0, 0, TimeSpan.Zero);

    public static void Shop(Driver driver) => OpenShop(driver, level: 12);

    public static void ShopWithoutPrices(Driver driver) => OpenShop(driver, level: 12, hasKit: false);

    public static void ShopAtChristmas(Driver driver) => OpenShop(driver, level: 120);

    public static void ShopEnd(Driver driver)
    {
        Shop(driver);
        driver.Tap("ShopPopup_More_Button");
        driver.Seconds(1.2f);
        // Progress 1 is the end of the scroll; the step after it lets the page take up the new
        // position.
        PopupManager.CurrentPage!.Find<Scroll>()!.Progress = 1;
        driver.Step();
    }

    public static void ShopWithPass(Driver driver)
    {
        driver.AttachKit();
        EventPlayer.LoadAtLevel(60);
        EventPlayer.RecordWin();
        SampleHome.Open(driver);
        driver.Step(3);
        PopupManager.OpenShop();
        driver.Seconds(1);
    }

    public static void Thanks(Driver driver) => Open(driver, ShopPages.Complete);

    public static void Failed(Driver driver) => Open(driver, ShopPages.Failed);

    public static void Starter(Driver driver) => Open(driver, ShopPages.Starter);

    public static void Weekend(Driver driver) => Open(driver, ShopPages.Weekend);

    public static void Festival(Driver driver) => Open(driver, ShopPages.Festival);

    public static void Endless(Driver driver) => Open(driver, ShopPages.Endless1);

    public static void EndlessWide(Driver driver)
    {
        ComeHome(driver, level: 120, days: 3);
        // Set after ComeHome has loaded the player and before Show, so that the page opens with
        // index 4.
        EndlessPackEvent.Instance!.eventData.curClaimIndex = 4;
        PopupManager.Show(ShopPages.Endless2);
        driver.Seconds(1.5f);
    }

    public static void BelowLives(Driver driver)
    {
        ComeHome(driver, level: 120);
        UserDataManager.Instance.PurchasedAny();
        BattlePassDataMgr.Instance.activityState = EBattlePassActivityState.InActivity;
        UserDataManager.Instance.userData.life.value = 0;
        UserDataManager.Instance.userData.lifeRegenTime.ResetTime(900);
        PopupManager.BuyLife();
        driver.Seconds(1);
    }

    private static void Open(Driver driver, string page)
    {
        ComeHome(driver, level: 120);
        PopupManager.Show(page);
        driver.Seconds(1.5f);
    }

    private static void OpenShop(Driver driver, int level, bool hasKit = true)
    {
        ComeHome(driver, level, hasKit: hasKit);
        PopupManager.OpenShop();
        driver.Seconds(1);
    }

    private static void ComeHome(Driver driver, int level, int days = 0, bool hasKit = true)
    {
        // The clock is set before the player is loaded, so that loading and opening home both
        // happen at the chosen time. With days: 3 that is three days after ChristmasWeekend, at
        // the same hour.
        driver.Clock.Set(ChristmasWeekend.AddDays(days));
        if (hasKit)
            driver.AttachKit();
        EventPlayer.LoadAtLevel(level);
        SampleHome.Open(driver);
        driver.Step(3);
    }
}
