using Gemvault.Events;

namespace Gemvault.Testing.Days;

/// <summary>The runs of the events that have ended and wait for the player, with the points of all rivals together.</summary>
internal static class EndedRuns
{
    /// <summary>Some rivals play by chance.</summary>
    private const float LargestRatio = 1.5f;

    public static Dictionary<EventType, int> Read()
    {
        Dictionary<EventType, int> runs = [];
        if (KartRaceDataMgr.Instance is { ActivityState: EKartRaceActivityState.Complete or EKartRaceActivityState.Finished } race)
            runs[EventType.KartRace] = race.eventData.robotInfos.Sum(rival => rival.Score);
        if (TrophyHuntDataMgr.Instance is { ActivityState: ETrophyHuntState.Reward or ETrophyHuntState.Finished } cup)
            runs[EventType.TrophyHunt] = cup.eventData.robotInfos.Sum(rival => rival.Score);
        if (WeeklyLeaderDataMgr.Instance.eventData.lastWeeklyData is { } week)
            runs[EventType.WeeklyLeader] = week.robotInfos.Sum(rival => rival.Score);
        if (ChampionsLeagueDataMgr.Instance is { IsSettled: true } league)
            runs[EventType.ChampionsLeague] = league.AllRobotInfo.Sum(rival => rival.Score);
        if (OneToOneDataMgr.Instance is { IsOver: true } duel)
            runs[EventType.OneToOne] = duel.RedLightNum;
        return runs;
    }

    /// <summary>Returns what differs between a game that was left open and one that was closed.</summary>
    public static List<string> Compare(Dictionary<EventType, int> open, Dictionary<EventType, int> closed) =>
        [
            .. open
                .Keys.Union(closed.Keys)
                .Where(type => !IsAlike(open.GetValueOrDefault(type), closed.GetValueOrDefault(type)))
                .Select(type =>
                    $"{type} ends otherwise if the game is closed.\n  The rivals' points: "
                    + $"{open.GetValueOrDefault(type)} with the game open, {closed.GetValueOrDefault(type)} with the game closed"
                ),
        ];

    private static bool IsAlike(int one, int other) => Math.Max(one, other) <= LargestRatio * Math.Min(one, other);
}
