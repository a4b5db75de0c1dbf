using System.Numerics;

namespace Gemvault.Engine;

/// <summary>One little picture of a cloud, as it is drawn.</summary>
public struct Particle
{
    public string Picture;
    public Vector2 Position;

    /// <summary>Degrees against the clock.</summary>
    public float Rotation;
    public float Scale;
    public Color Color;

    internal Vector2 Velocity;
    internal float Age,
        Life,
        Spin,
        FullScale;
    internal Color Tint;
}

/// <summary>A cloud of little pictures: debris, sparks, the trail of a flight. It only looks; the game never waits for chance here.</summary>
public class Particles : Node, IStep
{
    private Particle[] particles = [];
    private int count;
    private float due,
        emitted;
    private bool isNew = true;

    /// <param name="style">The name of a style in assets/animations/particles.</param>
    public Particles(string style)
    {
        if (Stage.Current.Platform.Assets.ParticleStyles.TryGetValue(style, out var found))
            Style = found;
        else
            Stage.Current.Log.WarnOnce($"There are no particles \"{style}\".");
    }

    public Particles(ParticleStyle style) => Style = style;

    public ParticleStyle Style { get; set; } = new();

    /// <summary>Degrees against the clock by which they leave in another direction than the style says.</summary>
    public float Heading { get; set; }

    /// <summary>True while new ones come.</summary>
    public bool IsEmitting { get; private set; } = true;

    /// <summary>Destroys itself when the last one is gone.</summary>
    public bool RemovesItself { get; set; }

    /// <summary>How long the last one may still be seen after the end of emission.</summary>
    public float LongestLife => Style.Life.Y;

    /// <summary>All that can be seen now.</summary>
    public ReadOnlySpan<Particle> Living => particles.AsSpan(0, count);

    /// <summary>From the units in which they fly to those of the stage.</summary>
    public Matrix3x2 Ground => Style.StaysBehind ? Matrix3x2.Identity : World;

    /// <summary>Plays particles at a place of another node, in its layer. They outlive it, and remove themselves.</summary>
    public static Particles Play(string style, Node at, Vector2 offset = default)
    {
        var particles = new Particles(style) { RemovesItself = true };
        (at.Scene ?? at.Stage?.Root ?? at).Children.Add(particles);
        particles.TakePlaceOf(at, offset);
        return particles;
    }

    /// <summary>Begins anew with a burst; those that fly already go on.</summary>
    public void Restart() => (isNew, IsEmitting, emitted) = (true, true, 0);

    /// <summary>Lets no new ones come.</summary>
    public void Stop() => IsEmitting = false;

    /// <summary>Lets go of whatever it stands on: no new ones come, and it removes itself when the last one is gone.</summary>
    public void LetGo()
    {
        Stop();
        RemovesItself = true;
        if (Parent is not { } parent || (Scene ?? Stage?.Root) is not { } ground)
            return;
        PutOn(ground);
        TakeLayerOf(parent);
    }

    public void Step()
    {
        float seconds = Stage!.Clock.Delta;
        Fly(seconds);
        if (IsEmitting)
            Emit(seconds);
        if (RemovesItself && !IsEmitting && count == 0)
            Destroy();
    }

    private void TakePlaceOf(Node other, Vector2 offset)
    {
        WorldPosition = other.ToWorld(offset);
        Scale = Math2D.ScaleOf(other.World);
        TakeLayerOf(other);
    }

    private void TakeLayerOf(Node other)
    {
        for (var at = other; at is not null && (Layer is null || Order is null); at = at.Parent)
            (Layer, Order) = (Layer ?? at.Layer, Order ?? at.Order);
    }

    private void Emit(float seconds)
    {
        if (isNew)
            due += Style.Count;
        isNew = false;
        emitted += seconds;
        due += Style.Rate * seconds;
        for (; due >= 1; due--)
            Add();
        if (Style.Rate <= 0 || Style.Seconds > 0 && emitted >= Style.Seconds)
            Stop();
    }

    private void Fly(float seconds)
    {
        float slower = MathF.Exp(-Style.Drag * seconds);
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;
            particle.Velocity = particle.Velocity * slower - new Vector2(0, Style.Gravity * seconds);
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            Show(ref particle);
            if (kept != i)
                particles[kept] = particle;
            kept++;
        }
        count = kept;
    }

    private void Add()
    {
        if (Style.Pictures.Length == 0)
            return;
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Max(16, count * 2));
        var random = Stage!.ShowRandom;
        var (sine, cosine) = MathF.SinCos((Style.Direction + Heading + random.Float(-Style.Spread / 2, Style.Spread / 2)) * MathF.PI / 180);
        var place = random.InCircle() * Style.Area;
        var velocity = new Vector2(cosine, sine) * Between(Style.Speed);
        float scale = Between(Style.Scale);
        if (Style.StaysBehind)
        {
            velocity = Vector2.TransformNormal(velocity, World);
            place = ToWorld(place);
            scale *= Math2D.ScaleOf(World).X;
        }
        ref var particle = ref particles[count++];
        particle = new Particle
        {
            Picture = random.Pick(Style.Pictures),
            Tint = random.Pick(Style.Tints),
            Position = place,
            Velocity = velocity,
            Rotation = Between(Style.Turn),
            Spin = Between(Style.Spin),
            Life = Between(Style.Life),
            FullScale = scale,
        };
        Show(ref particle);
    }

    private void Show(ref Particle particle)
    {
        float time = particle.Age / particle.Life;
        particle.Scale = particle.FullScale * Style.Size.At(time);
        particle.Color = particle.Tint.Fade(particle.Tint.A * Style.Alpha.At(time));
        if (Style.Follows)
            particle.Rotation = MathF.Atan2(particle.Velocity.Y, particle.Velocity.X) * 180 / MathF.PI;
    }

    private float Between(Vector2 range) => Stage!.ShowRandom.Float(range.X, range.Y);
}
