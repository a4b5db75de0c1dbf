using System.Text.Json;
using System.Text.RegularExpressions;

namespace Gemvault.Engine;

/// <summary>A list of pictures and animations that are loaded and freed together; see assets/AssetBundles/README.md.</summary>
public sealed partial class AssetBundle
{
    public string name = "";

    /// <summary>How the names of its pictures begin.</summary>
    public string[] pictures = [];

    /// <summary>The picture or animation file of each asset name.</summary>
    public Dictionary<string, string> assets = [];

    /// <summary>Parses a bundle's file without loading it; null if it is damaged or names a file outside the assets.</summary>
    public static AssetBundle? Read(string text)
    {
        try
        {
            var bundle = Json.Read<AssetBundle>(text);
            return bundle.IsValid() ? bundle : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>True for a relative path of plain names, which can't lead out of the folder that it is joined to.</summary>
    public static bool IsInsideFolder(string? path) => path is not null && PlainPath().IsMatch(path);

    /// <summary>The file of an asset, for a <see cref="Sprite"/> or <see cref="Puppet"/>; null if it is missing or unloaded.</summary>
    public string? LoadAsset(string assetName) => AssetBundles.Instance.Loaded.Contains(this) ? assets.GetValueOrDefault(assetName) : null;

    public bool Owns(string picture) => pictures.Any(start => picture.StartsWith(start, StringComparison.Ordinal));

    /// <summary>Unloads it and frees its pictures.</summary>
    public void Unload() => AssetBundles.Instance.Unload(this);

    private bool IsValid() => pictures.Concat(assets.Values).Append(name).All(IsInsideFolder);

    [GeneratedRegex(@"\A[A-Za-z0-9_][A-Za-z0-9_.-]*(/[A-Za-z0-9_][A-Za-z0-9_.-]*)*\z")]
    private static partial Regex PlainPath();
}
