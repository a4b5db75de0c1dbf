namespace Gemvault.Testing.Samples;

/// <summary>The home screen of a player who takes part in everything at once.</summary>
public static class AllEvents
{
    /// <summary>Above the level at which the last event unlocks.</summary>
    public const int Level = 295;

    public static readonly DateTimeOffset ChristmasWeekend = new(2026, 12, 26, 12, 0, 0, TimeSpan.Zero);

    public static void Home(Driver driver)
    {
        driver.Clock.Set(ChristmasWeekend);
        driver.AttachKit();
        EventPlayer.LoadInAllEvents(Level);
        SampleHome.Open(driver);
        driver.Seconds(1);
    }
}
