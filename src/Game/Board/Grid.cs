using System.Collections;

namespace Gemvault.Board;

/// <summary>Anything that has columns and rows.</summary>
public interface IGrid
{
    int XMax { get; }
    int YMax { get; }
}

/// <summary>The cells of a board, enumerated row by row from the top left.</summary>
public sealed class Grid : IGrid, IEnumerable<Slot>, IDisposable
{
    /// <summary>True on the level editor's board, where pieces neither move nor start effects.</summary>
    public bool isEditorGrid;

    private Slot[,]? cells;

    public int XMax { get; private set; }
    public int YMax { get; private set; }

    public Slot this[int x, int y]
    {
        get => Cells[y, x];
        set => Cells[y, x] = value;
    }

    public Slot this[GridPosition position]
    {
        get => Cells[position.Y, position.X];
        set => Cells[position.Y, position.X] = value;
    }

    /// <summary>The positions of all cells, in enumeration order.</summary>
    public IEnumerable<GridPosition> Positions => this.Select(slot => slot.GridPosition);

    private Slot[,] Cells => cells ?? throw new InvalidOperationException("Grid slots are not created.");

    /// <summary>Sets the cells, indexed [row, column].</summary>
    public void SetGrid(Slot[,] cells)
    {
        if (this.cells is not null)
            throw new InvalidOperationException("Grid has already been created");
        this.cells = cells;
        XMax = cells.GetLength(1);
        YMax = cells.GetLength(0);
    }

    public void EnsureSlotArrayIsNotNull() => _ = Cells;

    public bool IsPositionOnGrid(GridPosition position)
    {
        EnsureSlotArrayIsNotNull();
        return GridMath.IsPositionOnGrid(this, position);
    }

    public bool IsPositionOnBoard(GridPosition position) => IsPositionOnGrid(position) && this[position].IsActive;

    public bool CheckPosActive(int x, int y) =>
        GridMath.IsPositionOnGrid(this, new GridPosition(x, y)) && cells![y, x] is { IsActive: true };

    public void Dispose()
    {
        if (cells is not null)
            Array.Clear(cells);
        ResetState();
    }

    /// <summary>Drops the cell array without clearing it.</summary>
    public void ResetState()
    {
        cells = null;
        XMax = 0;
        YMax = 0;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<Slot> IEnumerable<Slot>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Enumerates the cells without allocating.</summary>
    public struct Enumerator(Grid grid) : IEnumerator<Slot>
    {
        private int next;

        public Slot Current { get; private set; } = null!;
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            var cells = grid.Cells;
            if (next == cells.Length)
                return false;
            Current = cells[next / grid.XMax, next % grid.XMax];
            next++;
            return true;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public readonly void Dispose() { }
    }
}
