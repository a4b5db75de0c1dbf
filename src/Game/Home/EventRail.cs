using Gemvault.Events;

namespace Gemvault.Home;

/// <summary>The dark rail behind a column of three or more event buttons. It also rocks one of the buttons now and then.</summary>
public sealed class EventRail : Sprite, ILateStep
{
    private const int MinButtons = 3;
    private const float RockSeconds = 8;

    private readonly Column column;
    private float untilRock;

    /// <param name="column">The column, which is the rail's sibling.</param>
    /// <param name="side">0 for the left edge of the screen, 1 for the right.</param>
    public EventRail(Column column, int side)
        : base("ui/home_rail")
    {
        this.column = column;
        Anchor = new(side, 1);
        Pivot = new(0.5f, 1);
        CornerScale = 0.7f;
        Alpha = 0;
        // The two sides take turns.
        untilRock = RockSeconds * (side + 1) / 2;
    }

    public void LateStep()
    {
        float scale = column.UniformScale;
        Alpha = column.Height > (MinButtons - 0.5f) * 196 ? 1 : 0;
        Y = column.Y + 16 * scale;
        Size = new(2 * (MathF.Abs(column.X) + 95 * scale), (column.Height + 50) * scale);
        untilRock -= Stage!.Clock.Delta;
        if (untilRock > 0)
            return;
        untilRock = RockSeconds;
        if (column.Children.Count > 0)
            (Stage.VisualRandom.Pick(column.Children) as EventButton)?.Rock();
    }
}
