/*
 * Each step ages and moves the living particles, then emits new ones, then decides whether the
 * emitter is finished. The living ones fill the first count places of one array, which Simulate
 * closes up and Add extends. Emission runs through pendingCount, which Emit raises by the burst
 * and the rate and lowers by one for each call of Add. A finished emitter destroys itself after
 * Play, but after PlayReusing it only turns inactive, which is how FindWaiting recognizes it for
 * the next effect.
 */
using System.Numerics;

namespace Gemvault.Engine;

/// <summary>One particle, as the renderer draws it.</summary>
public struct Particle
{
    public string Picture;
    public Vector2 Position;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation;
    public float Scale;
    public Color Color;

    internal Vector2 Velocity;
    internal float Age;
    internal float Life;
    internal float Spin;
    /// <summary>
    /// FullScale and Tint keep the values from birth. UpdateVisuals multiplies them by the style's
    /// curves each time, so that the factors do not pile up from step to step.
    /// </summary>
    internal float FullScale;
    internal Color Tint;
}

/// <summary>A particle emitter for debris, sparks and trails. It is purely visual and uses <see cref="Stage.VisualRandom"/>.</summary>
public class Particles : Node, IStep
{
    private Particle[] particles = [];
    private int count;
    /// <summary>
    /// Particles owed but not yet added. The fraction carries over: a rate of 10 and a step of 0.25
    /// seconds owe 2.5, so two are added and 0.5 waits for the next step.
    /// </summary>
    private float pendingCount;
    private float emissionSeconds;
    private bool isBurstPending = true;
    /// <summary>
    /// Set only by PlayReusing. FindWaiting matches on it, and Step hides the emitter instead of
    /// leaving it active when it is done.
    /// </summary>
    private string? reusableStyle;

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

    /// <summary>Degrees added to <see cref="ParticleStyle.Direction"/>.</summary>
    public float Heading { get; set; }

    public bool IsEmitting { get; private set; } = true;

    /// <summary>Whether it destroys itself once emission has stopped and the last particle has expired.</summary>
    public bool DestroysWhenDone { get; set; }

    /// <summary>The longest lifetime of a particle, in seconds.</summary>
    public float MaxLifetime => Style.Life.Y;

    /// <summary>The particles that are alive.</summary>
    public ReadOnlySpan<Particle> Alive => particles.AsSpan(0, count);

    /// <summary>The transform from particle coordinates to stage coordinates.</summary>
    public Matrix3x2 ParticleToWorld => Style.InWorldSpace ? Matrix3x2.Identity : World;

    /// <summary>Plays a one-shot effect at a node's position and in its layer. The effect outlives the node and destroys itself.</summary>
    public static Particles Play(string style, Node at, Vector2 offset = default)
    {
        var particles = new Particles(style) { DestroysWhenDone = true };
        RootOf(at).Children.Add(particles);
        particles.CopyPlacementOf(at, offset);
        return particles;
    }

    /// <summary>Like <see cref="Play"/>, without garbage: the emitter then waits, hidden, for the next effect of its style.</summary>
    internal static void PlayReusing(string style, Node at)
    {
        var root = RootOf(at);
        if (FindWaiting(style, root) is not { } particles)
        {
            particles = new Particles(style) { reusableStyle = style };
            root.Children.Add(particles);
        }
        // Drops the fraction left by the last effect, which could otherwise add a particle to this
        // one.
        particles.pendingCount = 0;
        particles.IsActive = true;
        particles.BringToFront();
        particles.CopyPlacementOf(at, default);
        particles.Restart();
    }

    /// <summary>Restarts emission with a new burst; existing particles continue.</summary>
    public void Restart()
    {
        isBurstPending = true;
        IsEmitting = true;
        emissionSeconds = 0;
    }

    /// <summary>Stops emission.</summary>
    public void Stop() => IsEmitting = false;

    /// <summary>
    /// Stops emission and moves to the scene, so that the remaining particles outlive its parent. It then destroys itself.
    /// </summary>
    public void StopAndDetach()
    {
        Stop();
        DestroysWhenDone = true;
        if (Parent is not { } parent || (Scene ?? Stage?.Root) is not { } root)
            return;
        // The pattern above has captured the old parent, because the layer and order must still
        // come from the old ancestors after the move. Without a parent or a root it stays in place
        // and still destroys itself when done.
        Reparent(root);
        CopyLayerOf(parent);
    }

    public void Step()
    {
        float seconds = Stage!.Clock.Delta;
        // Simulating first means that a new particle is not aged or moved in the step that adds
        // it, so it first appears at its starting point.
        if (count > 0)
            Simulate(seconds);
        if (IsEmitting)
            Emit(seconds);
        if (IsEmitting || count > 0)
            return;
        if (DestroysWhenDone)
            Destroy();
        else if (reusableStyle is not null)
            IsActive = false;
    }

    private static Node RootOf(Node node) => node.Scene ?? node.Stage?.Root ?? node;

    private static Particles? FindWaiting(string style, Node root)
    {
        foreach (var child in root.Children)
            if (child is Particles { IsActive: false } waiting && waiting.reusableStyle == style)
                return waiting;
        return null;
    }

    private void CopyPlacementOf(Node other, Vector2 offset)
    {
        WorldPosition = other.ToWorld(offset);
        Scale = Math2D.ScaleOf(other.World);
        // CopyLayerOf fills in only what is null, so a reused emitter would otherwise keep the
        // layer and order of its last effect.
        Layer = null;
        Order = null;
        CopyLayerOf(other);
    }

    private void CopyLayerOf(Node other)
    {
        // Layer and order are searched separately, and the nearest value wins: the order may come
        // from the node itself and the layer from its grandparent.
        for (var at = other; at is not null && (Layer is null || Order is null); at = at.Parent)
        {
            Layer ??= at.Layer;
            Order ??= at.Order;
        }
    }

    private void Emit(float seconds)
    {
        if (isBurstPending)
            pendingCount += Style.Count;
        isBurstPending = false;
        emissionSeconds += seconds;
        pendingCount += Style.Rate * seconds;
        for (; pendingCount >= 1; pendingCount--)
            Add();
        // A style without a rate is a pure burst and stops in its first step. With a rate, Seconds
        // limits the emission, and zero means that it goes on until Stop is called.
        if (Style.Rate <= 0 || (Style.Seconds > 0 && emissionSeconds >= Style.Seconds))
            Stop();
    }

    private void Simulate(float seconds)
    {
        // The exponential makes the damping independent of the step length: two steps of 0.1
        // seconds slow a particle by the same factor as one of 0.2.
        float damping = MathF.Exp(-Style.Drag * seconds);
        // Survivors move down over the expired ones in their old order. If the second of three
        // expires, the third is copied to index 1 and count becomes 2.
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;
            particle.Velocity = particle.Velocity * damping - new Vector2(0, Style.Gravity * seconds);
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds;
            UpdateVisuals(ref particle);
            if (kept != i)
                particles[kept] = particle;
            kept++;
        }
        count = kept;
    }

    private void Add()
    {
        // Emit still counts this particle as added, so none pile up for later.
        if (Style.Pictures.Length == 0 || !Stage!.Platform.HasDisplay)
            return;
        if (count == particles.Length)
            Array.Resize(ref particles, Math.Max(16, count * 2));
        var random = Stage!.VisualRandom;
        // Spread is the whole angle, centred on the direction: 90 degrees with a spread of 20
        // gives 80 to 100.
        var (sine, cosine) = MathF.SinCos((Style.Direction + Heading + random.Float(-Style.Spread / 2, Style.Spread / 2)) * MathF.PI / 180);
        var position = random.InCircle() * Style.Area;
        var velocity = new Vector2(cosine, sine) * RandomIn(Style.Speed);
        float scale = RandomIn(Style.Scale);
        // These particles no longer follow the emitter, so its transform is applied once, here.
        // TransformNormal leaves out the translation, which must not affect a velocity.
        if (Style.InWorldSpace)
        {
            velocity = Vector2.TransformNormal(velocity, World);
            position = ToWorld(position);
            scale *= Math2D.ScaleOf(World).X;
        }
        // The reference is taken after the resize, which may have replaced the array.
        ref var particle = ref particles[count++];
        particle = new Particle
        {
            Picture = random.Pick(Style.Pictures),
            Tint = random.Pick(Style.Tints),
            Position = position,
            Velocity = velocity,
            Rotation = RandomIn(Style.Turn),
            Spin = RandomIn(Style.Spin),
            Life = RandomIn(Style.Life),
            FullScale = scale,
        };
        UpdateVisuals(ref particle);
    }

    private void UpdateVisuals(ref Particle particle)
    {
        float time = particle.Age / particle.Life;
        particle.Scale = particle.FullScale * Style.Size.At(time);
        particle.Color = particle.Tint.WithAlpha(particle.Tint.A * Style.Alpha.At(time));
        // Replaces the rotation from Turn and Spin, so Simulate must update the velocity before it
        // calls this.
        if (Style.AlignsToVelocity)
            particle.Rotation = MathF.Atan2(particle.Velocity.Y, particle.Velocity.X) * 180 / MathF.PI;
    }

    private float RandomIn(Vector2 range) => Stage!.VisualRandom.Float(range.X, range.Y);
}
