using TimeZoneConverter;

namespace Gemvault.Testing;

/// <summary>
/// Finds time zones by names like "Europe/Berlin". On Windows .NET can't do so itself without culture data, which the game leaves out.
/// </summary>
public static class TimeZones
{
    public static TimeZoneInfo Find(string name) => TZConvert.GetTimeZoneInfo(name);
}
