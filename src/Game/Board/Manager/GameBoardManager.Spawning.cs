using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Board;

// Refilling: how emptied cells open again, and how new pieces come onto the board.
public partial class GameBoardManager
{
    private readonly List<(Slot Cell, double Until)> heldCells = [];

    /// <summary>Keeps a cell closed for a moment after it was emptied.</summary>
    public void AddToEmptyPositionsWithDelay(GridPosition gridPosition, float delay)
    {
        if (!NewEmptyPositions.Add(gridPosition))
            return;
        slotGrid[gridPosition].IncreaseEnterLock();
        heldCells.Add((slotGrid[gridPosition], Stage!.Clock.Time + delay));
    }

    /// <summary>Opens the cells whose time has come.</summary>
    private void OpenHeldCells()
    {
        for (int i = heldCells.Count - 1; i >= 0; i--)
        {
            var (cell, until) = heldCells[i];
            if (Stage!.Clock.Time < until)
                continue;
            heldCells.RemoveAt(i);
            AddToEmptyPositions(cell.GridPosition);
            cell.DecreaseEnterLock();
            NewEmptyPositions.Remove(cell.GridPosition);
        }
    }

    public void AddToEmptyPositions(GridPosition gridPosition)
    {
        if (!EmptyPositions.Contains(gridPosition))
            EmptyPositions.Add(gridPosition);
    }

    /// <summary>Lets the next piece out of a spawner that has cells to fill.</summary>
    private bool SpawnNext(Slot spawner)
    {
        if (!spawner.IsSpawner || !spawner.CanEnter || spawner.fillQueue.Count == 0)
            return false;
        var piece = ActivateSpawnerAt(spawner.GridPosition);
        piece.StartMove(spawner);
        SetGoal(piece, spawner.fillQueue.Dequeue());
        // It comes out of the dark at nearly the speed of the one before it, so that they stay together.
        if (Below(spawner)?.nextPiece is { CurrentState: Piece.State.Moving } ahead)
            piece.MoveTime = ahead.MoveTime - pieceAnimationSetting.pieceMoveInterval;
        return true;
    }

    /// <summary>Creates the next piece of a spawner, still outside the board.</summary>
    public Piece ActivateSpawnerAt(GridPosition spawnerPosition)
    {
        int id =
            GameManager.LevelProgress == LevelProgress.Rewarding
                ? GetPieceIdToAvoidMatch(spawnerPosition)
                : GameManager.instance.GetPieceIdFromSpawner(spawnerPosition);
        bool isPowerup = Constants.PowerupPieceIds.Contains(id);
        var piece = piecePool.NewPieceAt(
            id,
            GetGridPositionWorldPosition(spawnerPosition + GridPosition.Up),
            new PieceSpawn(spawnerPosition, isPowerup ? SpawnTypeEnum.BoardInitSpawn : SpawnTypeEnum.NormalSpawn, WithinBoard: false)
        );
        if (!isPowerup && id != Constants.PieceCoinId && !Constants.BasicPieceIds.Contains(id))
            StopSpawningWhenEnough(piece);
        return piece;
    }

    /// <summary>Of drop items and obstacles no more come than the level still wants.</summary>
    private void StopSpawningWhenEnough(Piece piece)
    {
        int count = 1;
        foreach (var slot in slotGrid)
            if (slot.nextPiece?.id == piece.id)
                count++;
        if (GameManager.LevelTarget.TargetDic.TryGetValue(piece.GetCollectId(), out int wanted) && count >= wanted)
            GameManager.LevelSpawnerRule.DiscardSpawnerRuleByPieceID(piece.id);
    }

    private static void EnterBoard(Piece piece)
    {
        piece.EnteredBoard = true;
        piece.ShowInside(null);
    }

    /// <summary>During the payout new pieces never match where they land: each new match would delay the end.</summary>
    public int GetPieceIdToAvoidMatch(GridPosition spawnerPosition)
    {
        var level = GameManager.instance;
        if (level.CoinWeightCheck(spawnerPosition))
            return Constants.PieceCoinId;
        var landing = slotGrid[spawnerPosition].fillQueue.Peek().GridPosition;
        List<int> ids = [.. level.basicPieceIDList];
        foreach (var side in new[] { GridPosition.Left, GridPosition.Right, GridPosition.Down })
            if (GridMath.IsPositionOnBoard(slotGrid, landing + side, out var neighbour) && neighbour.finalPiece is { } piece)
                ids.Remove(piece.id);
        return Stage!.Random.Pick(ids);
    }

    /// <summary>True for a rule that can produce nothing any more.</summary>
    public bool SpawnerRuleCheck(SpawnerRule rule) => rule.totalWeights == 0;

    /// <summary>Puts a new piece into a cell during play; none where the board has no cell.</summary>
    public Piece? NewPieceAt(GridPosition gridPosition, int id, SpawnTypeEnum pieceSpawnTypeEnum)
    {
        if (!boardInitialized)
            throw new InvalidOperationException(
                "Not allowed to new a piece when game board is not initialized, use PlacePieceAt function instead!"
            );
        if (!GridMath.IsPositionOnBoard(slotGrid, gridPosition, out var slot))
            return null;
        var piece = piecePool.NewPieceAt(id, GetGridPositionWorldPosition(gridPosition), new PieceSpawn(gridPosition, pieceSpawnTypeEnum));
        slot.currentPiece = slot.nextPiece = piece;
        EmptyPositions.Remove(gridPosition);
        return piece;
    }

    /// <summary>Puts a bottom piece into a cell, or strengthens the one there.</summary>
    public void SpawnBottomPiece(GridPosition gridPosition, int id, int clearNum, Vector2 spawnDir, int delay)
    {
        if (!GridMath.IsPositionOnGrid(slotGrid, gridPosition, out var slot) || slot.floor is null || !slot.BottomLayerFree)
            return;
        var spawn = new PieceSpawn(gridPosition, ClearNum: clearNum);
        if (slot.bottomPiece is { } there and not Grass)
        {
            there.InitializePiece(spawn);
            return;
        }
        bool isNew = slot.bottomPiece is null;
        if (isNew)
            slot.bottomPiece = NewTarget(id, spawn);
        if (slot.bottomPiece is not Grass grass)
            return;
        grass.AddSpawnEffect(clearNum, spawnDir, delay);
        if (isNew)
            grass.HideMe();
    }

    /// <summary>A piece that the player has to collect too, when the level asks for its kind.</summary>
    private Piece NewTarget(int id, PieceSpawn spawn)
    {
        var piece = piecePool.NewPieceAt(id, GetGridPositionWorldPosition(spawn.GridPosition), spawn);
        int collectId = piece.GetCollectId();
        if (GameManager.LevelTarget.AddTargetPiece(collectId))
            MainGameUIManager.Instance.UpdateLevelTargetDisplay(collectId, 1);
        return piece;
    }

    /// <summary>A cell's cover is gone: what lay under it may match, or leave the board.</summary>
    public void OnTopPieceDestroy(Slot slot)
    {
        if (slot.nextPiece is BasicPiece plain)
            NewPiecesToCheckMatch.Enqueue((plain, Stage!.Clock.Time + 0.5));
        if (slot.IsBottomSlot)
            slot.nextPiece?.OnBottomCollect();
    }

    /// <summary>The neighbours on the board; with an id only the uncovered ones that hold such a piece, at rest or also while it falls.</summary>
    public IEnumerable<Slot> GetAdjacentSlots(
        Grid fromSlotGrid,
        GridPosition currentPosition,
        (int PieceId, bool Resting, bool Any) checkArg
    )
    {
        foreach (var direction in adjacentLookupDirections)
        {
            if (!GridMath.IsPositionOnBoard(fromSlotGrid, currentPosition + direction, out var slot))
                continue;
            if (
                checkArg.PieceId == 0
                || slot is { upperPiece: null, nextPiece: { } piece }
                    && piece.id == checkArg.PieceId
                    && (checkArg.Any || checkArg.Resting && piece.CurrentState != Piece.State.Moving)
            )
                yield return slot;
        }
    }

    /// <summary>The cells above or below one, the straight neighbour first.</summary>
    public IEnumerable<GridPosition> GetVerticalAdjacentGridPositions(GridPosition currentPosition, GridPosition direction)
    {
        if (direction != GridPosition.Up && direction != GridPosition.Down)
            throw new ArgumentException("Cannot accept non-vertical directions");
        // Upwards the right cell comes first, downwards the left one.
        foreach (var side in new[] { GridPosition.Zero, new(-direction.Y, 0), new(direction.Y, 0) })
            if (GridMath.IsPositionOnGrid(slotGrid, currentPosition + direction + side))
                yield return currentPosition + direction + side;
    }
}
