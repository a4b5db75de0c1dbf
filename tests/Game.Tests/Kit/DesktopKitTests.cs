/*
 * Checks the answers of the desktop kit through the same static calls that the game uses. Requests
 * are queued, so a test asks, lets the kit settle and then reads what its callbacks collected. The
 * folder is shared by the drivers of a test, which lets a second driver find what the first one
 * stored.
 */
using System.Text.Json.Nodes;
using Gemvault.Player;

namespace Gemvault.Kit.Tests;

/// <summary>The stand-in's seasons, leaderboard, packs and identity.</summary>
public class DesktopKitTests
{
    private readonly MemoryFolder disk = new();
    private readonly Driver game;
    private readonly TestKit kit;

    public DesktopKitTests()
    {
        game = new Driver(data: disk);
        kit = game.AttachKit();
    }

    /// <summary>
    /// The place is the season's index in the answer: the first lasts 14 days and the second 60.
    /// </summary>
    [Theory]
    [InlineData(0, 14)]
    [InlineData(1, 60)]
    public void Seasons_follow_each_other_without_a_gap_for_good(int place, int days)
    {
        game.Clock.Set(new(2077, 5, 6, 7, 8, 9, TimeSpan.Zero));
        var season = Seasons()[place]!;
        long start = (long)season["effectiveStartTime"]!;
        long end = (long)season["effectiveEndTime"]!;
        Assert.InRange(game.Clock.UtcNow.ToUnixTimeMilliseconds(), start, end);
        Assert.Equal(days * TimeSpan.MillisecondsPerDay, end - start);

        // The clock is put on the very millisecond at which the season ends. The following season
        // must start at that value and carry a first metadata number one higher, so there is
        // neither a gap nor an overlap.
        game.Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(end));
        var next = Seasons()[place]!;
        Assert.Equal((end, Metadata(season, 0) + 1), ((long)next["effectiveStartTime"]!, Metadata(next, 0)));
        Assert.Equal(UserDataManager.GameConfigSO.maxLevel, Metadata(Seasons()[0]!, 1));

        // The numbers travel as text inside the metadata, so they are parsed; a value that is no
        // number throws and fails the test.
        static int Metadata(JsonNode record, int index) => int.Parse((string)record["metadata"]![index]!["value"]!);
    }

    /// <summary>
    /// The same request is made for both lists, yet the local one holds 33 records and the other
    /// 99. Ranks must run from 1 without a hole.
    /// </summary>
    [Theory]
    [InlineData(false, 99)]
    [InlineData(true, 33)]
    public void The_leaderboard_is_sorted_and_says_which_list_it_is(bool isLocal, int count)
    {
        var page = Ask(answer => RemoteDataSdk.GetRankData(answer, null, 1, 100, "ranking", isLocal));
        var records = page["records"]!.AsArray();
        int[] levels = [.. records.Select(record => (int)record!["sortData"]!["level"]!)];
        Assert.Equal(isLocal, (string)page["location"]! != "");
        Assert.Equal(Enumerable.Range(1, count), records.Select(record => (int)record!["ranking"]!));
        // Equal levels may stand next to each other, as sorting them again changes nothing.
        Assert.Equal(levels.OrderDescending(), levels);
        Assert.All(levels, level => Assert.InRange(level, 1, UserDataManager.GameConfigSO.maxLevel));
    }

    [Fact]
    public void A_shipped_pack_is_installed_and_its_path_can_be_read()
    {
        // The listener and the failure callbacks write to one list, so a failure or a repeated
        // status would show up as an extra entry. The status arrives through the listener, the
        // path through its own callback.
        List<object> answers = [];
        PADSdk.RegisterListener((_, status, _, _, _, _) => answers.Add(status));
        PADSdk.GetAssetStatus("area_01", answers.Add);
        PADSdk.GetAssetPath("area_01", 2, (_, path) => answers.Add(game.Stage.Platform.Assets.ReadText(path) is not null), answers.Add);
        kit.Settle();
        Assert.Equal([4, true], answers);
    }

    /// <summary>
    /// One name is merely unknown, one contains the character that separates the fields of a
    /// message, and one climbs out of the folder. Each must come back unchanged to both failure
    /// callbacks.
    /// </summary>
    [Theory]
    [InlineData("ab_nothing")]
    [InlineData("a|b")]
    [InlineData("../../../../../config/Constants.json")]
    public void A_pack_that_is_not_there_is_answered_too(string name)
    {
        List<string> failed = [];
        PADSdk.GetAssetPath(name, 1, null, failed.Add);
        PADSdk.GetAssetStatus(name, failed.Add);
        kit.Settle();
        Assert.Equal([name, name], failed);
    }

    [Fact]
    public void The_user_id_lasts_and_a_damaged_file_gives_a_new_one()
    {
        SampleHome.Open(game);
        kit.Settle();
        string uid = UserDataManager.Instance.userData.uid!;
        // Single also checks that the user data was posted exactly once; the range picks the
        // second and third arguments.
        Assert.Equal(["{}", "{}"], kit.Calls.Single(call => call.Name == "RemoteDataSdk.postUserData").Args[1..3]);

        // The new driver reads the same disk, so the identity must be the stored one.
        new Driver(2, disk).AttachKit();
        Assert.Equal(uid, RemoteDataSdk.GetUid());
        // The text breaks off inside an array and cannot be parsed; the kit has to replace the
        // identity instead of failing.
        disk.Write("DesktopKit", "{\"uid\": [");
        new Driver(3, disk).AttachKit();
        Assert.DoesNotContain(RemoteDataSdk.GetUid(), new[] { uid, "" });
    }

    private JsonNode Seasons() => Ask(answer => RemoteDataSdk.GetEventStatus(answer, null));

    /// <summary>
    /// Settle has to come between the request and the parsing, because the callback fills the text
    /// when the queued answer is delivered.
    /// </summary>
    private JsonNode Ask(Action<GameSdkStringParamVoidCallback> request)
    {
        string json = "";
        request(text => json = text);
        kit.Settle();
        return JsonNode.Parse(json)!;
    }
}
