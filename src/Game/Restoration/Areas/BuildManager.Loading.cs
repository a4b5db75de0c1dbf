using System.Text.Json;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Restoration;

// Loads the current area, the next one, or a finished one for review.
public sealed partial class BuildManager
{
    private const int MainOrder = -10;
    private const int HiddenOrder = -20;
    private const int ReviewOrder = -9;
    private const string newAreaEffect = "newArea";

    private readonly BuildAssetBundleManager assetBundleManager = new();
    private AssetBundle? buildAssetBundle;
    private AssetBundle? reviewAssetBundle;
    private int reviewAssetVersion;

    /// <summary>The step to the next area is saved, but that area could not be loaded yet.</summary>
    private bool isAdvancePending;

    /// <summary>The animation style of the area under review.</summary>
    public static int ReviewAssetVersion => Instance.reviewAssetVersion;

    /// <summary>The area that <see cref="NextScene"/> opens.</summary>
    public static int NextSceneID =>
        UserDataManager.CurrentSceneID + (Stage.Current.Find<BuildManager>() is { isAdvancePending: true } ? 0 : 1);

    /// <summary>The layout that was loaded last.</summary>
    public BuildSceneInfo sceneInfo { get; private set; }

    /// <summary>Shows a finished area in front of the current one; false when it can't be loaded.</summary>
    public static Flow<bool> LoadReviewScene(int sceneID) => Instance._LoadReviewScene(sceneID);

    public static void UnloadReviewScene() => Instance._UnloadReviewScene();

    /// <summary>Reads the layout of an area. A missing or unreadable file gives the default layout.</summary>
    public static BuildSceneInfo LoadSceneInfo(int sceneID)
    {
        string path = $"BuildSceneConfig/{areaInfo2.areaInfos[sceneID - 1].configName}.json";
        try
        {
            if (Stage.Current.Platform.Assets.ReadText(path) is { } text && Json.Read<BuildSceneInfo>(text) is { IsComplete: true } info)
                return CheckBuildSceneInfo(info);
        }
        catch (JsonException error)
        {
            Stage.Current.Log.Warning($"{path}: {error.Message}");
            return DefaultBuildSceneInfo(sceneID);
        }
        Stage.Current.Log.Warning($"{path} is missing or incomplete.");
        return DefaultBuildSceneInfo(sceneID);
    }

    /// <summary>Returns the layout, or the default of the area that it names if its first building is not of that area.</summary>
    public static BuildSceneInfo CheckBuildSceneInfo(BuildSceneInfo info) =>
        info.buildings[0].assetName == $"build_scene{info.AreaDigits}_01_SkeletonData" ? info : DefaultBuildSceneInfo(info.AreaNumber);

    public static BuildSceneInfo DefaultBuildSceneInfo(int sceneID)
    {
        string[] bones = [.. Enumerable.Range(1, BuildingsPerArea).Select(number => $"build_scene{sceneID:D3}_0{number}")];
        return new BuildSceneInfo
        {
            assetName = $"building_{sceneID:D3}_SkeletonData",
            SeparatorCount = bones.Length,
            SeparatorName = bones,
            areaCnt = bones.Length,
            buildings =
            [
                .. bones.Select(
                    (bone, i) =>
                        new BuildingInfo
                        {
                            assetName = $"{bone}_SkeletonData",
                            transformParent = $"Part[{i + 1}]",
                            boneName = bone,
                        }
                ),
            ],
        };
    }

    public static void OverrideBuildCost(ref BuildSceneInfo info, int[] costList)
    {
        for (int i = 0; i < BuildingsPerArea; i++)
            info.buildings[i].buildCost = costList[(i * StagesPerBuilding)..((i + 1) * StagesPerBuilding)];
    }

    public Flow<AssetBundle?> LoadBuildAssetBundle(AreaInfoListSO.AreaInfo areaInfo) =>
        assetBundleManager.LoadBuildAssetBundle(areaInfo.abName, BuildAssetBundleManager.PackSource(areaInfo.localLoad));

    /// <summary>Loads an area for the home screen, then decrements <see cref="UserDataManager.HomeSceneLoadingCount"/>.</summary>
    public async Flow<bool> LoadScene(int sceneID)
    {
        sceneText.Text = $"Scene{sceneID}";
        var previous = buildAssetBundle;
        try
        {
            if (!await LoadInto(mainScene, sceneID))
                return false;
        }
        finally
        {
            UserDataManager.HomeSceneLoadingCount = Math.Max(0, UserDataManager.HomeSceneLoadingCount - 1);
        }
        UnloadUnlessCurrent(previous);
        return true;
    }

    /// <summary>Loads an area behind the current one and then swaps the two.</summary>
    public async Flow<bool> LoadNewScene(int sceneID)
    {
        var previous = buildAssetBundle;
        if (!await LoadInto(backScene, sceneID))
            return false;
        (mainScene, backScene) = (backScene, mainScene);
        mainScene.SetSortingOrder(MainOrder);
        backScene.SetSortingOrder(HiddenOrder);
        sceneText.Text = $"Scene{UserDataManager.CurrentSceneID}";
        mainScene.SetTransparent(1);
        backScene.UnloadMe();
        UnloadUnlessCurrent(previous);
        isAdvancePending = false;
        return true;
    }

    /// <summary>Moves on to the next area. After a failed load it only tries that load again.</summary>
    public void NextScene(bool closePopupPage)
    {
        if (NextSceneID <= UserDataManager.SceneCount)
            Flow.Run(Advance(closePopupPage));
    }

    private async Flow Advance(bool closePopupPage)
    {
        AudioManager.PlayAudio("m_area_unlock");
        if (!isAdvancePending)
            UserDataManager.NextScene();
        isAdvancePending = true;
        bool isLoaded;
        using (ButtonBase.Hold())
            isLoaded = await LoadNewScene(UserDataManager.CurrentSceneID);
        if (!isLoaded)
        {
            HomeSceneUIManager.PopupText(PopupText.CommonText.ConnectionProblem);
            return;
        }
        RefreshHome();
        if (!closePopupPage)
            return;
        Flow.Run(PopupManager.CloseCurrentPageAsync());
        Children.Add(new Particles(newAreaEffect) { DestroysWhenDone = true });
        LogAreaEvent("build_area_unlock", new() { ["hammer_num"] = UserDataManager.Stars });
    }

    private async Flow<bool> LoadInto(BuildScene view, int sceneID)
    {
        var info = LoadSceneInfo(sceneID);
        if (await LoadBuildAssetBundle(areaInfo2.areaInfos[sceneID - 1]) is not { } bundle)
            return false;
        OverrideBuildCost(ref info, areaInfo2.areaGameInfos[sceneID - 1].buildCost);
        buildAssetBundle = bundle;
        sceneInfo = info;
        view.LoadBuildScene(bundle, info, reviewMode: false);
        return true;
    }

    private async Flow<bool> _LoadReviewScene(int sceneID)
    {
        var info = LoadSceneInfo(sceneID);
        if (await LoadBuildAssetBundle(areaInfo2.areaInfos[sceneID - 1]) is not { } bundle)
            return false;
        reviewAssetBundle = bundle;
        sceneInfo = info;
        reviewAssetVersion = areaInfo2.areaGameInfos[sceneID - 1].assetVersion;
        backScene.LoadBuildScene(bundle, info, reviewMode: true);
        backScene.SetSortingOrder(ReviewOrder);
        return true;
    }

    private void _UnloadReviewScene()
    {
        backScene.SetSortingOrder(HiddenOrder);
        backScene.UnloadMe();
        UnloadUnlessCurrent(reviewAssetBundle);
    }

    private void UnloadUnlessCurrent(AssetBundle? bundle)
    {
        if (bundle != buildAssetBundle)
            bundle?.Unload();
    }

    private static void RefreshHome()
    {
        HomeSceneUIManager.RefreshAreaDisplay();
        HomeSceneUIManager.UpdateBuildButton();
    }
}
