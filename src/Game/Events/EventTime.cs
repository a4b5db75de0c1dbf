using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The time texts and date tests that all events share. Times are unix seconds.</summary>
public static class EventTime
{
    public static string FinishedText => LocalizationUtil.GetTextTableString("Event_Finish");

    private static Clock Clock => Stage.Current.Clock;

    /// <summary>
    /// Whether something that has begun lies so many days ahead that the clock was wrong then. Waiting for that date could take years.
    /// </summary>
    public static bool IsFromWrongClock(long begin, int days = 2) =>
        begin - Clock.Now > days * TimeSpan.SecondsPerDay && !UserDataManager.IsClockBehind;

    /// <summary>
    /// The same for seasons and purchases, on which two starts must agree: to a single one with a clock that is behind, all that the
    /// player has begun lately seems to be ahead.
    /// </summary>
    public static bool IsSurelyFromWrongClock(long begin, int days = 2) =>
        IsFromWrongClock(begin, days) && !UserDataManager.HasClockGoneBack;

    /// <summary>The time left until an end, and from then on <see cref="FinishedText"/>.</summary>
    public static string TextUntil(long end) =>
        end > Clock.Now ? MainClock.GetLeftTimeFormat(TimeSpan.FromSeconds(Math.Min(end - Clock.Now, int.MaxValue))) : FinishedText;

    /// <summary>Whether a time lies on an earlier local date, or was noted by a wrong clock.</summary>
    public static bool IsBeforeToday(long time) => Clock.ToLocal(time).Date < Clock.LocalNow.Date || IsFromWrongClock(time);

    public static int DaysSinceMonday(DayOfWeek day) => ((int)day + 6) % 7;

    public static bool IsToday(long time) => Clock.ToLocal(time).Date == Clock.LocalNow.Date;
}
