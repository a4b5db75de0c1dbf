namespace Gemvault.Restoration;

/// <summary>Loads an asset bundle by name from one of four sources. Await each load before starting the next.</summary>
public sealed partial class BuildAssetBundleManager
{
    /// <summary>The sources of a bundle.</summary>
    public enum LoadFrom
    {
        StreamingAsset,
        WebRequest,
        PlayAssetDelivery_InstallTime,
        PlayAssetDelivery_FastFollow,
    }

    /// <summary>The source of a pack that is either installed with the game or delivered afterwards.</summary>
    public static LoadFrom PackSource(bool isInstallTime) =>
        isInstallTime ? LoadFrom.PlayAssetDelivery_InstallTime : LoadFrom.PlayAssetDelivery_FastFollow;

    /// <summary>Loads a bundle from the files that ship with the game; null if it is not among them.</summary>
    public static Flow<AssetBundle?> LoadAssetBundleFromFile(string abName)
    {
        string path = $"AssetBundles/PackagedAssets/{abName}/src/main/assets/{abName}";
        return Flow<AssetBundle?>.From(IsBundleName(abName) ? LoadFile(path) : null);
    }

    /// <summary>
    /// Returns the bundle, or null if it can't be had; only a failed download throws. A loaded bundle whose name is contained in
    /// <paramref name="abName"/> is reused.
    /// </summary>
    public async Flow<AssetBundle?> LoadBuildAssetBundle(string abName, LoadFrom loadFrom)
    {
        if (FindLoaded(abName) is { } loaded)
            return loaded;
        return loadFrom switch
        {
            LoadFrom.StreamingAsset => await LoadAssetBundleFromFile(abName),
            LoadFrom.WebRequest => await DownLoadAssetBundleAsync(abName),
            LoadFrom.PlayAssetDelivery_InstallTime => await GetInstallTimeAssetBundle(abName),
            LoadFrom.PlayAssetDelivery_FastFollow => await GetFastFollowAssetBundle(abName),
            _ => null,
        };
    }

    private static AssetBundle? FindLoaded(string abName) =>
        AssetBundles.Instance.Loaded.FirstOrDefault(bundle => abName.Contains(bundle.name, StringComparison.Ordinal));

    /// <summary>Names become part of paths and addresses, so they must be a single plain segment.</summary>
    private static bool IsBundleName(string abName) => AssetBundle.IsInsideFolder(abName) && !abName.Contains('/');

    private static AssetBundle? LoadFile(string path)
    {
        var bundle = AssetBundles.Instance.LoadFromFile(path);
        if (bundle is null)
            Stage.Current.Log.Warning($"There is no asset bundle at {path}.");
        return bundle;
    }

    private static void Log(string line) => Stage.Current.Log.Info(line);
}
