/*
 * Creates its flakes once and moves the same sprites on every step. The constructor draws each
 * flake's column, size, phase and turning rate at random; Step then derives sway, tilt and flip
 * from the clock, but adds up the fall from frame deltas.
 */
namespace Gemvault.Interface;

/// <summary>Confetti that falls on both sides of the screen and leaves the middle free.</summary>
public class Confetti : Node, IStep
{
    /// <summary>Flakes wrap around at this distance above and below, which is off even the tallest screen.</summary>
    private const float WrapDistance = 1360;

    private readonly List<Flake> flakes = [];

    public Confetti(int count = 46)
    {
        var random = Stage.Current.VisualRandom;
        for (int i = 0; i < count; i++)
        {
            float side = i % 2 == 0 ? 1 : -1;
            float depth = random.Float(1, 1.8f);
            var sprite = new Sprite(i % 7 == 0 ? "fx/star_small" : $"fx/confetti_{random.Int(1, 7)}")
            {
                UniformScale = depth,
                Position = new(side * random.Float(330, 510), random.Float(-WrapDistance, WrapDistance)),
            };
            // Larger flakes fall faster, which makes them look nearer: scale 1 gives speed 150,
            // and 1.8 gives 198.
            flakes.Add(new Flake(sprite, sprite.X, 90 + 60 * depth, random.Float(0, MathF.Tau), random.Float(1.5f, 3)));
            Children.Add(sprite);
        }
    }

    public void Step()
    {
        double time = Stage!.Clock.Time;
        float delta = Stage.Clock.Delta;
        foreach (var (sprite, column, speed, phase, turns) in flakes)
        {
            double angle = phase + time * turns;
            // X still holds the flake's original scale, since only Y is multiplied by the cosine
            // below. Reading Y back would shrink the flake step by step.
            float scale = sprite.Scale.X;
            float y = sprite.Y - speed * delta;
            // Wrapping adds the whole 2720 instead of resetting to the top, which keeps the
            // overshoot: -1365 becomes 1355.
            sprite.Position = new(column + 24 * (float)Math.Sin(angle * 0.7), y < -WrapDistance ? y + 2 * WrapDistance : y);
            sprite.Rotation = 40 * (float)Math.Sin(angle * 0.5) + phase * 57;
            sprite.Scale = new(scale, scale * (float)Math.Cos(angle));
        }
    }

    private readonly record struct Flake(Sprite Sprite, float Column, float Speed, float Phase, float Turns);
}
