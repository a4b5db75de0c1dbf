/*
 * Turns the stages of a level into events with parameters and sends them through FirebaseSdk. Each
 * stage has a Log method that hands a short name and its keys to LogForLevelOrRound, which picks
 * the variant and passes it on to LogEvent. Values are read at the moment of the call from state
 * shared with the rest of the game, such as the level log, the player data and the goal counters,
 * so the place of a log call among other updates decides what it reports.
 */
using Gemvault.Events;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// The analytics events of a level. An event is a list of parameter keys, whose values come from <see cref="ValueOf"/>. In a champions
/// league round some events have a variant that identifies the round instead of the level.
/// </summary>
public static class LevelAnalytics
{
    private static readonly string[] round = ["JC_round", "JC_round_level", "JC_season_id"];

    /// <summary>The keys that identify the level; most events start with them.</summary>
    public static readonly string[] Identity = ["level", "level_name", "level_type"];

    /// <summary>The keys that describe how the attempt was started.</summary>
    public static readonly string[] Context =
    [
        "start_type",
        "level_booster",
        "level_booster_ad",
        "level_start_bagoftricks",
        "level_fail_times",
        "level_extra_weights",
    ];
    /// <summary>
    /// One key for each goal slot of MainGameUIManager.RemainGoals, in the same order; an unused
    /// slot is sent as -1.
    /// </summary>
    public static readonly string[] Goals = ["level_goal1_remain", "level_goal2_remain", "level_goal3_remain", "level_goal4_remain"];

    private static readonly string[] play =
    [
        "level_relive_times",
        "level_props_use",
        "level_powerups_counts",
        "level_strategy1_effect_counts",
        "level_strategy21_effect_counts",
        "level_strategy22_effect_counts",
    ];

    /// <summary>
    /// The first list is added only in a league round, so JC_duration_days is absent from
    /// level_start but present in JC_round_start.
    /// </summary>
    public static void LogStart() => LogForLevelOrRound("start", ["JC_duration_days"], [.. Context, "SR_effect"]);

    public static void LogOutOfMoves() =>
        LogForLevelOrRound("out_moves", [], [.. Context, "level_duration", .. Goals, "level_outmoves_times", "user_coins"]);

    /// <summary>
    /// ValueOf would answer "level" with NextLevelID; the override sends CurrentLevelID instead. It
    /// has no effect in a league round, whose keys do not include "level".
    /// </summary>
    public static void LogSuccess() =>
        LogForLevelOrRound(
            "end_success",
            ["JC_duration_days"],
            [.. Context, "level_duration", "level_goal_steps_used", "level_coins", .. play, "SR_effect"],
            new() { ["level"] = $"{UserDataManager.CurrentLevelID}" }
        );

    /// <summary>
    /// Sends the step count as level_steps_used, where LogSuccess names it level_goal_steps_used;
    /// ValueOf reads both from the same field of the log.
    /// </summary>
    public static void LogQuit() =>
        LogForLevelOrRound("quit", [], [.. Context, "level_steps_used", "level_duration", .. Goals, "level_relive_times"]);

    public static void LogFail() =>
        LogForLevelOrRound("end_fail", [], [.. Context, "level_duration", .. Goals, .. play, "level_extra_weights_add"]);

    /// <summary>Logs an event. Values in <paramref name="overrides"/> take precedence over <see cref="ValueOf"/>.</summary>
    public static void LogEvent(string name, IEnumerable<string> keys, Dictionary<string, object?>? overrides = null)
    {
        var parameters = new Dictionary<string, object?>();
        // The keys decide what is sent: an override whose key is not listed is ignored, and a key
        // listed twice yields one parameter. An override of null counts as a value and is sent as
        // null, without falling back to ValueOf.
        foreach (string key in keys)
            parameters[key] = overrides?.TryGetValue(key, out var value) == true ? value : ValueOf(key);
        FirebaseSdk.LogEvent(name, parameters);
    }

    /// <summary>Logs the level variant of an event, or its round variant during the champions league.</summary>
    public static void LogForLevelOrRound(
        string name,
        string[] extraRoundKeys,
        string[] keys,
        Dictionary<string, object?>? overrides = null
    )
    {
        // The short name gets its prefix here: "quit" becomes JC_round_quit while the league is in
        // activity and level_quit otherwise. The round variant leaves out the Identity keys.
        if (ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity)
            LogEvent($"JC_round_{name}", [.. round, .. extraRoundKeys, .. keys], overrides);
        else
            LogEvent($"level_{name}", [.. Identity, .. keys], overrides);
    }

    /// <summary>
    /// Looks up the current value of one key. A key without a case here throws, so a new one needs
    /// either a case or an override in each call that lists it.
    /// </summary>
    private static object? ValueOf(string key)
    {
        ref var log = ref UserDataManager.LevelLog;
        var league = ChampionsLeagueDataMgr.Instance;
        // Only the matching case is evaluated, so the goal counters are not touched by an event
        // without goal keys. The duration is cut to a whole number, 61.9 becoming 61. The times
        // out of moves are the revives plus one: with 0 revives so far, this is the first time.
        return key switch
        {
            "level" => $"{UserDataManager.NextLevelID}",
            "level_name" => $"{UserDataManager.LevelFileID}",
            "level_type" => log.level_type,
            "JC_round" => league.RoundIndex,
            "JC_round_level" => league.NextLevelId,
            "JC_season_id" => league.ChampsId,
            "JC_duration_days" => league.LogEventChampDurDay(),
            "start_type" => log.start_type,
            "level_booster" => log.level_booster,
            "level_booster_ad" => log.level_booster_ad,
            "level_start_bagoftricks" => log.level_start_bagoftricks,
            "level_fail_times" => UserDataManager.LoseStreak,
            "level_extra_weights" => log.level_extra_weights,
            "level_extra_weights_add" => UserDataManager.RecentlyWeight,
            "level_duration" => (int)(Stage.Current.Clock.Now - log.level_start_time),
            "level_goal1_remain" => MainGameUIManager.RemainGoals()[0],
            "level_goal2_remain" => MainGameUIManager.RemainGoals()[1],
            "level_goal3_remain" => MainGameUIManager.RemainGoals()[2],
            "level_goal4_remain" => MainGameUIManager.RemainGoals()[3],
            "level_goal_steps_remain" => GameManager.Moves,
            "level_goal_steps_used" or "level_steps_used" => log.level_goal_steps_used,
            "level_relive_times" => log.level_relive_times,
            "level_outmoves_times" => log.level_relive_times + 1,
            "level_props_use" => log.PropUseString,
            "level_powerups_counts" => log.level_powerups_counts,
            "level_strategy1_effect_counts" => log.level_strategy1_effect_counts,
            "level_strategy21_effect_counts" => log.level_strategy21_effect_counts,
            "level_strategy22_effect_counts" => log.level_strategy22_effect_counts,
            "level_coins" => UserDataManager.NewCoin,
            "user_coins" => UserDataManager.Coin,
            "user_type" => UserDataManager.LogEventUserType(),
            "SR_effect" => SuperRainbowDataMgr.Instance.BSuperRainbowActive ? "effective" : "ineffective",
            _ => throw new ArgumentException($"Unknown analytics parameter \"{key}\"."),
        };
    }
}
