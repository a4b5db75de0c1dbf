using System.Text.Json.Nodes;
using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>Computes the seasons from the date, so that they follow each other without a gap and never run out.</summary>
internal static class SeasonCalendar
{
    private const int ChampionsType = 1;
    private const int CardsType = 0;

    /// <summary>The live-event status list. It holds only running seasons: the league would enter one that is announced early.</summary>
    public static string Running()
    {
        var config = DesktopKit.Config;
        if (Stage.Current.Clock.Now < config.firstSeasonStart.ToUnixTimeSeconds())
            return "[]";
        string lastLevel = $"{UserDataManager.GameConfigSO.maxLevel}";
        return new JsonArray(
            Season("Champions", ChampionsType, "cup", config.championsSeasons, "RaceId", Entry("RequestLvId", lastLevel)),
            Season("Cards", CardsType, "card", config.cardSeasons, "SeasonId", Entry("rates", ""))
        ).ToJsonString();
    }

    private static JsonObject Season(string name, int type, string tag, DesktopKitConfig.Schedule schedule, string idKey, JsonObject detail)
    {
        long first = DesktopKit.Config.firstSeasonStart.ToUnixTimeMilliseconds();
        long length = schedule.days * TimeSpan.MillisecondsPerDay;
        long passed = (Stage.Current.Clock.Now * TimeSpan.MillisecondsPerSecond - first) / length;
        long id = schedule.firstId + passed;
        return new()
        {
            ["name"] = $"{name} {id}",
            ["eventType"] = type,
            ["tag"] = tag,
            ["isEnable"] = true,
            ["hasEffectiveTime"] = true,
            ["effectiveStartTime"] = first + passed * length,
            ["effectiveEndTime"] = first + (passed + 1) * length,
            ["metadata"] = new JsonArray(Entry(idKey, $"{id}"), detail),
        };
    }

    private static JsonObject Entry(string key, string value) => new() { ["key"] = key, ["value"] = value };
}
