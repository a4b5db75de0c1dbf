using Gemvault.Board;

namespace Gemvault.LevelDrawing;

/// <summary>Which file each level number plays, and which numbers the champions league draws from.</summary>
/// <param name="levels">The numbers of the levels that have a board of their own, ascending.</param>
public sealed class LevelOrder(int[] levels, LevelPlan plan)
{
    private const int LastNumber = 2500;

    /// <summary>The levels up to here are too easy to come again.</summary>
    private const int LastEasyLevel = 70;

    /// <summary>The last levels come round again, as many as keep each number's type.</summary>
    private const int RoundLength = (LevelPlan.LastLevel - LastEasyLevel) / LevelPlan.TypeInterval * LevelPlan.TypeInterval;
    private const int FirstRepeated = LevelPlan.LastLevel - RoundLength + 1;

    /// <summary>Props and the streak box are unlocked by the number of the file, so an earlier file would take them away.</summary>
    private const int FirstStandIn = 32;

    /// <summary>The text of LevelReorderConfigSO.json: one entry for each range of levels that play other files.</summary>
    public string ToReorderConfig()
    {
        List<string> lines = [];
        for (int start = 1, end; start <= LastNumber; start = end + 1)
        {
            int delta = FileOf(start) - start;
            end = start;
            while (end < LastNumber && FileOf(end + 1) == end + 1 + delta)
                end++;
            if (delta != 0)
                lines.Add($$"""    {"levelVersion": 1, "startLevel": {{start}}, "endLevel": {{end}}, "levelDelta": {{delta}}}""");
        }
        return $"{{\n  \"ReorderInfo\": [\n{string.Join(",\n", lines)}\n  ]\n}}\n";
    }

    /// <summary>The text of ChampionsLeagueLevelListSO.json: the repeated levels by type, without those that have a tutorial.</summary>
    public string ToChampionsConfig()
    {
        string[] lists =
        [
            List("normalLevelList", 0),
            List("hardLevelList", GameLevel.Hard),
            List("veryHardLevelList", GameLevel.SuperHard),
        ];
        return $"{{\n{string.Join(",\n", lists)}\n}}\n";

        string List(string name, int type)
        {
            var repeated = Enumerable.Range(FirstRepeated, RoundLength).Where(level => CanRepeat(level, type));
            var lines = repeated.Chunk(20).Select(line => $"    {string.Join(", ", line)}");
            return $"  \"{name}\": [\n{string.Join(",\n", lines)}\n  ]";
        }
    }

    private int FileOf(int number)
    {
        if (levels.Contains(number))
            return number;
        int level = number > LevelPlan.LastLevel ? FirstRepeated + (number - FirstRepeated) % RoundLength : number;
        return levels.Contains(level) && !plan.HasTutorial(level) ? level : StandInFor(level, number);
    }

    /// <summary>A board of the same type, for a level that has none or would show its tutorial again. The boards take turns.</summary>
    private int StandInFor(int level, int number)
    {
        int type = LevelPlan.TypeOf(level);
        int[] known = [.. levels.Where(file => file >= FirstStandIn && file < number && CanRepeat(file, type))];
        if (known.Length == 0)
            throw new InvalidDataException($"Level {number} needs a board: no earlier board can stand in for it.");
        int[] boards = number > LevelPlan.LastLevel && known[^1] >= FirstRepeated ? [.. known.Where(file => file >= FirstRepeated)] : known;
        int turn = Enumerable.Range(1, level).Count(earlier => LevelPlan.TypeOf(earlier) == type);
        return boards[turn % boards.Length];
    }

    private bool CanRepeat(int level, int type) => LevelPlan.TypeOf(level) == type && !plan.HasTutorial(level);
}
