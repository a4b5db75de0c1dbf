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
/// What happens at every coming home: the screen is made ready behind whatever covers it, and then everything that is due shows itself
/// in turn. A new player goes on into the first level at once.
/// </summary>
public sealed class HomeSceneManager(bool firstGame) : Node
{
    private const float LongestLoad = 15,
        UncoverSeconds = 0.3f;

    private readonly EventControlCenter eventControllCenter = Stage.Current.Get<EventControlCenter>();

    private static HomeSceneUIManager Home => HomeSceneUIManager.Instance!;

    /// <summary>The player has left for a level, and nothing more is shown here.</summary>
    private static bool HasLeft => Home.EventCancellation.IsCancellationRequested;

    protected override void OnStart()
    {
        int pause = FirebaseSdk.GetIntRemoteConfig("Ad_Interstitial_CDTime");
        if (pause > 0)
            GameSDK_Utils.FullAdShowInterval = pause;
        UserDataManager.LoadNextLevel();
        Flow.Run(firstGame ? Flow.OnStage(FirstGameLoad) : Arrive());
    }

    private async Flow Arrive()
    {
        await LoadArt();
        await Flow.Until(() => UserDataManager.HomeSceneSwitchFlag);
        Home.InitMe();
        AudioManager.PlayBGM("BGM_common");
        ButtonBase.ResetLockLevel();
        using (ButtonBase.Hold())
        {
            await Try(WakeEvents);
            await Try(SettleCave);
            await Flow.Frame();
            await Try(PlaceThings);
            // Clouds or a picture still cover the screen, and nobody would see what comes now.
            await Flow.Delay(UncoverSeconds);
        }

        Func<Flow>[] parts =
        [
            Home.HomeSceneUIStartCheck,
            StartEvents,
            ShowFirstOffer,
            eventControllCenter.EventStartCallback,
            Home.OtherStartCheck,
        ];
        foreach (var part in parts)
        {
            if (HasLeft)
                return;
            await Try(part);
        }
        if (HasLeft)
            return;
        UserDataManager.Instance.firstEnterHome = true;
    }

    /// <summary>Fetches the pictures that do not come with the game. Home appears without those that can't be had in time.</summary>
    private static async Flow LoadArt()
    {
        double latest = Stage.Current.Clock.Time + LongestLoad;
        var loading = Load();
        await Flow.Until(() => loading.IsDone || Stage.Current.Clock.Time > latest);
        UserDataManager.HomeSceneLoadingCount = 0;

        static async Flow Load()
        {
            await Try(AssetBundleManager.Instance.LoadAssets);
            await Try(() => BuildManager.Instance.LoadScene(UserDataManager.CurrentSceneID));
        }
    }

    private Flow WakeEvents()
    {
        eventControllCenter.EventInit();
        Home.EventCancellation = eventControllCenter.EventCancellation;
        return Flow.Done;
    }

    private static Flow PlaceThings()
    {
        Home.InitAreaContentPos();
        return Flow.Done;
    }

    /// <summary>Shows how the last level has changed a run through the cave.</summary>
    private async Flow SettleCave()
    {
        var cave = CaveVentureEvent.Instance;
        cave.InitCheckNoSafeFinish();
        if (!cave.LevelOverNeedSettle())
            return;
        Flow.Run(cave.OnSceneStart(Home.EventCancellation.Token));
        if (UserDataManager.Instance.curSessionWinStreak <= 0)
            return;
        if (await PopupManager.ShowPopPageAsync("CaveVentureMainPopup") is not CaveVentureMainPopup map)
            return;
        ButtonBase.Unlock();
        map.Init(UserDataManager.WinFlag);
        await PopupManager.AllClosed();
        ButtonBase.Lock();
    }

    private Flow StartEvents() => eventControllCenter.EventStartCheck(eventControllCenter.BNeedAwaitPopup || Home.PreCheckOther());

    /// <summary>The first coming home of a run begins with an offer, if one is due today.</summary>
    private static Flow ShowFirstOffer()
    {
        if (UserDataManager.Instance.firstEnterHome)
            return Flow.Done;
        if (FestivalBundleEvent.Instance.NeedShowFirstPopupInFestivalDay())
            FestivalBundleEvent.Instance.OnClickHomeIcon();
        else if (WeekendBundleEvent.Instance.NeedShowFirstPopupInFestivalDay())
            WeekendBundleEvent.Instance.OnClickHomeIcon();
        else
            return Flow.Done;
        return PopupManager.AllClosed();
    }

    /// <summary>Straight into the level, without boosters. Whoever covers the screen is released when it is nearly there.</summary>
    private async Flow FirstGameLoad()
    {
        var scenes = Stage!.Scenes;
        UserDataManager.UseStartItems(false, false, false, true, -1);
        UserDataManager.Instance.RefreshAllLevelData();
        UserDataManager.IsRetryMode = false;
        UserDataManager.LevelLog.start_type = "normal";
        HomeSceneUIManager.ScreenViewLog("screen_playPage");
        UserDataManager.HomeSceneLoadingCount = 0;
        await Flow.Until(() => !scenes.Standing.Any(scene => scene.Name == GameScene.SceneName));
        var load = scenes.LoadBeside(GameScene.SceneName, activate: false);
        await Flow.Until(() => load.Progress > 0.89f);
        await scenes.Unload(HomeScene.SceneName);
        load.Activate();
    }

    /// <summary>Gives a part its turn. One that fails leaves the next ones theirs, and the player his hands.</summary>
    private static async Flow Try(Func<Flow> part)
    {
        try
        {
            await part();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Stage.Current.Log.Error($"Home Error: {error}");
            HomeSceneUIManager.ReleaseInputLocks();
        }
    }
}
