using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Home;

// The way from the home screen into a level.
public partial class HomeSceneUIManager
{
    /// <summary>Leaves for the level, behind a picture that covers the way. The boosters are taken already.</summary>
    public static void SwitchScene() => Flow.Run(Flow.OnStage(Leave));

    private static async Flow Leave()
    {
        // Home is gone before anybody could press again.
        ButtonBase.Lock();
        Instance?.EventCancellation.Cancel();
        AudioManager.StopAllLoopAudio();
        UserDataManager.Instance.RefreshAllLevelData();
        UserDataManager.IsRetryMode = false;
        var cover = await PopupManager.ShowHomeLoading();
        UserDataManager.LevelLog.start_type = "normal";
        ScreenViewLog("screen_playPage");
        var load = Stage.Current.Scenes.Load(GameScene.SceneName, activate: false);
        await Flow.Delay(0.5f);
        await Flow.Until(() => load.Progress > 0.89f);
        if (cover is not null)
            await cover.FadeMe();
        load.Activate();
    }
}
