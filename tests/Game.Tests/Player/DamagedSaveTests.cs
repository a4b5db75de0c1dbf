/*
 * Damages a late save in many ways and checks what the game restores, repairs or reports. Load
 * starts a fresh game on a MemoryFolder and returns the notice; the loaded records are then read
 * from the static UserDataManager.Instance, so they belong to the latest Load. Tests write the
 * damaged text as UserData and, where a better copy should exist, the sound text as
 * UserData.spare. LoadWith and the AsIn methods do the opposite: they make unusual but sound
 * records that must raise no notice.
 */
using System.Text;
using System.Text.Json.Nodes;
using CsCheck;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Testing.Days;

namespace Gemvault.Player.Tests;

/// <summary>What becomes of the events' records in a late save when the file is damaged.</summary>
public class DamagedSaveTests
{
    private readonly MemoryFolder disk = Day40.Read().Disk;
    /// <summary>
    /// Keeps the sound save as a string, since the tests overwrite the file on the disk.
    /// </summary>
    private readonly string text = Day40.Read().Disk.Files["UserData"];

    private static Dictionary<int, string> Records => UserDataManager.Instance.userData.eventDataDict;

    /// <summary>Starts the game, and returns what it tells the player about the save.</summary>
    private static string? Load(MemoryFolder disk)
    {
        // The clock comes from the same day as the save, so that the events' times are judged as
        // on that day.
        var game = new Driver(data: disk, clock: Day40.Read().Clock, hasDisplay: false);
        UserDataManager.Instance.InitCheck(false);
        game.Step();
        Assert.Empty(game.Errors);
        return UserDataManager.Instance.LoadNotice;
    }

    /// <summary>To try a thousand saves, set the environment variable CsCheck_Iter=1000.</summary>
    [Fact]
    public void No_damaged_byte_costs_a_whole_record_untold()
    {
        Load(disk);
        // Must be read before the samples run, because each further Load replaces the records.
        var sound = Records.ToDictionary(record => record.Key, record => Values(record.Value));
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        // One thread, because the samples share the static player data. The new byte may equal the
        // old one, in which case the save is simply sound.
        Gen.Select(Gen.Int[0, bytes.Length - 1], Gen.Byte)
            .Sample(
                (place, wrong) =>
                {
                    byte[] damaged = [.. bytes[..place], wrong, .. bytes[(place + 1)..]];
                    var folder = new MemoryFolder();
                    // A byte that is not valid UTF-8 becomes the replacement character here, so
                    // the game is given readable text with a wrong character in it.
                    folder.Write("UserData", Encoding.UTF8.GetString(damaged));
                    folder.Write("UserData.spare", text);
                    // A loss is allowed if the player is told. Without a notice, each record must
                    // have kept more than half of its values: of 5, at least 3.
                    return Load(folder) is not null || sound.All(record => IsMostlyKept(record.Key, record.Value));
                },
                threads: 1
            );

        static bool IsMostlyKept(int type, string[] values) =>
            Records.TryGetValue(type, out var record) && Values(record).Intersect(values).Count() > values.Length / 2;
    }

    /// <summary>
    /// Records are JSON strings inside the JSON of the save, hence the backslashes before their
    /// quotes. Each case changes one character: the first breaks the record's syntax, while the
    /// others still parse and have to be noticed by their content.
    /// </summary>
    [Theory]
    [InlineData("setsCompleted\\\":", "setsCompleted\\\";")]
    [InlineData("[[15,16,", "[[15016,")]
    [InlineData("\"15\":\"", "\"05\":\"")]
    [InlineData("startTime\\\":1919718000", "startTime\\\":5919718000")]
    [InlineData("startTime\\\":1920582000", "startTime\\\":5920582000")]
    public void A_damaged_record_comes_back_from_the_spare(string sound, string wrong)
    {
        // If the text to replace no longer occurs in the save, nothing is damaged and the check
        // for the notice fails.
        string damaged = text.Replace(sound, wrong);
        disk.Write("UserData", damaged);
        disk.Write("UserData.spare", text);
        Assert.Equal("SaveNotice_Restored_Text", Load(disk));
        Assert.Equal(30, CardCollectDataMgr.SetsCompleted);
        AssertKept(damaged);
    }

    /// <param name="wrong">The number of no event, or that of one without a record.</param>
    [Theory]
    [InlineData("\"15\":\"", "\"75\":\"")]
    [InlineData("\"2\":\"", "\"6\":\"")]
    public void A_record_with_a_damaged_number_is_found_again(string sound, string wrong)
    {
        disk.Write("UserData", text.Replace(sound, wrong));
        Assert.Null(Load(disk));
        // Both values are checked in both cases: the moved record must be found again, and the
        // other must not suffer from it.
        Assert.Equal((30, 2), (CardCollectDataMgr.SetsCompleted, BattlePassDataMgr.Instance.eventData.openCount));
    }

    /// <summary>
    /// The first case breaks the syntax at setsCompleted, so that value restarts at 0. The second
    /// damages another part of the record, and the third a member outside the records, so the 30
    /// sets stay.
    /// </summary>
    [Theory]
    [InlineData("setsCompleted\\\":", "setsCompleted\\\";", 0)]
    [InlineData("[[15,16,", "[[15016,", 30)]
    [InlineData("\"winStreak\":", "\"winStrea\uFFFD\":", 30)]
    public void Without_a_better_spare_only_the_damaged_part_starts_anew(string sound, string wrong, int setsLeft)
    {
        string damaged = text.Replace(sound, wrong);
        disk.Write("UserData", damaged);
        disk.Write("UserData.spare", damaged);
        Assert.Equal("SaveNotice_Repaired_Text", Load(disk));
        Assert.Equal((setsLeft, 2), (CardCollectDataMgr.SetsCompleted, BattlePassDataMgr.Instance.eventData.openCount));
        AssertKept(damaged);
        // The first load has to write the repaired save back, otherwise the notice would return at
        // each start.
        Assert.Null(Load(disk));
    }

    [Fact]
    public void A_sound_save_shows_no_notice()
    {
        // An empty folder is a new player, who must not be told of a damaged save.
        Assert.Null(Load(new MemoryFolder()));
        Assert.Null(Load(disk));
        // Loads once more to check the save as the first load has left it on the disk.
        Assert.Null(Load(disk));
        foreach (var type in Enum.GetValues<EventType>())
        {
            Assert.Null(LoadWith(type, _ => null));
            Assert.Null(LoadWith(type, AsInOlderGame));
            Assert.Null(LoadWith(type, AsInOtherGame));
        }
    }

    /// <summary>Whoever renames or removes a saved member takes it from the players.</summary>
    [Fact]
    public void Every_member_of_a_save_is_known_to_its_class()
    {
        var unknown = UnknownMembers.Find(text, typeof(UserDataManager.UserData), "UserData");
        // To UserData the records are plain strings, so the search above does not look inside
        // them. Each is searched here against the class of its event, and an event without a
        // record counts as an empty object.
        var records = JsonNode.Parse(text)!["eventDataDict"]!;
        foreach (var type in Enum.GetValues<EventType>())
            unknown.UnionWith(UnknownMembers.Find((string?)records[$"{(int)type}"] ?? "{}", SavedRecords.ClassOf(type), $"{type}"));
        // It is written for other readers, and computed here.
        unknown.RemoveWhere(path => path.EndsWith($".{nameof(TimePair.UpdateCheck)}"));
        Assert.Empty(unknown);
    }

    /// <summary>
    /// The name must start with "UserData 2", so neither UserData nor UserData.spare can satisfy
    /// this by itself.
    /// </summary>
    private void AssertKept(string damaged) =>
        Assert.Contains(disk.Files, file => file.Key.StartsWith("UserData 2") && file.Value == damaged);

    /// <summary>The simple values of a record, with their paths. In a list, an entry less must not make all that follow look lost.</summary>
    private static string[] Values(string record) =>
        [
            .. Leaves(Json.Read<JsonNode>(record))
                .Select(value => $"{(value.Parent as JsonArray ?? value).GetPath()}: {value.ToJsonString()}")
                .Distinct(),
        ];

    /// <summary>
    /// Walks down to the numbers, strings and booleans. OfType drops members that are null, so
    /// these do not count as values.
    /// </summary>
    private static IEnumerable<JsonNode> Leaves(JsonNode node) =>
        node switch
        {
            JsonObject members => members.Select(member => member.Value).OfType<JsonNode>().SelectMany(Leaves),
            JsonArray items => items.OfType<JsonNode>().SelectMany(Leaves),
            _ => [node],
        };

    private string? LoadWith(EventType type, Func<JsonObject, JsonObject?> change)
    {
        var save = JsonNode.Parse(text)!;
        var records = save["eventDataDict"]!.AsObject();
        // An event without a record in the save is loaded unchanged. If change returns null, the
        // record itself becomes null.
        if ((string?)records[$"{(int)type}"] is { } record)
            records[$"{(int)type}"] = change(JsonNode.Parse(record)!.AsObject())?.ToJsonString();
        var folder = new MemoryFolder();
        // No spare is written, so the game has to accept the changed record as it is.
        folder.Write("UserData", save.ToJsonString(Json.Options));
        return Load(folder);
    }

    /// <summary>An older game knew only the first members of a record.</summary>
    private static JsonObject AsInOlderGame(JsonObject record)
    {
        // Of 5 members the first 2 stay. ToArray takes the names beforehand, because removing
        // members while enumerating the object would throw.
        foreach (string name in record.Select(member => member.Key).Skip(record.Count / 2).ToArray())
            record.Remove(name);
        return record;
    }

    /// <summary>Another version lacks a member, and has one with a name as long.</summary>
    private static JsonObject AsInOtherGame(JsonObject record)
    {
        // Needs at least one member: for an empty record MaxBy gives null, and Remove would throw.
        string name = record.Select(member => member.Key).MaxBy(name => name.Length)!;
        record.Remove(name);
        record[new string('x', name.Length)] = 1;
        return record;
    }
}
