/*
 * Shows the weekly league with the player at a chosen place. Prepare writes fixed points for the
 * robots and the player into the current week; Open then skips some days and turns to the ranking
 * page. Climb and Strip use Prepare without the skip.
 */
using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the weekly league.</summary>
public static class Weekly
{
    public static void Running(Driver driver) => Open(driver, place: 5, days: 3.1);

    public static void Won(Driver driver) => Open(driver, place: 2, days: 7);

    public static void Lost(Driver driver) => Open(driver, place: 4, days: 7);

    public static void Rules(Driver driver)
    {
        Running(driver);
        driver.Tap("Info");
        driver.Seconds(1.5f);
    }

    public static void Strip(Driver driver)
    {
        Prepare(place: 5);
        SampleHome.Open(driver);
        var strip = new WeeklyLeaderBottomCom { Anchor = new(0.5f, 0) };
        var page = new PopupPage { IsActive = false, Children = { strip } };
        PopupManager.Instance!.Children.Add(page);
        driver.Await(PopupManager.ShowPageAsync(page));
        strip.ShowMe();
        driver.Seconds(0.5f);
    }

    /// <summary>The start of a climb from place 10 to place 5.</summary>
    public static void Climb(Driver driver)
    {
        Prepare(place: 10);
        // At one point a win, the 9 points of place 10 grow to 34, the score that Prepare gives to
        // place 5.
        for (int win = 0; win < 25; win++)
            EventPlayer.RecordWin();
        Ranking.TurnToPage(driver);
    }

    /// <summary>Unlocks the league with robots that stand still, five points apart.</summary>
    private static void Prepare(int place)
    {
        EventPlayer.LoadAtLevel(37);
        EventPlayer.RecordWin();
        var week = WeeklyLeaderDataMgr.Instance.eventData.curWeeklyData;
        foreach (var (index, robot) in week.robotInfos.Index())
        {
            // Index 0 gets 52 points, index 3 gets 37 and index 4 gets 32.
            robot.creditPoints = 52 - 5 * index;
            robot.firstChangeOffsetTime = int.MaxValue;
        }
        // Falls between two robots, so there is no tie: place 5 gives 34, below 37 and above 32.
        // The rank is stale until RefreshRank has run.
        week.creditPoints = 59 - 5 * place;
        week.RefreshRank();
    }

    private static void Open(Driver driver, int place, double days)
    {
        Prepare(place);
        driver.Clock.Skip(TimeSpan.FromDays(days));
        Ranking.TurnToPage(driver);
    }
}
