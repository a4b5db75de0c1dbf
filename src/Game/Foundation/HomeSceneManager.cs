using Gemvault.Level;

namespace Gemvault.Foundation;

/// <summary>What happens at every coming home. For now that is always the way into the next level.</summary>
public sealed class HomeSceneManager : Node
{
    protected override void OnStart()
    {
        UserDataManager.Instance.InitCheck(false);
        UserDataManager.LevelFailed();
        if (UserDataManager.WinFlag) UserDataManager.AddNewCoins();
        UserDataManager.LoadNextLevel();
        Flow.Run(Flow.OnStage(FirstGameLoad));
    }

    /// <summary>Straight into the level, without boosters. Whoever covers the screen is released when it is nearly there.</summary>
    private async Flow FirstGameLoad()
    {
        var scenes = Stage!.Scenes;
        UserDataManager.UseStartItems(false, false, false, true, -1);
        UserDataManager.Instance.RefreshAllLevelData();
        UserDataManager.IsRetryMode = false;
        UserDataManager.LevelLog.start_type = "normal";
        UserDataManager.OnScreenChange("screen_playPage");
        UserDataManager.HomeSceneLoadingCount = 0;
        await Flow.Until(() => !scenes.Standing.Any(scene => scene.Name == GameScene.SceneName));
        var load = scenes.LoadBeside(GameScene.SceneName, activate: false);
        await Flow.Until(() => load.Progress > 0.89f);
        await scenes.Unload("HomeScene");
        load.Activate();
    }
}
