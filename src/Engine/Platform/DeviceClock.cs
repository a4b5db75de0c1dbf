namespace Gemvault.Engine;

/// <summary>The device's own clock and calendar.</summary>
public abstract class DeviceClock
{
    public abstract DateTimeOffset UtcNow { get; }
    public virtual TimeZoneInfo Zone => TimeZoneInfo.Local;

    /// <summary>Called once a step, for clocks that only move with the stage.</summary>
    internal virtual void Advance(double seconds) { }
}

/// <summary>The real time of the machine.</summary>
public sealed class SystemClock : DeviceClock
{
    public override DateTimeOffset UtcNow => DateTimeOffset.UtcNow;
}

/// <summary>A clock that moves with the steps of its stage and can be set, for checks.</summary>
public sealed class ManualClock(DateTimeOffset? start = null, TimeZoneInfo? zone = null) : DeviceClock
{
    private DateTimeOffset now = start ?? new DateTimeOffset(2030, 3, 4, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset UtcNow => now;
    public override TimeZoneInfo Zone { get; } = zone ?? TimeZoneInfo.Utc;

    public void Set(DateTimeOffset time) => now = time;
    public void Skip(TimeSpan time) => now += time;
    internal override void Advance(double seconds) => now += TimeSpan.FromSeconds(seconds);
}
