/*
 * Sends the season pass events to Firebase. The private properties each build one named parameter
 * from the player's and the pass's data, and the event methods pick from them and hand them to
 * Log. They are evaluated anew on each use, so an event reports the state at the moment of the
 * call; a caller that changes this state decides by its order which values are sent.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The analytics events of the season pass.</summary>
internal static class BattlePassAnalytics
{
    private const int ReportedCoinsPerStep = 100;
    private const int ReportedSteps = 50;

    private static BattlePassDataMgr Pass => BattlePassDataMgr.Instance;
    private static (string, object?) Level => ("user_level", UserDataManager.NextLevelID);
    private static (string, object?) Season => ("bp_season_id", Pass.eventData.currYearMonth);
    /// <summary>
    /// The day of the month, 1 to 31.
    /// </summary>
    private static (string, object?) Day => ("bp_start_days", Stage.Current.Clock.Today.Day);
    private static (string, object?) DaysLeft => ("bp_remain_days", LogEventGetLeftTime());
    private static (string, object?) UserType => ("user_type", UserDataManager.LogEventUserType());
    /// <summary>
    /// Wins within the season, as the running total of first-try wins less the number held in the
    /// pass data.
    /// </summary>
    private static (string, object?) Wins => ("user_complete_levels", UserDataManager.FirstTryWinNum - Pass.eventData.completeLevels);
    private static (string, object?) Tiers => ("bp_reward_unlocked", Pass.CurrentStage.curIndex);
    private static (string, object?) OwnedTrack => Track(Pass.IsAdvanced);

    public static void LogEventSeasonStart() => Log("BP_season_start", Level, Season, Day, DaysLeft, UserType);

    public static void Purchased()
    {
        // A purchase without a recorded scene still sends the parameter, with empty text.
        var scene = ("bp_purchase_scene", UserDataManager.LevelLog.purchase_scene ?? "");
        var coins = BankCoins(Pass.CurrentStage.bonusBankCompleteIndex);
        Log("BP_advance_purchase", Level, Season, Day, DaysLeft, UserType, scene, Wins, Tiers, coins);
    }

    /// <summary>
    /// The track sent is that of the claimed reward, not the one the player owns, so a free reward
    /// counts as free for an owner of the advanced pass too.
    /// </summary>
    public static void LogEventClaimReward(int index, bool isAdvance) =>
        Log("BP_reward_get", Level, Season, Day, DaysLeft, Wins, ("bp_reward_get", index), Track(isAdvance), UserType);

    public static void BankClaimed()
    {
        // Steps above 50 are not counted: 63 completed steps report 5000 coins, the same as 50.
        var coins = BankCoins(Math.Min(Pass.CurrentStage.bonusBankCompleteIndex, ReportedSteps));
        Log("BP_bonusbank_get", Level, Season, Wins, OwnedTrack, coins, UserType);
    }

    public static void BatchClaimed()
    {
        var status = ("bp_status", Pass.CurrentStage.isBonusBankAllComplete ? "finished" : "not-finished");
        Log("BP_reward_batch_get", Level, Season, Wins, OwnedTrack, Tiers, status, UserType);
    }

    public static void LogEventUnloclReward() => Log("BP_reward_unlock", Level, Season, Day, DaysLeft, Wins, OwnedTrack, UserType);

    public static void LogEventFinishAll() => Log("BP_season_completed", Level, Season, Day, DaysLeft, Wins, OwnedTrack, UserType);

    /// <summary>
    /// Whole days, rounded towards zero, from a difference in seconds: 36 hours are 129600 / 86400,
    /// reported as 1, and anything under a day as 0.
    /// </summary>
    private static int LogEventGetLeftTime() => (int)((Pass.eventData.endTime - Stage.Current.Clock.Now) / TimeSpan.SecondsPerDay);

    private static (string, object?) Track(bool isAdvance) => ("bp_type", isAdvance ? "advance" : "free");

    private static (string, object?) BankCoins(int steps) => ("bp_bonusbank_coins", steps * ReportedCoinsPerStep);

    /// <summary>
    /// ToDictionary throws on a repeated key, so the parameters of one event must have different
    /// names.
    /// </summary>
    private static void Log(string name, params (string, object?)[] parameters) => FirebaseSdk.LogEvent(name, parameters.ToDictionary());
}
