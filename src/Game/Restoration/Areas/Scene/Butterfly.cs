namespace Gemvault.Restoration;

/// <summary>A butterfly that circles a point. A tap makes it fly away for a while.</summary>
public sealed class Butterfly : TouchArea, IStep
{
    private const float Radius = 120;
    private const float FrightSeconds = 2.6f;
    private static readonly Color[] colors = [Color.Hex("#ffb3d9"), Color.Hex("#ffe27a"), Color.Hex("#9fd6ff"), Color.Hex("#d3b3ff")];

    private readonly Puppet body = new("critters/butterfly") { UniformScale = 0.5f };
    private readonly Vector2 center;
    private readonly float phase;
    private double frightenedUntil;

    public Butterfly(Vector2 center, int kind)
    {
        this.center = center;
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
        float flight = Math.Max(0, (float)(frightenedUntil - Stage.Clock.Time)) / FrightSeconds;
        var offset = new Vector2(
            MathF.Sin(time * 0.43f) + 0.35f * MathF.Sin(time * 1.9f),
            0.7f * MathF.Sin(time * 0.61f + phase) + 0.12f * MathF.Sin(time * 6.1f)
        );
        // Flies up and away, then returns.
        var away = new Vector2(MathF.Sin(phase) * 260, 380) * MathF.Sin(MathF.PI * MathF.Sqrt(flight));
        var next = center + Radius * offset + away;
        body.Rotation = Math.Clamp((Position.X - next.X) * 14, -38, 38);
        Position = next;
    }
}
