/*
 * Checks how configuration files are read and what happens when they are damaged. StageWith writes
 * one file into a temporary folder and opens a stage on it, after which the static Configs and
 * UserDataManager read from there. Some mistakes only show as a logged error, while others stop
 * the game with a failure that names the file. The folder is deleted after each test.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Foundation.Tests;

public sealed class ConfigsTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("config");

    public void Dispose() => folder.Delete(true);

    /// <summary>
    /// 5 is the value of maxLife when the file does not supply it: the text is cut off, the file
    /// has another name, or the member is absent. An unknown member costs an error but leaves the
    /// known ones in force, hence 7 in the fourth case.
    /// </summary>
    [Theory]
    [InlineData("GameConfigSO", """{ "maxLife": 7 }""", 7, 0)]
    [InlineData("GameConfigSO", """{ "maxLife": 7, "maxLev""", 5, 1)]
    [InlineData("GameConfig", """{ "maxLife": 7 }""", 5, 1)]
    [InlineData("GameConfigSO", """{ "maxLife": 7, "maxLive": 9 }""", 7, 1)]
    [InlineData("GameConfigSO", """{ "levelRewards": [{ "type": 0, "valeu": 1 }] }""", 5, 1)]
    public void A_damaged_or_missing_file_or_an_unknown_member_logs_one_error(string file, string text, int maxLife, int errors)
    {
        var stage = StageWith(file, text);
        Assert.Equal(maxLife, Configs.Get<GameConfigSO>().maxLife);
        // The same object comes back each time, so three reads still log one error.
        Assert.Same(Configs.Get<GameConfigSO>(), Configs.Get<GameConfigSO>());
        Assert.Equal(errors, stage.Log.Errors);
    }

    /// <summary>
    /// "Other" has no property in Sections and is passed over, but a misspelt member inside "Rules"
    /// is still reported.
    /// </summary>
    [Theory]
    [InlineData("""{ "Rules": { "maxLife": 7 }, "Other": { "speed": 1 } }""", 0)]
    [InlineData("""{ "Rules": { "maxLife": 7, "maxLive": 9 } }""", 1)]
    public void In_a_shared_file_a_class_answers_for_its_own_sections_only(string text, int errors)
    {
        var stage = StageWith("Shared", text);
        Assert.Equal(7, Configs.Get<Sections>().Rules.maxLife);
        Assert.Equal(errors, stage.Log.Errors);
    }

    [Theory]
    [InlineData("""{ "maxLife": [7] }""")]
    [InlineData("""{ "maxSceneID": 0 }""")]
    [InlineData("""{ "maxLive": 5 }""")]
    [InlineData("""{ "\ud800": 1 }""")]
    public void A_damaged_file_stops_the_game_by_name_and_nothing_is_saved(string text)
    {
        var stage = StageWith("GameConfigSO", text);
        UserDataManager.Instance.InitCheck(false);
        // Saving is asked for outright, so the missing UserData shows that a failed start writes
        // nothing over the player's record.
        UserDataManager.SaveToFile();
        Assert.Contains("config/GameConfigSO.json", stage.Platform.Device.Failure);
        Assert.False(stage.Platform.Data.Exists("UserData"));
    }

    /// <summary>
    /// An empty list is valid JSON, so reading it reports nothing. Only the access to element 4
    /// throws, and the exception itself names no file. The installed file runs the same code
    /// without a failure.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_senseless_value_stops_the_game_by_name_when_it_causes_an_error(bool isChanged, bool isAwaited)
    {
        string installed = Assets.Open().ReadText("config/GameConfigSO.json")!;
        var stage = StageWith("GameConfigSO", isChanged ? """{ "PropUnlockLevel": [] }""" : installed);
        int[] unlockLevels = Configs.Get<GameConfigSO>().PropUnlockLevel;
        Assert.Null(stage.Platform.Device.Failure);

        // The element is read inside the lambda, so the exception arises under the guard of Safely
        // and not in the test.
        if (isAwaited)
            Flow.Run(Safely.Await(() => Flow.Delay(unlockLevels[4]), "Step"));
        else
            Safely.Run(() => unlockLevels[4]++);
        Assert.Equal(isChanged, stage.Platform.Device.HasQuit);
        Assert.Equal(isChanged, stage.Platform.Device.Failure?.Contains("config/GameConfigSO.json") == true);
    }

    [Fact]
    public void Remote_values_come_from_their_file_and_an_unknown_key_is_zero()
    {
        var stage = StageWith("RemoteConfig", """{ "Ad_Interstitial_CDTime": 40 }""");
        // The kit is attached after the stage exists and before the first remote value is asked
        // for.
        DesktopKit.Attach();
        Assert.Equal(40, FirebaseSdk.GetIntRemoteConfig("Ad_Interstitial_CDTime"));
        Assert.Equal(0, FirebaseSdk.GetIntRemoteConfig("Nothing"));
        Assert.Equal(0, stage.Log.Errors);
    }

    private Stage StageWith(string file, string text)
    {
        var config = folder.CreateSubdirectory("config");
        File.WriteAllText(Path.Combine(config.FullName, $"{file}.json"), text);
        return new Stage(new Platform { Assets = new Assets(folder.FullName) }, 1);
    }

    [ConfigFile("Shared", IsShared = true)]
    private sealed class Sections
    {
        public GameConfigSO Rules { get; init; } = new();
    }
}
