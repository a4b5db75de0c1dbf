/*
 * Sets up a state of the champions league and then starts the motion to be filmed. Crowns and
 * Overlay share WinRound, which records a win in the data without playing a level, while Round
 * plays a level to its end and goes home from its success popup.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Gallery.Shows;

/// <summary>The animations of the champions league.</summary>
public static class ChampionsMotion
{
    [Film(12, 10)]
    public static void Gate(Driver driver)
    {
        Testing.Samples.Champions.Entry(driver);
        driver.Tap("ChampionsLeagueEnterPopup_Enter_Button");
    }

    [Film(12, 14)]
    public static void Crowns(Driver driver)
    {
        WinRound(driver);
        Flow.Run(driver.Find<ChampionsLeagueHomeBtn>()!.CollectFlashTween(default));
    }

    [Film(12, 10)]
    public static void Overlay(Driver driver)
    {
        WinRound(driver);
        var flight = new ChampionsLeagueHomeFly();
        // The flight is added to the home screen's children before its tween starts, so that it is
        // part of the scene while it moves.
        HomeSceneUIManager.Instance!.Children.Add(flight);
        Flow.Run(flight.CollectFlashTween(default));
    }

    /// <summary>A round from the home screen to its win, and the crowns' way home.</summary>
    [Film(15, 30)]
    public static void Round(Driver driver)
    {
        // The champions league is made the one entry in the event order, so no other event in that
        // list competes for the way home.
        Configs.Get<EventOrder>().events = [EventType.ChampionsLeague];
        Testing.Samples.Champions.Season(driver);
        var level = LevelPlayer.Enter(driver, 2);
        level.Wait();
        level.Win(movesLeft: 0);
        driver.Until(() => EventPlayer.Top == "SuccessChampPopup");
        driver.Seconds(2);
        // The return is run as a flow on the stage: it waits 1.2 seconds and then goes back a
        // page.
        Flow.Run(Flow.OnStage(GoOn));

        static async Flow GoOn()
        {
            await Flow.Delay(1.2f);
            PopupManager.OnReturnPage();
        }
    }

    private static void WinRound(Driver driver)
    {
        Testing.Samples.Champions.Season(driver);
        EventPlayer.RecordWin(multiplier: 3, isDoubled: true);
    }
}
