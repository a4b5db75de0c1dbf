/*
 * Sends the collect event's milestones to Firebase, each public method naming one event and
 * choosing its details from small helpers that return key and value pairs. Log puts these together
 * with the values common to all the events. The values come from the record passed in and from the
 * current player data, so a run has to be logged before the next run's record replaces it.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The analytics events of the collect event.</summary>
internal static class CollectAnalytics
{
    public static void RunStarted(CollectRecord run) => Log("event_collectevent_start", run, Type(run), LogRemainTime(run));

    public static void RunEnded(CollectRecord run, int box) => Log("event_collectevent_end", run, Box(box), Levels(run), Type(run));

    public static void BoxReached(CollectRecord run, int box) =>
        Log("event_collectevent_reward_get", run, Box(box), Type(run), LogRemainTime(run));

    public static void RunCompleted(CollectRecord run) =>
        Log("event_collectevent_complete", run, Levels(run), Type(run), LogRemainTime(run));

    private static (string, object) Type(CollectRecord run) => ("collectevent_type", run.curTargetIdIndex == 0 ? "Redhat" : "Firecracker");

    /// <summary>
    /// Seconds until the run's end, negative once that has passed: an end at 10,000 gives 600 at
    /// 9,400 and -60 at 10,060.
    /// </summary>
    private static (string, object) LogRemainTime(CollectRecord run) =>
        ("collectevent_remain_time", (int)(run.endTime - Stage.Current.Clock.Now));

    /// <summary>
    /// The record holds the win count at the run's start, so 120 then and 127 now gives 7.
    /// </summary>
    private static (string, object) Levels(CollectRecord run) =>
        ("user_complete_levels", UserDataManager.FirstTryWinNum - run.completeLevels);

    private static (string, object) Box(int index) => ("collectevent_rewardid", index);

    private static void Log(string name, CollectRecord run, params (string Key, object Value)[] details)
    {
        Dictionary<string, object?> parameters = new()
        {
            ["user_level"] = UserDataManager.NextLevelID,
            ["collectevent_refreshtime"] = run.openCount,
        };
        foreach (var (key, value) in details)
            parameters[key] = value;
        FirebaseSdk.LogEvent(name, parameters);
    }
}
