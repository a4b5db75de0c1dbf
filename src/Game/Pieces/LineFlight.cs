using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>A row or column that something flies along, hitting each cell once. Nothing falls into the line until shortly after its last hit.</summary>
public sealed class LineFlight
{
    private const float HoldSeconds = 0.167f;

    /// <summary>How far its draft pushes the neighbours aside.</summary>
    private const float DraftLength = 14;

    private readonly GameBoardManager board;
    private readonly GridDamage damage;
    private readonly HashSet<GridPosition> damagedPositions = [];
    private float sinceAllDamaged;

    public LineFlight(GameBoardManager board, GridPosition through, bool vertical, GridDamage damage)
    {
        (this.board, this.damage, Vertical) = (board, damage, vertical);
        var step = vertical ? GridPosition.Down : GridPosition.Right;
        var cell = vertical ? through with { Y = 0 } : through with { X = 0 };
        for (; GridMath.IsPositionOnGrid(board.slotGrid, cell, out var slot); cell += step)
        {
            if (!slot.IsActive)
                continue;
            slot.IncreaseEnterLock();
            TargetPositions.Add(cell);
        }
    }

    public bool Vertical { get; }

    /// <summary>The cells of the line, from the top or the left.</summary>
    public List<GridPosition> TargetPositions { get; } = [];

    /// <summary>True while it keeps other pieces out.</summary>
    public bool IsHeld { get; private set; } = true;

    /// <summary>Hits a cell, if it is one of the line that was not hit yet; true when it was.</summary>
    public bool Hit(GridPosition cell)
    {
        if (!TargetPositions.Contains(cell) || !damagedPositions.Add(cell))
            return false;
        board.DamageSlot(damage, cell);
        return true;
    }

    /// <summary>Hits a cell like that, and brushes what lies to both sides of it.</summary>
    public bool Pass(GridPosition cell)
    {
        if (!Hit(cell))
            return false;
        var aside = Vertical ? GridPosition.Right : GridPosition.Up;
        var push = Vertical ? new Vector2(DraftLength, 0) : new Vector2(0, DraftLength);
        Push(cell + aside, push);
        Push(cell - aside, -push);
        return true;
    }

    private void Push(GridPosition cell, Vector2 by)
    {
        if (GridMath.IsPositionOnBoard(board.slotGrid, cell, out var slot))
            slot.currentPiece?.Recoil(by);
    }

    /// <summary>Called in every step of the flight: opens the line again in time.</summary>
    public void Tick()
    {
        if (!IsHeld || damagedPositions.Count < TargetPositions.Count)
            return;
        sinceAllDamaged += Stage.Current.Clock.Delta;
        if (sinceAllDamaged >= HoldSeconds)
            Open();
    }

    /// <summary>The flight is over: whatever it has not reached is hit now.</summary>
    public void Finish()
    {
        foreach (var cell in TargetPositions)
            Hit(cell);
        Open();
    }

    private void Open()
    {
        if (!IsHeld)
            return;
        IsHeld = false;
        foreach (var cell in TargetPositions)
            board.slotGrid[cell].DecreaseEnterLock();
    }
}
