namespace Gemvault.Board;

// What matches and blasts do to the cells.
public partial class GameBoardManager
{
    public void DoExecuteMatches(bool activateAfterInitialized) { }
    public void ExecuteMatch(Match match, bool isReward) { }

    /// <summary>One hit on the uppermost layer of a cell that can take it.</summary>
    public void DamageSlot(GridDamage damage, GridPosition cell) { }

    /// <summary>Destroys all layers of a cell.</summary>
    public void AnnihilateSlot(GridDamage damage, GridPosition cell) { }

    /// <summary>One hit on every cell of a rectangle.</summary>
    public void DamageArea(GridArea bound, GridPosition center) { }

    /// <summary>Takes a destroyed piece out of its layer, and gives it back to the pool unless told not to.</summary>
    public void ReleasePiece(Piece piece, GridPosition position, bool realeasePositionDelay = false, bool releasePositionOnly = false) { }

    /// <summary>Gives a piece back to the pool without touching any cell.</summary>
    public void ForceReleasePiece(Piece piece) => piecePool.ReleasePiece(piece);

    public void ProtectBottomPiece(GridPosition cell, int damageID, int damageMajorID) => slotGrid[cell].bottomPiece?.SetDamageProtect(damageID, damageMajorID);

    /// <summary>An obstacle that blocked falling is gone.</summary>
    public void OnFullyDamageUnMovablePieceUpdateGameBoard() => moveDirUpdateFlag = true;
}
