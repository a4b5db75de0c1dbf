namespace Gemvault.Board;

/// <summary>What the player has to collect in a level.</summary>
public sealed class LevelTarget
{
    public Dictionary<int, int> TargetDic { get; } = [];
}
