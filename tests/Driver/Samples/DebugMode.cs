/*
 * Repeats screens of the game with debug mode on, so that their developer tools can be seen. Each
 * path calls SwitchOn before it loads a player, level or scene, since a screen may read the flag
 * while it is being built. Chapter, ChapterList, PassOffer and Cards borrow the samples of other
 * classes and add only the flag or a tap.
 */
using Gemvault.DeveloperTools;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Testing.Samples;

/// <summary>The screens that have developer tools, in debug mode.</summary>
public static class DebugMode
{
    public static void Home(Driver driver)
    {
        SwitchOn();
        EventPlayer.LoadAtLevel(12);
        // Placed after the player is loaded, so the load can't replace these resources, and before
        // the home screen that displays them.
        Player.UserDataManager.Instance.TestResourceCount();
        SampleHome.Open(driver);
        driver.Seconds(1);
        // Hands the overlay a second's worth of frames directly, one call per step, beyond those
        // that the driver has played.
        for (int frame = 0; frame < Stage.StepsPerSecond; frame++)
            driver.Stage.Find<DebugCanvasOverlay>()!.OnFrame(Stage.StepSeconds);
    }

    public static void Level(Driver driver)
    {
        SwitchOn();
        // Blocks until the level has been entered; the buttons pressed next belong to it.
        LevelPlayer.Enter(driver, 3).Wait();
        Press(driver, "Scores");
        Press(driver, "Tools");
    }

    public static void Start(Driver driver) => Open(driver, "StartPopup");

    public static void Build(Driver driver)
    {
        Home(driver);
        HomeSceneUIManager.EnterBuildView();
        driver.Seconds(1.5f);
    }

    public static void Chapter(Driver driver)
    {
        SwitchOn();
        Chapters.Scene(driver);
    }

    public static void ChapterList(Driver driver)
    {
        SwitchOn();
        Chapters.List(driver);
    }

    public static void Vibration(Driver driver) => Open(driver, DeveloperToolsPages.Vibration);

    public static void Ads(Driver driver) => Open(driver, DeveloperToolsPages.Advertisements);

    public static void PassOffer(Driver driver)
    {
        SwitchOn();
        Pass.Offer(driver);
    }

    public static void Cards(Driver driver)
    {
        SwitchOn();
        Album.Page(driver);
        Press(driver, "Debug");
    }

    public static void Deck(Driver driver)
    {
        Cards(driver);
        Events.CardCollectPageManager.ShowDeckViewPopup(1);
        driver.Seconds(1);
    }

    private static void SwitchOn() => GameSDKConfig.Instance.debugMode = true;

    private static void Open(Driver driver, string page)
    {
        Home(driver);
        PopupManager.Show(page);
        driver.Seconds(1);
    }

    private static void Press(Driver driver, string button)
    {
        driver.Tap(button);
        driver.Seconds(0.5f);
    }
}
