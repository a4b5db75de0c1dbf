using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

// How the display carries the player over the end of a level.
public sealed partial class MainGameUIManager
{
    /// <summary>Books the win and celebrates it.</summary>
    public static void OnLevelSuccess(Action completeClbk, Action skipClbk, CancellationToken token)
    {
        AudioManager.StopBGM();
        AudioManager.PlayAudio("g_game_success");
        UserDataManager.LevelSuccess();
        var hud = Instance;
        hud.expressionController.Congrats();
        Flow.Run(Celebrate());

        async Flow Celebrate()
        {
            await Flow.Delay(1.2f, token);
            await hud.ChangeLevelTargetDisplayToRewardDisplay(skip: false);
            completeClbk();
        }
    }

    public static void PopupSuccessPage()
    {
        ButtonBase.Unlock();
        ButtonBase.Unlock();
        UserDataManager.SaveRewards();
        GameManager.instance.SwitchSceneBack();
    }

    public static void OnOutOfMoves() => OnLevelFailed(quitEvent: false);

    public static void OnLevelFailed(bool quitEvent)
    {
        AudioManager.StopBGM();
        UserDataManager.LevelFailed();
        Instance.expressionController.OnFail();
        GameManager.instance.SwitchSceneBack();
    }
}
