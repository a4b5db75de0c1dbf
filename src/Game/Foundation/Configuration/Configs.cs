using System.Reflection;

namespace Gemvault.Foundation;

/// <summary>Reads and caches the files of assets/config, and stops the game with the name of one that is damaged.</summary>
/// <remarks>
/// A value can be valid JSON and still senseless, which shows only when the game uses it. So an exception also stops the game if a file
/// that it has read differs from the one it was built with. A changed file that works is left alone.
/// </remarks>
public sealed class Configs
{
    private readonly Dictionary<(Type Type, string? Name), object> records = [];
    private readonly HashSet<string> filesRead = [];

    public Configs() => Stage.Current.Log.ExceptionLogged += OnExceptionLogged;

    private static Configs Instance => Stage.Current.Get<Configs>();

    /// <summary>
    /// Returns the record of a file. A missing or damaged file, or an unknown member in it, stops the game.
    /// </summary>
    /// <param name="name">For a class with several files. By default its <see cref="ConfigFileAttribute"/>, or else its name.</param>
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

    /// <summary>Stops the game with a message, to which the names of the changed files are added.</summary>
    public static void StopGame(string reason)
    {
        if (Instance.ChangedFiles() is [_, ..] files)
            reason += $"\n\nChanged or damaged: {string.Join(", ", files)}";
        Stage.Current.Platform.Device.Abort(reason);
    }

    /// <summary>Stops the game if a changed file may have caused a problem.</summary>
    public static void StopIfFilesAreChanged(string problem)
    {
        if (Instance.ChangedFiles().Length > 0)
            StopGame($"Its installation may be damaged.\n\n{problem}");
    }

    private static void OnExceptionLogged(Exception error)
    {
        // A file of another folder, such as the texts.
        if (error is DamagedFileException)
            StopGame(Damaged(error.Message));
        else
            StopIfFilesAreChanged(error.Message);
    }

    private static string Damaged(string problem) => $"Its installation is damaged; please install it again.\n\n{problem}";

    private static T Read<T>(string? name)
        where T : class, new()
    {
        var attribute = typeof(T).GetCustomAttribute<ConfigFileAttribute>();
        name ??= attribute?.Name ?? typeof(T).Name;
        string file = $"config/{name}.json";
        Instance.filesRead.Add(file);
        if (TextOf(file) is not { } text)
        {
            Reject($"{file} does not exist.");
            return new T();
        }
        try
        {
            var record = Json.Read<T>(text);
            RejectUnknownMembers(text, typeof(T), name, attribute is { IsShared: true });
            return record;
        }
        catch (Exception error)
        {
            Reject($"{file} can't be read: {error.Message}");
            return new T();
        }
    }

    private static string? TextOf(string file)
    {
        var assets = Stage.Current.Platform.Assets;
        return assets.Cached(file, () => assets.ReadText(file));
    }

    private static string? TextAtBuild(string file)
    {
        if (typeof(Configs).Assembly.GetManifestResourceStream(file) is not { } stream)
            return null;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    private string[] ChangedFiles() => [.. filesRead.Where(file => TextOf(file) != TextAtBuild(file)).Order()];

    private static void Reject(string problem)
    {
        Stage.Current.Log.Error(problem);
        StopGame(Damaged(problem));
    }

    private static void RejectUnknownMembers(string text, Type type, string name, bool isShared)
    {
        foreach (string path in Stage.Current.Platform.Assets.Cached((type, name), () => UnknownMembers.Find(text, type, name)))
        {
            bool isSectionOfAnotherClass = isShared && path.LastIndexOf('.') == name.Length;
            if (!isSectionOfAnotherClass)
                Reject($"config/{name}.json has a member that {type.Name} lacks: {path}");
        }
    }
}
