using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>What a revive brings, and what is still to be done with it.</summary>
public sealed class ReviveOffer : Column
{
    public const float MovesSize = 104;

    private const float GoalsWidth = 380, GainsWidth = 350, Largest = 132;

    private readonly Row gains = new() { X = -200, Spacing = 12 }, goals = new() { Position = new(202, -26), Spacing = 14 };

    public ReviveOffer()
    {
        Spacing = 24;
        Children.Add([
            new Heading("RevivePopup_Text"),
            new Node
            {
                Size = new(800, 250),
                Children =
                {
                    new Sprite("ui/panel_inner") { Fill = Vector2.Zero },
                    new Sprite("") { Size = new(3, 180), Tint = Theme.Bark.Fade(0.4f) },
                    gains,
                    new Heading("RevivePopup_Goals_Label", 32) { Position = new(202, 88), MaxWidth = GoalsWidth },
                    goals,
                },
            },
        ]);
    }

    /// <summary>Where on the stage the moves stand.</summary>
    public Vector2 MovesPlace => gains.WorldPosition;

    public void Show(int moves, IEnumerable<string> boosters)
    {
        gains.Children.Clear();
        gains.Children.Add([new Sprite("ui/icon_moves").FitInto(120), new LightText(MovesSize) { Text = $"+{moves}" }, .. boosters.Select(picture => new Sprite(picture).FitInto(92))]);
        gains.Zoom = MathF.Min(1, GainsWidth / gains.Width);

        var left = GameManager.LevelTarget.TargetDic.Where(goal => goal.Value > 0).ToArray();
        float width = MathF.Min(Largest, GoalsWidth / Math.Max(1, left.Length) - goals.Spacing);
        goals.Children.Clear();
        foreach (var (id, count) in left)
        {
            var goal = new PopupGoalUnit { Width = width };
            goal.StartPopupMode(id, count);
            goals.Children.Add(goal);
        }
    }
}
