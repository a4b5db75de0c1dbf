using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The goals of the loaded level side by side. Each stands in the place that the level gives it.</summary>
public sealed class GoalRow : Row
{
    private const float Apart = 50,
        Close = 8;

    private readonly PopupGoalUnit[] goals = [new(), new(), new(), new()];

    public GoalRow()
    {
        Size = new(800, 226);
        Children.Add([new Sprite("ui/panel_inner") { Fill = Vector2.Zero }, .. goals]);
    }

    /// <summary>Shows what is to be done.</summary>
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

    /// <summary>Shows what was done and what was not.</summary>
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
        Spacing = goals.All(goal => goal.IsActive) ? Close : Apart;
    }
}
