/*
 * Shows the super rainbow at a chosen count of wins. GoHome loads a player at the unlock level,
 * records the wins and opens home. Open goes on to a page, while Tutorial and Unlock start the
 * event's own sequences on home.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The screens of the super rainbow.</summary>
public static class SuperRainbow
{
    public static void Counting(Driver driver) => Open(driver, wins: 7, SuperRainbowPages.Main);

    public static void Active(Driver driver) => Open(driver, wins: 10, SuperRainbowPages.Main);

    public static void Rules(Driver driver) => Open(driver, wins: 3, SuperRainbowPages.Rules);

    public static void Tutorial(Driver driver)
    {
        GoHome(driver, wins: 0);
        EventControlCenter.Get<SuperRainbowEvent>()!.ShowIconGuide();
        driver.Seconds(1);
    }

    public static void RulesTutorial(Driver driver)
    {
        Tutorial(driver);
        driver.Tap(driver.Find<SuperRainbowHomeDisplayer>()!);
        driver.Seconds(1);
    }

    public static void Unlock(Driver driver)
    {
        GoHome(driver, wins: 10);
        Flow.Run(EventControlCenter.Get<SuperRainbowEvent>()!.OnSceneStart(default));
        driver.Seconds(3);
    }

    private static void GoHome(Driver driver, int wins)
    {
        EventPlayer.LoadAtLevel(SuperRainbowDataMgr.UnlockLevel);
        // Runs wins + 1 times: wins: 7 records eight wins from UnlockLevel on, and wins: 0 still
        // records one.
        for (int i = 0; i <= wins; i++)
            EventPlayer.RecordWin();
        SampleHome.Open(driver);
    }

    private static void Open(Driver driver, int wins, string page)
    {
        GoHome(driver, wins);
        // This and the guide step come before Show, so that the page opens with the jump finished
        // and the step saved.
        SuperRainbowDataMgr.Instance.IconJumpFinished();
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.SuperRainbowGuide2, 0);
        PopupManager.Show(page);
        driver.Seconds(1.5f);
    }
}
