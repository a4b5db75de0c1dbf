namespace Gemvault.Home;

public partial class LeaderboardManager
{
    /// <summary>The last leaderboard responses, unparsed.</summary>
    public record struct LeaderBoardRankData
    {
        public string? globalRankData;
        public string? localRankData;
    }
}
