using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The area on the home screen: loads it, counts its stages, rewards its completion and moves on to the next.</summary>
public sealed partial class BuildManager : Node
{
    public const int BuildingsPerArea = 5;
    public const int StagesPerBuilding = 3;
    public const int StagesPerArea = BuildingsPerArea * StagesPerBuilding;

    /// <summary>The price of a stage that is built together with the next one.</summary>
    public const int SkippedStage = -1;

    private readonly BuildUIManager buildUIManager;
    private readonly Node views = new() { Fill = Vector2.Zero };

    /// <summary>Names the loaded area for developers; players don't see it.</summary>
    private readonly Label sceneText = new() { IsActive = false };
    private BuildScene mainScene = new();
    private BuildScene backScene = new();

    public BuildManager(BuildUIManager buildUIManager)
    {
        this.buildUIManager = buildUIManager;
        Fill = Vector2.Zero;
        ClipsChildren = true;
        views.Children.Add([backScene, mainScene]);
        Children.Add([views, sceneText, areaFinishEffect]);
        mainScene.SetSortingOrder(MainOrder);
        backScene.SetSortingOrder(HiddenOrder);
        Stage.Current.Set(this);
    }

    /// <summary>The controller of the home scene. The static counts also work in a level, where there is none.</summary>
    public static BuildManager Instance => Stage.Current.Find<BuildManager>() ?? throw new InvalidOperationException("Not at home.");

    public static AreaInfoListSO areaInfo2 => Configs.Get<AreaInfoListSO>();
    public static AreaInfoListSO AreaInfo => areaInfo2;

    /// <summary>The animation style of the current area's buildings.</summary>
    public static int AssetVersion => CurrentArea.assetVersion;

    /// <summary>All five buildings of the area are complete.</summary>
    public static bool BuildSceneComplete => UserDataManager.totBuildStage == StagesPerArea;

    /// <summary>The number of buildings whose next stage the player can afford now.</summary>
    public static int AvailableBuildCount => Stage.Current.Find<BuildManager>()?.mainScene.AvailableBuildCount() ?? 0;

    /// <summary>The number of stages bought in this area, out of <see cref="SceneBuildTotalCount"/>.</summary>
    public static int SceneBuildCount => UserDataManager.totBuildStage - UserDataManager.BuildStage.Select(SkippedBelow).Sum();
    public static int SceneBuildTotalCount => StagesPerArea - CurrentArea.buildCost.Count(cost => cost == SkippedStage);

    public BuildUIManager BuildUIManager => buildUIManager;

    private static int CurrentIndex => Math.Clamp(UserDataManager.CurrentSceneID, 1, areaInfo2.areaGameInfos.Length) - 1;
    private static AreaInfoListSO.AreaGameInfo CurrentArea => areaInfo2.areaGameInfos[CurrentIndex];

    public static BuildButton InstantiateBuildButton(int buildID) => Instance.buildUIManager.InstantiateBuildButton(buildID);

    /// <summary>Builds the next stage if the player has the stars, and otherwise tells how to earn them.</summary>
    public static void BuildCheck(BuildArea area, int cost)
    {
        Stage.Current.Log.Info($"BuildCheck:{area.AreaID}/{cost}");
        if (UserDataManager.Stars < cost)
        {
            HomeSceneUIManager.ShowStarHint();
            return;
        }
        Stage.Current.Log.Info("DoBuild");
        Flow.Run(Instance.buildUIManager.DoBuild(area));
    }

    private static int SkippedBelow(int stage, int building) =>
        CurrentArea.buildCost.Skip(building * StagesPerBuilding).Take(stage - 1).Count(cost => cost == SkippedStage);
}
