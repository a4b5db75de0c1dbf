using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Board;

// What rainbows do to single pieces.
public partial class GameBoardManager
{
    /// <summary>Clears one piece of a rainbow's colour like a match: its neighbours feel the splash, and what lies below it is hit too.</summary>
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
        GameManager.instance.AddScore(10, false);
    }
}
