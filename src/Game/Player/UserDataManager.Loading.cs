using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Restoration;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    private static readonly ItemID[] AllItems = Enum.GetValues<ItemID>();

    private long livedUntil;

    /// <summary>Enables developer features.</summary>
    public static bool DebugMode => GameSDKConfig.Instance.debugMode;

    /// <summary>The local time at which the save was created.</summary>
    public static DateTime FirstPlayTime => Stage.Current.Clock.ToLocal(Instance.userData.dataCreateTime);

    /// <summary>The game was last started on another day.</summary>
    public static bool FirstGameToday => LocalDate(Instance.userData.lastInitTime) != Stage.Current.Clock.Today;

    /// <summary>The device's clock shows a time that the player has already lived through.</summary>
    public static bool IsClockBehind => Stage.Current.Clock.Now < Instance.livedUntil;

    /// <summary>The last start showed a later time than this one. Only the next start can tell which of them was wrong.</summary>
    public static bool HasClockGoneBack => Instance.userData.lastInitTime == Instance.userData.initTime;

    /// <summary>Hours since the start before this one.</summary>
    public static double DeltaTimeInHour => (Stage.Current.Clock.Now - Instance.userData.lastInitTime) / 3600.0;

    /// <summary>Loads the save once a session, unless forced. Returns true for a new player. An error stops the game.</summary>
    public bool InitCheck(bool force)
    {
        if (initialized && !force)
            return false;
        // Write pending changes of the currently loaded player first.
        WriteFile();
        initialized = false;
        try
        {
            bool isNew = LoadMe();
            initialized = true;
            return isNew;
        }
        catch (Exception error)
        {
            Configs.StopGame($"Your progress can't be loaded now. It has been left as it is.\n\n{error.Message}");
            throw;
        }
    }

    public bool LoadMe()
    {
        bool isNew = !DecodeLoad();
        if (isNew)
            NewUserData();
        else
            CatchUp();
        levelLog = default;
        levelLog.Init();
        AppOpenCheck();
        if (!isNew)
            LogAppOpen("");
        LocalizationUtil.InitLocalization();
        InitEventDataMgr();
        if (isNew)
            return true;
        if (DebugMode)
            TestResourceCount();
        if (levelLog.days_from_first_open > 1 && NextLevelID > 20)
            AdSdk.bIsNeedShowFullAd = true;
        return false;
    }

    public void NewUserData()
    {
        long now = Stage.Current.Clock.Now;
        userData = new UserData
        {
            userName = "Player",
            defaultName = true,
            dataCreateTime = now,
            musicOn = true,
            soundOn = true,
            vibrationOn = true,
            hintOn = true,
            coins = 2000,
            life = { value = 5 },
            lifeAdCount = 5,
            startItems = [new() { value = 3 }, new() { value = 3 }, new() { value = 3 }],
            nextLevel = 1,
            curLevelFirstWinFlag = true,
            levelEvent = 2,
            buildSceneVersion = 1,
            currentScene = 1,
            levelVersion = 1,
            safeFinishFlag = true,
            initTime = now,
            lastInitTime = now,
            leaderBoardRankData = { globalRankData = "", localRankData = "" },
            billingLog =
            {
                lastPurchasedBundleKey = EProductKey.None,
                lastPurchasedCoinKey = EProductKey.None,
                firstTime = "",
                lastTime = "",
            },
        };
        userData.saveLog.Init();
        SaveRepair.Apply(userData);
        totBuildStage = 0;
        SaveMe();
    }

    /// <summary>Applies the time that has passed since the save was written.</summary>
    private void CatchUp()
    {
        CatchUpLives();
        for (int i = 0; i < userData.startItems.Length; i++)
            userData.startItems[i].TimeInit();
        foreach (var item in AllItems)
        {
            if (item == ItemID.life)
                Item(item) = userData.life;
            else
                Item(item).TimeInit();
        }
        totBuildStage = BuildStage.Sum();
        UpdateBuildSceneVersion();
        long now = Stage.Current.Clock.Now;
        // The last start says nothing: its clock may have been ahead. The first one's was, if two in a row lie before it.
        bool wasCreatedAhead = userData.lastInitTime < userData.initTime && userData.initTime < userData.dataCreateTime;
        livedUntil = wasCreatedAhead ? userData.lastInitTime : Math.Max(userData.dataCreateTime, userData.lastInitTime);
        userData.lastInitTime = Math.Min(userData.initTime, now);
        userData.initTime = now;
        RecentlyWeight = DeltaTimeInHour switch
        {
            < 72 => 0,
            <= 168 => 100,
            _ => 200,
        };
        AudioManager.MuteBGM = !userData.musicOn;
        AudioManager.MuteSE = !userData.soundOn;
        SaveMe();
        lastLevelWinFlag = userData.winFlag;
    }

    /// <summary>Records this start, and resets the daily counters on the first start of a local day.</summary>
    public void AppOpenCheck()
    {
        ref var log = ref userData.saveLog;
        var today = Stage.Current.Clock.Today;
        var last = LocalDate(log.last_game_time);
        if (last < today)
            userData.winTimesThisDay = 0;
        log.last_game_time = Stage.Current.Clock.Now;
        levelLog.days_from_first_open = today.DayNumber - LocalDate(log.first_game_time).DayNumber + 1;
        levelLog.firstGameFlag = last != today;
        if (levelLog.firstGameFlag)
            log.days_active++;
    }

    /// <summary>Logs the analytics event for the first start of a day.</summary>
    public static void LogAppOpen(string bp_status)
    {
        if (!LevelLog.firstGameFlag)
            return;
        var billing = Instance.userData.billingLog;
        FirebaseSdk.LogEvent(
            "app_open",
            new()
            {
                ["open_hour"] = Stage.Current.Clock.LocalNow.Hour.ToString(),
                ["open_source"] = "",
                ["days_from_first_open"] = LevelLog.days_from_first_open,
                ["days_active"] = SaveLog.days_active,
                ["user_level"] = NextLevelID.ToString(),
                ["user_area"] = CurrentSceneID,
                ["open_coins"] = Coin,
                ["music_status"] = Status(MusicOn),
                ["sound_status"] = Status(SoundOn),
                ["vibration_status"] = Status(VibrationOn),
                ["hint_status"] = Status(HintOn),
                ["total_purchase_amount_USD"] = billing.totalAmount,
                ["total_purchase_counts"] = billing.totalOrders,
                ["purchase_date_first"] = billing.firstTime,
                ["purchase_date_lastest"] = billing.lastTime,
                ["purchase_amount_USD_lastest"] = billing.lastAmount,
                ["UserCurrency"] = "",
                ["user_bp_status"] = bp_status,
            }
        );

        static string Status(bool isOn) => isOn ? "ON" : "OFF";
    }

    /// <summary>Initializes the events, in the order in which they are notified of wins. One that throws is logged and skipped.</summary>
    public void InitEventDataMgr()
    {
        // A model subscribes when it is created, so all are created before one of them can ask for another.
        _ = (KartRaceDataMgr.Instance, TrophyHuntDataMgr.Instance, BattlePassDataMgr.Instance, DailyBonusDataMgr.Instance);
        _ = (ChampionsLeagueDataMgr.Instance, SuperRainbowDataMgr.Instance, WeeklyLeaderDataMgr.Instance);
        _ = (BuildEventDataMgr.Instance, CardCollectDataMgr.Instance);
        InvokeSafely(() => KartRaceDataMgr.Instance.Initialize(Configs.Get<KartRaceEventConfigSO>()));
        InvokeSafely(() => TrophyHuntDataMgr.Instance.Initialize(Configs.Get<TrophyHuntEventConfigSO>()));
        InvokeSafely(() => BattlePassDataMgr.Instance.Initialize(Configs.Get<BattlePassConfigSO>()));
        InvokeSafely(() => DailyBonusDataMgr.Instance.Initialize(Configs.Get<DailyBonusConfigSO>()));
        InvokeSafely(() => ChampionsLeagueDataMgr.Instance.Initialize(Configs.Get<ChampionsLeagueConfigSO>()));
        InvokeSafely(() => SuperRainbowDataMgr.Instance.Initialize());
        InvokeSafely(() => WeeklyLeaderDataMgr.Instance.Initialize(Configs.Get<WeeklyLeaderConfigSO>()));
        InvokeSafely(() => BuildEventDataMgr.Instance.Initialize(Configs.Get<ChapterConfig>().LoadChapters()));
        InvokeSafely(() => CardCollectDataMgr.Instance.Initialize(Configs.Get<CardCollectEventConfigSO>()));
    }

    /// <summary>Updates all timers; called every second. Saves only if something changed.</summary>
    public static void UpdateTick()
    {
        var store = Instance;
        if (!store.initialized)
            return;
        var data = store.userData;
        bool needSave = store.isUnsaved;
        store.RegenerateLives(ref needSave);
        for (int i = 0; i < data.startItems.Length; i++)
            data.startItems[i].TimeCheck(ref needSave);
        foreach (var item in AllItems)
            store.Item(item).TimeCheck(ref needSave);
        if (needSave)
            store.SaveMe();
    }

    /// <summary>Gives plenty of coins, stars and items, for debugging.</summary>
    public void TestResourceCount()
    {
        userData.coins = 50000;
        userData.stars = 100;
        for (int i = 0; i < userData.startItems.Length; i++)
            userData.startItems[i].value = 10 + i;
        for (int i = 0; i < userData.gameItems.Length; i++)
            userData.gameItems[i] = 30 + i;
    }
}
