using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// The settings of a particle effect. A <see cref="Vector2"/> other than <see cref="Area"/> is the minimum and maximum of a random
/// value.
/// </summary>
public sealed record ParticleStyle
{
    public string[] Pictures { get; init; } = [];
    public Color[] Tints { get; init; } = [Color.White];
    public Blend Blend { get; init; }

    /// <summary>The number of particles in the initial burst.</summary>
    public int Count { get; init; }

    /// <summary>Particles per second after the burst, emitted for <see cref="Seconds"/>, or until stopped if that is 0.</summary>
    public float Rate { get; init; }
    public float Seconds { get; init; }

    /// <summary>The lifetime of a particle in seconds.</summary>
    public Vector2 Life { get; init; } = new(0.5f, 0.8f);

    /// <summary>The radii of the ellipse in which particles spawn.</summary>
    public Vector2 Area { get; init; }

    /// <summary>
    /// The initial speed in units per second, within a cone of <see cref="Spread"/> degrees around <see cref="Direction"/>
    /// (counter-clockwise from the right).
    /// </summary>
    public Vector2 Speed { get; init; }
    public float Direction { get; init; } = 90;
    public float Spread { get; init; } = 360;

    /// <summary>The downward acceleration in units per second squared.</summary>
    public float Gravity { get; init; }

    /// <summary>The rate at which the speed decays exponentially, per second.</summary>
    public float Drag { get; init; }

    /// <summary>The initial rotation in degrees; <see cref="Spin"/> is in degrees per second.</summary>
    public Vector2 Turn { get; init; } = new(0, 360);
    public Vector2 Spin { get; init; }

    /// <summary>Rotates each particle to face its direction of travel.</summary>
    public bool AlignsToVelocity { get; init; }

    /// <summary>
    /// The base scale. <see cref="Size"/> multiplies it and <see cref="Alpha"/> the opacity, both over a lifetime from 0 to 1.
    /// </summary>
    public Vector2 Scale { get; init; } = Vector2.One;
    public Curve Size { get; init; } = new(new CurveKey(0, 1));
    public Curve Alpha { get; init; } = new(new CurveKey(0.6f, 1), new CurveKey(1, 0));

    /// <summary>Whether particles stay where they are when the emitter moves, as a trail does.</summary>
    public bool InWorldSpace { get; init; }
}
