using System.Text.Json.Nodes;
using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>The leaderboard's other players: a fixed list, with levels spread from the last one down to the first few.</summary>
internal static class MadeUpRanking
{
    private const int LowestLevel = 3;

    /// <summary>Every third player also appears in the local list.</summary>
    private const int LocalStep = 3;

    public static string Page(int page, int pageSize, bool isLocal)
    {
        string location = isLocal ? "local" : "";
        var records = Enumerable
            .Range(0, DesktopKit.Config.rivals.Length)
            .Where(rival => !isLocal || rival % LocalStep == LocalStep - 1)
            .Select((rival, place) => Record(rival, place + 1, location))
            .Skip((page - 1) * pageSize)
            .Take(pageSize);
        return new JsonObject
        {
            ["page"] = page,
            ["pageSize"] = pageSize,
            ["location"] = location,
            ["records"] = new JsonArray([.. records]),
        }.ToJsonString();
    }

    private static JsonObject Record(int rival, int ranking, string location)
    {
        var config = DesktopKit.Config;
        string[] parts = config.rivals[rival].Split('_');
        // Squared, so that a beginner has many players to pass.
        double progress = Math.Pow(1 - (double)rival / config.rivals.Length, 2);
        return new()
        {
            ["userId"] = $"r{rival + 1}",
            ["username"] = parts[0],
            ["displayName"] = parts[0],
            ["avatarData"] = $"{int.Parse(parts[1]) - 1}|{int.Parse(parts[2]) - 1}",
            ["location"] = location,
            ["language"] = "en",
            ["timezone"] = "0",
            ["sortData"] = new JsonObject
            {
                ["cup"] = 0,
                ["level"] = LowestLevel + (int)Math.Round((UserDataManager.GameConfigSO.maxLevel - LowestLevel) * progress),
                ["levelTime"] = config.firstSeasonStart.ToUnixTimeSeconds() + rival,
            },
            ["ranking"] = ranking,
        };
    }
}
