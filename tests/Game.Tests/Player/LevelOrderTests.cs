/*
 * Checks which level file is played for a level number: after reordering, at the ends of the
 * range, and in rounds of the league. The constructor writes a few small level files into a
 * temporary folder and starts a Stage on it, so gaps between the numbers are deliberate. Configs
 * are set before InitCheck, and single tests replace them for their own case. Results are read
 * from the static UserDataManager.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Pieces;
using static Gemvault.Player.UserDataManager;

namespace Gemvault.Player.Tests;

public sealed class LevelOrderTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("levels");

    public LevelOrderTests()
    {
        Directory.CreateDirectory(Path.Combine(folder.FullName, "levels"));
        // Level 6 has no file, which a test relies on; 5 and 8 get types that are logged as hard
        // and superhard, and 320 equals maxLevel below.
        foreach (int level in (int[])[1, 2, 3, 5, 8, 13, 20, 320])
        {
            var file = Gemvault.Board.GameLevel.Plain(level);
            file.levelType = level switch
            {
                5 => 1,
                8 => 2,
                _ => 0,
            };
            File.WriteAllText(Path.Combine(folder.FullName, "levels", $"u_level{level}.json"), Json.Write(file));
        }
        // The Stage is made for its effect on the shared state, so its value is dropped. The piece
        // settings on the next line come from Assets.Open and not from the temporary folder.
        _ = new Stage(new Platform { Assets = new Assets(folder.FullName) }, 1);
        Configs.Set(Json.Read<PieceConfigSO>(Assets.Open().ReadText("config/PieceConfigSO.json")!));
        Configs.Set(new GameConfigSO { maxLevel = 320 });
        Instance.InitCheck(false);
    }

    /// <summary>
    /// xUnit creates the class anew for each test, so each one writes and deletes its own folder.
    /// </summary>
    public void Dispose() => folder.Delete(true);

    /// <summary>
    /// Gives the level number written in the file, which shows which file was opened, or null if
    /// none was loaded.
    /// </summary>
    private static int? FileAt(int level, bool rangeCheck = false) => LoadGameLevelById(level, rangeCheck)?.level;

    [Fact]
    public void Each_version_of_the_order_moves_what_the_one_before_has_moved()
    {
        // An entry holds version, first level, last level and shift. Level 12 goes to 12 - 9 = 3
        // in version 1, to 8 in version 2 and to 13 in version 3. Within a version a level moves
        // once: 11 becomes 2 and is not moved on by the entry for 2.
        Configs.Set(new LevelReorderConfigSO { ReorderInfo = [new(1, 11, 12, -9), new(1, 2, 2, 1), new(2, 3, 3, 5), new(3, 8, 8, 5)] });
        int?[] Files() => [.. new[] { 1, 2, 11, 12 }.Select(level => FileAt(level))];
        Assert.Equal([1, 3, 2, 3], Files());
        Instance.userData.levelVersion = 2;
        Assert.Equal([1, 8, 2, 8], Files());
        Instance.userData.levelVersion = 3;
        Assert.Equal([1, 13, 2, 13], Files());
    }

    [Fact]
    public void A_level_without_a_file_leaves_the_last_one_in_place()
    {
        LoadLevel(5);
        LoadLevel(6);
        // Loading level 6 must change none of these, so they still describe level 5.
        Assert.Equal((5, 5, 5, "hard"), (CurrentLevelID, NextLevelID, LevelFileID, LevelLog.level_type));
        Assert.Null(FileAt(0));
        // With the range check, 0 is raised to the first level instead of finding no file.
        Assert.Equal(1, FileAt(0, true));
    }

    [Fact]
    public void A_negative_number_in_a_level_file_counts_without_its_sign()
    {
        string file = Path.Combine(folder.FullName, "levels", "u_level2.json");
        File.WriteAllText(file, File.ReadAllText(file).Replace("\"level\":2", "\"level\":-2"));
        LoadLevel(2);
        Assert.Equal((-2, 2), (Instance.nextLevel!.level, LevelFileID));
    }

    [Fact]
    public void The_last_level_follows_the_seasons_of_the_league()
    {
        Assert.Equal((2500, 4), (MaxLevel, SceneCount));
        // This flag makes the limit follow the configured maxLevel of 320 instead of 2500.
        HasGetChampsRemoteData = true;
        Assert.Equal(320, MaxLevel);
        Assert.Equal(320, FileAt(999, true));

        // The maximum level can drop below the player's level; a win then keeps the level.
        var data = Instance.userData;
        // A win may lead one level past the maximum, from 320 to 321, but no further. A player
        // already far above it, at 1500, stays there.
        foreach (var (before, after) in new[] { (319, 320), (320, 321), (321, 321), (1500, 1500) })
        {
            data.nextLevel = before;
            // Reset before each win, so that a finish recorded earlier does not affect the next
            // case.
            data.safeFinishFlag = false;
            LevelSuccess();
            Assert.Equal(after, data.nextLevel);
        }
        data.nextLevel = 321;
        Assert.True(MaxLevelReached);
    }

    [Fact]
    public void Rounds_of_the_league_go_through_three_shuffled_lists()
    {
        Configs.Set(
            new ChampionsLeagueLevelListSO
            {
                normalLevelList = [1, 2, 3, 9999],
                hardLevelList = [5],
                veryHardLevelList = [8],
            }
        );
        ShuffleChampionsLeagueLevel();
        var store = Instance;
        // 9999 is dropped from the shuffled list. Order is needed because the shuffle may give any
        // sequence.
        Assert.Equal([1, 2, 3], store.championsLeagueNormalLevel!.Order());

        // Normal rounds are numbered without the harder ones. Round 10 has 5 and 9 before it, so
        // its index is 10 - 2 = 8, and 8 % 3 = 2. Round 16 skips three and uses 13 % 3 = 1. The
        // array is held here because the loop clears the stored lists.
        int[] normal = store.championsLeagueNormalLevel!;
        (int, int, string)[] rounds =
        [
            (1, normal[1], "normal"),
            (5, 5, "hard"),
            (9, 8, "superhard"),
            (10, normal[8 % 3], "normal"),
            (16, normal[13 % 3], "normal"),
        ];
        foreach (var (round, level, type) in rounds)
        {
            // After a restart the lists are parsed from the save.
            store.championsLeagueNormalLevel = store.championsLeagueHardLevel = store.championsLeagueVeryHardLevel = null;
            LoadChampionsLeagueLevel(round);
            Assert.Equal(
                (level, level, type),
                (Instance.nextLevel!.level, ChampionsLeagueDataMgr.Instance.NextLevelId, LevelLog.level_type)
            );
        }
        // Rounds of the league must leave the player's own level where it was.
        Assert.Equal(1, NextLevelID);
    }

    /// <summary>
    /// An empty list falls back on another one: with only hard levels given, normal rounds play 5
    /// as well. With no list at all, the level loaded before, 20, stays.
    /// </summary>
    [Theory]
    [InlineData(new int[] { 1 }, new int[] { }, 1)]
    [InlineData(new int[] { }, new int[] { 5 }, 5)]
    [InlineData(new int[] { }, new int[] { }, 20)]
    public void An_empty_list_of_the_league_still_gives_a_level(int[] normal, int[] hard, int expected)
    {
        Configs.Set(new ChampionsLeagueLevelListSO { normalLevelList = normal, hardLevelList = hard });
        LoadLevel(20);
        // This text is cut off and cannot be parsed as JSON; loading a round must cope with it.
        Instance.userData.championsLeagueNormalLevelString = "[1, ";
        foreach (int round in (int[])[1, 5, 9])
        {
            LoadChampionsLeagueLevel(round);
            Assert.Equal(expected, Instance.nextLevel!.level);
        }
    }
}
