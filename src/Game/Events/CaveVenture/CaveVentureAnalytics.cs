using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The analytics events of the cave challenge.</summary>
internal static class CaveVentureAnalytics
{
    public static void LogEventRefresh(CaveVentureRecord run) => Log("event_lavaevent_refresh", run, []);

    public static void StepWon(CaveVentureRecord run) =>
        Log("event_lavaevent_progress", run, new() { ["lavaevent_progress"] = run.curLevel });

    public static void RunLost(CaveVentureRecord run, string result) =>
        Log("event_lavaevent_end", run, new() { ["user_complete_levels"] = run.curLevel, ["lavaevent_result"] = result });

    public static void RunWon(CaveVentureRecord run, int players)
    {
        Log("event_lavaevent_finish", run, new() { ["lavaevent_duration"] = (int)(Stage.Current.Clock.Now - run.startTime) });
        Log("event_lavaevent_reward_get", run, new() { ["lavaevent_remain_nums"] = players });
    }

    private static void Log(string name, CaveVentureRecord run, Dictionary<string, object?> parameters)
    {
        parameters["user_level"] = UserDataManager.NextLevelID;
        parameters["lavaevent_refresh_time"] = run.startCount;
        FirebaseSdk.LogEvent(name, parameters);
    }
}
