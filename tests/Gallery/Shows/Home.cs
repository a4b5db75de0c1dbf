/*
 * Shows the home screen in different states of the player's progress, and the ways into and out of
 * a level. Scenes reach it by one of two helpers. Open writes the player data and uses the home
 * sample, then lets a second pass, for screens that are at rest. Arrive loads the home scene
 * itself and takes a single step, so that what happens on arrival is still to come. Both write to
 * the shared user data, which has to be done before the screen is built from it.
 */
using Gemvault.App;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The home screen.</summary>
public static class Home
{
    public static void Screen(Driver driver) => Open(driver, 24);

    /// <summary>
    /// Five zeros stand for a player who has built nothing yet; without them Open would fill in its
    /// half-built default.
    /// </summary>
    public static void New(Driver driver) => Open(driver, 2, [0, 0, 0, 0, 0]);

    public static void Sea(Driver driver) => Visit(driver, 2);

    public static void Mountains(Driver driver) => Visit(driver, 3);

    public static void Snow(Driver driver) => Visit(driver, 4);

    public static void Areas(Driver driver) => Turn(driver, "Home_Areas_Tab");

    public static void Story(Driver driver) => Turn(driver, "Home_Story_Tab");

    public static void Ranking(Driver driver) => Turn(driver, "Home_Ranking_Tab");

    public static void Album(Driver driver) => Turn(driver, "Home_Cards_Tab");

    /// <summary>Coming home from a won level.</summary>
    [Film(8, 10)]
    public static void Won(Driver driver) =>
        Arrive(
            driver,
            8,
            player =>
            {
                // Set through the change callback, so the flag and the 95 coins are in the data
                // before the home scene loads and finds them.
                player.winFlag = true;
                player.newCoin = 95;
            }
        );

    /// <summary>Out of a level, through the clouds.</summary>
    [Film(16, 5)]
    public static void Leaving(Driver driver)
    {
        Boot.Start(driver.Stage);
        // The scene's name alone isn't enough, because the scene can be active before the level
        // can be played. Both conditions have to hold.
        driver.Until(() => driver.Stage.Scenes.ActiveName == GameScene.SceneName && GameManager.LevelProgress == LevelProgress.Playing);
        driver.Seconds(1);
        // The win is recorded before the scene is switched, so the home screen is built from the
        // new progress.
        UserDataManager.LevelSuccess(60);
        driver.Stage.Find<GameManager>()!.SwitchSceneBack();
    }

    /// <summary>Into a level.</summary>
    [Film(16, 7)]
    public static void Playing(Driver driver)
    {
        Arrive(driver, 5);
        driver.Seconds(2);
        // The button is a static member that is filled in once the home screen exists, hence the
        // two seconds after Arrive.
        driver.Tap(HomeSceneUIManager.LevelBtn!);
        driver.Seconds(1);
        driver.Tap("Common_Play_Button");
    }

    /// <summary>Turning to the album.</summary>
    [Film(8, 4)]
    public static void Turning(Driver driver)
    {
        Open(driver, 24);
        driver.Tap("Home_Cards_Tab");
    }

    /// <summary>The next level unlocks a prop.</summary>
    public static void NewProp(Driver driver)
    {
        Open(driver, 12);
        // The popup is opened directly and not by progress, so the level it is about is put in
        // place by hand first.
        UserDataManager.Instance.nextLevel = new() { level = 12 };
        driver.Await(PopupManager.ShowPopPageAsync("NewPropPopup"));
        driver.Seconds(1);
    }

    public static void ProfileTutorial(Driver driver)
    {
        Arrive(driver, 10);
        driver.Seconds(3);
    }

    private static void Visit(Driver driver, int area)
    {
        UserDataManager.Instance.InitCheck(false);
        // Open doesn't set the area, so it is written beforehand. This counts on the second
        // InitCheck(false), inside Open, leaving currentScene as it is.
        UserDataManager.Instance.userData.currentScene = area;
        Open(driver, 90, [3, 3, 3, 3, 2]);
        // Comes on top of the one second that Open has waited, so the area is seen after ten.
        driver.Seconds(9);
    }

    private static void Turn(Driver driver, string tab)
    {
        Open(driver, 24);
        driver.Tap(tab);
        driver.Seconds(1);
    }

    private static void Arrive(Driver driver, int level, Action<UserDataManager.UserData>? change = null)
    {
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        var player = UserDataManager.Instance.userData;
        player.nextLevel = level;
        // Gives stars that fit the level: level 8 has 6, level 5 has 3 and level 10 has 8. Levels
        // below 2 would give a negative number.
        player.stars = level - 2;
        // Runs after the defaults, so a caller can override them, and before the load, so the
        // scene sees the result.
        change?.Invoke(player);
        driver.Stage.Scenes.Load("HomeScene");
        driver.Step();
    }

    private static void Open(Driver driver, int level, int[]? stages = null)
    {
        var player = UserDataManager.Instance;
        player.InitCheck(false);
        player.userData.nextLevel = level;
        // Without stages of its own a scene gets 3, 3, 1, 3 and 0, a total of 10. Visit passes 3,
        // 3, 3, 3 and 2, a total of 14.
        player.userData.buildStage = stages ?? [3, 3, 1, 3, 0];
        player.userData.stars = 12;
        // The total is kept apart from the array and doesn't follow it, so it is summed again
        // whenever the array is replaced.
        UserDataManager.totBuildStage = player.userData.buildStage.Sum();
        SampleHome.Open(driver);
        driver.Seconds(1);
    }
}
