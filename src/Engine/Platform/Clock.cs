namespace Gemvault.Engine;

/// <summary>The stage's time: game seconds that can run slower, real steps, and the calendar of the device.</summary>
public sealed class Clock(DeviceClock device)
{
    /// <summary>Game seconds since the start, slowed or halted by <see cref="Scale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the start, whatever the scale.</summary>
    public double UnscaledTime { get; private set; }

    /// <summary>Game seconds of the running step.</summary>
    public float Delta { get; private set; } = Stage.StepSeconds;

    public long Frame { get; private set; }
    public float Scale { get; set; } = 1;

    /// <summary>The device's time in unix seconds.</summary>
    public long Now => device.UtcNow.ToUnixTimeSeconds();

    /// <summary>The device's date and time of day where the player lives.</summary>
    public DateTime LocalNow => TimeZoneInfo.ConvertTime(device.UtcNow, device.Zone).DateTime;

    public DateOnly Today => DateOnly.FromDateTime(LocalNow);

    /// <summary>The local date and time of a moment, with the offset that held at that moment. What no calendar knows becomes its first or last day.</summary>
    public DateTime ToLocal(long unixSeconds)
    {
        var (first, last) = (DateTimeOffset.MinValue.ToUnixTimeSeconds(), DateTimeOffset.MaxValue.ToUnixTimeSeconds());
        return TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(Math.Clamp(unixSeconds, first, last)), device.Zone).DateTime;
    }

    /// <summary>The moment in unix seconds at which the player's calendar and clock show this time.</summary>
    public long ToUnix(DateTime local)
    {
        local = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);
        if (device.Zone.IsInvalidTime(local))
            local = local.AddHours(1);
        return new DateTimeOffset(local, device.Zone.GetUtcOffset(local)).ToUnixTimeSeconds();
    }

    internal void Advance()
    {
        Frame++;
        Delta = Stage.StepSeconds * Scale;
        Time += Delta;
        UnscaledTime += Stage.StepSeconds;
        device.Advance(Stage.StepSeconds);
    }
}
