using System.Numerics;

namespace Gemvault.Engine;

/// <summary>How a cloud of little pictures comes, flies and goes. Pairs are the lowest and the highest of what chance may draw.</summary>
public sealed record ParticleStyle
{
    public string[] Pictures { get; init; } = [];
    public Color[] Tints { get; init; } = [Color.White];
    public Blend Blend { get; init; }

    /// <summary>How many come at once.</summary>
    public int Count { get; init; }

    /// <summary>How many come in a second after that, and for how long; 0 seconds for as long as nobody stops them.</summary>
    public float Rate { get; init; }
    public float Seconds { get; init; }

    /// <summary>How long each is seen, in seconds.</summary>
    public Vector2 Life { get; init; } = new(0.5f, 0.8f);

    /// <summary>Half the size of the ellipse in which they come.</summary>
    public Vector2 Area { get; init; }

    /// <summary>Units in a second, where to, and how far to both sides of that together. Degrees are counted against the clock from the right.</summary>
    public Vector2 Speed { get; init; }
    public float Direction { get; init; } = 90;
    public float Spread { get; init; } = 360;

    /// <summary>Units in a second by which a second makes them faster downwards.</summary>
    public float Gravity { get; init; }

    /// <summary>How much of its speed one loses in a second, roughly.</summary>
    public float Drag { get; init; }

    /// <summary>Degrees at the beginning, and degrees in a second.</summary>
    public Vector2 Turn { get; init; } = new(0, 360);
    public Vector2 Spin { get; init; }

    /// <summary>Points where it flies.</summary>
    public bool Follows { get; init; }

    /// <summary>Scale of the picture, and that and its opacity over its life from 0 to 1.</summary>
    public Vector2 Scale { get; init; } = Vector2.One;
    public Curve Size { get; init; } = new(new CurveKey(0, 1));
    public Curve Alpha { get; init; } = new(new CurveKey(0.6f, 1), new CurveKey(1, 0));

    /// <summary>Stays where it is when its source moves on.</summary>
    public bool StaysBehind { get; init; }
}
