using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Editor;

// Writing the board as a level file.
public sealed partial class EditorBoardManager
{
    /// <summary>The level as it was last saved or loaded.</summary>
    private string savedText = "";

    /// <summary>The unsaved level that <see cref="MayLeave"/> has warned of.</summary>
    private string? warnedText;

    /// <summary>Writes the level into the data folder, even if it is not playable yet, and says what came of it.</summary>
    public void SaveBoard()
    {
        warnedText = null;
        currentLevel.level = levelInput.Number ?? currentLevel.level;
        string name = FileNameOf(currentLevel.level);
        string text = ToText();
        foreach (var piece in RootPieces(PieceLayer.Piece, PieceLayer.Bottom, PieceLayer.Upper))
            levelEditorManager.UpdatePieceCount(piece.id);
        if (WriteFile(name, text) is { } error)
        {
            EditorMessage.Fail($"The level is NOT saved. {error}");
            return;
        }
        savedText = text;
        if (FindProblem(currentLevel) is { } problem)
            EditorMessage.Warn($"Saved {name}, but it can't be played yet. {problem}");
        else
            EditorMessage.Confirm($"Saved {name}.");
    }

    /// <summary>Whether the level may be lost. If it has unsaved changes, the first try only says so.</summary>
    /// <param name="retry">What the designer must do again, such as "Press Load".</param>
    public bool MayLeave(string retry)
    {
        // Closing the window does not end an edit, as a click does.
        ChangeGoalCount();
        string text = ToText();
        if (text == savedText || text == warnedText)
            return true;
        warnedText = text;
        EditorMessage.Warn($"Your changes are not saved. {retry} again to drop them.");
        return false;
    }

    /// <summary>Takes the present level for one that needs no saving.</summary>
    public void MarkAsSaved()
    {
        savedText = ToText();
        warnedText = null;
    }

    private string ToText()
    {
        UpdateRecord(currentLevel);
        return Json.Write(currentLevel);
    }

    private void UpdateRecord(GameLevel record)
    {
        record.steps = stepInput.Number ?? record.steps;
        record.levelType = levelType.Value == RewardEntry ? GameLevel.Reward : levelType.Value;
        record.xMax = boardX;
        record.yMax = boardY;
        record.targetInfo = [.. levelGoal.OrderBy(goal => goal.CollectId == 0).Select(GoalRow)];
        record.slotInfo = [.. Slots.Select(SlotRow)];
        record.bottomInfo = LayerRows(PieceLayer.Bottom);
        record.pieceInfo = LayerRows(PieceLayer.Piece);
        record.upperInfo = LayerRows(PieceLayer.Upper);
        spawnRuleManager.SaveInfo(record);
        record.spawnerRuleAllocation =
        [
            .. Slots.Select(slot => slot.GridPosition).Where(ruleDisplayerBoard.ContainsKey).Select(AllocationRow),
        ];
        Cup_127.ReCalcCore();
        IceWall.ReCalcCore();
        record.pieceLinkInfo =
        [
            .. RootPieces(PieceLayer.Piece, PieceLayer.Upper).Select(piece => piece.GetLinkInfo()).OfType<int[]>().Reverse(),
        ];
        record.pieceOrderInfo = [.. pieceOrderList.Select(OrderRow)];
        record.newVersionEditor = true;
    }

    /// <summary>Each piece of these layers once, at the cell of its root.</summary>
    private IEnumerable<Piece> RootPieces(params PieceLayer[] ofLayers) =>
        from slot in Slots
        from layer in ofLayers
        let piece = PieceIn(slot, layer)
        where piece?.Slot == slot
        select piece;

    private int[][] LayerRows(PieceLayer layer) => [.. Slots.Select(slot => LayerRow(slot, layer))];

    private static int[] LayerRow(Slot slot, PieceLayer layer)
    {
        var (x, y) = slot.GridPosition;
        if (!slot.IsActive || PieceIn(slot, layer) is not { } piece)
            return [x, y, 0, -1, -1];
        if (piece.Slot != slot)
            return [x, y, 0, piece.GridPosition.X, piece.GridPosition.Y];
        var colors = layer == PieceLayer.Bottom ? [] : piece.pieceColorsList;
        return [x, y, piece.id, piece.ClearNum, x, y, .. colors.Select(color => color + 1)];
    }

    private int[] SlotRow(Slot slot) =>
        [slot.GridPosition.X, slot.GridPosition.Y, slot.IsActive ? 1 : 0, ruleDisplayerBoard.ContainsKey(slot.GridPosition) ? 1 : 0];

    private int[] AllocationRow(GridPosition cell) => [cell.X, cell.Y, ruleDisplayerBoard[cell].num];

    private static int[] GoalRow((int CollectId, int Count) goal) => goal.CollectId == 0 ? [0, 0] : [goal.CollectId, goal.Count];

    private static int[] OrderRow(PieceOrderDisplayer marker) =>
        [marker.piece.GridPosition.X, marker.piece.GridPosition.Y, (int)marker.piece.PieceLayer, marker.pieceOrder];

    /// <summary>Waits until the file is on the disk. Returns the reason if it did not get there.</summary>
    private static string? WriteFile(string name, string text)
    {
        var folder = Stage.Current.Platform.Data;
        folder.Write(name, text);
        folder.Flush();
        return folder.ErrorOf(name);
    }

    private static string? FindProblem(GameLevel record)
    {
        if (record.spawnerRuleAllocation is [])
            return "No cell has a spawn rule.";
        try
        {
            var pieces = Configs.Get<PieceConfigSO>();
            LevelValidator.EnsurePlayable(record, pieces);
            return new LevelLayout(record, pieces).HasFirstMove()
                ? null
                : "No first move is possible: it needs three free cells in a line, and a fourth beside them.";
        }
        catch (Exception problem) when (LevelValidator.IsRefusal(problem))
        {
            return problem.Message;
        }
    }
}
