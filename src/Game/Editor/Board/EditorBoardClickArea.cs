/*
 * Turns a click on the board into a call to the level editor, and previews its target. Each step
 * works out a first and a last cell from the mouse, the selected tool and a pending first cell,
 * then stretches one sprite over them. No cells means no outline, and then no hover target either.
 */
using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Editor;

/// <summary>Passes clicks on the board to the editor, and outlines the cells that a click would change.</summary>
public sealed class EditorBoardClickArea : ButtonBase, IStep
{
    private readonly LevelEditorManager editorManager;
    private readonly Sprite outline = new("ui/flat_line") { Layer = Engine.Layer.VFX, IsActive = false };

    public EditorBoardClickArea(LevelEditorManager editorManager)
    {
        this.editorManager = editorManager;
        SimpleZoomIn = false;
        Children.Add(outline);
    }

    private EditorBoardManager Board => editorManager.editorBoardManager;

    public void Step()
    {
        var cells = CellsToOutline();
        outline.IsActive = cells is not null;
        if (cells is not var (first, last))
            return;
        // Works from cell centres: the middle of both is the outline's centre, and their distance
        // plus one cell side is its size. Abs is needed because the last cell may lie left of or
        // above the first.
        var (from, to) = (Board.WorldCenterOf(first), Board.WorldCenterOf(last));
        outline.WorldPosition = (from + to) / 2;
        outline.Size = Vector2.Abs(to - from) + new Vector2(EditorBoardManager.ShownCellSide);
        outline.Tint = editorManager.currentPieceID is null ? EditorTheme.RuleColor : EditorTheme.ToolColor;
    }

    /// <summary>The outline shows what is under the mouse, so the board as a whole does not light up.</summary>
    protected override Node? HoverTarget(Vector2 position) => outline.IsActive ? outline : null;

    protected override void OnPointerClick(Pointer pointer) => editorManager.OnBoardClick(pointer.Start);

    private (GridPosition First, GridPosition Last)? CellsToOutline()
    {
        if (editorManager is { currentPieceID: null, currentSpawnRuleID: null })
            return null;
        var pointed = Board.CellsAt(Stage!.Input.Pointer.Position, editorManager.edgeCheckFlag);
        // With a first cell already chosen, the outline runs from it to the pointed cell, or stays
        // on it alone while the mouse is off the board.
        if (editorManager.tmpSlot1 is { GridPosition: var start })
            return (start, pointed?.First ?? start);
        // Nothing pointed at, or a gap between two cells, is returned as it is; only a single cell
        // is extended by the tool's reach.
        if (pointed is not var (cell, other) || cell != other)
            return pointed;
        // A reach of (1, 1) at cell (2, 3) outlines (2, 3) to (3, 4). If that end is off the
        // board, nothing is outlined.
        var last = cell + ToolReach();
        return Board.PositionOnBoard(last) ? (cell, last) : null;
    }

    private GridPosition ToolReach() =>
        editorManager.currentPieceID switch
        {
            ToolIds.Drill => editorManager.pieceDir,
            { } id when ToolIds.IsPiece(id) => editorManager.ToolPiece.Reach,
            _ => GridPosition.Zero,
        };
}
