/*
 * Checks the life of particle emitters: bursts, trails, clips that set particles free, and the
 * pictures their styles name. Time passes only through the driver, whose steps spawn, age and
 * remove particles. Alive exposes the living ones, and MaxLifetime tells how long to wait until
 * the last must be gone.
 */
namespace Gemvault.Engine.Tests;

public class ParticleTests
{
    private readonly Driver driver = new();

    [Fact]
    public void A_burst_comes_at_once_and_removes_itself_when_the_last_one_is_gone()
    {
        var emitter = new Particles("wood") { DestroysWhenDone = true };
        driver.Stage.Root.Children.Add(emitter);
        driver.Step();
        Assert.Equal(emitter.Style.Count, emitter.Alive.Length);
        Assert.False(emitter.IsEmitting);
        driver.Seconds(emitter.MaxLifetime);
        Assert.True(emitter.IsDestroyed);
    }

    [Fact]
    public void A_trail_stays_behind_and_outlives_what_drew_it()
    {
        var board = new Node
        {
            Layer = Layer.VFX,
            Order = 3,
            UniformScale = 0.5f,
        };
        var rocket = new Node { Size = new(50, 50) };
        var trail = new Particles("trail");
        rocket.Children.Add(trail);
        board.Children.Add(rocket);
        driver.Stage.Root.Children.Add(board);
        rocket.MoveTo(new(1000, 0), 1);
        driver.Seconds(0.2f);
        // Index 0 must keep meaning the same, oldest particle over the next three steps, while the
        // last index is the newest, close to the rocket.
        var first = trail.Alive[0].Position;
        driver.Step(3);
        Assert.InRange(Vector2.Distance(first, trail.Alive[0].Position), 0, 3);
        Assert.True(trail.Alive[^1].Position.X > first.X + 50);
        // Detaching has to come before Destroy, or the trail would go down with its parent. It
        // keeps the layer and order that it had from the board, and removes itself once empty.
        trail.StopAndDetach();
        rocket.Destroy();
        driver.Step(2);
        Assert.Equal((false, Layer.VFX, 3), (trail.IsDestroyed, trail.Layer, trail.Order));
        Assert.NotEqual(0, trail.Alive.Length);
        driver.Seconds(trail.MaxLifetime);
        Assert.True(trail.IsDestroyed);
    }

    [Fact]
    public void What_particles_look_like_never_changes_the_game_and_a_steady_stream_leaves_no_garbage()
    {
        // Both drivers are made with the same argument, so their first random numbers agree unless
        // particles draw from the stage's generator.
        int next = new Driver(5).Stage.Random.Int(1000000);
        var other = new Driver(5);
        for (int i = 0; i < 20; i++)
            other.Stage.Root.Children.Add(new Particles("trail"));
        // Two seconds bring the stream to a steady state before allocations are counted.
        other.Seconds(2);
        long before = GC.GetAllocatedBytesForCurrentThread();
        other.Seconds(2);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(next, other.Stage.Random.Int(1000000));
    }

    [Fact]
    public void Clips_burst_into_particles_that_stay_when_the_puppet_goes()
    {
        var data = PuppetData.Read(
            """{ "parts": { "a": { "picture": "pieces/red" } }, "clips": { "break": { "a": { "burst": [[0.1, "red"]], "alpha": 0 } } } }""",
            driver.Stage.Platform.Assets
        );
        var puppet = new Puppet { Data = data };
        driver.Stage.Root.Children.Add(puppet);
        puppet.Play("break").OnEnd(puppet.Destroy);
        // The burst at 0.1 s comes on step 6 and the clip is over by step 9, so the puppet is
        // already destroyed while its particles live on.
        driver.Seconds(0.15f);
        Assert.True(puppet.IsDestroyed);
        var left = driver.Find<Particles>()!;
        Assert.Equal(left.Style.Count, left.Alive.Length);
    }

    [Fact]
    public void All_styles_have_their_pictures()
    {
        var assets = driver.Stage.Platform.Assets;
        // Without this, an empty style table would let the loop pass unnoticed.
        Assert.NotEmpty(assets.ParticleStyles);
        foreach (var (name, style) in assets.ParticleStyles)
            Assert.All(style.Pictures, picture => Assert.True(assets.Picture(picture) is not null, $"{name}: {picture}"));
    }
}
