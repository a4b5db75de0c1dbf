namespace Gemvault.Board;

/// <summary>A weighted list of the pieces that a spawner creates.</summary>
public sealed class SpawnerRule
{
    public SpawnerRule() { }

    public SpawnerRule(int index, List<int> rule)
    {
        this.index = index;
        this.rule = rule;
        for (int i = 1; i < rule.Count; i += 2)
            totalWeights += rule[i];
    }

    /// <summary>0 is the level's default rule.</summary>
    public int index { get; set; }

    /// <summary>Alternating piece ids and weights.</summary>
    public List<int> rule { get; set; } = [];
    public int totalWeights { get; set; }

    /// <summary>Settings that the level editor keeps with the rule.</summary>
    public List<CustomSpawnPieceInfo>? customSpawnPieceInfo { get; set; }

    public static SpawnerRule CopyFrom(SpawnerRule rule) =>
        new(rule.index, [.. rule.rule]) { customSpawnPieceInfo = rule.customSpawnPieceInfo is { } custom ? [.. custom] : null };

    /// <summary>Sets the weight of a kind to 0.</summary>
    public void Stop(int pieceID)
    {
        for (int i = 0; i + 1 < rule.Count; i += 2)
        {
            if (rule[i] != pieceID)
                continue;
            totalWeights -= rule[i + 1];
            rule[i + 1] = 0;
        }
    }
}

/// <summary>A piece to spawn: its kind, its hits and its colours.</summary>
public sealed class CustomSpawnPieceInfo
{
    public int pieceID { get; set; }
    public int pieceClearNum { get; set; }
    public List<int> pieceColor { get; set; } = [];
}
