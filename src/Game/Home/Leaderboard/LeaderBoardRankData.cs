namespace Gemvault.Home;

public partial class LeaderboardManager
{
    /// <summary>The last pages of the leaderboard as they came.</summary>
    public record struct LeaderBoardRankData
    {
        public string? globalRankData;
        public string? localRankData;
    }
}
