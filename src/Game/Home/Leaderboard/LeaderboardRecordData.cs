using Gemvault.Events;

namespace Gemvault.Home;

/// <summary>What players are ranked by: the levels completed, the champions' crowns, and when the level was reached.</summary>
public readonly record struct LeaderboardSortData(int cup, int level, long levelTime);

/// <summary>One player of a <see cref="LeaderboardPageData"/>.</summary>
public sealed class LeaderboardRecordData
{
    public string userId = "";
    public string username = "";
    public string displayName = "";

    /// <summary>The avatar's id and the frame's, joined by "|".</summary>
    public string avatarData = "";
    public string location = "";
    public string language = "";
    public string timezone = "";
    public LeaderboardSortData sortData;
    public int ranking;

    /// <summary>Its line in the list. An id that can't be read is 0.</summary>
    public RankEntry ToEntry(int place)
    {
        int[] ids = [.. avatarData.Split('|').Select(part => int.TryParse(part, out int id) ? id : 0)];
        return new(place, username.ReplaceLineEndings(" "), ids[0], ids.ElementAtOrDefault(1), sortData.level);
    }
}
