using System.Reflection;

namespace Gemvault.Foundation;

/// <summary>Reads and caches the files of assets/config.</summary>
public sealed class Configs
{
    private readonly Dictionary<(Type Type, string? Name), object> records = [];

    private static Configs Instance => Stage.Current.Get<Configs>();

    /// <summary>
    /// Returns the record of a file. A missing or damaged file gives the defaults and stops the game; an unknown member logs an error.
    /// </summary>
    /// <param name="name">For a class with several files. By default the class's <see cref="ConfigFileAttribute"/>, or else its name.</param>
    public static T Get<T>(string? name = null)
        where T : class, new()
    {
        var configs = Instance;
        if (configs.records.TryGetValue((typeof(T), name), out var cached))
            return (T)cached;
        var record = Read<T>(name);
        configs.records[(typeof(T), name)] = record;
        return record;
    }

    /// <summary>Overrides what <see cref="Get"/> returns, for tests and tools.</summary>
    public static void Set<T>(T record, string? name = null)
        where T : class => Instance.records[(typeof(T), name)] = record;

    private static T Read<T>(string? name)
        where T : class, new()
    {
        var assets = Stage.Current.Platform.Assets;
        var attribute = typeof(T).GetCustomAttribute<ConfigFileAttribute>();
        name ??= attribute?.Name ?? typeof(T).Name;
        string file = $"config/{name}.json";
        if (assets.Cached(file, () => assets.ReadText(file)) is not { } text)
        {
            Reject($"{file} does not exist.");
            return new T();
        }
        try
        {
            var record = Json.Read<T>(text);
            LogUnknownMembers(text, typeof(T), name, attribute is { IsShared: true });
            return record;
        }
        catch (Exception error)
        {
            Reject($"{file} can't be read: {error.Message}");
            return new T();
        }
    }

    private static void Reject(string problem)
    {
        Stage.Current.Log.Error(problem);
        Stage.Current.Platform.Device.Abort($"Its installation is damaged; please install it again.\n\n{problem}");
    }

    private static void LogUnknownMembers(string text, Type type, string name, bool isShared)
    {
        foreach (string path in Stage.Current.Platform.Assets.Cached((type, name), () => UnknownMembers.Find(text, type, name)))
        {
            bool isSectionOfAnotherClass = isShared && path.LastIndexOf('.') == name.Length;
            if (!isSectionOfAnotherClass)
                Stage.Current.Log.Error($"config/{name}.json has a member that {type.Name} lacks: {path}");
        }
    }
}
