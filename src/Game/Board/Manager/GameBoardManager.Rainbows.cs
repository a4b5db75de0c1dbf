using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Board;

// Rainbow damage to single pieces.
public partial class GameBoardManager
{
    /// <summary>Clears one piece like a match, with splash damage to its neighbours and damage to its bottom piece.</summary>
    public void RainbowActionDamage(Piece? damagePiece, GridDamage adjacentDamage, GridDamage matchDamage)
    {
        if (damagePiece is not BasicPiece { CurrentMatch: null, EnteredBoard: true, CurrentState: not Piece.State.Disposed } piece)
            return;
        var cell = piece.LogicPosition;
        DamageSlot(adjacentDamage, cell + GridPosition.Up);
        DamageSlot(adjacentDamage, cell + GridPosition.Down);
        DamageSlot(adjacentDamage, cell + GridPosition.Left);
        DamageSlot(adjacentDamage, cell + GridPosition.Right);
        DamageBottomPiece(matchDamage, cell);
        if (piece.id == Constants.PieceRedId)
            matchDamage.collectEventCount++;
        AddToEmptyPositionsWithDelay(cell, pieceAnimationSetting.addToEmptyPositionsDelay + MatchEmptyDelay);
        piece.TakeDamage(matchDamage, null);
        GameManager.instance.AddScore(ScorePerPiece, false);
    }
}
