/*
 * Poses the popups that a player meets around a level, for the gallery to show. There are two
 * paths: AtHome loads the home scene and opens a page over it, while InLevel enters a running
 * level and opens the page there, or leaves that to its caller. Both call SetLevel before the page
 * opens, so that it finds the posed progress in the shared UserDataManager and GameManager. Poses
 * that need more than an open page go on from there with taps, rewards or waits.
 */
using Gemvault.App;
using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The popups before, in and after a level.</summary>
public static class LevelPages
{
    /// <summary>
    /// Pairs of piece id and count, used for the LevelTarget as well as the GameLevel record.
    /// InLevel relies on the count of 102 being 31.
    /// </summary>
    private static readonly int[][] goals =
    [
        [101, 16],
        [102, 31],
        [3, 20],
    ];

    public static void Start(Driver driver) =>
        AtHome(driver, 24, 0, "StartPopup", () => driver.Tap(driver.Find<StartPopupItemSelectButton>()!));

    public static void StartFirst(Driver driver) => AtHome(driver, 2, 0, "StartPopup");

    /// <summary>The boosters' tutorial.</summary>
    public static void StartTutorial(Driver driver) => AtHome(driver, 7, 0, "StartPopup");

    public static void StartHard(Driver driver) => AtHome(driver, 25, 1, "StartPopup");

    public static void StartSuperHard(Driver driver) =>
        AtHome(driver, 29, 2, "StartPopup", () => driver.Find<DoubleInfoDisplayer>()!.OnClickDoubleInfoBtn());

    /// <summary>A hard level while tokens are doubled.</summary>
    public static void StartDoubled(Driver driver) =>
        AtHome(
            driver,
            39,
            1,
            "StartPopup",
            () =>
            {
                UserDataManager.Instance.ObtainReward([new CommonReward(RewardType.doubleTokenTime, 30)], LogEventRewardItemGetSource.none);
                // The reward arrives while the popup is already open, so the displayer has to be
                // refreshed before it can show the doubling.
                driver.Find<DoubleInfoDisplayer>()!.RefreshData();
                driver.Seconds(1);
            }
        );

    public static void StartStreak(Driver driver) => AtHome(driver, 39, 2, "StartPopup");

    public static void StartBonus(Driver driver) => AtHome(driver, 28, 4, "StartPopup");

    public static void Streak(Driver driver) => AtHome(driver, 39, 0, "WinStreakHint");

    public static void StarHint(Driver driver) => AtHome(driver, 5, 0, "StarHint");

    public static void Revive(Driver driver) => InLevel(driver, "RevivePopup");

    /// <summary>The third revive includes boosters.</summary>
    public static void ReviveAgain(Driver driver)
    {
        UserDataManager.Instance.userData.coins = 9000;
        InLevel(driver, null);
        // Entering the level lies between the two assignments, so this one makes sure of 9000
        // coins whatever the entry did.
        UserDataManager.Instance.userData.coins = 9000;
        // InLevel installs its own three goals, so these four have to come after it or they would
        // be overwritten.
        GameManager.LevelTarget = new LevelTarget(
            [
                [101, 16],
                [102, 31],
                [3, 120],
                [1, 5],
            ],
            GameBoardManager.instance.pieceConfigSO
        );
        // Keep is tapped at i = 0 and i = 1, which uses up two revives. At i = 2 the popup stays
        // open, and that is the third one.
        for (int i = 0; i < 3; i++)
        {
            driver.Await(PopupManager.ShowPopPageAsync("RevivePopup"));
            driver.Seconds(1);
            if (i < 2)
                driver.Tap("RevivePopup_Keep_Button");
            driver.Seconds(1);
        }
    }

    public static void ReviveRefused(Driver driver)
    {
        // Level 40 also means a win streak of 40, because SetLevel writes the number to both.
        InLevel(driver, "RevivePopup", 40);
        driver.Press(Key.Back);
        driver.Seconds(1);
    }

    /// <summary>The level is won.</summary>
    [Film(20, 9)]
    public static void Won(Driver driver)
    {
        InLevel(driver, null, 2);
        // Both callbacks are empty, so nothing from here follows the celebration.
        MainGameUIManager.OnLevelSuccess(() => { }, () => { }, default);
    }

    /// <summary>The helper sighs when the moves are gone.</summary>
    [Film(12, 10)]
    public static void Sigh(Driver driver)
    {
        InLevel(driver, null);
        MainGameUIManager.SwitchExpression();
        driver.Seconds(1.5f);
        // Returns right after this second switch, with no wait, so the change it starts is still
        // ahead when the film begins.
        MainGameUIManager.SwitchExpression();
    }

    [Film(16, 8)]
    public static void SuccessFilm(Driver driver)
    {
        InLevel(driver, null, 24);
        // The coins are earned and saved before the popup opens, so it can count them in from its
        // first frame.
        UserDataManager.Instance.EarnCoin(85);
        UserDataManager.SaveRewards();
        driver.Await(PopupManager.ShowPopPageAsync("SuccessPopup"));
    }

    public static void Success(Driver driver)
    {
        SuccessFilm(driver);
        driver.Seconds(3.4f);
    }

    public static void SuccessLeague(Driver driver)
    {
        InLevel(driver, null, 40);
        UserDataManager.Instance.EarnCoin(85);
        EventPlayer.RecordWin();
        driver.Await(PopupManager.ShowPopPageAsync("SuccessPopup"));
        driver.Seconds(3.4f);
    }

    public static void SuccessStreak(Driver driver)
    {
        SuccessFilm(driver);
        // Moves the streak from 24 to 40 while the first popup is still up, so the next page opens
        // on the new number.
        SetLevel(40, 0);
        driver.Await(PopupManager.CloseCurrentPageAsync());
        driver.Await(PopupManager.ShowPopPageAsync("SuccessChampPopup"));
        driver.Seconds(3.4f);
    }

    public static void Retry(Driver driver) => InLevel(driver, "RetryPopup");

    public static void RetryStreak(Driver driver) => InLevel(driver, "RetryPopup", 40);

    public static void Quit(Driver driver) => InLevel(driver, "QuitPopup");

    /// <summary>
    /// Opens a page over the home scene. The optional action runs one second after the page has
    /// opened, and its result gets another second to settle.
    /// </summary>
    private static void AtHome(Driver driver, int level, int levelType, string page, Action? then = null)
    {
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        // Set ahead of loading, so that the home scene starts with this level. SetLevel writes it
        // again with the rest.
        UserDataManager.Instance.userData.nextLevel = level;
        driver.Stage.Scenes.Load("HomeScene");
        driver.Step(2);
        SetLevel(level, levelType);
        driver.Await(PopupManager.ShowPopPageAsync(page));
        driver.Seconds(1);
        then?.Invoke();
        driver.Seconds(1);
    }

    /// <summary>
    /// Enters level 8 whatever the level argument says: that number reaches just the stored
    /// progress, not the board.
    /// </summary>
    private static void InLevel(Driver driver, string? page, int level = 24)
    {
        LevelPlayer.Enter(driver, 8);
        driver.Until(() => driver.Stage.Scenes.ActiveName == GameScene.SceneName && GameManager.LevelProgress == LevelProgress.Playing);
        driver.Seconds(0.5f);
        SetLevel(level, 0);
        GameManager.LevelTarget = new LevelTarget(goals, GameBoardManager.instance.pieceConfigSO);
        MainGameUIManager.Instance.InitializeLevelTargetDisplay(GameManager.LevelTarget);
        // Poses goal 102 as met. The stored count and the display are changed separately, and the
        // display takes a difference: 31 - 31 = 0.
        GameManager.LevelTarget.TargetDic[102] = 0;
        MainGameUIManager.Instance.UpdateLevelTargetDisplay(102, -31);
        if (page is null)
            return;
        driver.Await(PopupManager.ShowPopPageAsync(page));
        driver.Seconds(2);
    }

    private static void SetLevel(int level, int levelType)
    {
        // One number serves as next level, current level and win streak, so AtHome with 39 poses a
        // streak of 39. userData.nextLevel holds the number and store.nextLevel the level's
        // record, and the two have to agree.
        var store = UserDataManager.Instance;
        store.userData.nextLevel = store.userData.winStreak = UserDataManager.CurrentLevelID = level;
        store.lastWinStreak = 1;
        store.nextLevel = new GameLevel
        {
            level = level,
            levelType = levelType,
            targetInfo = goals,
        };
    }
}
