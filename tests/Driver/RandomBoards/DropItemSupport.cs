using Gemvault.Board;

namespace Gemvault.Testing;

/// <summary>A piece that nothing damages and that gains from every cell emptied below it.</summary>
public abstract class DropItemSupport : BlastOnlySupport
{
    /// <summary>The value of one row of its way down.</summary>
    private const float RowValue = 1.2f;

    public override bool TakesBlast(Piece piece) => false;

    public override float ClearValue(Piece piece, GridPosition cell) =>
        IsGoal(piece.id) && cell.X == piece.GridPosition.X && cell.Y > piece.GridPosition.Y ? RowValue : 0;

    public override float SwapValue(Piece piece, GridPosition to) =>
        IsGoal(piece.id) ? RowValue * (WayDown(piece.GridPosition) - WayDown(to)) : 0;

    /// <summary>The hits that it takes to empty all cells below one.</summary>
    private static int WayDown(GridPosition from) =>
        GameBoardManager
            .instance.slotGrid.Where(slot => slot.IsActive && slot.GridPosition.X == from.X && slot.GridPosition.Y > from.Y)
            .Sum(slot => slot.HasUnMovablePiece ? 1 + slot.GetTopPiece()!.ClearNum : 1);
}

/// <summary>A bird is placed and judged like every drop item.</summary>
public sealed class BirdSupport : DropItemSupport;

/// <summary>A helicopter is placed and judged like every drop item.</summary>
public sealed class HelicopterSupport : DropItemSupport;
