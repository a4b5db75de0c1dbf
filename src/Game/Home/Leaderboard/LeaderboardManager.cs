// Stub: shows a placeholder page.

namespace Gemvault.Home;

/// <summary>The page of the rankings.</summary>
public sealed partial class LeaderboardManager : Node
{
    public LeaderboardManager() => Children.Add(new PlaceholderPage("Home_Ranking_Tab", "ui/icon_ranking", "RankingPage_Offline_Text"));

    public void InitMe() { }

    /// <summary>Redraws the player's own row.</summary>
    public void UpdateUserInfo() { }
}
