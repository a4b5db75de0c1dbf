using Gemvault.Events;

namespace Gemvault.Gallery.Shows;

/// <summary>The motion of the live events. Their pages are in the driver's samples.</summary>
public static class Events
{
    /// <summary>The first cups of a run fly home, doubled, and bring the gift.</summary>
    [Film(18, 17)]
    public static void FirstCups(Driver driver)
    {
        EventPlayer.LoadAtLevel(40);
        EventPlayer.RecordWin();
        EventPlayer.RecordWin(multiplier: 3, isDoubled: true);
        SampleHome.Open(driver);
        Flow.Run(EventControlCenter.Instance!.EventStartCheck(true));
    }
}
