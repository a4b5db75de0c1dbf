using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A collector has an order row, and one colour of which the board has enough.</summary>
public abstract class CollectorValidator : PieceValidator
{
    public override bool IsCollector => true;
    protected override int LinkLength => 5;

    public override IEnumerable<GridPosition> CellsOf(LevelPiece piece) => GridMath.CellsBetween(piece.Cell, piece.LinkedCell);

    protected override void ValidateKind(LevelPiece piece, LevelLayout layout)
    {
        piece.Require(piece.Colors.Length > 0, "needs a colour");
        piece.Require(layout.CountOrderRows(piece) == 1, "needs one order row");
        // It is no goal, so it may be left unfinished when only the start fills its colour in.
        bool isFilledIn = layout.FillColors.Contains(piece.Colors[0]);
        piece.Require(isFilledIn || layout.SupplyOf(piece.Colors[0]) >= piece.Hits, "collects a colour of which the board has too few");
    }
}

/// <summary>A curtain hangs from its root to a corner at least one row below.</summary>
public sealed class CurtainValidator : CollectorValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout)
    {
        piece.Require(piece.LinkedCell.X >= piece.Cell.X, "has its corner to its left");
        piece.Require(piece.LinkedCell.Y > piece.Cell.Y, "must be at least two rows high");
        base.ValidateKind(piece, layout);
    }
}

/// <summary>A drill's head is next to its root.</summary>
public sealed class DrillValidator : CollectorValidator
{
    protected override void ValidateKind(LevelPiece piece, LevelLayout layout)
    {
        piece.Require(CellsOf(piece).Count() == 2, "must be two cells long");
        base.ValidateKind(piece, layout);
    }
}
