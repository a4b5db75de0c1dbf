using System.Text.Json.Serialization;

namespace Gemvault.Player;

/// <summary>A timer with its start time and due time, in unix seconds.</summary>
public record struct TimePair
{
    public long startTime;
    public long updateTime;

    /// <summary>Whether the timer is due. Written to the save file, but never read from it.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.Never)]
    public readonly bool UpdateCheck => updateTime < Stage.Current.Clock.Now;

    public void ResetTime(long interval)
    {
        startTime = Stage.Current.Clock.Now;
        updateTime = startTime + interval;
    }
}
