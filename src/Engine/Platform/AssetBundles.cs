namespace Gemvault.Engine;

/// <summary>The bundles that are loaded on a stage. A bundle stays loaded across scenes until it is unloaded.</summary>
public sealed class AssetBundles
{
    private readonly List<AssetBundle> loaded = [];

    /// <summary>Raised so that the renderer can free the bundle's pictures.</summary>
    public event Action<AssetBundle>? Unloaded;

    public static AssetBundles Instance => Stage.Current.Get<AssetBundles>();

    /// <summary>In the order of loading.</summary>
    public IReadOnlyList<AssetBundle> Loaded => loaded;

    /// <summary>Loads a bundle from a file within the assets folder; null if the file is missing or holds no bundle.</summary>
    public AssetBundle? LoadFromFile(string path)
    {
        var assets = Stage.Current.Platform.Assets;
        return AssetBundle.IsInsideFolder(path) && assets.ReadText(path) is { } text ? LoadFromText(text) : null;
    }

    /// <summary>Loads a bundle from the content of its file; null if that is no bundle.</summary>
    public AssetBundle? LoadFromText(string text)
    {
        var bundle = AssetBundle.Read(text);
        if (bundle is not null)
            loaded.Add(bundle);
        return bundle;
    }

    internal void Unload(AssetBundle bundle)
    {
        if (loaded.Remove(bundle))
            Unloaded?.Invoke(bundle);
    }
}
