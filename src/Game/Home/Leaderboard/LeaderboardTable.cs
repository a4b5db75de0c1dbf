/*
 * Merges the service's records with what the game knows locally, then ranks them. Build first adds
 * the robots if the list is global, then refreshes the player's record, and sorts last, so that
 * the player's place follows from current progress and not from the service's copy. The "ranking"
 * the service sent isn't used: places are counted anew from 1 after the sort.
 */
using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>Turns a page of the ranking service into the lines of the leaderboard.</summary>
public static class LeaderboardTable
{
    public const int MaxRows = 100;

    private static ChampionsLeagueDataMgr Champions => ChampionsLeagueDataMgr.Instance;

    /// <summary>Adds the player and, to the global list, the champions league's robots, and sorts them all.</summary>
    public static RankEntry[] Build(LeaderboardPageData pageData, bool isLocal)
    {
        // Only the list is copied. Robots and an added player stay out of pageData, but a player's
        // record found in it is changed in place.
        List<LeaderboardRecordData> records = [.. pageData.records];
        if (!isLocal && Champions.activityState is EChampionsLeagueState.InActivity or EChampionsLeagueState.Reward)
            InsertChampRankData(records);
        // The returned reference marks the player's line below, as robots and other records are
        // told apart by object and not by id. A player sorted beyond MaxRows gets no line.
        var player = RefreshLeaderData(records);
        return
        [
            .. records
                .OrderByDescending(record => record.sortData.level)
                .ThenByDescending(record => record.sortData.cup)
                .ThenBy(record => record.sortData.levelTime)
                .Take(MaxRows)
                .Select((record, index) => ToEntry(record, index + 1, record == player)),
        ];
    }

    private static RankEntry ToEntry(LeaderboardRecordData record, int place, bool isPlayer)
    {
        // Neither way of making an entry is given the cups, so they are set afterwards for both.
        var entry = isPlayer ? RankEntry.OfPlayer(place, record.sortData.level) : record.ToEntry(place);
        return entry with { Cups = record.sortData.cup };
    }

    /// <summary>
    /// The robots share one level and one time, so only Score orders them among themselves. Having
    /// the current time, they come after a player with equal level and cups who got there earlier.
    /// </summary>
    private static void InsertChampRankData(List<LeaderboardRecordData> records) =>
        records.AddRange(
            Champions.AllRobotInfo.Select(robot => new LeaderboardRecordData
            {
                userId = "id",
                username = robot.robotName,
                avatarData = $"{robot.robotIcon}|{robot.robotFrame}",
                sortData = new(robot.Score, Champions.ChampsRequestLevel, Stage.Current.Clock.Now),
            })
        );

    /// <summary>Brings the player's record up to date, or adds it, and returns it.</summary>
    private static LeaderboardRecordData RefreshLeaderData(List<LeaderboardRecordData> records)
    {
        // Records without an id are passed over, so they can't match a Uid that is still empty.
        var player = records.Find(record => record.userId.Length > 0 && record.userId == UserDataManager.Uid);
        if (player is null)
        {
            player = new() { userId = UserDataManager.Uid, sortData = new(0, 0, UserDataManager.LastLevelFinishTime) };
            records.Add(player);
        }
        // The level completed is one below the next: 41 gives 40, and 0 stays 0 instead of
        // becoming -1. The levelTime is kept.
        player.sortData = player.sortData with { cup = Champions.WinPropCount, level = Math.Max(0, UserDataManager.NextLevelID - 1) };
        return player;
    }
}
