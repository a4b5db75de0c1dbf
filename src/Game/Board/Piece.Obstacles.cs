using Gemvault.Level;

namespace Gemvault.Board;

// What the obstacles have in common.
public partial class Piece
{
    private const int HitScore = 10;

    /// <summary>Every blow that an obstacle feels is worth a little.</summary>
    protected static void ScoreHit() => GameManager.instance.AddScore(HitScore, false);

    /// <summary>It has taken its last hit: it counts for its goal and leaves its cell.</summary>
    protected void Fall(Action? pieceDestroyCallback)
    {
        boardManager.CollectPiece(id, WorldPosition, 0);
        pieceDestroyCallback?.Invoke();
        if (!Moveable) boardManager.OnFullyDamageUnMovablePieceUpdateGameBoard();
    }
}
