/*
 * Holds the settings of the selected piece tool and the half-transparent preview at the pointer.
 * SelectTool first calls ResetPieceConfig to take the configured defaults, then
 * GeneratePreviewPiece. Later edits in the tool strip pass through the Check, Add and Remove
 * methods, which store the new value and rebuild the preview. ToolPiece bundles the settings for
 * placing. ToolPiece and ToolInfo read currentPieceID.Value and so throw while no tool is
 * selected.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;

namespace Gemvault.Editor;

// The selected piece's count, colours and direction, and the preview at the mouse.
public sealed partial class LevelEditorManager
{
    private const int MaxColors = 9;

    private readonly PieceIcon piecePreviewImage = new(80) { Position = new(50, -50) };
    private readonly SpawnMarker previewMarker = new(0, 64) { Position = new(60, -60), IsActive = false };
    private readonly Node piecePreviewRoot = new()
    {
        Layer = Engine.Layer.GuideLayer,
        UniformScale = EditorBoardManager.BoardScale,
        Alpha = EditorTheme.Dimmed,
    };
    private Piece? previewPiece;

    public int previewPieceClearNum { get; private set; }

    /// <summary>Colour indices, from 0.</summary>
    public IReadOnlyList<int> previewPieceColor { get; private set; } = [];
    public GridPosition pieceDir { get; private set; }
    public bool edgeCheckFlag { get; private set; }
    public bool rotateCheckFlag { get; private set; }

    /// <summary>What the selected piece tool places.</summary>
    public PieceSettings ToolPiece => new(currentPieceID!.Value, previewPieceClearNum, previewPieceColor);
    public bool pieceInfoChanged => clearNumChanged || colorChanged;

    private bool clearNumChanged => previewPieceClearNum != ToolPiece.Kind.pieceInsArgs.pieceClearNum;
    private bool colorChanged => !previewPieceColor.SequenceEqual(DefaultColors);
    private PieceExtraInfo ToolInfo => pieceEditorConfig.pieceExtraInfos[currentPieceID!.Value];
    /// <summary>
    /// The config numbers colours from 1 and previewPieceColor from 0, so configured colours 1 and
    /// 3 become 0 and 2.
    /// </summary>
    private IEnumerable<int> DefaultColors => ToolInfo.defaultColor.Select(number => number - 1);

    public void CheckClearNumChange()
    {
        // ReadClamped also corrects the field: with a maximum of 3, a typed 7 becomes 3 and a
        // message says so.
        previewPieceClearNum = toolStrip.clearNumInput.ReadClamped(1, ToolPiece.Kind.pieceInsArgs.pieceMaxClearNum);
        GeneratePreviewPiece();
    }

    public void CheckColorChange() => SetColors(toolStrip.colorInputs.Select(ReadColor));

    public void AddColor()
    {
        if (previewPieceColor.Count < MaxColors)
            SetColors(previewPieceColor.Append(0));
    }

    public void RemoveColor()
    {
        // The last colour stays, so the list does not become empty here.
        if (previewPieceColor.Count > 1)
            SetColors(previewPieceColor.SkipLast(1));
    }

    /// <summary>
    /// Turns the shown id into an index from 0, so "4" gives 3. Text that is no basic piece id is
    /// replaced by PieceRedId in the field as well.
    /// </summary>
    private static int ReadColor(NumberInput input)
    {
        int number = input.Number is { } color && Constants.BasicPieceIds.Contains(color) ? color : Constants.PieceRedId;
        return input.Correct(number, " from 1 to 5") - 1;
    }

    private void SetColors(IEnumerable<int> colors)
    {
        previewPieceColor = [.. colors];
        toolStrip.ShowColors(previewPieceColor);
        GeneratePreviewPiece();
    }

    /// <summary>
    /// Needs currentPieceID to be set. It does not go through SetColors, which would build a
    /// preview that SelectTool builds right afterwards anyway.
    /// </summary>
    private void ResetPieceConfig()
    {
        previewPieceClearNum = ToolPiece.Kind.pieceInsArgs.pieceClearNum;
        toolStrip.clearNumInput.Number = previewPieceClearNum;
        previewPieceColor = [.. DefaultColors];
        toolStrip.ShowColors(previewPieceColor);
        edgeCheckFlag = ToolInfo.needEdgeCheck;
        rotateCheckFlag = ToolInfo.rotatable;
        pieceDir = GridPosition.Up;
    }

    private void TurnPiece()
    {
        // A quarter turn: (0, -1) becomes (1, 0), then (0, 1), then (-1, 0), and the fourth turn
        // leads back to the start.
        pieceDir = new(-pieceDir.Y, pieceDir.X);
        if (previewPiece is Drill drill)
            drill.EditorSetDir(pieceDir);
        else
            Stage!.Log.Warning("Unexpected Piece");
    }

    /// <summary>
    /// Replaces the piece instead of altering it, so a drill has to be given the current direction
    /// again each time.
    /// </summary>
    private void GeneratePreviewPiece()
    {
        ClearPreviewPiece();
        // The preview belongs to no cell, hence a position outside the grid; it moves with its
        // root, which Step keeps at the pointer.
        previewPiece = ToolPiece.Instantiate(piecePreviewRoot, new(-1, -1), Vector2.Zero);
        previewPiece.SetGuideMode();
        (previewPiece as Drill)?.EditorSetDir(pieceDir);
    }

    /// <summary>
    /// Clears icon, marker and piece alike, whichever the last selection used, and may be called
    /// when there is no preview.
    /// </summary>
    private void ClearPreviewPiece()
    {
        piecePreviewImage.Picture = null;
        previewMarker.IsActive = false;
        previewPiece?.Destroy();
        previewPiece = null;
    }
}
