using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>A row of the loaded level's goals, in the order of the level file.</summary>
public sealed class GoalRow : Row
{
    private const float WideSpacing = 50;
    private const float NarrowSpacing = 8;

    private readonly PopupGoalUnit[] goals = [new(), new(), new(), new()];

    public GoalRow()
    {
        Size = new(800, 226);
        Children.Add([new Sprite("ui/panel_inner") { Fill = Vector2.Zero }, .. goals]);
    }

    /// <summary>Shows how many of each goal must be collected.</summary>
    public void ShowCounts() =>
        Show(
            (goal, id, count) =>
            {
                if (count < 1)
                    return false;
                goal.StartPopupMode(id, count);
                return true;
            }
        );

    /// <summary>Shows which goals were completed.</summary>
    public void ShowResults() =>
        Show(
            (goal, id, _) =>
            {
                if (id < 1)
                    return false;
                goal.RetryPopupMode(id);
                return true;
            }
        );

    private void Show(Func<PopupGoalUnit, int, int, bool> show)
    {
        int[][] slots = UserDataManager.GameLevel?.targetInfo ?? [];
        for (int i = 0; i < goals.Length; i++)
            goals[i].IsActive = i < slots.Length && slots[i] is [var id, var count, ..] && show(goals[i], id, count);
        Spacing = goals.All(goal => goal.IsActive) ? NarrowSpacing : WideSpacing;
    }
}
