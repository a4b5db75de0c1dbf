using Gemvault.Kit;

namespace Gemvault.Events;

/// <summary>The analytics events of the weekly league.</summary>
internal static class WeeklyLeaderAnalytics
{
    public static void WeekStarted(WeeklyLeaderRecord league) => Log("WQ_unlock", league, []);

    /// <summary>Sent when a week is first looked at, and again when it is closed.</summary>
    public static void Standing(WeeklyLeaderRecord league, WeeklyData week) =>
        Log("WQ_reward_get", league, new() { ["WQ_rank"] = week.userRank, ["WQ_score"] = week.creditPoints });

    private static void Log(string name, WeeklyLeaderRecord league, Dictionary<string, object?> parameters)
    {
        parameters["WQ_season_id"] = league.openCount;
        FirebaseSdk.LogEvent(name, parameters);
    }
}
