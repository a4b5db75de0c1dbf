using System.Text.Json;

namespace Gemvault.Events;

/// <summary>One announced season in the kit's live-event status list. Its times are unix milliseconds.</summary>
public sealed class ChampionsRemoteData
{
    public string? name;

    /// <summary>0 for a card season, 1 for a champions season.</summary>
    public int eventType;
    public string? tag;
    public bool isEnable;
    public bool hasEffectiveTime;
    public long effectiveStartTime;
    public long effectiveEndTime;
    public List<metadataSub?>? metadata;

    /// <summary>Reads a status list. It comes from outside, so whatever can't be read is skipped with a warning.</summary>
    public static IEnumerable<ChampionsRemoteData> ReadList(string json) =>
        (TryRead<JsonElement[]>(json) ?? []).Select(item => TryRead<ChampionsRemoteData>(item.GetRawText())).OfType<ChampionsRemoteData>();

    /// <summary>The last metadata value with this key, or null.</summary>
    public string? Value(string key) => metadata?.LastOrDefault(pair => pair?.key == key)?.value;

    private static T? TryRead<T>(string json)
        where T : class
    {
        try
        {
            return Json.Read<T>(json);
        }
        catch (JsonException error)
        {
            Stage.Current.Log.Warning($"The event status can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>One entry of a season's metadata.</summary>
    public sealed record metadataSub(string? key, string? value);
}
