/*
 * Brings the weekly league or the kart race to the point just before something moves, then
 * triggers it by a tap, a refresh, a page or a flow. The scenes write straight into the events'
 * shared data managers, so the sample that prepares an event runs first and the page that is to
 * show the change is opened or refreshed last.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Testing.Samples;

namespace Gemvault.Gallery.Shows;

/// <summary>What moves in the weekly league and the kart race.</summary>
public static class Contests
{
    [Film(12, 16)]
    public static void WeekClaimed(Driver driver)
    {
        Weekly.Won(driver);
        driver.Tap("Common_Claim_Button");
    }

    [Film(6, 8)]
    public static void PodiumReached(Driver driver)
    {
        Weekly.Running(driver);
        for (int win = 0; win < 20; win++)
            EventPlayer.RecordWin();
        // The twenty wins are recorded while the page is already open, so it is told to read the
        // ranking again.
        driver.Find<WeeklyLeaderMainUI>()!.RefreshWeeklyRankData();
    }

    /// <summary>Coming home from a won level, while a prize of the weekly league lights up its tab.</summary>
    [Film(6, 18)]
    public static void RaceToken(Driver driver)
    {
        Race.Running(driver);
        driver.Await(PopupManager.BackToHome());
        var week = WeeklyLeaderDataMgr.Instance.eventData.curWeeklyData;
        week.creditPoints = 900;
        // The week ends at the present moment of the stage's clock. GetLeftTimeStr is then called
        // for its effect on the event and its text is dropped, and this happens before the home
        // screen opens.
        week.endTime = driver.Stage.Clock.Now;
        WeeklyLeaderDataMgr.Instance.GetLeftTimeStr();
        SampleHome.Open(driver);
        driver.Seconds(0.5f);
        Flow.Run(driver.Find<KartRaceHomeDisplayer>()!.CollectFlashTween(default));
    }

    [Film(6, 16)]
    public static void LineCrossed(Driver driver)
    {
        Race.Running(driver);
        driver.Await(PopupManager.BackToHome());
        for (int win = 0; win < 4; win++)
            EventPlayer.RecordWin();
        // The robot at index 2 gets 12 wins before the track opens, against the 4 just recorded
        // for the player.
        KartRaceDataMgr.Instance.eventData.robotInfos[2].curWinLevelCount = 12;
        PopupManager.Show(KartRacePages.Track);
        driver.Seconds(0.15f);
    }

    [Film(12, 10)]
    public static void RaceChest(Driver driver)
    {
        Race.Won(driver);
        driver.Tap("Common_Claim_Button");
    }

    [Film(12, 9)]
    public static void RacePrizeFlies(Driver driver)
    {
        Race.Prize(driver);
        driver.Tap(Vector2.Zero);
    }
}
