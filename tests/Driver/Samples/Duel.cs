/*
 * Shows the daily duel from the offer to its result, in the arena popup, in the strip of the start
 * popup and on the loading screen. Unlock only loads a player, so its pages still offer a duel;
 * Start also begins one and sets both scores. Search and Gift carry on from the offer, one after
 * the other, so a changed wait in Search shifts Gift as well.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the daily duel.</summary>
public static class Duel
{
    private static OneToOneDataMgr Model => OneToOneDataMgr.Instance;

    public static void Offer(Driver driver)
    {
        Unlock(driver);
        Show(driver, OneToOnePages.Arena);
    }

    public static void Search(Driver driver)
    {
        Offer(driver);
        driver.Tap("OneToOne_Start");
        driver.Seconds(0.5f);
    }

    public static void Gift(Driver driver)
    {
        Search(driver);
        driver.Seconds(4);
    }

    public static void Running(Driver driver)
    {
        Start(driver, lightning: 186);
        Show(driver, OneToOnePages.Arena);
    }

    public static void Won(Driver driver) => End(driver, lightning: 1186);

    public static void Lost(Driver driver) => End(driver, lightning: 412);

    public static void Rules(Driver driver)
    {
        Running(driver);
        Show(driver, OneToOnePages.Rules);
    }

    public static void StripOffer(Driver driver)
    {
        Unlock(driver);
        Show(driver, "StartPopup");
    }

    public static void Strip(Driver driver)
    {
        Start(driver, lightning: 86);
        UserDataManager.SetUserName("Granny Rose");
        Show(driver, "StartPopup");
    }

    public static void Loading(Driver driver)
    {
        Start(driver, lightning: 186);
        // Cleared before the loading screen is requested, so that it isn't treated as the first
        // one of this duel.
        OneToOneDataMgr.IsFirstShowLoad = false;
        driver.Await(PopupManager.ShowHomeLoading());
        driver.Seconds(1.2f);
    }

    private static void Unlock(Driver driver)
    {
        EventPlayer.LoadAtLevel(62);
        SampleHome.Open(driver);
    }

    private static void Start(Driver driver, int lightning)
    {
        Unlock(driver);
        Model.MakeRobotIconAndName();
        Model.StartEvent();
        Model.IsStartNewEvent = false;
        Model.eventData.lightningNum = lightning;
        Model.eventData.robotLightningNum = 126;
    }

    /// <summary>
    /// Won and Lost differ only in the player's lightning, 1186 or 412. Both are above the robot's
    /// 126 from Start, so that number alone doesn't settle the result.
    /// </summary>
    private static void End(Driver driver, int lightning)
    {
        Start(driver, lightning);
        UserDataManager.SetUserName("Granny Rose");
        driver.Clock.Skip(TimeSpan.FromDays(1));
        Show(driver, OneToOnePages.Arena);
    }

    private static void Show(Driver driver, string page)
    {
        // Overlap lets Rules lie over the arena that Running has left open.
        PopupManager.Show(page, overlap: true);
        driver.Seconds(1.6f);
    }
}
