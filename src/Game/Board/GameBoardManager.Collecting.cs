namespace Gemvault.Board;

// How cleared pieces count for the goals of the level.
public partial class GameBoardManager
{
    public void CollectPiece(int pieceId, Vector2 worldPosition, float delayTime) { }

    /// <summary>Counts a piece that went into a powerup and gives it back to the pool; the order is its place in line.</summary>
    public void MatchCollect(Piece piece, Vector2 centerPositionWorldPosition, int order) { }

    public bool TryUpdateLevelTargetPiece(int pieceId, out int collectId, out string? collectPrefab)
    {
        (collectId, collectPrefab) = (0, null);
        return false;
    }

    public void TryCollectLevelTargetPiece(int collectId, string? collectPrefab, Vector2 startPosition, float delayTime) { }
    public void PieceCollectToPiece(int pieceId, Vector2 startPosition, Piece targetPiece, float delayTime) { }

    /// <summary>Whether a collector still wants this plain colour.</summary>
    public bool ChceckPieceCollectTarget(int pieceID) => CollectIDList[pieceID - 1] > 0;

    public void CollectCoin(Vector2 position) { }

    /// <summary>The token of an event pops up: 0 for red pieces, 1 for fly-bombs, 2 for the duel.</summary>
    public void ShowCollectEventVFX(GridPosition pos, int count, int type) { }
    public void SetTargetDisplayLock(int mainTarget, int subTarget) { }
}
