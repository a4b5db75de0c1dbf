// Stub: nothing can be built yet.

using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The area on the home screen and its buildings.</summary>
public sealed class BuildManager
{
    public static BuildManager Instance => Stage.Current.Get<BuildManager>();

    public AreaInfoListSO areaInfo2 => Configs.Get<AreaInfoListSO>();

    /// <summary>All five buildings of the area are complete.</summary>
    public static bool BuildSceneComplete => UserDataManager.totBuildStage == 15;

    /// <summary>Stages that could be bought now.</summary>
    public static int AvailableBuildCount => 0;

    /// <summary>Stages of this area that are bought, and all that can be.</summary>
    public static int SceneBuildCount => 0;
    public static int SceneBuildTotalCount => 15;

    /// <summary>Loads an area for the home screen, which counts it among its parts until it is there.</summary>
    public Flow<bool> LoadScene(int sceneID)
    {
        UserDataManager.HomeSceneLoadingCount--;
        return Flow<bool>.From(true);
    }

    /// <summary>Shows an area that is finished already; false when it can't be had.</summary>
    public static Flow<bool> LoadReviewScene(int sceneID) => Flow<bool>.From(false);

    public static void UnloadReviewScene() { }
}
