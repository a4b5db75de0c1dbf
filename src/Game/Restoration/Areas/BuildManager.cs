// Stub: nothing can be built yet.

using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The area on the home screen and its buildings.</summary>
public sealed class BuildManager
{
    /// <summary>The stages of a complete area: three for each of its five buildings.</summary>
    public const int StagesPerArea = 15;

    public static BuildManager Instance => Stage.Current.Get<BuildManager>();

    public AreaInfoListSO areaInfo2 => Configs.Get<AreaInfoListSO>();

    /// <summary>All five buildings of the area are complete.</summary>
    public static bool BuildSceneComplete => UserDataManager.totBuildStage == StagesPerArea;

    /// <summary>The number of stages that the player can afford now.</summary>
    public static int AvailableBuildCount => 0;

    /// <summary>The number of stages bought in this area, out of <see cref="SceneBuildTotalCount"/>.</summary>
    public static int SceneBuildCount => 0;
    public static int SceneBuildTotalCount => StagesPerArea;

    /// <summary>Loads an area for the home screen, then decrements <see cref="UserDataManager.HomeSceneLoadingCount"/>.</summary>
    public Flow<bool> LoadScene(int sceneID)
    {
        UserDataManager.HomeSceneLoadingCount--;
        return Flow<bool>.From(true);
    }

    /// <summary>Shows a finished area; false when it can't be loaded.</summary>
    public static Flow<bool> LoadReviewScene(int sceneID) => Flow<bool>.From(false);

    public static void UnloadReviewScene() { }
}
