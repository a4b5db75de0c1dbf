using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Home;

// The transition from the home screen to a level.
public partial class HomeSceneUIManager
{
    /// <summary>The load progress above which a scene only waits to be activated.</summary>
    internal const float SceneReadyProgress = 0.89f;

    /// <summary>True while <see cref="SwitchScene"/> shows the loading screen.</summary>
    public bool bIsShowLoading { get; private set; }

    /// <summary>Loads the level behind the loading screen. The caller has already consumed the boosters.</summary>
    public static void SwitchScene() => Flow.Run(Flow.OnStage(LoadLevel));

    private static async Flow LoadLevel()
    {
        Instance?.bIsShowLoading = true;
        // The lock needs no release here: it must last until the home scene is unloaded.
        ButtonBase.Lock();
        Instance?.EventCancellation.Cancel();
        AudioManager.StopAllLoopAudio();
        UserDataManager.Instance.RefreshAllLevelData();
        UserDataManager.IsRetryMode = false;
        Stage.Current.Tweens.KillAll();
        var cover = await PopupManager.ShowHomeLoading();
        UserDataManager.LevelLog.start_type = "normal";
        ScreenViewLog("screen_playPage");
        var load = Stage.Current.Scenes.Load(GameScene.SceneName, activate: false);
        await Flow.Delay(0.5f);
        await Flow.Until(() => load.Progress > SceneReadyProgress);
        if (cover is not null)
            await cover.FadeMe();
        load.Activate();
        Instance?.bIsShowLoading = false;
    }
}
