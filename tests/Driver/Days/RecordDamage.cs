/*
 * Corrupts a save at random but repeatably, since the choices come from one generator built on the
 * seed. `Apply` takes the event records out of the main save, passes the chosen ones through
 * `Damage` as text, and writes the result to the disk. A record is either replaced by something
 * that is no record, or parsed and changed member by member: `PickMember` finds a node, and the
 * second `Damage` removes or overwrites it in place. `Done` collects a line for each change.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Gemvault.Events;

namespace Gemvault.Testing.Days;

/// <summary>Damages the records of events and offers in a save, at random.</summary>
public sealed class RecordDamage(ulong seed)
{
    private const long Day = 24 * 60 * 60;

    private static readonly string[] SaveFiles = ["UserData", "UserData.spare"];
    private static readonly string[] NoRecords = ["", "{", "null", "[1]", "{}", "7", "\0\0\0", "{\"a\":1,\"a\":2}"];
    private static readonly string[] WrongValues = ["null", "\"x\"", "\"\"", "true", "1.5", "7", "[]", "[null]", "[[]]", "{}", "[{}]"];
    private static readonly double[] SmallNumbers = [-2, -1, 0, 1, 2, 3, 4, 5, 7, 31, 99];
    private static readonly double[] AbsurdNumbers = [1e6, -1e6, int.MaxValue, int.MinValue, 9e10, -9e10, 9e18, -9e18, 1e300];

    private readonly RandomSource random = new(seed);

    /// <summary>What has been damaged, for a failure's message.</summary>
    public List<string> Done { get; } = [];

    /// <summary>Damages one record, some or all, in the save and in its spare.</summary>
    public void Apply(MemoryFolder disk)
    {
        var save = JsonNode.Parse(disk.Files[SaveFiles[0]])!;
        var records = save["eventDataDict"]!.AsObject();
        var types = Enum.GetValues<EventType>().ToList();
        // After the shuffle, taking the first few gives a random choice. `types.Count` stands
        // twice among the picks, so every event is hit about half the time.
        random.Shuffle(types);
        foreach (var type in types.Take(random.Pick([1, 4, types.Count, types.Count])))
            records[$"{(int)type}"] = Damage(type, (string?)records[$"{(int)type}"] ?? "{}");
        // Both files get the same damaged text, so the spare holds no intact copy to fall back on.
        foreach (string name in SaveFiles)
            disk.Write(name, save.ToJsonString());
    }

    private string Damage(EventType type, string text)
    {
        if (random.Chance(0.1f))
        {
            text = random.Chance(0.5f) ? text[..random.Int(text.Length)] : random.Pick(NoRecords);
            Done.Add($"{type} is {text.Length} characters of no record");
            return text;
        }
        var record = JsonNode.Parse(text)!;
        // An empty record has no member to pick, which ends the loop at once: "{}" comes out
        // unchanged and adds nothing to `Done`.
        for (int left = random.Pick([1, 2, 4, 10]); left > 0 && PickMember(record) is { } member; left--)
        {
            // The path must be read before the damage, which may detach the member from its
            // parent. The cut drops the leading "$", so "$.a[0]" is noted as ".a[0]".
            string path = member.GetPath()[1..];
            Done.Add($"{type}{path} {Damage(member)}");
        }
        return record.ToJsonString();
    }

    /// <summary>Descends at random, so that a long list does not draw all the damage.</summary>
    private JsonNode? PickMember(JsonNode parent)
    {
        // JSON nulls are filtered out and so never picked. A plain value has no members, which
        // makes the result null and stops the descent.
        JsonNode[] members = parent switch
        {
            JsonObject record => [.. record.Select(member => member.Value).OfType<JsonNode>()],
            JsonArray list => [.. list.OfType<JsonNode>()],
            _ => [],
        };
        if (members.Length == 0)
            return null;
        var nested = Array.FindAll(members, member => member is not JsonValue);
        var picked = random.Pick(nested.Length > 0 && random.Chance(0.3f) ? nested : members);
        return random.Chance(0.7f) ? PickMember(picked) ?? picked : picked;
    }

    private string Damage(JsonNode member)
    {
        if (random.Chance(0.1f))
        {
            (member.Parent as JsonArray)?.Remove(member);
            (member.Parent as JsonObject)?.Remove(member.GetPropertyName());
            return "is lost";
        }
        // The wrong value may by chance be of the right type, such as 7 for a number. Parsing
        // "null" gives a C# null, which is stored as a JSON null.
        var value = random.Chance(0.2f) ? JsonNode.Parse(random.Pick(WrongValues)) : OfSameType(member);
        if (member.Parent is JsonArray list)
            list[member.GetElementIndex()] = value;
        else
            member.Parent![member.GetPropertyName()] = value;
        return value is JsonArray { Count: > 1 } entries ? $"has {entries.Count} entries" : $"= {value?.ToJsonString() ?? "null"}";
    }

    private JsonNode? OfSameType(JsonNode member) =>
        member.GetValueKind() switch
        {
            JsonValueKind.True => false,
            JsonValueKind.False => true,
            JsonValueKind.Number => JsonNode.Parse(WrongNumber((double)member).ToString("R")),
            JsonValueKind.String => random.Pick(["", "-1", "999999", "{0}", "[[", "a_b|c"]),
            JsonValueKind.Array => WithWrongLength(member.AsArray()),
            _ => new JsonObject(),
        };

    /// <summary>
    /// A number above 1e9 moves by whole days in seconds: 1,700,000,000 may become 1,703,456,000,
    /// which is 40 days later. Others move by 1.
    /// </summary>
    private double WrongNumber(double number) =>
        random.Int(5) switch
        {
            0 => random.Pick(SmallNumbers),
            1 => number + random.Pick([-1, 1]) * (number > 1e9 ? random.Pick([1, 40, 4000]) * Day : 1),
            _ => random.Pick(AbsurdNumbers),
        };

    /// <summary>
    /// The list is doubled before it is cut, so that it can also grow: 4 entries become 0, 1, 2, 3
    /// or 8. An empty list stays empty, as taking -1 entries yields none. Entries are cloned
    /// because a JSON node can have only one parent.
    /// </summary>
    private JsonArray WithWrongLength(JsonArray list) =>
        [
            .. list.Concat(list)
                .Take(random.Pick([0, 1, list.Count / 2, list.Count - 1, 2 * list.Count]))
                .Select(entry => entry?.DeepClone()),
        ];
}
