using System.Text.Json;
using Gemvault.Events;
using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>The shuffled levels of the running season; null until they are drawn, or read from the record.</summary>
    public int[]? championsLeagueNormalLevel,
        championsLeagueHardLevel,
        championsLeagueVeryHardLevel;

    /// <summary>Draws the order in which a season plays the main levels.</summary>
    public static void ShuffleChampionsLeagueLevel()
    {
        var (store, data, lists) = (Instance, Instance.userData, Configs.Get<ChampionsLeagueLevelListSO>());
        data.championsLeagueNormalLevelString = Json.Write(store.championsLeagueNormalLevel = Shuffled(lists.normalLevelList));
        data.championsLeagueHardLevelString = Json.Write(store.championsLeagueHardLevel = Shuffled(lists.hardLevelList));
        data.championsLeagueVeryHardLevelString = Json.Write(store.championsLeagueVeryHardLevel = Shuffled(lists.veryHardLevelList));
        store.SaveMe();
    }

    public static void ClearChampionsLeagueLevelData()
    {
        var data = Instance.userData;
        data.championsLeagueNormalLevelString = data.championsLeagueHardLevelString = data.championsLeagueVeryHardLevelString = "";
        Instance.SaveMe();
    }

    /// <summary>Loads the level of a round, counted from 1: each round that ends in 5 is hard, each that ends in 9 very hard.</summary>
    public static void LoadChampionsLeagueLevel(int round)
    {
        var (tens, last) = (round / 10, round % 10);
        var (list, index, type) = last switch
        {
            9 => (2, tens, "superhard"),
            5 => (1, tens, "hard"),
            _ => (0, 8 * tens + last - (last > 4 ? 1 : 0), "normal"),
        };
        LevelLog.level_type = type;
        if (SeasonLevels(list) is not { } levels)
            return;
        int level = levels[index % levels.Length];
        if (LoadGameLevelById(level, false) is not { } found)
            return;
        ChampionsLeagueDataMgr.Instance.NextLevelId = level;
        Instance.nextLevel = found;
    }

    /// <summary>One of the three lists. An empty one is drawn again, and if that does not help another one takes its place.</summary>
    private static int[]? SeasonLevels(int list)
    {
        if (Lists()[list] is { Length: > 0 } known)
            return known;
        ShuffleChampionsLeagueLevel();
        var lists = Lists();
        return lists.Skip(list).Concat(lists).FirstOrDefault(levels => levels.Length > 0);

        static int[][] Lists()
        {
            var (store, data) = (Instance, Instance.userData);
            return
            [
                store.championsLeagueNormalLevel ??= Parse(data.championsLeagueNormalLevelString),
                store.championsLeagueHardLevel ??= Parse(data.championsLeagueHardLevelString),
                store.championsLeagueVeryHardLevel ??= Parse(data.championsLeagueVeryHardLevelString),
            ];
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
            return [];
        }
    }

    private static int[] Shuffled(int[] list)
    {
        int[] levels = [.. list.Where(level => level <= MaxLevel)];
        Stage.Current.Random.Shuffle(levels);
        return levels;
    }
}
