/*
 * Lays out what a revive gives beside the goals that are still open. The constructor builds a
 * fixed tree once, and Show fills the rows and the goal grid, so Show has to run before there is
 * anything to see. It empties each container first and can therefore be repeated for every new
 * price.
 */
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Shows the moves and boosters that a revive gives, and the remaining goals.</summary>
public sealed class ReviveOffer : Column
{
    public const float MovesSize = 104;

    private const float GoalsWidth = 380;
    private const float Low = 250;
    private const float High = 340;

    private readonly Column gains = new() { X = -200, Spacing = 8 };
    private readonly Row moves = new() { Spacing = 12 };
    private readonly Row boosters = new() { Spacing = 20 };
    private readonly Heading goalTitle = new("RevivePopup_Goals_Label", 32) { X = 202, MaxWidth = GoalsWidth };
    private readonly GridLayout goals = new() { Position = new(202, -26), Spacing = new(14, 10) };
    private readonly Node box;

    public ReviveOffer()
    {
        Spacing = 24;
        gains.Children.Add([moves, boosters]);
        box = new Node
        {
            Size = new(800, Low),
            Children =
            {
                new Sprite("ui/panel_inner") { Fill = Vector2.Zero },
                new Sprite("") { Size = new(3, 180), Tint = Theme.LightBrown.WithAlpha(0.4f) },
                gains,
                goalTitle,
                goals,
            },
        };
        Children.Add([new Heading("RevivePopup_Text"), box]);
    }

    /// <summary>The world position of the extra moves.</summary>
    public Vector2 MovesPosition => moves.WorldPosition;

    public void Show(int newMoves, IEnumerable<string> newBoosters)
    {
        moves.Children.Clear();
        moves.Children.Add([new Sprite("ui/icon_moves").FitInto(120), new LightText(MovesSize) { Text = $"+{newMoves}" }]);
        boosters.Children.Clear();
        boosters.Children.Add([.. newBoosters.Select(picture => new Sprite(picture).FitInto(100))]);
        // An empty booster row is switched off, so it takes no part in the gains column when the
        // price includes only moves.
        boosters.IsActive = boosters.Children.Count > 0;

        var left = GameManager.LevelTarget.TargetDic.Where(goal => goal.Value > 0).ToArray();
        bool isMany = left.Length > 3;
        // At least one column is kept even when no goal is left, because the next line divides by
        // the column count.
        goals.Columns = isMany ? 2 : Math.Max(1, left.Length);
        // Three goals get 380 / 3 - 14, about 112, while one or two reach the cap of 132. From
        // four on, two columns of 112 are used.
        float width = isMany ? 112 : MathF.Min(132, GoalsWidth / goals.Columns - goals.Spacing.X);
        goals.Children.Clear();
        foreach (var (id, count) in left)
        {
            var goal = new PopupGoalUnit { Width = width };
            goal.StartPopupMode(id, count);
            goals.Children.Add(goal);
        }
        // The height is set before the title is placed from it: 250 puts the title at 88, 340 at
        // 133.
        box.Height = isMany ? High : Low;
        goalTitle.Y = box.Height / 2 - 37;
    }
}
