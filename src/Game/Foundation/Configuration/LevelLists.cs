namespace Gemvault.Foundation;

/// <summary>Maps ranges of level numbers to other level files.</summary>
public sealed class LevelReorderConfigSO
{
    public LevelReorderUnit[] ReorderInfo = [];

    /// <summary>A range of level numbers, and the offset from each to the file that it plays.</summary>
    public record struct LevelReorderUnit(int levelVersion, int startLevel, int endLevel, int levelDelta);
}

/// <summary>The main levels that the champions league draws from, by difficulty.</summary>
public sealed class ChampionsLeagueLevelListSO
{
    public int[] normalLevelList = [];
    public int[] hardLevelList = [];
    public int[] veryHardLevelList = [];
}
