namespace Gemvault.Engine;

/// <summary>
/// The device's date and time. It advances with the stage's steps; the window or a test corrects it with <see cref="Set"/>.
/// </summary>
public sealed class DeviceClock(DateTimeOffset? start = null, TimeZoneInfo? zone = null)
{
    public DateTimeOffset UtcNow { get; private set; } = start ?? new DateTimeOffset(2030, 3, 4, 12, 0, 0, TimeSpan.Zero);
    public TimeZoneInfo Zone { get; } = zone ?? TimeZoneInfo.Utc;

    public void Set(DateTimeOffset time) => UtcNow = time;

    public void Skip(TimeSpan time) => UtcNow += time;

    internal void Advance(double seconds) => UtcNow += TimeSpan.FromSeconds(seconds);
}
