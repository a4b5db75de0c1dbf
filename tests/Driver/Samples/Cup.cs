/*
 * Opens the cup event's popups with the player at a chosen place, during the event or after it.
 * Open fixes all scores and moves the clock before it loads the home screen.
 */
using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the cup event.</summary>
public static class Cup
{
    public static void Invitation(Driver driver) => Open(driver, place: 50, isOver: false, TrophyHuntPages.Invitation);

    public static void Running(Driver driver) => Open(driver, place: 23, isOver: false);

    public static void Won(Driver driver) => Open(driver, place: 2, isOver: true);

    public static void Lost(Driver driver) => Open(driver, place: 31, isOver: true);

    public static void Prize(Driver driver)
    {
        Won(driver);
        driver.Tap("Common_Claim_Button");
        driver.Seconds(2.5f);
    }

    private static void Open(Driver driver, int place, bool isOver, string page = TrophyHuntPages.Ranking)
    {
        EventPlayer.LoadAtLevel(40);
        EventPlayer.RecordWin();
        var run = TrophyHuntDataMgr.Instance.eventData;
        foreach (var (index, robot) in run.robotInfos.Index())
        {
            robot.winCupCount = 150 - 3 * index;
            robot.nextChangeTime = long.MaxValue;
        }
        // Always one cup more than the robot at index place - 1, so there are no ties. Place 23
        // gives 154 - 69 = 85: index 21 has 87, index 22 has 84, and 22 robots are ahead.
        run.cupCount = 154 - 3 * place;
        driver.Clock.Skip(TimeSpan.FromDays(isOver ? 5 : 1.1));
        SampleHome.Open(driver);
        PopupManager.Show(page);
        driver.Seconds(1);
    }
}
