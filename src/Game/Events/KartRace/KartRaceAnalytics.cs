/*
 * Reports a race's start, end and claimed prize to Firebase. All three go through Log, which adds
 * the player's next level and the race's openCount; the end and the prize also carry the player's
 * place.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The analytics events of the kart race.</summary>
internal static class KartRaceAnalytics
{
    public static void RaceStarted(KartRaceRecord race) => Log("event_racevent_start", race, []);

    public static void RaceEnded(KartRaceRecord race) => Log("event_raceevent_end", race, Result(race));

    public static void PrizeClaimed(KartRaceRecord race) => Log("event_raceevent_reward_get", race, Result(race));

    private static Dictionary<string, object?> Result(KartRaceRecord race) => new() { ["raceevent_result"] = race.GetPlayerRank() };

    /// <summary>
    /// Writes into the given dictionary, so callers pass a fresh one.
    /// </summary>
    private static void Log(string name, KartRaceRecord race, Dictionary<string, object?> parameters)
    {
        parameters["user_level"] = UserDataManager.NextLevelID;
        parameters["raceevent_start_time"] = race.openCount;
        FirebaseSdk.LogEvent(name, parameters);
    }
}
