namespace Gemvault.Player;

/// <summary>An item count, and a period in which the item is unlimited.</summary>
public record struct ResourceWithTimestamp
{
    public int value;

    /// <summary>When the unlimited period was last extended; 0 when there is none.</summary>
    public long startTime;
    public long endTime;

    /// <summary>The unlimited period is running.</summary>
    public bool isInRange;

    /// <summary>
    /// Recomputes <see cref="isInRange"/> after loading. A period that starts in the future (clock set back) is dropped; one that is over
    /// is kept, because it may have time left when a wrong clock is right again.
    /// </summary>
    public void TimeInit()
    {
        long now = Stage.Current.Clock.Now;
        if (startTime >= now)
            startTime = endTime = 0;
        isInRange = now < endTime;
        // A hand-edited file may hold a huge end time; countdowns need a valid date.
        endTime = Math.Min(endTime, DateTimeOffset.MaxValue.ToUnixTimeSeconds());
    }

    public void AddCount(int count) => value += count;

    public void AddTime(int minutes)
    {
        startTime = Stage.Current.Clock.Now;
        endTime = Math.Max(startTime, endTime) + minutes * 60L;
        isInRange = true;
    }

    /// <summary>Ends an expired unlimited period and sets <paramref name="needSave"/>.</summary>
    public void TimeCheck(ref bool needSave)
    {
        if (!isInRange || endTime >= Stage.Current.Clock.Now)
            return;
        startTime = endTime = 0;
        isInRange = false;
        needSave = true;
    }
}
