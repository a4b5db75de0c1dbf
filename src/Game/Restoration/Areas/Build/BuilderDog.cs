namespace Gemvault.Restoration;

/// <summary>The dog in his builder's hat. He leaps to each building that is bought, hammers, cheers and leaps back.</summary>
public sealed class BuilderDog : Node
{
    private const float SiteScale = 0.72f;
    private const float SiteDistance = 190;

    private readonly Puppet dog = new("character/helper");
    private readonly Sprite hammer = new("ui/icon_hammer_build")
    {
        Size = new(150, 150),
        Position = new(92, 92),
        IsActive = false,
    };

    /// <summary>Counts his jobs, so that only the latest sends him back.</summary>
    private int jobs;

    public BuilderDog()
    {
        dog.Part("head").Children.Add(new Sprite("helper/hat_builder") { Y = 142 });
        dog.Part("arm_right").Children.Add(hammer);
        Children.Add(dog);
        Play("idle");
    }

    /// <summary>Works beside a building until <paramref name="work"/> is done.</summary>
    public async Flow WorkAt(BuildArea building, Flow work)
    {
        int job = ++jobs;
        // He stands on the side that is nearer to the middle of the screen, facing the building.
        float facing = building.X < 0 ? -1 : 1;
        dog.Scale = new(facing * MathF.Abs(dog.Scale.X), dog.Scale.Y);
        Leap(ToLocal(building.ToWorld(new(-facing * SiteDistance, -24))), new(facing * SiteScale, SiteScale), 0.2f);
        Play("build");
        await work;
        if (job != jobs)
            return;
        Play("cheer");
        await Flow.Delay(0.9f);
        if (job != jobs)
            return;
        Leap(Vector2.Zero, new(facing, 1), 0.4f);
        await Flow.Delay(0.4f);
        if (job == jobs)
            Sit();
    }

    /// <summary>Puts him back in his place at once.</summary>
    public void Sit()
    {
        jobs++;
        Stage.Current.Tweens.Kill(dog);
        dog.Position = Vector2.Zero;
        dog.UniformScale = 1;
        Play("idle");
    }

    private void Play(string clip)
    {
        hammer.IsActive = clip == "build";
        dog.Play(clip, loop: true);
    }

    private void Leap(Vector2 to, Vector2 scale, float seconds)
    {
        Stage!.Tweens.Kill(dog);
        dog.JumpTo(to, 160, 1, seconds);
        dog.ScaleTo(scale, seconds);
    }
}
