/*
 * Computes each position afresh from the stage clock as a sum of sines around the center, with a
 * phase that keeps butterflies of different kinds out of step.
 */
namespace Gemvault.Restoration;

/// <summary>A butterfly that circles a point.</summary>
public sealed class Butterfly : Node, IStep
{
    private const float Radius = 120;
    private static readonly Color[] colors = [Color.Hex("#ffb3d9"), Color.Hex("#ffe27a"), Color.Hex("#9fd6ff"), Color.Hex("#d3b3ff")];

    private readonly Puppet body = new("critters/butterfly") { UniformScale = 0.5f };
    private readonly Vector2 center;
    private readonly float phase;

    public Butterfly(Vector2 center, int kind)
    {
        this.center = center;
        phase = kind * 1.9f;
        body.Part("wings").Tint = colors[kind % colors.Length];
        Children.Add(body);
        body.Play("fly", loop: true, start: 0.07f * kind);
    }

    public void Step()
    {
        double time = Stage!.Clock.Time + phase * 10;
        // The sums stay within 1.35 and 0.82, so it strays at most 162 units sideways and 98.4
        // vertically.
        var offset = new Vector2(
            (float)(Math.Sin(time * 0.43) + 0.35 * Math.Sin(time * 1.9)),
            (float)(0.7 * Math.Sin(time * 0.61 + phase) + 0.12 * Math.Sin(time * 6.1))
        );
        var next = center + Radius * offset;
        // Needs the previous Position, so the tilt is set before the move.
        body.Rotation = Math.Clamp((Position.X - next.X) * 14, -38, 38);
        Position = next;
    }
}
