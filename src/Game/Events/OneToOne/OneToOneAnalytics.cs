/*
 * Sends the duel's four analytics events, each built from the saved record at the moment of the
 * call. The public methods add their own fields and pass them to Log, which adds the shared ones
 * and hands the event to Firebase.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The analytics events of the daily duel.</summary>
internal static class OneToOneAnalytics
{
    /// <summary>
    /// The cast drops the fraction, so 5.9 hours are sent as 5.
    /// </summary>
    public static void Offered(OneToOneRecord duel, double hoursLeft) =>
        Log("event_pveevent_refresh", duel, new() { ["pveevent_remain_time"] = (int)hoursLeft });

    public static void Started(OneToOneRecord duel, double hoursLeft) =>
        Log("event_pveevent_start", duel, new() { ["pveevent_start_time"] = duel.startCount, ["pveevent_remain_time"] = hoursLeft });

    /// <summary>
    /// The record holds the first-try win count taken at the start, so the difference is the wins
    /// since then: 40 at the start and 46 now gives 6.
    /// </summary>
    public static void Settled(OneToOneRecord duel, string result) =>
        Log(
            "event_pveevent_end",
            duel,
            new()
            {
                ["pveevent_start_time"] = duel.startCount,
                ["user_complete_levels"] = UserDataManager.FirstTryWinNum - duel.completeLevels,
                ["pveevent_result"] = result,
                ["pveevent_userLightningNum"] = duel.lightningNum,
                ["pveevent_robotLightningNum"] = duel.robotLightningNum,
            }
        );

    public static void LogEventClaimReward(OneToOneRecord duel) =>
        Log("event_pveevent_reward_get", duel, new() { ["pveevent_start_time"] = duel.startCount });

    /// <summary>
    /// Writes into the dictionary it is given, so each caller passes a new one.
    /// </summary>
    private static void Log(string name, OneToOneRecord duel, Dictionary<string, object?> parameters)
    {
        parameters["user_level"] = UserDataManager.NextLevelID;
        parameters["pveevent_refresh_time"] = duel.openCount;
        FirebaseSdk.LogEvent(name, parameters);
    }
}
