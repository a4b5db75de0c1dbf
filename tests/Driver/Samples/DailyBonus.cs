using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Testing.Samples;

/// <summary>The page of the daily bonus.</summary>
public static class DailyBonus
{
    public static void Third(Driver driver) => Open(driver, day: 3);

    public static void Seventh(Driver driver) => Open(driver, day: 7);

    /// <summary>The moment of the click; film it to see the rewards leave their card.</summary>
    public static void Claim(Driver driver)
    {
        Seventh(driver);
        driver.Tap("Common_Claim_Button");
    }

    private static void Open(Driver driver, int day)
    {
        EventPlayer.LoadAtLevel(33);
        EventPlayer.RecordWin();
        DailyBonusDataMgr.Instance.eventData.signTimes = day - 1;
        SampleHome.Open(driver);
        PopupManager.Show(DailyBonusPages.Main);
        driver.Seconds(1);
    }
}
