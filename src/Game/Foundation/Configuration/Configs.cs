using System.Text.Json;

namespace Gemvault.Foundation;

/// <summary>The records of assets/config, each read once and never changed.</summary>
public sealed class Configs
{
    private readonly Dictionary<(Type Type, string Name), object> records = [];

    /// <summary>The record in the file of its own name, or of another one. Without a file that can be read it has its defaults.</summary>
    public static T Get<T>(string? name = null)
        where T : class, new()
    {
        var records = Stage.Current.Get<Configs>().records;
        var key = (typeof(T), name ?? typeof(T).Name);
        if (records.TryGetValue(key, out var known))
            return (T)known;
        var record = Read<T>($"config/{key.Item2}.json");
        records[key] = record;
        return record;
    }

    /// <summary>Puts a record in the place of the file's, for checks and tools.</summary>
    public static void Set<T>(T record, string? name = null)
        where T : class => Stage.Current.Get<Configs>().records[(typeof(T), name ?? typeof(T).Name)] = record;

    private static T Read<T>(string file)
        where T : class, new()
    {
        var stage = Stage.Current;
        if (stage.Platform.Assets.ReadText(file) is not { } text)
            return new T();
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException error)
        {
            stage.Log.Error($"{file} can't be read: {error.Message}");
            return new T();
        }
    }
}
