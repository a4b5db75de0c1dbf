/*
 * Checks that the saved game survives restarts, old formats, damage, full or locked disks and
 * files from newer versions. Most tests take the text that Played leaves in a MemoryFolder, alter
 * it, start the game again through Run and compare with AssertPlayed or single values. Changes are
 * kept in memory until a driver step or SaveToFile writes them to "UserData", next to which
 * "UserData.spare" serves as the fallback. A file that could not be taken as it was is kept under
 * a name with the time of the start, which is 2030-03-04 12.00.00 on the Driver's clock.
 */
using System.Linq.Expressions;
using System.Text;
using CsCheck;
using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Interface;
using static Gemvault.Player.UserDataManager;

namespace Gemvault.Player.Tests;

public class SaveFileTests
{
    private readonly MemoryFolder folder = new();

    /// <summary>Starts the game with the given data folder.</summary>
    private static UserDataManager Run(IDataFolder folder, out Driver driver)
    {
        // The driver must exist before InitCheck so that loading reads from this folder. The step
        // afterwards writes out whatever loading has changed.
        driver = new Driver(data: folder);
        Instance.InitCheck(false);
        driver.Step();
        return Instance;
    }

    /// <summary>
    /// Makes the reference save that AssertPlayed recognises. Many tests alter its text with
    /// Replace, which does nothing when the pattern is absent, so their patterns must match the
    /// written JSON exactly, spacing and default values included.
    /// </summary>
    private string Played()
    {
        var player = Run(folder, out var driver);
        player.userData.nextLevel = 70;
        SetUserName("Zoë 💎 5 €");
        SaveEventData(99, """{"text": "⡽"}""");
        player.SaveGuideStep(GuideModelKey.BuildHome, 2);
        driver.Step();
        return folder.Read("UserData")!;
    }

    /// <summary>
    /// Coins are expected at 2000 because Played spends none. Tests that write another amount into
    /// one of two files use this to tell which one was loaded.
    /// </summary>
    private static void AssertPlayed()
    {
        Assert.Equal((70, "Zoë 💎 5 €", 2000), (NextLevelID, UserName, Coin));
        Assert.Equal("""{"text": "⡽"}""", LoadEventData(99));
        Assert.True(Instance.IsGuideComplete(GuideModelKey.BuildHome, 2));
    }

    /// <summary>Encodes the oldest save format, losing the characters whose inverses are invalid.</summary>
    private static string Inverted(string text) =>
        Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(string.Concat(text.Select(letter => (char)~letter))));

    [Fact]
    public void What_was_saved_comes_back_in_every_format_and_without_its_preference()
    {
        string text = Played();
        Run(folder, out _);
        AssertPlayed();

        // Three states of the preferences (absent, already set, unreadable) are combined with
        // three forms of the save, and all nine must end alike.
        foreach (string? preferences in new[] { null, """{"hasResetLocalPrice": 1}""", "spoilt" })
        foreach (string form in new[] { text, "\uFEFF" + text, Inverted(text) })
        {
            var other = new MemoryFolder();
            other.Write("UserData", form);
            if (preferences is not null)
                other.Write("Preferences", preferences);
            Run(other, out var driver);
            // The name is left out because the inverted form cannot carry every character: a €
            // (U+20AC) becomes U+DF53, a lone surrogate, which UTF-8 encoding replaces.
            Assert.Equal((70, 2000), (NextLevelID, Coin));
            // The step in Run has already written the save back in the present format, whichever
            // form was read.
            Assert.StartsWith("{", other.Read("UserData"));
            Assert.Equal(1, Preferences.GetInt("hasResetLocalPrice"));
            Assert.Empty(driver.Errors);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"nextLevel\": 70, \"coi")]
    [InlineData("[1, 2]")]
    [InlineData("{\"scores\": {}}")]
    [InlineData("\0\0\0\0")]
    public void A_file_that_holds_no_player_is_kept_aside_and_a_new_game_begins(string text)
    {
        folder.Write("UserData", text);
        Run(folder, out _);
        Assert.Equal((1, 2000), (NextLevelID, Coin));
        Assert.Equal(text, folder.Read("UserData 2030-03-04 12.00.00"));
        // The folder has no spare copy here, so the notice says lost and not restored.
        Assert.Equal("SaveNotice_Lost_Text", Instance.LoadNotice);
        // The second start reads what the first one wrote and must find a valid new game there.
        Run(folder, out _);
        Assert.Equal(2000, Coin);
    }

    [Fact]
    public void A_file_that_lacks_things_or_was_edited_by_hand_is_repaired()
    {
        // Each member is wrong in its own way and is repaired alone: "many" becomes 0, the missing
        // third start item counts 0, six game items still give 4 at index 3, one build stage grows
        // to five, and scene 99 comes down to 4. Level and coins, which are usable, stay.
        const string text = """
            {"nextLevel": 70, "coins": 12.0, "stars": "many", "startItems": [{"value": 9e99}], "gameItems": [1, 2, 3, 4, 5, 6],
             "buildStage": [7], "currentScene": 99, "life": {"value": -4}, "robotWareHouseIndex": -3, "eventDataDict": null,
             "allGameItems": {"coin": {}}, "saveLog": {"last_game_time": 99999999999999999}}
            """;
        folder.Write("UserData", text);
        var player = Run(folder, out _);
        Assert.Equal((70, 12, 0, 0, 4), (NextLevelID, Coin, Stars, StartItemCount(2), PropCount(3)));
        Assert.Equal(text, folder.Read("UserData 2030-03-04 12.00.00"));
        Assert.Equal((5, 4), (BuildStage.Length, CurrentSceneID));
        Assert.NotEmpty(player.GetRobotWareHouse());
        Assert.Equal("", LoadEventData(99));
        // Granting after the repair shows that the lists can be written to, also at places the
        // file did not have.
        player.ObtainReward(
            [new(RewardType.dice, 1), new(RewardType.lightball, 1), new(RewardType.rocket, 1)],
            LogEventRewardItemGetSource.none
        );
        Assert.Equal((5, 1), (PropCount(3), StartItemCount(2)));
        // 9e99 is beyond any integer type. It must be cut to a large count, and adding one more
        // rocket must not wrap round to a negative number.
        Assert.True(StartItemCount(0) > 1000);
    }

    [Fact]
    public void The_file_of_a_newer_game_keeps_what_this_one_does_not_know()
    {
        // Two kinds of unknown content are added: a guide key inside a known member, and a whole
        // member at the top.
        string text = Played()
            .Replace("\"BuildHome\":", "\"MoonHome\":3,\"BuildHome\":")
            .Replace("{\"uid\"", "{\"moons\":{\"full\":[1,2]},\"uid\"");
        folder.Write("UserData", text);
        // The spare gets the same text, so the unknown content is there whichever file is loaded.
        folder.Write("UserData.spare", text);
        Run(folder, out _);
        AssertPlayed();
        AddStar();
        SaveToFile();
        Assert.Contains("\"moons\":{\"full\":[1,2]}", folder.Read("UserData"));
        // For the unknown guide key the test asks only that the file set aside still holds it,
        // whereas the unknown member must also be in the new save.
        Assert.Contains("MoonHome", folder.Read("UserData 2030-03-04 12.00.00"));
    }

    [Fact]
    public void Who_gives_himself_lives_for_ever_can_still_play()
    {
        // Replaces every end time that is 0, so life, boosters and double tokens all run until
        // long.MaxValue. Adding 30 minutes to that must not overflow.
        folder.Write("UserData", Played().Replace("\"endTime\":0", $"\"endTime\":{long.MaxValue}"));
        var driver = new Driver(data: folder);
        SampleHome.Open(driver);
        AddLifeTime(30, true);
        driver.Seconds(2);
        Assert.Empty(driver.Errors);
        Assert.True(InfiniteLife && InfiniteStartItem(0) && InfiniteItem(RewardType.doubleTokenTime));
    }

    [Theory]
    [InlineData("StartPopup", "winStreak", -1)]
    [InlineData("BuyLifePopup", "updateTime", long.MaxValue)]
    [InlineData("BuyLifePopup", "startTime", long.MinValue)]
    public void A_senseless_number_keeps_no_page_from_opening(string page, string member, long number)
    {
        // Changes each member of this name whose value is 0. The extreme values test the time
        // arithmetic of the page, where a plain subtraction could overflow.
        folder.Write("UserData", Played().Replace($"\"{member}\":0", $"\"{member}\":{number}"));
        var driver = new Driver(data: folder);
        SampleHome.Open(driver);
        PopupManager.Show(page);
        driver.Seconds(2);
        Assert.Empty(driver.Errors);
        Assert.Equal(page, PopupManager.CurrentPage?.Name);
    }

    [Fact]
    public void The_game_starts_over_any_damage()
    {
        string text = Played();
        var rewards = Enum.GetValues<RewardType>().Select(type => new CommonReward(type, 1)).ToArray();
        var wrong = Gen.OneOf("", "0", "-", "9999999999999", "null", "\"", "[", "}", ",", "\uFFFD");
        // Each sample cuts up to 40 characters at a random place and puts a fragment there. It
        // runs on one thread because the player is reached through static members, which parallel
        // samples would share.
        Gen.Select(Gen.Int[0, text.Length - 1], Gen.Int[0, 40], wrong)
            .Sample(
                (place, length, by) =>
                {
                    var damaged = new MemoryFolder();
                    damaged.Write("UserData", text[..place] + by + text[Math.Min(text.Length, place + length)..]);
                    // The spare stays sound, so a notice at loading obliges the game to have every
                    // value of Played back.
                    damaged.Write("UserData.spare", text);
                    var player = Run(damaged, out var driver);
                    if (player.LoadNotice is not null)
                        AssertPlayed();
                    // Without a notice the damage may have altered some value while the file
                    // stayed readable, so from here on the test asks only that ordinary play logs
                    // no error and the level stays from 1 to 2501.
                    Assert.NotEqual("Player", UserName);
                    UpdateTick();
                    player.RefreshAllLevelData();
                    player.ObtainReward(rewards, LogEventRewardItemGetSource.none);
                    UseStartItems(true, true, true, true, -1);
                    LevelFailed();
                    driver.Step();
                    return driver.Stage.Log.Errors == 0 && NextLevelID is >= 1 and <= 2501;
                },
                iter: 300,
                threads: 1
            );
    }

    [Fact]
    public void Whatever_a_player_changes_is_in_the_file_a_step_later()
    {
        var player = Run(folder, out var driver);
        // Expression trees let the failure message print the change that was not saved. The order
        // matters: UseStartItems opens the level that LevelFailed needs, and AddStar comes before
        // CostStar.
        Expression<Action>[] changes =
        [
            () => SetMusic(false),
            () => SetSound(false),
            () => SetVibration(false),
            () => SetHint(false),
            () => SetUserName("Zoë"),
            () => SaveProfile(1, 2, 3),
            () => ReviveByCoin(100),
            () => BuyItemByCoin(3, 3, 100),
            () => UseStartItems(true, false, false, true, -1),
            () => LevelFailed(),
            () => BuyLife(100),
            () => AddLifeByAd(),
            () => AddLifeByFree(),
            () => GetFreeLiveCurDay(),
            () => AddStar(),
            () => CostStar(0, 1, 1, true),
            () => NextScene(),
            () => SaveEventData(99, "joined"),
            () => player.SaveGuideStep(GuideModelKey.Profile, 1),
            () => player.ObtainReward(CommonReward.SingleRewardArray(RewardType.dice, 1), LogEventRewardItemGetSource.none),
        ];
        foreach (var change in changes)
        {
            // With 2 lives there is one to lose and room for those that are bought or given.
            player.userData.life.value = 2;
            string before = folder.Read("UserData")!;
            change.Compile()();
            driver.Step();
            string after = folder.Read("UserData")!;
            // Comparing with the whole written state also catches a file that was saved before the
            // change was complete.
            Assert.True(after != before && after == Json.Write(player.userData), $"Not saved: {change.Body}");
        }
    }

    [Fact]
    public void Each_win_gives_one_star_even_at_the_same_level()
    {
        Run(folder, out _);
        for (int win = 1; win <= 2; win++)
        {
            // No level is won in between, so both rounds happen at level 1, and the star must not
            // depend on the level having changed.
            SaveRewards();
            AddWinStar();
            SaveToFile();
            Run(folder, out _);
            // The star was already given and saved before the restart, so this second call must
            // add nothing.
            AddWinStar();
            AddNewCoins();
            Assert.Equal(win, Stars);
        }
    }

    [Fact]
    public void All_that_a_win_changes_reaches_the_file_in_one_piece()
    {
        var player = Run(folder, out var driver);
        for (int i = 0; i < 10; i++)
        {
            // A copy for each pass: the lambda would otherwise capture the one loop variable,
            // which is 10 by the time the event fires.
            int model = 90 + i;
            onLevelFirstSuccess += () => SaveEventData(model, $"level {NextLevelID}");
        }
        // The exception must not leave LevelSuccess, or the test would end there, nor may it keep
        // the win from being saved.
        onLevelFirstSuccess += () => throw new InvalidOperationException("An event that fails");
        UseStartItems(false, false, false, true, -1);
        driver.Step();

        string before = folder.Read("UserData")!;
        int writes = folder.Writes;
        player.EarnCoin(40);
        LevelSuccess();
        Assert.Equal(before, folder.Read("UserData"));
        driver.Step();
        // The coins, the win and ten event records cost two writes together, and none before the
        // step.
        Assert.Equal(writes + 2, folder.Writes);

        Run(folder, out _);
        Assert.Equal((2, true, 40, "level 2"), (NextLevelID, WinFlag, NewCoinToAdd, LoadEventData(99)));
    }

    [Fact]
    public void A_full_disk_costs_nothing_once_there_is_free_space_again()
    {
        var disk = new FullDisk();
        Run(disk, out var driver);
        string before = disk.Read("UserData")!;
        disk.IsFull = true;
        AddStar();
        driver.Step();
        Assert.Equal(before, disk.Read("UserData"));
        // A tick and a step try again without a new change, first while the disk is still full and
        // later with space. The star must reach the file that way, with a single warning for all
        // the failures.
        UpdateTick();
        driver.Step();
        Assert.False(SaveToFile());
        disk.IsFull = false;
        UpdateTick();
        driver.Step();
        Assert.Single(driver.Stage.Log.Lines, line => line.Level == LogLevel.Warning);
        Run(disk, out _);
        Assert.Equal(1, Stars);
    }

    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 0)]
    public void An_error_while_loading_stops_the_game_and_leaves_the_save_alone(bool isLocked, int maxSceneID)
    {
        string text = Played();
        // The first case fails on reading the file; the second reads it but fails with a
        // configuration whose maxSceneID is 0.
        var disk = new FullDisk { IsLocked = isLocked };
        disk.Write("UserData", text);
        var driver = new Driver(data: disk);
        Configs.Set(new GameConfigSO { maxSceneID = maxSceneID });
        Boot.Start(driver.Stage);
        driver.Until(() => driver.Stage.Platform.Device.Failure is not null);
        // Unlocked again so that SaveToFile could write if it wanted to. After a failed load it
        // must not, since memory does not hold the player's data.
        disk.IsLocked = false;
        SaveToFile();
        Assert.Equal((text, false), (disk.Read("UserData"), disk.Exists("UserData.spare")));
    }

    [Theory]
    [InlineData("{\"uid\"", "{\"\\ud800\":1,\"uid\"")]
    [InlineData("{\"uid\"", "{\"x\":\"\\ud800\",\"uid\"")]
    [InlineData("{\"uid\"", "\"uid\"")]
    [InlineData("\"nextLevel\"", "\"nextLevem\"")]
    [InlineData("\"coins\":2000", "\"coins\":\"x\"")]
    [InlineData("\"coins\":2000", "\"coins\":null")]
    [InlineData("\"nextLevel\":70", "\"nextLevel\":-7")]
    [InlineData("\"stars\"", "\"start\"")]
    [InlineData("\"gameItems\":[0,0,0,0]", "\"gameItems\":[0.0,0,0]")]
    [InlineData("\"eventDataDict\"", "\"eventDataDicu\"")]
    public void A_damaged_save_gives_way_to_its_spare_copy_and_the_player_is_told(string sound, string damaged)
    {
        string text = Played().Replace(sound, damaged);
        // Only the main file is overwritten; the spare is the one Played left. The cases cover
        // broken JSON, renamed members, wrong types, null, a negative level and a list that is too
        // short.
        folder.Write("UserData", text);
        var driver = new Driver(data: folder);
        Boot.Start(driver.Stage);
        driver.WaitFor("SaveNotice_Restored_Text");
        driver.Tap(Vector2.Zero);
        driver.Until(() => driver.Stage.Scenes.ActiveName == "HomeScene");
        Assert.Equal(text, folder.Read("UserData 2030-03-04 12.00.00"));
        // A further start without a notice shows that the restored player was written back as the
        // main file.
        Assert.Null(Run(folder, out _).LoadNotice);
        AssertPlayed();
    }

    [Fact]
    public void Of_two_files_with_the_same_damage_the_newer_one_counts()
    {
        string damaged = Played().Replace("\"winStreak\"", "\"winStreal\"");
        folder.Write("UserData", damaged);
        // The coins tell the two apart: 2000 means the main file was repaired, 5 would mean the
        // spare was taken.
        folder.Write("UserData.spare", damaged.Replace("\"coins\":2000", "\"coins\":5"));
        Assert.Equal("SaveNotice_Repaired_Text", Run(folder, out _).LoadNotice);
        AssertPlayed();
    }

    [Fact]
    public void A_value_out_of_range_is_logged_and_the_file_is_kept()
    {
        string text = Played().Replace("\"currentScene\":1", "\"currentScene\":99");
        folder.Write("UserData", text);
        Run(folder, out var driver);
        Assert.Contains(driver.Stage.Log.Lines, line => line.Text.EndsWith("currentScene (99)"));
        Assert.Equal(text, folder.Read("UserData 2030-03-04 12.00.00"));
    }

    [Fact]
    public void Nothing_is_written_before_the_player_is_loaded()
    {
        string text = Played();
        var driver = new Driver(data: folder);
        // The driver runs but InitCheck has not loaded the player, so neither ticks, settings,
        // steps nor an explicit save may touch the file.
        UpdateTick();
        SetSound(false);
        driver.Step();
        SaveToFile();
        Assert.Equal(text, folder.Read("UserData"));
        Instance.InitCheck(false);
        AssertPlayed();
        AddStar();
        // A second InitCheck must not load again, or the star that is not yet saved would be gone.
        Instance.InitCheck(true);
        Assert.Equal(1, Stars);
    }

    [Fact]
    public void The_import_file_counts_only_without_a_player_and_goes_with_the_first_save()
    {
        string text = Played();
        folder.Write("UserDataTest", text.Replace("\"coins\":2000", "\"coins\":5"));
        Run(folder, out _);
        // The 5 coins of the import file are ignored because a player exists, and the file is
        // deleted all the same.
        Assert.Equal((2000, false), (Coin, folder.Exists("UserDataTest")));

        folder.Write("UserDataTest", text);
        folder.Delete("UserData");
        Run(folder, out _);
        AssertPlayed();
        Assert.Equal((true, false), (folder.Exists("UserData"), folder.Exists("UserDataTest")));
    }

    /// <summary>A data folder whose writes or reads fail on demand.</summary>
    private sealed class FullDisk : IDataFolder
    {
        private readonly MemoryFolder files = new();

        public bool IsFull { get; set; }
        public bool IsLocked { get; set; }

        public bool Exists(string name) => files.Exists(name);

        /// <summary>
        /// Locking affects reads only, so a test can still prepare a locked disk with Write.
        /// </summary>
        public string? Read(string name) => IsLocked ? throw new IOException("In use") : files.Read(name);

        public void Delete(string name) => Change(() => files.Delete(name));

        public void Write(string name, string text) => Change(() => files.Write(name, text));

        public void Flush() { }

        private void Change(Action change)
        {
            // Throws before the change runs, so a failed write or delete leaves the old content
            // whole.
            if (IsFull)
                throw new IOException("There is not enough space on the disk.");
            change();
        }
    }
}
