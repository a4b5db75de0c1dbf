using Gemvault.Events;
using Gemvault.Home;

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
        HomeSceneUIManager.Instance!.Children.Add(flight);
        Flow.Run(flight.CollectFlashTween(default));
    }

    private static void WinRound(Driver driver)
    {
        Testing.Samples.Champions.Season(driver);
        EventPlayer.RecordWin(multiplier: 3, isDoubled: true);
    }
}
