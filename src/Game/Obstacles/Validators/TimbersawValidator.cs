using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>A saw has a log in its row or column.</summary>
public sealed class TimbersawValidator : PieceValidator
{
    protected override int LinkLength => 5;

    public override IEnumerable<GridPosition> CellsOf(LevelPiece piece) => GridMath.CellsBetween(piece.Cell, piece.LinkedCell);

    protected override void ValidateKind(LevelPiece piece, LevelLayout layout) =>
        piece.Require(piece.LinkedCell - piece.Cell is (0, not 0) or (not 0, 0), "needs a log in its row or column");
}
