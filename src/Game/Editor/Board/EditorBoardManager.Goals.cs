/*
 * Keeps the goals as pairs of collect id and count, and shows them in the goal slots. Piece
 * changes go to the array first and then to the display, whereas typed counts come back into the
 * array only through ChangeGoalCount.
 */
namespace Gemvault.Editor;

// The level's four goals.
public sealed partial class EditorBoardManager
{
    private const int GoalCount = 4;
    private const int DefaultGoalAmount = 20;

    /// <summary>A collect id of 0 is an empty goal.</summary>
    private readonly (int CollectId, int Count)[] levelGoal = new (int, int)[GoalCount];

    public IReadOnlyList<EditorGoalSlot> goalSlots { get; }

    /// <summary>Gives a goal the selected piece, or empties it with the clear tool.</summary>
    public void ChangeLevelGoal(int pos)
    {
        if (levelEditorManager.currentPieceID == ToolIds.Clear)
            levelGoal[pos] = default;
        else if (levelEditorManager.currentPieceID is { } id && ToolIds.IsPiece(id))
            SetGoal(pos, ToolPiece.Kind.pieceTargetReference.collectId);
        UpdateGoalDisplay();
    }

    public void ChangeGoalCount()
    {
        for (int pos = 0; pos < GoalCount; pos++)
            if (levelGoal[pos].CollectId != 0)
                levelGoal[pos].Count = goalSlots[pos].CountInput.ReadOr(DefaultGoalAmount);
    }

    /// <summary>
    /// Keeps each collect id in one goal at most: choosing the second goal's piece for the first
    /// swaps both, counts included. A new piece takes over the count already there. Zero is tested
    /// first, since the search would match an empty goal.
    /// </summary>
    private void SetGoal(int pos, int collectId)
    {
        int other = Array.FindIndex(levelGoal, goal => goal.CollectId == collectId);
        if (collectId == 0)
            EditorMessage.Warn("This piece can't be a goal.");
        else if (other >= 0)
            (levelGoal[pos], levelGoal[other]) = (levelGoal[other], levelGoal[pos]);
        else
            levelGoal[pos] = (collectId, levelGoal[pos].CollectId == 0 ? DefaultGoalAmount : levelGoal[pos].Count);
    }

    private void UpdateGoalDisplay()
    {
        foreach (var (slot, goal) in goalSlots.Zip(levelGoal))
            slot.Show(goal.CollectId, goal.Count);
    }
}
