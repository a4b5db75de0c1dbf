namespace Gemvault.Foundation;

/// <summary>The records of assets/config, each read once and never changed.</summary>
public sealed class Configs
{
    private readonly Dictionary<(Type Type, string Name), object> records = [];

    /// <summary>The record in the file of its own name, or of another one. Without a file it has its defaults.</summary>
    public static T Get<T>(string? name = null) where T : class, new()
    {
        var records = Stage.Current.Get<Configs>().records;
        var key = (typeof(T), name ?? typeof(T).Name);
        if (records.TryGetValue(key, out var known)) return (T)known;
        string? text = Stage.Current.Platform.Assets.ReadText($"config/{key.Item2}.json");
        var record = text is null ? new T() : Json.Read<T>(text);
        records[key] = record;
        return record;
    }

    /// <summary>Puts a record in the place of the file's, for checks and tools.</summary>
    public static void Set<T>(T record, string? name = null) where T : class =>
        Stage.Current.Get<Configs>().records[(typeof(T), name ?? typeof(T).Name)] = record;
}
