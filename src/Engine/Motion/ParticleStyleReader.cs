using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Gemvault.Engine;

/// <summary>
/// Reads all files of assets/animations/particles into one table of styles. The README of assets/animations describes them.
/// </summary>
internal sealed class ParticleStyleReader(Assets assets)
{
    private const string Folder = "animations/particles";
    private const string BaseStyleKey = "like";

    private static readonly JsonSerializerOptions Options = new(Json.Options)
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    private readonly Dictionary<string, (string File, JsonObject Fields)> definitions = [];

    /// <exception cref="DamagedFileException">A file is damaged, a name is defined twice, a base style is missing, or a field is wrong.</exception>
    public Dictionary<string, ParticleStyle> ReadAll()
    {
        foreach (string name in assets.List(Folder))
            ReadFile($"{Folder}/{name}.json");
        return definitions.Keys.ToDictionary(name => name, ToStyle);
    }

    private void ReadFile(string file)
    {
        foreach (var style in assets.ReadNeeded(file, text => JsonElement.Parse(text, Json.Lenient)).EnumerateObject())
        {
            if (definitions.ContainsKey(style.Name))
                throw Error(style.Name, $"is defined again in {file}");
            definitions.Add(style.Name, (file, JsonObject.Create(style.Value)!));
        }
    }

    private ParticleStyle ToStyle(string name)
    {
        var fields = new JsonObject();
        foreach (var (key, value) in WithBaseStyles(name).SelectMany(style => definitions[style].Fields))
            if (key != BaseStyleKey)
                fields.TryAdd(key, value?.DeepClone());
        try
        {
            return fields.Deserialize<ParticleStyle>(Options)!;
        }
        catch (JsonException error)
        {
            throw Error(name, $"has a wrong field {error.Path}");
        }
    }

    /// <summary>The style itself, then its base style, then that one's base style, and so on.</summary>
    private List<string> WithBaseStyles(string name)
    {
        List<string> chain = [name];
        while (definitions[chain[^1]].Fields[BaseStyleKey]?.GetValue<string>() is { } baseStyle)
        {
            if (!definitions.ContainsKey(baseStyle))
                throw Error(chain[^1], $"is like \"{baseStyle}\", which does not exist");
            if (chain.Contains(baseStyle))
                throw Error(baseStyle, "is its own base style");
            chain.Add(baseStyle);
        }
        return chain;
    }

    private DamagedFileException Error(string style, string problem) =>
        new($"The particle style \"{style}\" of {definitions[style].File} {problem}.");
}
