using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.Foundation;

/// <summary>What happens at every coming home. A new player goes on into the first level at once.</summary>
public sealed class HomeSceneManager(bool isNewPlayer) : Node
{
    protected override void OnStart()
    {
        UserDataManager.LevelFailed();
        UserDataManager.LoadNextLevel();
        Flow.Run(isNewPlayer ? Flow.OnStage(FirstGameLoad) : Arrive());
    }

    private static async Flow Arrive()
    {
        UserDataManager.HomeSceneLoadingCount = 0;
        UserDataManager.OnScreenChange("screen_homePage");
        HomeSceneUIManager.UpdateCoinCount();
        HomeSceneUIManager.UpdateLife();
        HomeSceneUIManager.UpdateLevelButton();
        await Flow.Until(() => UserDataManager.HomeSceneSwitchFlag);
        ButtonBase.ResetLockLevel();
        AudioManager.PlayBGM("BGM_common");
        await RewardManager.Instance!.LevelStdRewardCheck();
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
