using Gemvault.Kit;

namespace Gemvault.Events;

// The league's analytics events, and the values that other events carry.
public sealed partial class ChampionsLeagueDataMgr
{
    public int LogEventChampsRank() => BIsInChampionState() ? UserRank : 0;

    /// <summary>The days that the season had left when it was entered.</summary>
    public int LogEventChampDurDay() => DaysOf(EndTime - eventData.playerEnterTime);

    public int LogEventChampUnlockDurDay() => DaysOf(NextEndTime - Now);

    private static int DaysOf(long seconds) => (int)Math.Ceiling((double)seconds / TimeSpan.SecondsPerDay);

    private static void LogSeason(string name, int id, int days) =>
        FirebaseSdk.LogEvent(name, new() { ["JC_season_id"] = id, ["JC_duration_days"] = days });

    private void LogPrize() =>
        FirebaseSdk.LogEvent(
            "JC_reward_get",
            new()
            {
                ["JC_season_id"] = ChampsId,
                ["JC_rank"] = UserRank,
                ["JC_user_season_rounds"] = eventData.roundCount,
                ["JC_duration_days"] = LogEventChampDurDay(),
            }
        );
}
