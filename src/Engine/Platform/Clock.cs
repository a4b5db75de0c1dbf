namespace Gemvault.Engine;

/// <summary>The stage's time: scalable game time, unscaled time, the step count, and the device's date and time.</summary>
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

    /// <summary>The device's date and time in the player's time zone.</summary>
    public DateTime LocalNow => TimeZoneInfo.ConvertTime(device.UtcNow, device.Zone).DateTime;

    public DateOnly Today => DateOnly.FromDateTime(LocalNow);

    /// <summary>Converts unix seconds to local time, with the UTC offset that applied then. Out-of-range values are clamped.</summary>
    public DateTime ToLocal(long unixSeconds)
    {
        var first = DateTimeOffset.MinValue.ToUnixTimeSeconds();
        var last = DateTimeOffset.MaxValue.ToUnixTimeSeconds();
        return TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(Math.Clamp(unixSeconds, first, last)), device.Zone).DateTime;
    }

    /// <summary>Converts a local time to unix seconds. A time skipped by daylight saving moves one hour forward.</summary>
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
