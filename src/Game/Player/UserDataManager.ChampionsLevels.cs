/*
 * Chooses the levels played in the champions league. Each season shuffles three lists, which are
 * kept both as arrays in the manager and as JSON text in the save data. LoadChampionsLeagueLevel
 * maps a round to a list and an index, gets the list from SeasonLevels, and sets the next level.
 * SeasonLevels parses the saved texts when first needed and reshuffles if the list it wants is
 * empty.
 */
using System.Text.Json;
using Gemvault.Events;
using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>The season's level lists; null until they are shuffled or parsed from the save file.</summary>
    public int[]? championsLeagueNormalLevel;
    public int[]? championsLeagueHardLevel;
    public int[]? championsLeagueVeryHardLevel;

    /// <summary>Shuffles and saves the level lists of a new season.</summary>
    public static void ShuffleChampionsLeagueLevel()
    {
        var store = Instance;
        var data = store.userData;
        var lists = Configs.Get<ChampionsLeagueLevelListSO>();
        store.championsLeagueNormalLevel = Shuffled(lists.normalLevelList);
        data.championsLeagueNormalLevelString = Json.Write(store.championsLeagueNormalLevel);
        store.championsLeagueHardLevel = Shuffled(lists.hardLevelList);
        data.championsLeagueHardLevelString = Json.Write(store.championsLeagueHardLevel);
        store.championsLeagueVeryHardLevel = Shuffled(lists.veryHardLevelList);
        data.championsLeagueVeryHardLevelString = Json.Write(store.championsLeagueVeryHardLevel);
        store.SaveMe();
    }

    /// <summary>
    /// Empty texts parse to empty lists, so when the lists are next read from the save,
    /// SeasonLevels shuffles new ones.
    /// </summary>
    public static void ClearChampionsLeagueLevelData()
    {
        var data = Instance.userData;
        data.championsLeagueNormalLevelString = data.championsLeagueHardLevelString = data.championsLeagueVeryHardLevelString = "";
        Instance.SaveMe();
    }

    /// <summary>Loads the level of a round, counted from 1: each round that ends in 5 is hard, each that ends in 9 very hard.</summary>
    public static void LoadChampionsLeagueLevel(int round)
    {
        var (tens, last) = Math.DivRem(round, 10);
        // Ten rounds use one hard, one very hard and eight normal levels. The normal index closes
        // the gap left by 5: round 14 gives 8 + 4 = 12, round 16 gives 8 + 6 - 1 = 13, and round
        // 20 goes on with 16. Round 19 takes very hard entry 1.
        var (list, index, type) = last switch
        {
            9 => (2, tens, "superhard"),
            5 => (1, tens, "hard"),
            _ => (0, 8 * tens + last - (last > 4 ? 1 : 0), "normal"),
        };
        // Set before the level is looked up, so it names the round's type even if SeasonLevels
        // falls back to another list.
        LevelLog.level_type = type;
        if (SeasonLevels(list) is not { } levels)
            return;
        // Starts the list again when the rounds outrun it: index 12 in a list of 10 gives entry 2.
        int level = levels[index % levels.Length];
        // Returning before either assignment keeps NextLevelId and nextLevel in step when the
        // level can't be loaded.
        if (LoadGameLevelById(level, false) is not { } found)
            return;
        ChampionsLeagueDataMgr.Instance.NextLevelId = level;
        Instance.nextLevel = found;
    }

    /// <summary>Returns list 0 (normal), 1 (hard) or 2 (very hard). If it is empty even after a reshuffle, another list is used.</summary>
    private static int[]? SeasonLevels(int list)
    {
        if (Lists()[list] is { Length: > 0 } known)
            return known;
        ShuffleChampionsLeagueLevel();
        var lists = Lists();
        // Tries the wanted list, those after it, then all from the start: for 1 that is hard, very
        // hard, normal. Null means that all three are empty.
        return lists.Skip(list).Concat(lists).FirstOrDefault(levels => levels.Length > 0);

        static int[][] Lists()
        {
            var store = Instance;
            var data = Instance.userData;
            // Parses only while the array is null; an empty result is kept too and not parsed
            // again.
            store.championsLeagueNormalLevel ??= Parse(data.championsLeagueNormalLevelString);
            store.championsLeagueHardLevel ??= Parse(data.championsLeagueHardLevelString);
            store.championsLeagueVeryHardLevel ??= Parse(data.championsLeagueVeryHardLevelString);
            return [store.championsLeagueNormalLevel, store.championsLeagueHardLevel, store.championsLeagueVeryHardLevel];
        }
    }

    private static int[] Parse(string? levels)
    {
        try
        {
            return string.IsNullOrEmpty(levels) ? [] : Json.Read<int[]>(levels);
        }
        catch (JsonException)
        {
            // A damaged text counts as an empty list, which leads SeasonLevels to reshuffle.
            return [];
        }
    }

    private static int[] Shuffled(int[] list)
    {
        // Leaves out levels above MaxLevel. The copy also protects the config's own list, since
        // the shuffle works in place.
        int[] levels = [.. list.Where(level => level <= MaxLevel)];
        Stage.Current.Random.Shuffle(levels);
        return levels;
    }
}
