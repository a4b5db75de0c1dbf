using Gemvault.Board;
using Gemvault.Obstacles;

namespace Gemvault.Editor;

// What a click addresses, and how each kind of piece tool places its piece. A piece that does not fit changes nothing.
public sealed partial class EditorBoardManager
{
    /// <summary>The share of a cell, at each of its edges, that counts as the gap to its neighbour.</summary>
    private const float gapRatio = 0.2f;

    private PieceSettings ToolPiece => levelEditorManager.ToolPiece;

    public void ClickCheck(Vector2 worldPosition, bool gapMode)
    {
        if (CellsAt(worldPosition, gapMode) is not var (first, last))
            return;
        if (first == last)
            levelEditorManager.OnClickSlot(slotGrid[first]);
        else
            levelEditorManager.OnClickBetweenSlots(slotGrid[first], slotGrid[last]);
    }

    /// <summary>The cell at a position, twice; or the two cells of a gap, the left or upper one first; or null.</summary>
    public (GridPosition First, GridPosition Last)? CellsAt(Vector2 worldPosition, bool gapMode)
    {
        var point = gridOrigin.ToLocal(worldPosition) / SlotOriginalInterval * new Vector2(1, -1);
        var cell = new GridPosition((int)MathF.Floor(point.X + 0.5f), (int)MathF.Floor(point.Y + 0.5f));
        if (!PositionOnBoard(cell))
            return null;
        var step = gapMode ? new GridPosition(GapSide(point.X - cell.X), GapSide(point.Y - cell.Y)) : GridPosition.Zero;
        if (step is { X: not 0, Y: not 0 })
            return null;
        var neighbour = PositionOnBoard(cell + step) ? cell + step : cell;
        return step.X + step.Y < 0 ? (neighbour, cell) : (cell, neighbour);

        static int GapSide(float offset) => MathF.Abs(offset) < 0.5f - gapRatio ? 0 : MathF.Sign(offset);
    }

    public void SimpleSetPiece(Slot slot)
    {
        var root = slot.GridPosition;
        var last = root + ToolPiece.Reach;
        if (AreActive(root, last))
            Place(ToolPiece, root, last);
    }

    public bool SetTimbersaw(Slot start, Slot end)
    {
        var (root, last) = (start.GridPosition, end.GridPosition);
        bool isLine = root.X == last.X ^ root.Y == last.Y;
        if (!isLine || !AreActive(root, last))
            return false;
        Place(ToolPiece, root, last).SetLinkInfo([root.X, root.Y, (int)PieceLayer.Piece, last.X, last.Y], slotGrid);
        return true;
    }

    public bool SetCurtain(Slot start, Slot end)
    {
        var (a, b) = (start.GridPosition, end.GridPosition);
        var root = new GridPosition(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y));
        var last = new GridPosition(Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
        // The board may have shrunk since the first click.
        if (a.X == b.X || a.Y == b.Y || !SlotActive(root) || !PositionOnBoard(last))
            return false;
        var curtain = Place(ToolPiece, root, last);
        curtain.SetLinkInfo([root.X, root.Y, (int)PieceLayer.Upper, last.X, last.Y], slotGrid);
        AddPieceOrder(curtain);
        return true;
    }

    public void SetDrill(Slot slot, GridPosition direction)
    {
        var root = slot.GridPosition;
        if (!AreActive(root, root + direction))
            return;
        var drill = (Drill)Place(ToolPiece, root, root + direction);
        drill.EditorSetDir(direction);
        AddPieceOrder(drill);
    }

    /// <summary>Gives both cells the tool's piece if they lack it, and links or unlinks them.</summary>
    public void TogglePieceLink(Slot first, Slot second)
    {
        if (first.nextPiece?.id != ToolPiece.Id)
            SimpleSetPiece(first);
        if (second.nextPiece?.id != ToolPiece.Id)
            SimpleSetPiece(second);
        var cell = first.GridPosition;
        first.nextPiece?.ToggleLink(cell.X, cell.Y, dir: second.GridPosition.Y - cell.Y);
    }

    private bool AreActive(GridPosition first, GridPosition last) => GridMath.CellsBetween(first, last).All(SlotActive);
}
