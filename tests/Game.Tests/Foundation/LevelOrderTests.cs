/*
 * Checks which level file is loaded for a level number, on the main path and in the league. The
 * constructor writes a few small level files into a temporary folder, opens a stage on it and sets
 * the configurations by hand, as the folder holds none. The tests then change the order, the cap
 * or the league's lists and look at what UserDataManager loads.
 */
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Tests.Foundation;

public sealed class LevelOrderTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("levels");

    public LevelOrderTests()
    {
        Directory.CreateDirectory(Path.Combine(folder.FullName, "levels"));
        // The gaps matter: level 6 has no file, and 320 is both the last file and the configured
        // maximum. Types 1 and 2 appear in the log as "hard" and "superhard".
        foreach (int level in (int[])[1, 2, 3, 5, 8, 13, 20, 320])
        {
            var file = GameLevel.Plain(level);
            file.levelType = level switch { 5 => 1, 8 => 2, _ => 0 };
            File.WriteAllText(Path.Combine(folder.FullName, "levels", $"u_level{level}.json"), Json.Write(file));
        }
        _ = new Stage(new Platform { Assets = new Assets(folder.FullName) }, 1);
        Configs.Set(Json.Read<PieceConfigSO>(Assets.Open().ReadText("config/PieceConfigSO.json")!));
        Configs.Set(new GameConfigSO { maxLevel = 320 });
        UserDataManager.Instance.InitCheck(false);
    }

    public void Dispose() => folder.Delete(true);

    /// <summary>
    /// Gives the number written in the loaded file, which differs from the one asked for when
    /// levels are reordered, or null if nothing is loaded.
    /// </summary>
    private static int? FileAt(int level, bool rangeCheck = false) => UserDataManager.LoadGameLevelById(level, rangeCheck)?.level;

    [Fact]
    public void Each_version_of_the_order_moves_what_the_one_before_has_moved()
    {
        // Each entry holds a version, a first and last level, and a shift. Level 12 becomes 12 - 9
        // = 3 in version 1, 3 + 5 = 8 in version 2 and 8 + 5 = 13 in version 3. Level 11 becomes 2
        // and stays there, since entries of the same version do not build on each other.
        Configs.Set(new LevelReorderConfigSO { ReorderInfo = [new(1, 11, 12, -9), new(1, 2, 2, 1), new(2, 3, 3, 5), new(3, 8, 8, 5)] });
        int?[] Files() => [.. new[] { 1, 2, 11, 12 }.Select(level => FileAt(level))];
        Assert.Equal([1, 3, 2, 3], Files());
        UserDataManager.Instance.userData.levelVersion = 2;
        Assert.Equal([1, 8, 2, 8], Files());
        UserDataManager.Instance.userData.levelVersion = 3;
        Assert.Equal([1, 13, 2, 13], Files());
    }

    [Fact]
    public void A_level_without_a_file_leaves_the_last_one_in_place()
    {
        UserDataManager.LoadLevel(5);
        UserDataManager.LoadLevel(6);
        Assert.Equal((5, 5, 5, "hard"), (UserDataManager.CurrentLevelID, UserDataManager.NextLevelID, UserDataManager.LevelFileID, UserDataManager.LevelLog.level_type));
        Assert.Null(FileAt(0));
        // With the range check, 0 is raised to the first level.
        Assert.Equal(1, FileAt(0, true));
    }

    [Fact]
    public void The_last_level_follows_the_seasons_of_the_league()
    {
        Assert.Equal((2500, 4), (UserDataManager.MaxLevel, UserDataManager.SceneCount));
        // Until this flag is set, the configured maximum of 320 does not apply.
        UserDataManager.HasGetChampsRemoteData = true;
        Assert.Equal(320, UserDataManager.MaxLevel);
        Assert.Equal(320, FileAt(999, true));

        // The cap may come to lie below a player: a win then keeps what was reached.
        var data = UserDataManager.Instance.userData;
        // A win at the cap leads one past it, to 321, which is what MaxLevelReached looks for.
        // From there on a win changes nothing, and 1500 is not pulled down.
        foreach (var (before, after) in new[] { (319, 320), (320, 321), (321, 321), (1500, 1500) })
        {
            (data.nextLevel, data.safeFinishFlag) = (before, false);
            UserDataManager.LevelSuccess();
            Assert.Equal(after, data.nextLevel);
        }
        data.nextLevel = 321;
        Assert.True(UserDataManager.MaxLevelReached);
    }

    [Fact]
    public void Rounds_of_the_league_go_through_three_shuffled_lists()
    {
        Configs.Set(new ChampionsLeagueLevelListSO { normalLevelList = [1, 2, 3, 9999], hardLevelList = [5], veryHardLevelList = [8] });
        UserDataManager.ShuffleChampionsLeagueLevel();
        var store = UserDataManager.Instance;
        // 9999 has no file and is dropped. The order is random, so the list is sorted for the
        // comparison.
        Assert.Equal([1, 2, 3], store.championsLeagueNormalLevel!.Order());

        // Kept before the loop clears the lists, to prove that the record restores the same
        // shuffled order.
        int[] normal = store.championsLeagueNormalLevel!;
        // Rounds 5 and 9 use the other lists and do not count for the normal one: round 10 gives
        // 10 - 2 = 8, and 8 % 3 = 2.
        foreach (var (round, level, type) in new[] { (1, normal[1], "normal"), (5, 5, "hard"), (9, 8, "superhard"), (10, normal[8 % 3], "normal"), (16, normal[13 % 3], "normal") })
        {
            // After a start the lists come out of the record.
            store.championsLeagueNormalLevel = store.championsLeagueHardLevel = store.championsLeagueVeryHardLevel = null;
            UserDataManager.LoadChampionsLeagueLevel(round);
            Assert.Equal((level, level, type), (UserDataManager.GameLevel!.level, ChampionsLeagueDataMgr.Instance.NextLevelId, UserDataManager.LevelLog.level_type));
        }
        // Rounds of the league leave the player's place on the main path alone.
        Assert.Equal(1, UserDataManager.NextLevelID);
    }

    /// <summary>
    /// A round whose own list is empty borrows from another. If all are empty, the level loaded
    /// beforehand, 20, stays.
    /// </summary>
    [Theory]
    [InlineData(new int[] { 1 }, new int[] { }, 1)]
    [InlineData(new int[] { }, new int[] { 5 }, 5)]
    [InlineData(new int[] { }, new int[] { }, 20)]
    public void An_empty_list_of_the_league_still_gives_a_level(int[] normal, int[] hard, int expected)
    {
        Configs.Set(new ChampionsLeagueLevelListSO { normalLevelList = normal, hardLevelList = hard });
        UserDataManager.LoadLevel(20);
        // A record that breaks off in the middle must not stop the loading either.
        UserDataManager.Instance.userData.championsLeagueNormalLevelString = "[1, ";
        foreach (int round in (int[])[1, 5, 9])
        {
            UserDataManager.LoadChampionsLeagueLevel(round);
            Assert.Equal(expected, UserDataManager.GameLevel!.level);
        }
    }
}
