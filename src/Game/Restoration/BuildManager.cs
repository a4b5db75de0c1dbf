namespace Gemvault.Restoration;

/// <summary>The area on the home screen and its buildings.</summary>
public sealed class BuildManager
{
    public static BuildManager Instance => Stage.Current.Get<BuildManager>();

    public AreaInfoListSO areaInfo2 { get; } =
        Json.Read<AreaInfoListSO>(Stage.Current.Platform.Assets.ReadText("config/AreaInfoListSO.json") ?? "{}");

    /// <summary>Stages that could be bought now.</summary>
    public static int AvailableBuildCount => 0;

    /// <summary>Stages of this area that are bought, and all that can be.</summary>
    public static int SceneBuildCount => 0;
    public static int SceneBuildTotalCount => 15;

    public Flow<bool> LoadScene(int sceneID) => Flow<bool>.From(true);

    /// <summary>Shows an area that is finished already; false when it can't be had.</summary>
    public static Flow<bool> LoadReviewScene(int sceneID) => Flow<bool>.From(false);
    public static void UnloadReviewScene() { }
}
