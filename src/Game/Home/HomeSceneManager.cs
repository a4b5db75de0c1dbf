using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Shop;

namespace Gemvault.Home;

/// <summary>
/// Runs each arrival at the home screen: prepares it behind the transition, then shows pending rewards and popups in order. A new player
/// goes straight to the first level.
/// </summary>
public sealed class HomeSceneManager(bool firstGame) : Node
{
    private const float UncoverSeconds = 0.1f;

    private static EventControlCenter eventControllCenter => EventControlCenter.Instance!;

    private bool hasArrived;

    /// <summary>True when every step of this arrival is over.</summary>
    public static bool HasArrived => Stage.Current.Find<HomeSceneManager>() is { hasArrived: true };

    private static HomeSceneUIManager Home => HomeSceneUIManager.Instance!;

    /// <summary>True when the player has left for a level, which skips the remaining steps.</summary>
    private static bool HasLeft => Home.EventCancellation.IsCancellationRequested;

    protected override void OnStart()
    {
        Stage!.Set(this);
        int adInterval = DeviceBridge.GetOrDefault(() => FirebaseSdk.GetIntRemoteConfig("Ad_Interstitial_CDTime"));
        if (adInterval > 0)
            GameSDK_Utils.FullAdShowInterval = adInterval;
        UserDataManager.LoadNextLevel();
        Flow.Run(firstGame ? Flow.OnStage(FirstGameLoad) : Arrive());
    }

    private async Flow Arrive()
    {
        await LoadArt();
        await Flow.Until(() => UserDataManager.HomeSceneSwitchFlag);
        // First, because the home screen already pays prizes that were still owed.
        CardCollectDataMgr.Instance.EnterHome();
        Home.InitMe();
        AudioManager.PlayBGM("BGM_common");
        ButtonBase.ResetLockLevel();
        await RunStepSafely(InitEvents);
        await RunStepSafely(SettleCave);
        using (ButtonBase.Hold())
        {
            await Flow.Frame();
            await RunStepSafely(LayOutHome);
            // Wait for the transition to uncover the screen, so that the player sees the next steps.
            await Flow.Delay(UncoverSeconds);
        }

        Func<Flow>[] steps =
        [
            Home.HomeSceneUIStartCheck,
            StartEvents,
            ShowFirstOffer,
            eventControllCenter.EventStartCallback,
            Home.OtherStartCheck,
        ];
        foreach (var step in steps)
        {
            if (HasLeft)
                return;
            await RunStepSafely(step);
        }
        if (HasLeft)
            return;
        UserDataManager.Instance.firstEnterHome = true;
        hasArrived = true;
    }

    /// <summary>Loads the art bundles and the area, and waits for whatever else has raised the loading counter.</summary>
    private async Flow LoadArt()
    {
        var bundles = new AssetBundleManager();
        Children.Add(bundles);
        await RunStepSafely(bundles.LoadAssets);
        await RunStepSafely(() => BuildManager.Instance.LoadScene(UserDataManager.CurrentSceneID));
        await Flow.Until(() => UserDataManager.HomeSceneLoadingCount <= 0);
    }

    private Flow InitEvents()
    {
        eventControllCenter.EventInit();
        Home.EventCancellation = eventControllCenter.EventCancellation;
        return Flow.Done;
    }

    private static Flow LayOutHome()
    {
        Home.InitAreaContentPos();
        return Flow.Done;
    }

    /// <summary>Shows the last level's effect on a running cave challenge.</summary>
    private async Flow SettleCave()
    {
        var cave = CaveVentureDataMgr.Instance;
        cave.InitCheckNoSafeFinish();
        if (!cave.LevelOverNeedSettle())
            return;
        Flow.Run(cave.OnSceneStart(Home.EventCancellation.Token));
        if (UserDataManager.Instance.curSessionWinStreak > 0)
            await PopupManager.ShowInTurn(() => CaveVenturePages.ShowTrack(winFlag: !cave.BIsFail));
        else
            cave.SkipUnshownWin();
    }

    private Flow StartEvents() => eventControllCenter.EventStartCheck(eventControllCenter.BNeedAwaitPopup || Home.PreCheckOther());

    /// <summary>On the first arrival since the game started, shows an offer if one is due today.</summary>
    private static Flow ShowFirstOffer()
    {
        if (UserDataManager.Instance.firstEnterHome)
            return Flow.Done;
        if (FestivalBundleEvent.Instance is { } festival && festival.NeedShowFirstPopupInFestivalDay())
            return PopupManager.ShowInTurn(festival.OnClickHomeIcon);
        if (WeekendBundleEvent.Instance is { } weekend && weekend.NeedShowFirstPopupInFestivalDay())
            return PopupManager.ShowInTurn(weekend.OnClickHomeIcon);
        return Flow.Done;
    }

    /// <summary>Loads the first level without boosters, and lets the splash screen close.</summary>
    private async Flow FirstGameLoad()
    {
        var scenes = Stage!.Scenes;
        UserDataManager.UseStartItems(false, false, false, true, -1);
        UserDataManager.Instance.RefreshAllLevelData();
        UserDataManager.IsRetryMode = false;
        UserDataManager.LevelLog.start_type = "normal";
        HomeSceneUIManager.ScreenViewLog("screen_playPage");
        UserDataManager.HomeSceneLoadingCount = 0;
        await Flow.Until(() => !scenes.Loaded.Any(scene => scene.Name == GameScene.SceneName));
        var load = scenes.LoadAdditive(GameScene.SceneName, activate: false);
        await Flow.Until(() => load.Progress > HomeSceneUIManager.SceneReadyProgress);
        await scenes.Unload(HomeScene.SceneName);
        load.Activate();
        // This level, too, offers videos when it is lost. They start once the splash screen has settled the consent.
        await Flow.Until(() => UserDataManager.HomeSceneSwitchFlag);
        DeviceBridge.Try(() => AdSdk.InitAds(null));
    }

    /// <summary>Runs one arrival step. On an error, logs it and calls <see cref="HomeSceneUIManager.ReleaseInputLocks"/>.</summary>
    private static async Flow RunStepSafely(Func<Flow> step)
    {
        if (!await Safely.Await(step, "Home Error"))
            HomeSceneUIManager.ReleaseInputLocks();
    }
}
