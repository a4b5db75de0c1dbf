namespace Gemvault.LevelDrawing;

/// <summary>Which file each level plays: its own if it is drawn, otherwise the copy of an early board.</summary>
/// <param name="drawn">The numbers of the levels that have a drawing.</param>
public sealed class LevelOrder(IReadOnlySet<int> drawn)
{
    private const int FirstRepeated = 6;
    private const int LastRepeated = 20;
    private const int LastLevel = 2500;

    /// <summary>The file of the first copy: high enough that no tutorial or gift is tied to it.</summary>
    private const int FirstCopy = 221;

    /// <summary>Every fiftieth level is this one, in which coins are won.</summary>
    private const int Bonus = 50;

    /// <summary>The file of a board's copy; null when it is not repeated, or a drawing has taken that file.</summary>
    public int? CopyOf(int level)
    {
        int copy = level - FirstRepeated + FirstCopy;
        return level is >= FirstRepeated and <= LastRepeated && !drawn.Contains(copy) ? copy : null;
    }

    /// <summary>The text of LevelReorderConfigSO.json: one entry for each range of levels that play other files.</summary>
    public string ToConfig()
    {
        List<string> lines = [];
        for (int start = 1, end; start <= LastLevel; start = end + 1)
        {
            int delta = FileOf(start) - start;
            end = start;
            while (end < LastLevel && FileOf(end + 1) == end + 1 + delta)
                end++;
            if (delta != 0)
                lines.Add($$"""    {"levelVersion": 1, "startLevel": {{start}}, "endLevel": {{end}}, "levelDelta": {{delta}}}""");
        }
        return $"{{\n  \"ReorderInfo\": [\n{string.Join(",\n", lines)}\n  ]\n}}\n";
    }

    private int FileOf(int level) =>
        drawn.Contains(level) ? level
        : level % Bonus == 0 ? Bonus
        : FirstCopy + (level - LastRepeated - 1) % (LastRepeated - FirstRepeated + 1);
}
