/*
 * Fills a strip from -Reach to Reach with clouds and one flock, all created in the constructor and
 * moved by Step. Clouds drift right and wrap around without end. The flock alternates between two
 * states: hidden while pause runs down, then active until Fly has taken it across.
 */
namespace Gemvault.Restoration;

/// <summary>Clouds that drift over the home picture, and birds that cross it now and then.</summary>
public sealed class Sky : Node, IStep
{
    private const float Top = 820;
    private const float Low = 130;
    private const float Depth = 230;
    private const float Reach = 760;
    private const float BirdSpeed = 190;

    private readonly List<(Sprite Sprite, float Speed)> clouds = [];
    private readonly Node flock = new() { UniformScale = 0.6f };
    private float pause = 3;
    private float direction = 1;

    public Sky(int clouds, float cloudAlpha, int birds)
    {
        var random = Stage.Current.VisualRandom;
        for (int i = 0; i < clouds; i++)
        {
            // Near clouds are large, low and fast.
            float near = (i + 1f) / clouds;
            // Each cloud starts at a random point in its own equal slot of the strip, which
            // spreads them out.
            var cloud = new Sprite("critters/cloud")
            {
                UniformScale = 0.24f + 0.3f * near,
                Alpha = cloudAlpha * (0.65f + 0.35f * near),
                Position = new((i + random.Float()) / clouds * 2 * Reach - Reach, Top - Low * random.Float(0.3f, 1) * near),
            };
            this.clouds.Add((cloud, 7 + 12 * near));
            Children.Add(cloud);
        }
        for (int i = 0; i < birds; i++)
        {
            var bird = new Puppet("critters/bird")
            {
                Position = new(-95 * i, (i % 2 == 0 ? -1 : 1) * 34 * i),
                UniformScale = 1 - 0.12f * i,
            };
            bird.Play("fly", loop: true, start: 0.17f * i);
            flock.Children.Add(bird);
        }
        flock.IsActive = false;
        Children.Add(flock);
    }

    public void Step()
    {
        float seconds = Stage!.Clock.Delta;
        foreach (var (cloud, speed) in clouds)
        {
            cloud.X += speed * seconds;
            if (cloud.X > Reach)
                cloud.X -= 2 * Reach;
        }
        if (flock.IsActive)
        {
            Fly(seconds);
            return;
        }
        pause -= seconds;
        // Without birds the flock stays hidden.
        if (pause <= 0 && flock.Children.Count > 0)
            LaunchFlock();
    }

    private void LaunchFlock()
    {
        var random = Stage!.VisualRandom;
        direction = random.Chance(0.5f) ? 1 : -1;
        flock.IsActive = true;
        // A negative X scale mirrors the flock, so the followers, placed at negative X, trail in
        // either direction.
        flock.Scale = new Vector2(direction, 1) * 0.6f;
        flock.Position = new(-direction * Reach, Top - random.Float(0, Depth));
    }

    private void Fly(float seconds)
    {
        flock.Position += new Vector2(direction * BirdSpeed, 18 * (float)Math.Sin(Stage!.Clock.Time * 1.3)) * seconds;
        // Multiplying by direction lets one test serve both ways: flying left, it ends at X =
        // -760. A crossing takes 1520 / 190 = 8 seconds.
        if (flock.X * direction < Reach)
            return;
        flock.IsActive = false;
        pause = Stage.VisualRandom.Float(6, 16);
    }
}
