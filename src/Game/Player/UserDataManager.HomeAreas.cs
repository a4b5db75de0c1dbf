namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private int builtStages;

    public static int Stars => Instance.userData.stars;
    public static int CurrentSceneID => Instance.userData.currentScene;

    /// <summary>The stages of the current area's five buildings.</summary>
    public static int[] BuildStage => Instance.userData.buildStage;

    /// <summary>The sum of the five stages.</summary>
    public static int totBuildStage
    {
        get => Instance.builtStages;
        set => Instance.builtStages = value;
    }

    public static int TotalBuildStage => totBuildStage;

    public static void AddStar() => CorrectionStarData(1);

    /// <summary>Grants the star of the win that waits to be paid out; false if it was granted before a restart.</summary>
    public static bool AddWinStar()
    {
        var data = Instance.userData;
        if (data.winStarPaid)
            return false;
        data.winStarPaid = true;
        AddStar();
        return true;
    }

    public static void CorrectionStarData(int diffStar)
    {
        Instance.userData.stars += diffStar;
        Instance.SaveMe();
    }

    /// <summary>Pays for a building's next stage. Only <paramref name="instantSave"/> updates <see cref="totBuildStage"/>.</summary>
    public static void CostStar(int areaID, int nextStage, int cost, bool instantSave)
    {
        BuildStage[areaID] = nextStage;
        Instance.userData.stars -= cost;
        if (!instantSave)
            return;
        Instance.SaveMe();
        totBuildStage = BuildStage.Sum();
    }

    public static void UpdateBuildStage(int build, int stage, bool instantSave)
    {
        BuildStage[build] = stage;
        totBuildStage = BuildStage.Sum();
        if (instantSave)
            Instance.SaveMe();
    }

    public static void NextScene() => EnterScene(CurrentSceneID + 1);

    public static void PrevScene_Test() => EnterScene(CurrentSceneID - 1);

    public static void LastScene_Test() => EnterScene(SceneCount);

    /// <summary>Migrates a save from before the areas' new layout: its unfinished area starts over.</summary>
    public static void UpdateBuildSceneVersion()
    {
        const int allBuilt = 15;
        if (Instance.userData.buildSceneVersion > 0)
            return;
        if (totBuildStage < allBuilt)
            ClearStages();
        Instance.userData.buildSceneVersion = 1;
    }

    private static void EnterScene(int scene)
    {
        ClearStages();
        Instance.userData.currentScene = scene;
        Instance.SaveMe();
    }

    private static void ClearStages()
    {
        Array.Clear(BuildStage);
        totBuildStage = 0;
    }
}
