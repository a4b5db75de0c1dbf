using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>Holds the bundles of the card pictures and of the current story chapter. Each home scene has its own.</summary>
public sealed class AssetBundleManager : Node
{
    private const string CardBundleName = "ab_scene_snowfield";

    private readonly BuildAssetBundleManager buildAssetBundleManager = new();
    private AssetBundle? cardAsset;
    private AssetBundle? buildEventAsset;
    private string buildEventBundleName = "";
    private string buildEventAssetPath = "";

    /// <summary>The holder of the home scene; null until its <see cref="LoadAssets"/> starts, and in a level.</summary>
    public static AssetBundleManager? Instance => Stage.Current.Find<AssetBundleManager>();

    public async Flow LoadAssets()
    {
        Stage.Current.Set(this);
        await LoadCardAsset();
        await LoadBuildEventAsset();
    }

    public async Flow LoadCardAsset() => cardAsset = await Load(CardBundleName, isInstallTime: true);

    /// <summary>Swaps the chapter bundle for that of the current chapter, unless it is held already.</summary>
    public async Flow LoadBuildEventAsset()
    {
        if (BuildEventDataMgr.Instance.HasEnded)
            return;
        var chapter = BuildEventDataMgr.Instance.AreaInfo;
        buildEventAssetPath = chapter.fullAssetPath;
        if (chapter.assetBundleName == buildEventBundleName)
            return;
        buildEventBundleName = chapter.assetBundleName;
        buildEventAsset?.Unload();
        buildEventAsset = await Load(buildEventBundleName, chapter.installTime_Load);
    }

    /// <summary>The <see cref="Sprite.Picture"/> of a card; null if the bundle is missing or lacks it.</summary>
    public string? LoadCardSprite(string cardFullID) => cardAsset?.LoadAsset(cardFullID);

    public void UnloadCardAsset() => cardAsset?.Unload();

    /// <summary>The <see cref="Puppet.File"/> of a piece of the current chapter; null if the bundle is missing or lacks it.</summary>
    public string? LoadSkeletonDataAsset(string assetName) => buildEventAsset?.LoadAsset($"{buildEventAssetPath}{assetName}.asset");

    /// <summary>Loads a bundle while the home scene's loading counter is raised.</summary>
    private async Flow<AssetBundle?> Load(string abName, bool isInstallTime)
    {
        UserDataManager.HomeSceneLoadingCount++;
        try
        {
            return await buildAssetBundleManager.LoadBuildAssetBundle(abName, BuildAssetBundleManager.PackSource(isInstallTime));
        }
        finally
        {
            UserDataManager.HomeSceneLoadingCount--;
        }
    }
}
