/*
 * Runs what follows when a level stops, from the first sound to the popup that takes over. Running
 * out of moves leads through a banner to the revive popup, a win through the celebration and
 * PopupSuccessPage to the success popup, and a loss to the retry popup or the cave's page. The
 * public entry points do their bookkeeping at once and then start the waiting parts as flows that
 * they do not await. Those parts open their popups through ShowEndPopup, which sets IsEnding on
 * the game until the popup is shown.
 */
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// The UI sequences at the end of a level: out of moves, success and failure.
public sealed partial class MainGameUIManager
{
    private readonly CongratsDisplayer congrats;
    private readonly OutOfMovesBanner oomBanner = new();

    /// <summary>Shows the <see cref="OutOfMovesBanner"/> and then the revive popup.</summary>
    public static void OnOutOfMoves()
    {
        // Logged before ReviveLogInit, so that the event reads the level log as the attempt left
        // it.
        LevelAnalytics.LogOutOfMoves();
        UserDataManager.LevelLog.ReviveLogInit();
        AudioManager.PauseBGM();
        SwitchExpression();
        Flow.Run(Instance.OfferRevive());
    }

    private async Flow OfferRevive()
    {
        await Slide("g_failTips_flyIn", oomBanner.TweenIn());
        await Flow.Delay(1.2f);
        await Slide("g_failTips_flyOut", oomBanner.TweenOut());
        await Flow.Delay(0.2f);
        // Cleared before the popup opens, so that a purchase completed earlier does not count for
        // this offer.
        UserDataManager.PurchaseComplete = false;
        AudioManager.PlayAudio("g_game_fail1");
        UserDataManager.LevelLog.popup_name = "popup_relive";
        await ShowEndPopup("RevivePopup");
        ButtonBase.Unlock();

        // Loops the sound for exactly as long as the slide lasts, since the stop waits for the
        // slide to end.
        static async Flow Slide(string sound, Flow slide)
        {
            AudioManager.PlayLoopAudio(sound);
            await slide;
            AudioManager.StopLoopAudio(sound);
        }
    }

    /// <summary>Records the win and starts the celebration.</summary>
    public static void OnLevelSuccess(Action completeClbk, Action skipClbk, CancellationToken token)
    {
        GuideManagerInGame.SkipLogCheck();
        AudioManager.StopBGM();
        AudioManager.PlayAudio("g_game_success");
        // Takes the coins still to come from CoinsLeft now, before the celebration begins.
        UserDataManager.LevelSuccess(GameManager.instance.CoinsLeft());
        Instance.expressionController.Congrats();
        Instance.congrats.DisplayCongratulateAnimation(completeClbk, skipClbk, token);
    }

    /// <summary>Saves the rewards after the payout and opens the success popup, after a full-screen ad if one is due.</summary>
    public static void PopupSuccessPage()
    {
        ButtonBase.Unlock();
        ButtonBase.Unlock();
        // Saving and logging come before the ad, so neither depends on the ad ever reporting back.
        UserDataManager.SaveRewards();
        LevelAnalytics.LogSuccess();
        Instance.congrats.IsActive = false;
        AudioManager.PlayLoopAudio("g_continue_loop");
        // There are three ways to the popup: at once if no ad is due, from the ad's callback if
        // one is loaded, and at once with a "blank" event if one is due but not loaded.
        if (!GameSDK_Utils.CanShowFullAd(true))
        {
            ShowSuccess();
        }
        else if (DeviceBridge.GetOrDefault(AdSdk.IsFullAdLoaded))
        {
            // The callback ignores its argument, so the popup opens whatever the ad reports. The
            // impression is logged as soon as this call returns, without waiting for the callback.
            GameSDK_Utils.ShowFullAd_Safe(_ => ShowSuccess());
            FirebaseSdk.LogEvent("ad_fullscreen_impression", new() { ["ad_gamescene"] = "levelsuccess" });
        }
        else
        {
            ShowSuccess();
            FirebaseSdk.LogEvent("ad_fullscreen_blank");
        }

        static void ShowSuccess() => Flow.Run(ShowEndPopup(PopupManager.SuccessPopup));
    }

    /// <summary>Records a lost or quit level and offers a retry.</summary>
    public static void OnLevelFailed(bool quitEvent)
    {
        var game = GameManager.instance;
        // GiveUp is asked only when the player quits. If it returns false, nothing has been
        // recorded or stopped yet and the level goes on.
        if (quitEvent && !game.GiveUp())
            return;
        GuideManagerInGame.SkipLogCheck();
        AudioManager.StopBGM();
        // Runs before the log calls below, so the event reads values such as the lose streak after
        // the loss is recorded.
        UserDataManager.LevelFailed();
        if (quitEvent)
            LevelAnalytics.LogQuit();
        else
            LevelAnalytics.LogFail();

        // A reward level offers no retry: the loss is recorded, the game's flows are cancelled and
        // the scene is left without a popup.
        if (GameManager.LevelType == GameLevel.Reward)
        {
            game.GameCancellation.Cancel();
            game.SwitchSceneBack();
            return;
        }
        Instance.expressionController.OnFail();
        Flow.Run(UserDataManager.Instance.eventGameData is { caveVentureActive: true } ? LoseCave() : OfferRetry());
    }

    private static async Flow LoseCave()
    {
        // Started without waiting, so the page opens while this is still running; it is tied to
        // the game's cancellation token.
        Flow.Run(CaveVentureDataMgr.Instance.OnSceneStart(GameManager.instance.GameCancellation.Token));
        if (await ShowEndPopup(CaveVenturePages.Track, jumpTo: true) is CaveVentureMainPopup cave)
            cave.Init(false);
    }

    private static async Flow OfferRetry()
    {
        AudioManager.PlayAudio("g_game_restart");
        await ShowEndPopup("RetryPopup");
    }

    /// <summary>
    /// Opens the popup of an ending. It waits until <see cref="PopupManager"/> is idle so that the request is not dropped, and the back key
    /// is ignored meanwhile.
    /// </summary>
    private static async Flow<PopupPage?> ShowEndPopup(string page, bool jumpTo = false)
    {
        var game = GameManager.instance;
        // Set before the wait for idle, so that it covers the wait as well as the opening.
        game.IsEnding = true;
        await PopupManager.WhenIdle();
        var shown = await PopupManager.ShowPopPageAsync(page, jumpTo);
        game.IsEnding = false;
        return shown;
    }

    /// <summary>
    /// The first four keys have no case in ValueOf and would throw without the overrides below. The
    /// Identity keys are sent during a league round too, as this calls LogEvent directly.
    /// </summary>
    public static void LogCoinUse(string use_scene, string item_name, int item_count, int coins_count) =>
        LevelAnalytics.LogEvent(
            "coins_use",
            [
                "coins_use_scene",
                "item_name",
                "item_count",
                "coins_count",
                .. LevelAnalytics.Identity,
                .. LevelAnalytics.Context,
                "level_goal_steps_remain",
                .. LevelAnalytics.Goals,
                "level_relive_times",
                "user_type",
            ],
            new()
            {
                ["coins_use_scene"] = use_scene,
                ["item_name"] = item_name,
                ["item_count"] = item_count,
                ["coins_count"] = coins_count,
            }
        );

    /// <summary>
    /// Adds the scene noted in the level log and leaves the event itself to the home scene's
    /// method.
    /// </summary>
    public static void LogLivesGet(string source, int num) =>
        HomeSceneUIManager.LogLivesGet(source, num, UserDataManager.LevelLog.lives_get_scene);
}
