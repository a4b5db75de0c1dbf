using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Kit;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>The losses in a row that a level may cost before the next tries are made easier, by its kind.</summary>
    private const int normalFailAttempt = 1,
        hardFailAttempt = 2,
        superHardFailAttempt = 3;

    public bool lastLevelWinFlag;

    /// <summary>Counted since the game was started.</summary>
    public int curSessionWinStreak,
        curSessionLoseStreak,
        curSessionWinTimes;

    /// <summary>The win streak before the last result.</summary>
    public int lastWinStreak;

    private int recentlyWeight;

    /// <summary>How much the game helps a player who loses or was long away.</summary>
    public static int RecentlyWeight
    {
        get => Instance.recentlyWeight;
        set => Instance.recentlyWeight = Math.Max(0, value);
    }

    /// <summary>The streak as the streak box shows it: from its unlock on, and up to 3.</summary>
    public static int WinStreak =>
        Math.Min(Math.Min(Instance.userData.winStreak, 3), Math.Max(0, NextLevelID - GameConfigSO.streakBonusUnlockLevel + 1));

    public static int WinStreakReal => Math.Max(Instance.userData.winStreak, Instance.userData.longestWinStreak);
    public static int WinTimesThisDay => Instance.userData.winTimesThisDay;
    public static int LoseStreak => Instance.userData.loseStreak;
    public static int FirstTryWinNum => Instance.userData.firstTryWinNum;
    public static bool WinFlag => Instance.userData.winFlag;
    public static int NewCoinToAdd => Instance.userData.newCoin;
    public static Dictionary<int, int> ClearedPieceDict => Instance.userData.clearedPiecesDict;
    public static bool LastLevelWinFlag => Instance.lastLevelWinFlag;
    public static long LastLevelFinishTime => Instance.userData.lastLevelTime;

    /// <summary>False while a started level has no result.</summary>
    public static bool SafeFinishFlag => Instance.userData.safeFinishFlag;

    /// <summary>Books a won level, once for each start.</summary>
    /// <param name="coinsToCome">What the payout that follows will bring at least.</param>
    public static void LevelSuccess(int coinsToCome = 0)
    {
        var (store, data) = (Instance, Instance.userData);
        if (data.safeFinishFlag)
            return;
        QSuccessLogCheck(data.nextLevel);
        if (!IsChampionsRound)
        {
            if (IsMilestone(data.nextLevel))
                AttrSdk.TrackEvent($"user_level_complete_{data.nextLevel}");
            // The last level may come to lie below the player when a season is announced: then the number waits.
            if (data.nextLevel <= MaxLevel)
                data.nextLevel++;
        }
        data.loseStreak = store.curSessionLoseStreak = 0;
        store.lastWinStreak = data.winStreak++;
        store.curSessionWinStreak++;
        store.curSessionWinTimes++;
        data.safeFinishFlag = true;
        data.winTimesThisDay++;
        RecentlyWeight -= 20;
        InvokeSafely(() => CaveVentureEvent.Instance.OnLevelFinished(true));
        if (data.curLevelFirstWinFlag)
            data.firstTryWinNum++;
        InvokeSafely(store.levelFirstSuccess);
        data.curLevelFirstWinFlag = true;
        data.lastLevelTime = Stage.Current.Clock.Now;
        // The celebration is long: who closes the game in the midst of it must find the coins at home.
        store.KeepPayout();
        data.newCoin += coinsToCome;
        store.SaveMe();
    }

    /// <summary>Books a lost level, once for each start. Every home entry asks, in case the game was closed inside a level.</summary>
    public static void LevelFailed()
    {
        var (store, data) = (Instance, Instance.userData);
        if (data.safeFinishFlag)
            return;
        store.UseLife();
        data.longestWinStreak = Math.Max(data.longestWinStreak, data.winStreak);
        store.lastWinStreak = data.winStreak;
        data.winStreak = store.curSessionWinStreak = 0;
        data.curLevelFirstWinFlag = false;
        store.curSessionLoseStreak++;
        data.loseStreak++;
        data.safeFinishFlag = true;
        InvokeSafely(store.levelFailed);
        InvokeSafely(() =>
        {
            if (CaveVentureEvent.Instance.ActiveCheck())
                CaveVentureEvent.Instance.OnLevelFinished(false);
        });
        RecentlyWeight +=
            20
            * (
                GameLevel?.levelType switch
                {
                    0 => data.loseStreak - normalFailAttempt,
                    GameLevel.Hard => data.loseStreak - hardFailAttempt,
                    GameLevel.SuperHard => data.loseStreak - superHardFailAttempt,
                    _ => 1,
                }
            );
        store.SaveMe();
    }

    /// <summary>Keeps what a won level has brought, until the home screen pays it out.</summary>
    public static void SaveRewards()
    {
        Instance.lastLevelWinFlag = true;
        Instance.KeepPayout();
        Instance.SaveMe();
    }

    public static void AddNewCoins()
    {
        var data = Instance.userData;
        LogEventGetReward(new CommonReward(RewardType.coin, data.newCoin), 0, "none");
        data.coins += data.newCoin;
        data.newCoin = 0;
        data.winFlag = false;
        Instance.SaveMe();
    }

    /// <summary>Counts a rewarded advertisement that was watched to its end.</summary>
    public static void QVideoLogCheck()
    {
        int videos = ++Instance.userData.saveLog.totVideo;
        Instance.SaveMe();
        LogEarly(
            $"first_{videos}video",
            videos switch
            {
                3 or 5 or 8 => 24,
                10 or 15 or 20 => 72,
                30 or 40 => 168,
                _ => 0,
            }
        );
    }

    private void KeepPayout()
    {
        userData.winFlag = true;
        userData.newCoin = gameData.newCoins;
        userData.clearedPiecesDict = new(gameData.clearedPiecesDic);
    }

    private static void QSuccessLogCheck(int level) =>
        LogEarly(
            $"first_{level}level",
            level switch
            {
                10 or 15 or 25 or 40 => 24,
                50 or 70 or 100 => 72,
                120 or 150 or 200 => 168,
                _ => 0,
            }
        );

    /// <summary>Reports what a player has reached within so many hours of the first game.</summary>
    private static void LogEarly(string name, int hours)
    {
        long played = Stage.Current.Clock.Now - Instance.userData.saveLog.first_game_time;
        if (hours > 0 && played < hours * 3600L)
            FirebaseSdk.LogEvent($"{name}_{hours}h");
    }

    private static bool IsMilestone(int level) =>
        level < 4 || level == 5 || level <= 100 && level % 10 == 0 || level <= 250 && level % 50 == 0 || level <= 1500 && level % 100 == 0;
}
