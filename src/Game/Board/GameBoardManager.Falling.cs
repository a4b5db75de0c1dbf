namespace Gemvault.Board;

// How cells are filled: pieces fall, slide and come out of the spawners.
public partial class GameBoardManager
{
    public void DoDropCheck() { }
    public void DoSideDropCheck() { }

    /// <summary>The planner of the payout at the end of a level.</summary>
    public void DoFullDropCheck() { }

    /// <summary>Moves everything that moves; true when nothing did.</summary>
    public bool DoMoveAllPieces() => true;
    public void DoStopPieces() { }

    public Piece ActivateSpawnerAt(GridPosition spawnerPosition, bool ignoreSpawnerRule = false) => throw new InvalidOperationException();
    public int GetPieceIdToAvoidMatch(GridPosition spawnerPosition) => 1;
    public bool SpawnerRuleCheck(SpawnerRule rule) => false;

    /// <summary>Puts a new piece into a cell during play.</summary>
    public Piece NewPieceAt(GridPosition gridPosition, int id, SpawnTypeEnum pieceSpawnTypeEnum) => throw new InvalidOperationException();

    /// <summary>Puts a bottom piece into a cell, or strengthens the one there.</summary>
    public void SpawnBottomPiece(GridPosition gridPosition, int id, int clearNum, Vector2 spawnDir, int delay) { }

    /// <summary>Keeps a cell closed for a moment after it was emptied.</summary>
    public void AddToEmptyPositionsWithDelay(GridPosition gridPosition, float delay) { }
    public void AddToEmptyPositions(GridPosition gridPosition)
    {
        if (!EmptyPositions.Contains(gridPosition)) EmptyPositions.Add(gridPosition);
    }

    /// <summary>A cell's cover is gone.</summary>
    public void OnTopPieceDestroy(Slot slot) { }

    /// <summary>The neighbours on the board; with an id only those that hold such a piece, at rest or also while it falls.</summary>
    public IEnumerable<Slot> GetAdjacentSlots(Grid fromSlotGrid, GridPosition currentPosition, (int PieceId, bool Resting, bool Any) checkArg) => [];
}
