/*
 * Opens the leaderboard with the kit, without it, or with prepared local records. Every scene
 * loads its player first and then goes through TurnToPage, which opens home and taps the ranking
 * tab.
 */
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The leaderboard.</summary>
public static class Ranking
{
    public static void Offline(Driver driver) => Open(driver, level: 24);

    public static void World(Driver driver)
    {
        driver.AttachKit();
        Open(driver, level: 24);
    }

    /// <summary>Beside the weekly league, with a player who has won crowns.</summary>
    public static void Nearby(Driver driver)
    {
        EventPlayer.LoadAtLevel(40);
        EventPlayer.RecordWin();
        // Twelve players, with a long and a short name in turn. The integer division puts three on
        // each level: indexes 0 to 2 at MaxLevel, 9 to 11 sixty below it. The cups fall from 1200
        // to 100.
        var records = Enumerable
            .Range(0, 12)
            .Select(i => new
            {
                _id = $"p{i}",
                Name = i % 2 == 0 ? "Captain Leonardo" : "Mia",
                Avatar = $"{i}|{i % 7}",
                level = UserDataManager.MaxLevel - i / 3 * 20,
                cup = 1200 - 100 * i,
            });
        string page = System.Text.Json.JsonSerializer.Serialize(new { location = "local", records });
        // Stored before the page opens, so that the region tab has records to show.
        UserDataManager.Instance.SaveLeaderboardData(new() { localRankData = page });
        TurnToPage(driver);
        driver.Tap("RankingPage_Players_Tab");
        driver.Seconds(0.5f);
        driver.Tap("RankingPage_Region_Tab");
        driver.Seconds(0.5f);
    }

    internal static void TurnToPage(Driver driver)
    {
        SampleHome.Open(driver);
        driver.Seconds(0.5f);
        driver.Tap("Home_Ranking_Tab");
        driver.Seconds(1);
    }

    private static void Open(Driver driver, int level)
    {
        EventPlayer.LoadAtLevel(level);
        TurnToPage(driver);
    }
}
