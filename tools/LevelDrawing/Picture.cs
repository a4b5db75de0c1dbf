using Gemvault.Board;

namespace Gemvault.LevelDrawing;

/// <summary>A grid of letters in a drawing, one for each cell.</summary>
internal sealed record Picture(SourceLine Title, SourceLine[] Rows)
{
    public const char Empty = '.';
    public const char Hole = '#';

    public int Width => Rows[0].Text.Length;
    public int Height => Rows.Length;

    /// <summary>Column by column, as a level file lists them.</summary>
    public IEnumerable<GridPosition> Cells => GridMath.CellsBetween(GridPosition.Zero, new(Width - 1, Height - 1));

    /// <summary>The letter of a cell; <see cref="Empty"/> outside the picture.</summary>
    public char this[GridPosition cell] => GridMath.IsPositionOnGrid(cell, Width, Height) ? Rows[cell.Y].Text[cell.X] : Empty;

    public void Require(GridPosition cell, bool condition, string problem) =>
        Rows[cell.Y].Require(condition, $"the '{this[cell]}' at {cell} {problem}");
}
