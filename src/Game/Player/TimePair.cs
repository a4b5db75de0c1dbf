using System.Text.Json.Serialization;

namespace Gemvault.Player;

/// <summary>A timer: when it was started, and when it falls due.</summary>
public record struct TimePair
{
    public long startTime,
        updateTime;

    /// <summary>It is due. Stands in the save file for others to read.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.Never)]
    public readonly bool UpdateCheck => updateTime < Stage.Current.Clock.Now;

    public void ResetTime(long interval)
    {
        startTime = Stage.Current.Clock.Now;
        updateTime = startTime + interval;
    }
}
