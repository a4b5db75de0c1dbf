using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>
/// A row or column that a projectile flies along, damaging each cell once. Its cells are enter-locked until shortly after the last hit.
/// </summary>
public sealed class LineFlight
{
    private const float HoldSeconds = 0.167f;

    /// <summary>How far the pieces beside the line recoil.</summary>
    private const float RecoilDistance = 14;

    private readonly GameBoardManager board;
    private readonly GridDamage damage;
    private readonly HashSet<GridPosition> damagedPositions = [];
    private float sinceAllDamaged;

    public LineFlight(GameBoardManager board, GridPosition through, bool vertical, GridDamage damage)
    {
        this.board = board;
        this.damage = damage;
        Vertical = vertical;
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

    /// <summary>True while it holds the enter locks.</summary>
    public bool IsHeld { get; private set; } = true;

    /// <summary>Damages a cell; false when it is not in the line or was already hit.</summary>
    public bool Hit(GridPosition cell)
    {
        if (!TargetPositions.Contains(cell) || !damagedPositions.Add(cell))
            return false;
        board.DamageSlot(damage, cell);
        return true;
    }

    /// <summary>Like <see cref="Hit"/>, and makes the pieces on both sides recoil.</summary>
    public bool Pass(GridPosition cell)
    {
        if (!Hit(cell))
            return false;
        var aside = Vertical ? GridPosition.Right : GridPosition.Up;
        var push = Vertical ? new Vector2(RecoilDistance, 0) : new Vector2(0, RecoilDistance);
        Push(cell + aside, push);
        Push(cell - aside, -push);
        return true;
    }

    private void Push(GridPosition cell, Vector2 by)
    {
        if (GridMath.IsPositionOnBoard(board.slotGrid, cell, out var slot))
            slot.currentPiece?.Recoil(by);
    }

    /// <summary>Call in every step of the flight; releases the locks when it is time.</summary>
    public void Tick()
    {
        if (!IsHeld || damagedPositions.Count < TargetPositions.Count)
            return;
        sinceAllDamaged += Stage.Current.Clock.Delta;
        if (sinceAllDamaged >= HoldSeconds)
            ReleaseLocks();
    }

    /// <summary>Hits all remaining cells and releases the locks.</summary>
    public void Finish()
    {
        foreach (var cell in TargetPositions)
            Hit(cell);
        ReleaseLocks();
    }

    private void ReleaseLocks()
    {
        if (!IsHeld)
            return;
        IsHeld = false;
        foreach (var cell in TargetPositions)
            board.slotGrid[cell].DecreaseEnterLock();
    }
}
