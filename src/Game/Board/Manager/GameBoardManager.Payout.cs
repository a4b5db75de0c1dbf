namespace Gemvault.Board;

// Falling during the payout of leftover moves. Here the demand for new pieces also passes diagonally up to the spawners,
// and pieces slide on without landing first, so that the board fills in one go.
public partial class GameBoardManager
{
    /// <summary>Plans straight and diagonal falls during the payout.</summary>
    public void DoFullDropCheck()
    {
        if (!moveUpdateFlag)
        {
            SlideWaitingPieces();
            return;
        }
        moveUpdateFlag = false;
        foreach (var slot in slotGrid)
            slot.finalPiece = null;
        for (int y = BoardHeight - 1; y >= 0; y--)
        {
            for (int x = 0; x < BoardWidth; x++)
                PlanFallAndDemand(slotGrid[x, y]);
            for (int x = 0; x < BoardWidth && y > 0; x++)
                PassDemandSideways(slotGrid[x, y]);
        }
    }

    /// <summary>Slides blocked pieces into an empty cell diagonally below.</summary>
    private void SlideWaitingPieces()
    {
        for (int y = BoardHeight - 1; y >= 0; y--)
        for (int x = 0; x < BoardWidth; x++)
        {
            if (slotGrid[x, y] is not { FillType: FillTypes.Diagonal, CanEnter: true } target)
                continue;
            if (FeederOf(target) is not { CanLeave: true, nextPiece: { PauseTicks: > 0 } piece } source)
                continue;
            source.nextPiece = null;
            piece.StartMove(target);
            // Its old goal may lie in a column that it can no longer reach, and then it would wait for ever.
            moveUpdateFlag = true;
        }
    }

    /// <summary>Here every cell's <see cref="Slot.fillQueue"/> holds the cells to be filled through it.</summary>
    private void PlanFallAndDemand(Slot slot)
    {
        var demand = slot.fillQueue;
        bool isLowest = slot.GridPosition.Y == BoardHeight - 1;
        if (isLowest || slot.HasUnMovablePiece)
            demand.Clear();
        if (WillBeEmpty(slot, demand) && slot.IsActive)
            demand.Enqueue(slot);

        if (!GridMath.IsPositionOnGrid(slotGrid, slot.GridPosition + GridPosition.Up, out var above))
            return;
        above.fillQueue.Clear();
        if (slot.IsSpawner)
            return;
        if (slot.HasEnterLock)
            demand.Clear();
        PassDemand(slot, above);
    }

    private void PassDemandSideways(Slot slot)
    {
        if (slot.FillType != FillTypes.Diagonal || slot.fillQueue.Count == 0)
            return;
        if (FeederOf(slot) is { } feeder)
            PassDemand(slot, feeder);
        else
            Stage!.Log.Error("FillTypeError");
    }

    private static void PassDemand(Slot from, Slot to)
    {
        foreach (var cell in from.fillQueue)
            to.fillQueue.Enqueue(cell);
    }

    private Slot? FeederOf(Slot slot) =>
        FeederAt(slot.GridPosition + GridPosition.UpRight) ?? FeederAt(slot.GridPosition + GridPosition.UpLeft);

    private Slot? FeederAt(GridPosition position) =>
        GridMath.IsPositionOnBoard(slotGrid, position, out var slot) && slot.FillType != FillTypes.None ? slot : null;
}
