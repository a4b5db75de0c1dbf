using System.Text;
using System.Text.Json;

namespace Gemvault.Player;

/// <summary>Finds what a damaged text has lost although it could be read: members with a damaged name, and changed values.</summary>
internal static class UnreadableParts
{
    private const int MaxWrongLetters = 2;

    /// <summary>Compares a text with what was read of it. Returns the paths of the parts that differ.</summary>
    /// <param name="text">The text as it was found.</param>
    /// <param name="readable">The record that was read from it, written again.</param>
    public static List<string> Find(string text, string readable)
    {
        List<string> found = [];
        // Whatever this version of the game has written comes back letter by letter.
        if (text == readable)
            return found;
        Compare(Json.Read<JsonElement>(text), Json.Read<JsonElement>(readable), "", found);
        return found;
    }

    private static void Compare(JsonElement before, JsonElement after, string path, List<string> found)
    {
        switch (before.ValueKind, after.ValueKind)
        {
            case (JsonValueKind.Object, JsonValueKind.Object):
                CompareMembers(before, after, path, found);
                break;
            case (JsonValueKind.Array, JsonValueKind.Array):
                foreach (var (item, readable) in before.EnumerateArray().Zip(after.EnumerateArray()))
                    Compare(item, readable, path, found);
                break;
            case (JsonValueKind.Number, JsonValueKind.Number) when before.GetDouble() != after.GetDouble():
            case (JsonValueKind.String, JsonValueKind.String) when before.GetString() != after.GetString():
                found.Add(path);
                break;
        }
    }

    /// <summary>
    /// An older game lacks members, and a newer one adds some. An added member is one with a damaged name if it looks like a lacking one,
    /// or if no member can be called that.
    /// </summary>
    private static void CompareMembers(JsonElement before, JsonElement after, string path, List<string> found)
    {
        string[] lacking = [.. Names(after).Except(Names(before))];
        foreach (var member in before.EnumerateObject())
        {
            if (after.TryGetProperty(member.Name, out var readable))
                Compare(member.Value, readable, $"{path}.{member.Name}", found);
            else if (lacking.Any(name => LooksLike(name, member.Name)) || !CanBeName(member.Name))
                found.Add($"{path}.{member.Name}");
        }
    }

    private static IEnumerable<string> Names(JsonElement record) => record.EnumerateObject().Select(member => member.Name);

    /// <summary>A number is the key of an entry in a dictionary. It comes back, unless damage has made it one like "05".</summary>
    private static bool CanBeName(string name) => Ascii.IsValid(name) && !name.All(char.IsAsciiDigit);

    private static bool LooksLike(string name, string damaged) =>
        name.Length == damaged.Length && name.Zip(damaged).Count(letters => letters.First != letters.Second) <= MaxWrongLetters;
}
