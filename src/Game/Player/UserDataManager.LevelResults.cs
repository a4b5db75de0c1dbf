using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Kit;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>Losses in a row after which a level is made easier, by difficulty.</summary>
    private const int normalFailAttempt = 1;
    private const int hardFailAttempt = 2;
    private const int superHardFailAttempt = 3;

    /// <summary>The step by which wins lower and losses raise <see cref="RecentlyWeight"/>.</summary>
    private const int WeightPerResult = 20;

    public bool lastLevelWinFlag;

    /// <summary>The session counters start at 0 with every start of the game.</summary>
    public int curSessionWinStreak;
    public int curSessionLoseStreak;
    public int curSessionWinTimes;

    /// <summary>The win streak before the last result.</summary>
    public int lastWinStreak;

    private int recentlyWeight;

    /// <summary>The dynamic difficulty bonus for a player who keeps losing or was away for long.</summary>
    public static int RecentlyWeight
    {
        get => Instance.recentlyWeight;
        set => Instance.recentlyWeight = Math.Max(0, value);
    }

    /// <summary>The win streak that the streak box shows: counted from its unlock level, at most 3.</summary>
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

    /// <summary>Records a win, at most once for each level start.</summary>
    /// <param name="coinsToCome">The minimum that the payout after the win will add.</param>
    public static void LevelSuccess(int coinsToCome = 0)
    {
        var store = Instance;
        var data = Instance.userData;
        if (data.safeFinishFlag)
            return;
        QSuccessLogCheck(data.nextLevel);
        if (!IsChampionsRound)
        {
            if (IsMilestone(data.nextLevel))
                DeviceBridge.Try(() => AttrSdk.TrackEvent($"user_level_complete_{data.nextLevel}"));
            // A new season can lower MaxLevel below the player's level; the level number then stays.
            if (data.nextLevel <= MaxLevel)
                data.nextLevel++;
        }
        data.loseStreak = store.curSessionLoseStreak = 0;
        store.lastWinStreak = data.winStreak;
        data.winStreak++;
        store.curSessionWinStreak++;
        store.curSessionWinTimes++;
        data.safeFinishFlag = true;
        data.winTimesThisDay++;
        RecentlyWeight -= WeightPerResult;
        InvokeSafely(() => CaveVentureDataMgr.Instance.OnLevelFinished(true));
        if (data.curLevelFirstWinFlag)
            data.firstTryWinNum++;
        InvokeSafely(store.levelFirstSuccess);
        data.curLevelFirstWinFlag = true;
        data.lastLevelTime = Stage.Current.Clock.Now;
        // Save the coins now, so that quitting during the celebration does not lose them.
        store.StorePendingRewards();
        data.newCoin += coinsToCome;
        store.SaveMe();
    }

    /// <summary>Records a loss, at most once for each level start. Also called on entering home, for a game closed in a level.</summary>
    public static void LevelFailed()
    {
        var store = Instance;
        var data = Instance.userData;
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
            if (CaveVentureDataMgr.Instance.ActiveCheck())
                CaveVentureDataMgr.Instance.OnLevelFinished(false);
        });
        int excessLosses = GameLevel?.levelType switch
        {
            0 => data.loseStreak - normalFailAttempt,
            GameLevel.Hard => data.loseStreak - hardFailAttempt,
            GameLevel.SuperHard => data.loseStreak - superHardFailAttempt,
            _ => 1,
        };
        RecentlyWeight += WeightPerResult * excessLosses;
        store.SaveMe();
    }

    /// <summary>Saves the rewards of a won level until the home screen pays them out.</summary>
    public static void SaveRewards()
    {
        Instance.lastLevelWinFlag = true;
        Instance.StorePendingRewards();
        Instance.SaveMe();
    }

    public static void AddNewCoins()
    {
        var data = Instance.userData;
        LogEventGetReward(new CommonReward(RewardType.coin, data.newCoin), 0, "none");
        data.coins += data.newCoin;
        data.newCoin = 0;
        data.winFlag = false;
        data.winStarPaid = false;
        Instance.SaveMe();
    }

    /// <summary>Counts a rewarded advertisement that was watched to its end.</summary>
    public static void QVideoLogCheck()
    {
        Instance.userData.saveLog.totVideo++;
        int videos = Instance.userData.saveLog.totVideo;
        Instance.SaveMe();
        LogIfWithinHours(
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

    private void StorePendingRewards()
    {
        userData.winFlag = true;
        userData.winStarPaid = false;
        userData.newCoin = gameData.newCoins;
        userData.clearedPiecesDict = new(gameData.clearedPiecesDic);
    }

    private static void QSuccessLogCheck(int level) =>
        LogIfWithinHours(
            $"first_{level}level",
            level switch
            {
                10 or 15 or 25 or 40 => 24,
                50 or 70 or 100 => 72,
                120 or 150 or 200 => 168,
                _ => 0,
            }
        );

    /// <summary>Logs an analytics event if the player first started the game less than <paramref name="hours"/> ago.</summary>
    private static void LogIfWithinHours(string name, int hours)
    {
        long played = Stage.Current.Clock.Now - Instance.userData.saveLog.first_game_time;
        if (hours > 0 && played < hours * 3600L)
            FirebaseSdk.LogEvent($"{name}_{hours}h");
    }

    private static bool IsMilestone(int level) =>
        level < 4 || level == 5 || level <= 100 && level % 10 == 0 || level <= 250 && level % 50 == 0 || level <= 1500 && level % 100 == 0;
}
