/*
 * Links the input to the board. Selecting a tool or spawn rule first clears the old selection,
 * then stores the new id and sets up the tool strip and the preview. OnBoardClick hands a position
 * to the board's ClickCheck, while OnClickSlot and OnClickBetweenSlots take cells and choose the
 * edit from the current selection. Step handles the right button and the keys, and moves the
 * preview. The other part of the class supplies the piece settings that SelectTool resets.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Editor;

/// <summary>The level editor's controller: keeps the selected tool or spawn rule, and turns clicks and keys into edits.</summary>
public sealed partial class LevelEditorManager : Node, IStep
{
    /// <summary>The <see cref="currentSpawnRuleID"/> that removes markers and rules.</summary>
    public const int DeleteRuleID = -1;

    private const int RightButton = 1;

    private readonly PieceEditorConfigSO pieceEditorConfig = Configs.Get<PieceEditorConfigSO>();
    private readonly List<PieceSelectButton> pieceButtonList = [];

    public LevelEditorManager()
    {
        // The static instance property finds the manager only from here on, so this precedes the
        // building of everything that might use it.
        Stage.Current.Set(this);
        editorBoardManager = new EditorBoardManager(this);
        toolStrip = new ToolStrip(this);
        piecePreviewRoot.Children.Add([piecePreviewImage, previewMarker]);
        Children.Add(piecePreviewRoot);
        // Creates the slots for the largest board, which ReSize then walks through; the two calls
        // cannot change places.
        editorBoardManager.BoardInit();
        editorBoardManager.ReSize(EditorBoardManager.MaxColumns, EditorBoardManager.MaxRows);
        PieceButtonAreaInit();
        // Comes last, so that the finished starting board is what gets marked.
        editorBoardManager.MarkAsSaved();
    }

    public static LevelEditorManager instance => Stage.Current.Find<LevelEditorManager>()!;
    public static float SlotOriginalInterval => instance.editorBoardManager.SlotOriginalInterval;

    public EditorBoardManager editorBoardManager { get; }
    public ToolStrip toolStrip { get; }
    public EditorPalette palette { get; } = new();

    /// <summary>The selected tool's palette id.</summary>
    public int? currentPieceID { get; private set; }
    public int? currentSpawnRuleID { get; private set; }

    /// <summary>The first cell of a saw or curtain, until the second click.</summary>
    public Slot? tmpSlot1 { get; private set; }

    public void Step()
    {
        var input = Stage!.Input;
        if (input.AnyDown && input.Pointer.Button == RightButton)
            ExitCurrentMode();
        if (input.WasPressed(Key.Left))
            ChangeLevelNumber(-1);
        if (input.WasPressed(Key.Right))
            ChangeLevelNumber(1);
        // The flag is set only by selecting a piece tool configured as rotatable, and each change
        // of selection clears it.
        if (input.WasPressed(Key.R) && rotateCheckFlag)
            TurnPiece();
        piecePreviewRoot.WorldPosition = input.Pointer.Position;
    }

    // Selecting

    public static void ExitCurrentMode() => instance.ClearSelection();

    /// <summary>
    /// The id must be a key of pieceExtraInfos, or ToolInfo throws. It is stored right after
    /// clearing because ToolInfo, ToolPiece and HighlightTool all read it.
    /// </summary>
    public void SelectTool(int id)
    {
        ClearSelection();
        currentPieceID = id;
        toolStrip.ShowTool(id, ToolInfo);
        HighlightTool();
        // Only pieces have a count, colours and a real piece as preview; other tools show their
        // palette picture, and their edge and rotation flags stay off.
        if (ToolIds.IsPiece(id))
        {
            ResetPieceConfig();
            GeneratePreviewPiece();
        }
        else
            piecePreviewImage.Show(id);
    }

    /// <summary>
    /// Leaves currentPieceID null, which is how OnClickSlot tells a spawn rule from a tool.
    /// </summary>
    public void SelectSpawnRule(int ruleID)
    {
        ClearSelection();
        currentSpawnRuleID = ruleID;
        previewMarker.IsActive = true;
        if (ruleID == DeleteRuleID)
        {
            toolStrip.ShowSpawnRuleDeletion();
            previewMarker.ShowDelete();
        }
        else
        {
            toolStrip.ShowSpawnRule(ruleID);
            previewMarker.SetNum(ruleID);
        }
    }

    /// <summary>
    /// Both ways of selecting start here, so a tool and a spawn rule are not selected together.
    /// Dropping tmpSlot1 keeps a first cell clicked with one tool from being paired with a click
    /// made with the next.
    /// </summary>
    private void ClearSelection()
    {
        // Hiding an input that is being edited ends the edit, which still needs its tool.
        toolStrip.ShowNothing();
        ClearPreviewPiece();
        currentPieceID = null;
        currentSpawnRuleID = null;
        edgeCheckFlag = false;
        rotateCheckFlag = false;
        tmpSlot1 = null;
        HighlightTool();
    }

    private void HighlightTool()
    {
        // Without a tool the id is null and equals no button's id, so this also removes the
        // highlight.
        foreach (var button in pieceButtonList)
            button.IsSelected = button.pieceID == currentPieceID;
    }

    private void PieceButtonAreaInit()
    {
        // Sorted because a dictionary promises no order, and the buttons should stand in a fixed
        // one.
        foreach (int id in pieceEditorConfig.pieceExtraInfos.Keys.Order())
        {
            var button = new PieceSelectButton();
            button.SetPieceID(id);
            pieceButtonList.Add(button);
        }
        palette.pieceButtonRoot.Children.Add(pieceButtonList);
        palette.SetCompact(false);
    }

    // Clicks on the board

    public void OnBoardClick(Vector2 worldPosition) => editorBoardManager.ClickCheck(worldPosition, edgeCheckFlag);

    /// <summary>
    /// Acts on the selection: a spawn rule, a tool with its own method, or else an ordinary piece.
    /// With nothing selected, the click only logs the cell's position.
    /// </summary>
    public void OnClickSlot(Slot slot)
    {
        var board = editorBoardManager;
        switch (currentPieceID)
        {
            case null when currentSpawnRuleID is not null:
                board.SetSpawnRule(slot);
                break;
            case null:
                Stage!.Log.Info($"{slot.GridPosition}");
                break;
            case ToolIds.Floor:
                board.ToggleFloor(slot);
                break;
            case ToolIds.Timbersaw:
                PlaceWithTwoClicks(slot, board.SetTimbersaw);
                break;
            case ToolIds.Curtain:
                PlaceWithTwoClicks(slot, board.SetCurtain);
                break;
            case ToolIds.Drill:
                board.SetDrill(slot, pieceDir);
                break;
            case ToolIds.Order:
                board.UpdatePieceOrder(slot);
                break;
            case ToolIds.Clear:
                board.ClearSlot(slot);
                break;
            default:
                board.SimpleSetPiece(slot);
                break;
        }
    }

    /// <summary>
    /// Cups and ice walls are the tools that link two neighbouring cells; with another tool the
    /// click changes nothing and logs a warning.
    /// </summary>
    public void OnClickBetweenSlots(Slot first, Slot second)
    {
        Stage!.Log.Info($"{first.GridPosition}->{second.GridPosition}");
        if (currentPieceID is ToolIds.Cup or ToolIds.IceWall)
            editorBoardManager.TogglePieceLink(first, second);
        else
            Stage.Log.Warning("???");
    }

    /// <summary>
    /// Clicks on A, B and C place something from A to B and keep C as the next first cell. Clicking
    /// one cell twice passes it as both ends.
    /// </summary>
    private void PlaceWithTwoClicks(Slot slot, Func<Slot, Slot, bool> place)
    {
        if (tmpSlot1 is not { } first)
        {
            tmpSlot1 = slot;
            return;
        }
        // Cleared before placing, so that the next click starts a new pair even if the board
        // refuses this one.
        tmpSlot1 = null;
        place(first, slot);
    }

    // Files

    public void LoadLevel()
    {
        // Text that is no number leaves the board as it is.
        if (editorBoardManager.levelInput.Number is { } level)
            editorBoardManager.LoadLevelFromFile(level);
        else
            EditorMessage.Fail($"Nothing was loaded: \"{editorBoardManager.levelInput.Text}\" is not a level number.");
    }

    public void SaveLevel()
    {
        // Checked before anything is saved. Clicking Save ends a running edit, which may replace a
        // wrong text with a valid number; Problem still reports that correction, so a value the
        // user has not seen is not saved unnoticed.
        var wrongInput = Scene!.SelfAndDescendants().OfType<NumberInput>().FirstOrDefault(input => input.Problem is not null);
        if (wrongInput is not null)
        {
            EditorMessage.Fail($"The level is NOT saved. {wrongInput.Problem}");
            return;
        }
        // UpdatePieceCount adds to a button's count, so the counts are reset before the board is
        // saved.
        foreach (var button in pieceButtonList)
            button.ReSetPieceCount();
        editorBoardManager.SaveBoard();
    }

    /// <summary>
    /// An id without a button in the palette is ignored.
    /// </summary>
    public void UpdatePieceCount(int pieceID) => pieceButtonList.Find(button => button.pieceID == pieceID)?.AddPieceCount();

    /// <summary>
    /// Changes only the number in the field; the board stays until LoadLevel is called. While the
    /// text is no number, the arrow keys do nothing.
    /// </summary>
    private void ChangeLevelNumber(int by)
    {
        if (editorBoardManager.levelInput.Number is { } level)
            editorBoardManager.levelInput.Number = level + by;
    }
}
