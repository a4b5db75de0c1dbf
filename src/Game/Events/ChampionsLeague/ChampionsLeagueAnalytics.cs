using Gemvault.Kit;

namespace Gemvault.Events;

/// <summary>The analytics events of the champions league.</summary>
internal static class ChampionsLeagueAnalytics
{
    public static void Unlocked(ChampionsLeagueDataMgr league) =>
        LogSeason("JC_unlock", league.eventData.nextChampId, league.LogEventChampUnlockDurDay());

    public static void Entered(ChampionsLeagueDataMgr league) => LogSeason("JC_enter", league.ChampsId, league.LogEventChampDurDay());

    public static void PrizeClaimed(ChampionsLeagueDataMgr league) =>
        FirebaseSdk.LogEvent(
            "JC_reward_get",
            new()
            {
                ["JC_season_id"] = league.ChampsId,
                ["JC_rank"] = league.UserRank,
                ["JC_user_season_rounds"] = league.eventData.roundCount,
                ["JC_duration_days"] = league.LogEventChampDurDay(),
            }
        );

    private static void LogSeason(string name, int id, int days) =>
        FirebaseSdk.LogEvent(name, new() { ["JC_season_id"] = id, ["JC_duration_days"] = days });
}
