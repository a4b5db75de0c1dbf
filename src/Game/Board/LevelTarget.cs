using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>The level's goals: how many pieces are still to be collected for each collect id.</summary>
public sealed class LevelTarget
{
    private const int MaxTargets = 4;

    private readonly PieceConfigSO pieceConfigSO;

    public LevelTarget(int[][]? targetInfo, PieceConfigSO pieceConfigSO)
    {
        this.pieceConfigSO = pieceConfigSO;
        foreach (int[] row in targetInfo ?? [])
        {
            if (row[0] == 0)
                continue;
            if (!TargetDic.TryAdd(row[0], row[1]) || TargetDic.Count > MaxTargets)
                throw new InvalidOperationException("Error occurs when setting level targets: duplicate targets or exceed limits");
        }
        originalTargetTotalCount = TargetDic.Values.Sum();
    }

    public Dictionary<int, int> TargetDic { get; } = [];
    public int originalTargetTotalCount { get; }

    public bool IsAllTargetsCompleted => TargetDic.Values.All(count => count <= 0);

    /// <summary>0 at the start, 1 when all is collected, NaN when the level has no goals.</summary>
    public float TargetProgression => 1 - (float)TargetDic.Values.Sum() / originalTargetTotalCount;

    public bool IsThisPieceTarget(int pieceId, out int remainCount)
    {
        remainCount = 0;
        return pieceConfigSO.allRegisteredPieces.TryGetValue(pieceId, out var piece)
            && TargetDic.TryGetValue(piece.pieceTargetReference.collectId, out remainCount);
    }

    /// <summary>Counts a collected piece; true when that was the last one of all goals.</summary>
    public bool UpdateTargetPieces(int collectId)
    {
        if (TargetDic.TryGetValue(collectId, out int count))
            TargetDic[collectId] = Math.Max(count - 1, 0);
        return IsAllTargetsCompleted;
    }

    /// <summary>Raises a goal by one. Returns false if there is no such goal or the level is already won.</summary>
    public bool AddTargetPiece(int collectId)
    {
        if (!TargetDic.ContainsKey(collectId) || IsAllTargetsCompleted)
            return false;
        TargetDic[collectId]++;
        return true;
    }

    /// <summary>The ids of all pieces that unfinished goals need, in registry order.</summary>
    public List<int> GetRemainTargetPiecesId() =>
        [.. pieceConfigSO.allRegisteredPieces.Keys.Where(pieceId => IsThisPieceTarget(pieceId, out int remaining) && remaining > 0)];
}
