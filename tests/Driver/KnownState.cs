using System.Text.Json.Nodes;
using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Testing;

/// <summary>All that the running game knows of the player, the events and the offers, whether they have saved it or not.</summary>
public static class KnownState
{
    /// <summary>Larger numbers are unix times.</summary>
    private const double LargestCount = 1e9;

    /// <summary>Each value with its name, such as "TrophyHunt.cupCount = 3", except for times and for the robots, which play by chance.</summary>
    public static string[] Read()
    {
        Save();
        var player = JsonNode.Parse(Json.Write(UserDataManager.Instance.userData))!.AsObject();
        player.Remove(nameof(UserDataManager.UserData.eventDataDict));
        var records =
            from type in Enum.GetValues<EventType>()
            let record = UserDataManager.LoadEventData((int)type)
            where record.Length > 0
            from value in Values($"{type}", JsonNode.Parse(record))
            select value;
        return [.. Values("player", player), .. records];
    }

    /// <summary>Lets every event and offer save its record, even if it has forgotten to.</summary>
    public static void Save()
    {
        foreach (var type in typeof(EventBase).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters))
        {
            if (type.GetProperty("eventData") is not null && type.GetProperty("Instance")?.GetValue(null) is { } model)
                type.GetMethod("SaveEventData")!.Invoke(model, null);
        }
    }

    private static IEnumerable<string> Values(string name, JsonNode? node) =>
        node switch
        {
            _ when name.Contains("robot") => [],
            JsonObject record => record.SelectMany(member => Values($"{name}.{member.Key}", member.Value)),
            JsonArray list => list.Index().SelectMany(entry => Values($"{name}[{entry.Index}]", entry.Item)),
            JsonValue value when value.TryGetValue(out double number) && number > LargestCount => [],
            _ => [$"{name} = {node?.ToJsonString() ?? "null"}"],
        };
}
