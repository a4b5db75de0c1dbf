namespace Gemvault.Player;

/// <summary>A number of things, and a window of time in which they cost nothing.</summary>
public record struct ResourceWithTimestamp
{
    public int value;

    /// <summary>When the window was last extended, and when it ends; 0 when there is none.</summary>
    public long startTime,
        endTime;

    /// <summary>The window is open.</summary>
    public bool isInRange;

    /// <summary>Opens or closes the window after a start. One that began in the future is void: the clock was set back.</summary>
    public void TimeInit()
    {
        long now = Stage.Current.Clock.Now;
        isInRange = startTime < now && now < endTime;
        if (!isInRange)
            startTime = endTime = 0;
        // A file that was edited by hand may mean "for ever"; no counter of the time that is left can show more than the calendar holds.
        endTime = Math.Min(endTime, DateTimeOffset.MaxValue.ToUnixTimeSeconds());
    }

    public void AddCount(int count) => value += count;

    public void AddTime(int minutes)
    {
        long now = Stage.Current.Clock.Now;
        bool isOpen = isInRange && endTime >= now;
        startTime = now;
        endTime = (isOpen ? endTime : now) + minutes * 60L;
        isInRange = true;
    }

    /// <summary>Closes the window when its time is over, and says so by raising the flag.</summary>
    public void TimeCheck(ref bool needSave)
    {
        if (!isInRange || endTime >= Stage.Current.Clock.Now)
            return;
        startTime = endTime = 0;
        isInRange = false;
        needSave = true;
    }
}
