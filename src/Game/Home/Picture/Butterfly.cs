/*
 * Moves a butterfly along sums of sines around a fixed home, worked out anew from the stage clock
 * at each step. The constructor turns kind into a colour and a phase; a press only sets
 * frightenedUntil, and Step turns the time left into a detour.
 */
namespace Gemvault.Home;

/// <summary>A butterfly that flutters about its flowers. A hand that comes too near frightens it away for a while.</summary>
public sealed class Butterfly : TouchArea, IStep
{
    private const float Round = 120,
        FrightSeconds = 2.6f;
    private static readonly Color[] colors = [Color.Hex("#ffb3d9"), Color.Hex("#ffe27a"), Color.Hex("#9fd6ff"), Color.Hex("#d3b3ff")];

    private readonly Puppet body = new("critters/butterfly") { UniformScale = 0.5f };
    private readonly Vector2 home;
    private readonly float phase;
    private double frightenedUntil;

    public Butterfly(Vector2 home, int kind)
    {
        this.home = home;
        phase = kind * 1.9f;
        Size = new(110, 110);
        body.Part("wings").Tint = colors[kind % colors.Length];
        Children.Add(body);
        body.Play("fly", loop: true, start: 0.07f * kind);
        Down += _ => frightenedUntil = Stage!.Clock.Time + FrightSeconds;
    }

    public void Step()
    {
        float time = (float)Stage!.Clock.Time + phase * 10;
        // Falls from 1 at the press to 0 after 2.6 s. The detour's sine is 0 at both ends and
        // peaks at 0.25, 1.95 s after the press.
        float flight = Math.Max(0, (float)(frightenedUntil - Stage.Clock.Time)) / FrightSeconds;
        var place = new Vector2(
            MathF.Sin(time * 0.43f) + 0.35f * MathF.Sin(time * 1.9f),
            0.7f * MathF.Sin(time * 0.61f + phase) + 0.12f * MathF.Sin(time * 6.1f)
        );
        // Up and away, and slowly back.
        var away = new Vector2(MathF.Sin(phase) * 260, 380) * MathF.Sin(MathF.PI * MathF.Sqrt(flight));
        var next = home + Round * place + away;
        // Must come before Position is set, because the tilt is the sideways move since the last
        // step.
        body.Rotation = Math.Clamp((Position.X - next.X) * 14, -38, 38);
        Position = next;
    }
}
