/*
 * Sets up the champions league before, during and after a season. Qualify makes the player
 * eligible and Enter starts a season with fixed scores; both change the data before the home
 * screen is loaded. ShowButtons then runs the home screen's start check, which SampleHome.Open
 * leaves out. The ranking pages skip that check and open their popup directly.
 */
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.LevelDrawing;
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the champions league.</summary>
public static class Champions
{
    private static ChampionsLeagueDataMgr League => ChampionsLeagueDataMgr.Instance;

    public static void Unlocked(Driver driver)
    {
        Qualify(driver);
        SampleHome.Open(driver);
        ShowButtons(driver);
    }

    /// <summary>
    /// Qualify has already built all areas, so this page appears because it is opened by its id,
    /// not because areas are missing.
    /// </summary>
    public static void AreasFirst(Driver driver) => OpenUnlocked(driver, ChampionsLeaguePages.AreasFirst);

    public static void Entry(Driver driver) => OpenUnlocked(driver, ChampionsLeaguePages.Entry);

    public static void TooLate(Driver driver)
    {
        Unlocked(driver);
        League.ShowChampOverTip();
        driver.Seconds(1);
    }

    public static void Season(Driver driver)
    {
        Enter(driver, place: 14, isOver: false);
        ShowButtons(driver);
    }

    public static void SeasonOver(Driver driver)
    {
        Enter(driver, place: 2, isOver: true);
        ShowButtons(driver);
    }

    public static void Running(Driver driver) => OpenRanking(driver, place: 14, isOver: false);

    public static void Won(Driver driver) => OpenRanking(driver, place: 2, isOver: true);

    public static void Prize(Driver driver)
    {
        Won(driver);
        driver.Tap("Common_Claim_Button");
        driver.Seconds(2);
    }

    public static void Lost(Driver driver) => OpenRanking(driver, place: 12, isOver: true);

    private static void Qualify(Driver driver)
    {
        EventPlayer.LoadAtLevel(LevelPlan.LastLevel + 1);
        EventPlayer.BuildAllAreas();
        UserDataManager.totBuildStage = 15;
        League.eventData.nextChampId = 7;
        League.eventData.nextRequestLevelId = LevelPlan.LastLevel;
        League.eventData.nextChampEndTime = driver.Clock.UtcNow.AddDays(9.3).ToUnixTimeSeconds();
        League.CheckNeedUnlockChamp();
    }

    private static void ShowButtons(Driver driver)
    {
        // Needs a loaded home screen, since HomeSceneUIManager.Instance is used without a null
        // check.
        Flow.Run(HomeSceneUIManager.Instance!.HomeSceneUIStartCheck());
        driver.Seconds(1);
    }

    private static void OpenUnlocked(Driver driver, string page)
    {
        Unlocked(driver);
        PopupManager.Show(page);
        driver.Seconds(1);
    }

    private static void Enter(Driver driver, int place, bool isOver)
    {
        Qualify(driver);
        League.StartNewChampionsLeague();
        foreach (var (index, robot) in League.AllRobotInfo.Index())
        {
            robot.winPropCount = 120 - 6 * index;
            robot.nextChangeTime = long.MaxValue;
        }
        // Puts the player halfway between two robots, so no tie can blur the place. For place 14
        // this is 129 - 84 = 45: the robot at index 12 has 48, the one at index 13 has 42, and 13
        // robots are ahead.
        League.eventData.champPropCount = 129 - 6 * place;
        League.SortChampionRank();
        // Qualify set the end 9.3 days ahead, so ten days pass it by 0.7 days. Zero days leave the
        // season running.
        driver.Clock.Skip(TimeSpan.FromDays(isOver ? 10 : 0));
        SampleHome.Open(driver);
    }

    private static void OpenRanking(Driver driver, int place, bool isOver)
    {
        Enter(driver, place, isOver);
        PopupManager.Show(ChampionsLeaguePages.Ranking);
        driver.Seconds(1);
    }
}
