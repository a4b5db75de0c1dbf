namespace Gemvault.Interface;

/// <summary>Beams of light that turn slowly around their middle.</summary>
public class Rays : Node, IStep
{
    private const float DegreesPerSecond = 4;

    /// <param name="count">How many beams; the gaps between them are as wide as they are.</param>
    /// <param name="length">How far they reach before they have faded.</param>
    /// <param name="color">Their colour, with its opacity.</param>
    /// <param name="blend">How they mix with what lies behind them.</param>
    public Rays(int count, float length, Color color, Blend blend = Blend.Screen)
    {
        for (int i = 0; i < count; i++)
        {
            var ray = new Sprite("fx/ray")
            {
                Pivot = new(0.5f, 0),
                Rotation = 360f * i / count,
                Tint = color,
                Blend = blend,
            };
            ray.Size = new(MathF.Tan(MathF.PI / count / 2) * 2 * length, length);
            Children.Add(ray);
        }
    }

    public void Step() => Rotation = (Rotation + DegreesPerSecond * Stage!.Clock.Delta) % 360;
}
