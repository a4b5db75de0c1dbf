/*
 * Parses the ranking service's JSON into a page of records. Read checks that there is a "records"
 * array, picks one of two record layouts from the first player, and passes each object in the
 * array to the reader for that layout. Both readers fetch their fields through Member, Text and
 * Number, which turn a missing or unreadable field into empty text or 0, so one bad field doesn't
 * cost the whole page.
 */
using System.Text.Json;

namespace Gemvault.Home;

/// <summary>One page of the ranking service.</summary>
public sealed class LeaderboardPageData
{
    public int page;
    public int pageSize;

    /// <summary>The region of a local page; empty for a global one.</summary>
    public string location = "";
    public List<LeaderboardRecordData> records = [];

    /// <summary>Reads a text in either of the service's two forms; null if it is no page.</summary>
    public static LeaderboardPageData? Read(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        try
        {
            var root = Json.Read<JsonElement>(text);
            // A missing "records" comes back from Member as a default element of kind Undefined,
            // so it fails this pattern just as a value that isn't an array does.
            if (Member(root, "records") is not { ValueKind: JsonValueKind.Array } records)
                return null;
            var players = records.EnumerateArray().Where(record => record.ValueKind == JsonValueKind.Object).ToList();
            // The first player decides for the whole list, so records of the two forms can't be
            // mixed in one page. An empty list counts as the page form, and its size is then read
            // from "pageSize".
            bool isPageForm = players.Count == 0 || Text(players[0], "userId").Length > 0;
            return new()
            {
                page = Number(root, "page"),
                pageSize = Number(root, isPageForm ? "pageSize" : "size"),
                location = Text(root, "location"),
                records = [.. players.Select(record => isPageForm ? ReadPageRecord(record) : ReadServiceRecord(record))],
            };
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    private static LeaderboardRecordData ReadPageRecord(JsonElement record) =>
        new()
        {
            userId = Text(record, "userId"),
            username = Text(record, "username"),
            displayName = Text(record, "displayName"),
            avatarData = Text(record, "avatarData"),
            location = Text(record, "location"),
            language = Text(record, "language"),
            timezone = Text(record, "timezone"),
            sortData = ReadSortData(Member(record, "sortData"), "cup"),
            ranking = Number(record, "ranking"),
        };

    /// <summary>
    /// Here the sort values lie directly in the record, and the cup count is under a key that
    /// merely contains "cup". The last such key wins: of "cup_1" followed by "cup_2", the second is
    /// read.
    /// </summary>
    private static LeaderboardRecordData ReadServiceRecord(JsonElement record) =>
        new()
        {
            userId = Text(record, "_id"),
            username = Text(record, "Name"),
            avatarData = Text(record, "Avatar"),
            location = Text(record, "Location"),
            sortData = ReadSortData(record, record.EnumerateObject().Select(key => key.Name).LastOrDefault(key => key.Contains("cup"), "")),
        };

    private static LeaderboardSortData ReadSortData(JsonElement values, string cupKey) =>
        new(Number(values, cupKey), Number(values, "level"), long.TryParse(Text(values, "levelTime"), out long time) ? time : 0);

    /// <summary>
    /// The kind is checked first because TryGetProperty throws on anything but an object.
    /// </summary>
    private static JsonElement Member(JsonElement parent, string key) =>
        parent.ValueKind == JsonValueKind.Object && parent.TryGetProperty(key, out var member) ? member : default;

    /// <summary>
    /// ToString gives a string's content and a number's digits, so Number accepts both 12 and "12".
    /// A default element gives empty text.
    /// </summary>
    private static string Text(JsonElement parent, string key) => Member(parent, key).ToString();

    /// <summary>
    /// Text that is no whole number, such as "3.5", or that overflows an int gives 0.
    /// </summary>
    private static int Number(JsonElement parent, string key) => int.TryParse(Text(parent, key), out int number) ? number : 0;
}
