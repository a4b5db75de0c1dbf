using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The natural size of a picture in interface units, and its nine-slice borders if it has any.</summary>
public readonly record struct PictureInfo(Vector2 Size, Vector4? Corners);

/// <summary>The read-only files of the assets folder. Thread-safe, so that many stages can share one instance.</summary>
public sealed class Assets
{
    /// <summary>The borders of stretched pictures.</summary>
    private const string Slices = "art/ui/slices.json";

    private readonly string root;
    private readonly ConcurrentDictionary<string, PictureInfo?> pictures = new();
    private readonly ConcurrentDictionary<string, PuppetData?> puppets = new();
    private readonly ConcurrentDictionary<object, object?> shared = new();
    private readonly Lazy<IReadOnlyDictionary<string, Clip>> motions;
    private readonly Lazy<IReadOnlyDictionary<string, ParticleStyle>> particles;
    private readonly Dictionary<string, float[]> corners = [];

    public Assets(string root)
    {
        this.root = root;
        particles = new(() => new ParticleStyleReader(this).ReadAll());
        motions = new(() => ReadNeeded("animations/motions.json", text => PuppetData.Read(text, this).Clips));
        if (File.Exists(PathOf(Slices)))
            corners = ReadNeeded(Slices, Json.Read<Dictionary<string, float[]>>);
    }

    /// <summary>Opens the nearest assets folder at or above the program's folder, or else the current directory.</summary>
    public static Assets Open()
    {
        foreach (string start in new[] { AppContext.BaseDirectory, Environment.CurrentDirectory })
            for (var folder = new DirectoryInfo(start); folder is not null; folder = folder.Parent)
            {
                string path = Path.Combine(folder.FullName, "assets");
                if (File.Exists(Path.Combine(path, Slices)))
                    return new Assets(path);
            }
        throw new DirectoryNotFoundException($"The folder \"assets\" is missing beside the game, or has lost {Slices}.");
    }

    public string PathOf(string name) => Path.Combine(root, name);

    public string? ReadText(string name)
    {
        string path = PathOf(name);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    /// <summary>Reads a file that the game can't go on without.</summary>
    /// <exception cref="DamagedFileException">It is missing or damaged; the message names it.</exception>
    public T ReadNeeded<T>(string name, Func<string, T> parse)
    {
        string text = ReadText(name) ?? throw new DamagedFileException($"{name} does not exist.");
        try
        {
            return parse(text);
        }
        catch (Exception error)
        {
            throw new DamagedFileException($"{name} can't be read: {error.Message}", error);
        }
    }

    /// <summary>Computes something from the files once, for all stages. The result must not be changed.</summary>
    public T Cached<T>(object key, Func<T> compute) => (T)shared.GetOrAdd(key, static (_, compute) => compute(), compute)!;

    /// <summary>The sorted names of the files in a folder, without extensions.</summary>
    public IEnumerable<string> List(string folder) =>
        Directory.Exists(PathOf(folder))
            ? Directory.GetFiles(PathOf(folder)).Select(file => Path.GetFileNameWithoutExtension(file)).Order()
            : [];

    /// <summary>The size and borders of a picture, read without rendering it; null if it does not exist.</summary>
    public PictureInfo? Picture(string name) => pictures.GetOrAdd(name, static (name, assets) => assets.ReadPicture(name), this);

    /// <summary>The puppet data of a file in assets/animations; null if it does not exist.</summary>
    public PuppetData? Puppet(string name) => puppets.GetOrAdd(name, static (name, assets) => assets.ReadPuppet(name), this);

    /// <summary>The clips of the <see cref="Motion"/> presets.</summary>
    public IReadOnlyDictionary<string, Clip> Motions => motions.Value;

    public IReadOnlyDictionary<string, ParticleStyle> ParticleStyles => particles.Value;

    private PuppetData? ReadPuppet(string name) => ReadText($"animations/{name}.json") is { } text ? PuppetData.Read(text, this) : null;

    private PictureInfo? ReadPicture(string name)
    {
        string path = PathOf($"art/{name}.svg");
        if (!File.Exists(path))
            return null;
        using var reader = new StreamReader(path);
        Span<char> head = stackalloc char[600];
        string text = new(head[..reader.ReadBlock(head)]);
        // A damaged file counts as missing: the game goes on without the picture.
        string[] box = text.Split("viewBox=\"", 2) is [_, var rest] ? rest.Split('"')[0].Split(' ') : [];
        if (box is not [_, _, var right, var bottom] || !TryRead(right, out float width) || !TryRead(bottom, out float height))
            return null;
        Vector4? corner = name.StartsWith("ui/") && corners.TryGetValue(name[3..], out var c) ? new Vector4(c[0], c[1], c[2], c[3]) : null;
        return new PictureInfo(new Vector2(width, height), corner);

        static bool TryRead(string number, out float value) => float.TryParse(number, CultureInfo.InvariantCulture, out value);
    }
}
