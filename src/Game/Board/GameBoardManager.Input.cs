/*
 * Turns a pointer's world point into a cell, tells which gestures a cell allows, and queues
 * clicks, swaps and blocked drags instead of acting on them within the call.
 */
namespace Gemvault.Board;

// Taps and swaps.
public partial class GameBoardManager
{
    public GridPosition GetGridPositionByWorldPosition(Vector2 worldPoint) => default;
    public bool IsPointerOnBoard(Vector2 worldPoint, out GridPosition cell)
    {
        cell = GetGridPositionByWorldPosition(worldPoint);
        return GridMath.IsPositionOnBoard(slotGrid, cell);
    }

    /// <summary>
    /// Reads the grid without a test of its own, like the queries below that look up a slot, so the
    /// cell must lie on the grid.
    /// </summary>
    public bool IsSlotSelectable(GridPosition cell) => slotGrid[cell].CanReceiveSelect;
    public bool IsSlotSwappable(GridPosition cell) => slotGrid[cell].CanReceiveSwap && !IsSlotSwapping(cell);
    /// <summary>
    /// An empty cell may be swappable, but a drag needs a piece to start from.
    /// </summary>
    public bool IsSlotDragable(GridPosition cell) => IsSlotSwappable(cell) && !slotGrid[cell].IsEmpty;
    public bool IsSlotBlockDrag(GridPosition cell) => slotGrid[cell] is { HasUnMovablePiece: true } or { upperPiece: not null };
    public bool IsSlotSwapping(GridPosition cell) => false;

    public void QueueClick(GridPosition cell) => QueuedClickPositions.Enqueue(cell);
    public void QueueSwap(GridPosition from, GridPosition to) => QueuedSwapPositions.Enqueue((from, to));
    public void OnDragBlocked(GridPosition from, GridPosition to) => QueuedDragBlockedPositions.Enqueue((from, to));

    public void ClickPiece(GridPosition cell) { }
    public void SwapPiece(GridPosition from, GridPosition to) { }
    public Flow SwapPieceSub(Piece pieceFrom, Piece? pieceTo, GridPosition toPosition, Flow? taskToWait, PieceSwapType type) => Flow.Done;
}
