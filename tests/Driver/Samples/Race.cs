/*
 * Shows the kart race at chosen standings. Open loads a player and records a win, lets Drive start
 * a race if any wins are given, and then opens home and the page. Drive writes the standings into
 * the shared KartRaceDataMgr. TimeUp and Prize go on from a finished scene.
 */
using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the kart race.</summary>
public static class Race
{
    public static void Invitation(Driver driver) => Open(driver, KartRacePages.Invitation);

    /// <summary>
    /// The first number is the player's wins, here 11; the others go to the robots in their order.
    /// </summary>
    public static void Rules(Driver driver) => Open(driver, KartRacePages.Invitation, 11, 15, 8, 5, 2);

    public static void Running(Driver driver) => Open(driver, KartRacePages.Track, 11, 15, 8, 5, 2);

    public static void Won(Driver driver) => Open(driver, KartRacePages.Track, 15, 12, 15, 0, 14);

    public static void First(Driver driver) => Open(driver, KartRacePages.Track, 15, 12, 9, 0, 14);

    public static void Fourth(Driver driver) => Open(driver, KartRacePages.Track, 15, 15, 15, 15, 9);

    public static void TimeUp(Driver driver)
    {
        Running(driver);
        driver.Clock.Skip(TimeSpan.FromDays(3));
        driver.Seconds(1.1f);
    }

    public static void Prize(Driver driver)
    {
        Won(driver);
        driver.Tap("Common_Claim_Button");
        driver.Seconds(2.5f);
    }

    public static void Waiting(Driver driver) => Open(driver, "StartPopup");

    public static void Strip(Driver driver) => Open(driver, "StartPopup", 11, 13, 8, 5, 2);

    /// <summary>Opens a page during a race with the wins of the player and the robots, or without them before a race.</summary>
    private static void Open(Driver driver, string page, params int[] wins)
    {
        EventPlayer.LoadAtLevel(45);
        EventPlayer.RecordWin();
        // An empty list doesn't match, so no race is started.
        if (wins is [var own, .. var others])
            Drive(own, others);
        SampleHome.Open(driver);
        PopupManager.Show(page);
        driver.Seconds(1.8f);
    }

    private static void Drive(int playerWins, int[] robotWins)
    {
        var race = KartRaceDataMgr.Instance;
        race.StartEvent();
        // Zip stops at the shorter list, so a robot without a number keeps what StartEvent gave
        // it.
        foreach (var (robot, wins) in race.eventData.robotInfos.Zip(robotWins))
            robot.curWinLevelCount = wins;
        race.TickRefreshData();
        // The last win is recorded like a real one: for 11, the count is set to 10 before
        // RecordWin.
        race.eventData.winLevelCount = playerWins - 1;
        EventPlayer.RecordWin();
    }
}
