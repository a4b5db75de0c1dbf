using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>The two halves of a local week in which offers run, in unix seconds. A week begins on Monday.</summary>
public static class OfferWeek
{
    /// <summary>Monday 06:00 to Friday 02:00.</summary>
    public static (long Start, long End) GetFirstPhase(DateTime day) => (At(day, days: 0, hour: 6), At(day, days: 4, hour: 2));

    /// <summary>Friday 06:00 to the next Monday 02:00.</summary>
    public static (long Start, long End) GetSecondPhase(DateTime day) => (At(day, days: 4, hour: 6), At(day, days: 7, hour: 2));

    private static long At(DateTime day, int days, int hour)
    {
        var monday = day.Date.AddDays(-EventTime.DaysSinceMonday(day.DayOfWeek));
        return Stage.Current.Clock.ToUnix(monday.AddDays(days).AddHours(hour));
    }
}
