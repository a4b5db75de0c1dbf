using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Board;

// Refilling: unlocking emptied cells and spawning new pieces.
public partial class GameBoardManager
{
    private readonly List<(Slot Cell, double Until)> heldCells = [];

    /// <summary>Keeps pieces out of an emptied cell for <paramref name="delay"/> seconds.</summary>
    public void AddToEmptyPositionsWithDelay(GridPosition gridPosition, float delay)
    {
        if (!NewEmptyPositions.Add(gridPosition))
            return;
        slotGrid[gridPosition].IncreaseEnterLock();
        heldCells.Add((slotGrid[gridPosition], Stage!.Clock.Time + delay));
    }

    /// <summary>Unlocks the emptied cells whose delay is over.</summary>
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

    public void AddToEmptyPositions(IEnumerable<GridPosition> gridPositions)
    {
        foreach (var gridPosition in gridPositions)
            AddToEmptyPositions(gridPosition);
    }

    /// <summary>Spawns a piece if the cell is a free spawner with cells to fill.</summary>
    private bool SpawnNext(Slot spawner)
    {
        if (!spawner.IsSpawner || !spawner.CanEnter || spawner.fillQueue.Count == 0)
            return false;
        var piece = ActivateSpawnerAt(spawner.GridPosition);
        piece.StartMove(spawner);
        SetGoal(piece, spawner.fillQueue.Dequeue());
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
        if (StopsWhenEnough(id))
            StopSpawningWhenEnough(piece);
        return piece;
    }

    /// <summary>Whether a kind is a drop item or an obstacle, of which a special rule spawns only as many as their goal needs.</summary>
    internal static bool StopsWhenEnough(int id) =>
        id != Constants.PieceCoinId && !Constants.PowerupPieceIds.Contains(id) && !Constants.BasicPieceIds.Contains(id);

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
        piece.ClipToSpawner(null);
    }

    /// <summary>Picks a colour that differs from its future neighbours, since every new match would prolong the payout.</summary>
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
    public static bool SpawnerRuleCheck(SpawnerRule rule) => rule.rule.Where((_, i) => i % 2 == 1).Sum() == 0;

    /// <summary>Creates a piece in a cell during play; null if the cell is inactive or outside the board.</summary>
    public Piece? NewPieceAt(GridPosition gridPosition, int id, SpawnTypeEnum pieceSpawnTypeEnum)
    {
        if (!boardInitialized)
            throw new InvalidOperationException(
                "Not allowed to new a piece when game board is not initialized, use PlacePieceAt function instead!"
            );
        if (!GridMath.IsPositionOnBoard(slotGrid, gridPosition, out var slot))
            return null;
        var piece = piecePool.NewPieceAt(id, GetGridPositionWorldPosition(gridPosition), new PieceSpawn(gridPosition, pieceSpawnTypeEnum));
        slot.SetMiddlePiece(piece);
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

    /// <summary>Creates a piece and raises its goal, if the level has one for its kind.</summary>
    private Piece NewTarget(int id, PieceSpawn spawn)
    {
        var piece = piecePool.NewPieceAt(id, GetGridPositionWorldPosition(spawn.GridPosition), spawn);
        int collectId = piece.GetCollectId();
        if (GameManager.LevelTarget.AddTargetPiece(collectId))
            MainGameUIManager.Instance.UpdateLevelTargetDisplay(collectId, 1);
        return piece;
    }

    /// <summary>Called when a cell's upper piece is destroyed: the piece below may now match or be collected.</summary>
    public void OnTopPieceDestroy(Slot slot)
    {
        if (slot.nextPiece is BasicPiece plain)
            NewPiecesToCheckMatch.Enqueue((plain, Stage!.Clock.Time + 0.5));
        if (slot.IsBottomSlot)
            slot.nextPiece?.OnBottomCollect();
    }

    /// <summary>
    /// The active neighbours. A non-zero PieceId keeps only uncovered pieces of that kind: all (Any) or those not falling (Resting).
    /// </summary>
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

    /// <summary>The up to three neighbours in the row above or below, the straight one first.</summary>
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
