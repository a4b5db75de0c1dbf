/*
 * Turns a run's record into Firebase events. Each public method gathers its own values and passes
 * them to Log, which adds the shared ones. The record is read at the call, so RunEnded and
 * PrizeClaimed must come before the next run resets the counts.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The analytics events of the cup event.</summary>
internal static class TrophyHuntAnalytics
{
    public static void RunStarted(TrophyHuntRecord run) => Log("event_cupevent_refresh", run, new() { ["cupevent_remain_time"] = 0 });

    /// <summary>
    /// Expects openCount to be raised already. The remaining seconds become whole minutes, cut off
    /// and not rounded: 150 s are sent as 2.
    /// </summary>
    public static void FirstCup(TrophyHuntRecord run) =>
        Log(
            "event_cupevent_start",
            run,
            new()
            {
                ["cupevent_start_time"] = run.openCount,
                ["cupevent_remain_time"] = (int)((run.endTime - Stage.Current.Clock.Now) / 60),
            }
        );

    public static void RunEnded(TrophyHuntRecord run) =>
        Log("event_cupevent_end", run, new(Result(run)) { ["user_complete_levels"] = run.levelCount });

    public static void PrizeClaimed(TrophyHuntRecord run) => Log("event_cupevent_reward_get", run, Result(run));

    /// <summary>
    /// The rank from 0 is sent as a place from 1.
    /// </summary>
    private static Dictionary<string, object?> Result(TrophyHuntRecord run) =>
        new()
        {
            ["cupevent_start_time"] = run.openCount,
            ["cupevent_result"] = run.userRank + 1,
            ["cupevent_userCupNum"] = run.cupCount,
        };

    /// <summary>
    /// Writes into the dictionary it is given, so each call needs one of its own.
    /// </summary>
    private static void Log(string name, TrophyHuntRecord run, Dictionary<string, object?> parameters)
    {
        parameters["user_level"] = UserDataManager.NextLevelID;
        parameters["cupevent_refresh_time"] = run.refreshCount;
        FirebaseSdk.LogEvent(name, parameters);
    }
}
