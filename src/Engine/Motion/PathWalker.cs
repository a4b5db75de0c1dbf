using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Moves along a <see cref="MotionPath"/> by distance, so that the speed does not depend on the path's shape.</summary>
public sealed class PathWalker(MotionPath path)
{
    private MotionPath path = path;

    /// <summary>The path to follow. Setting it resets <see cref="Progress"/>.</summary>
    public MotionPath Path
    {
        get => path;
        set
        {
            path = value;
            Progress = 0;
        }
    }

    /// <summary>The progress along the path, from 0 to 1.</summary>
    public float Progress { get; set; }
    public bool HasArrived => Progress >= 1;
    public Vector2 Position => path.At(Progress);
    public Vector2 Tangent => path.TangentAt(Progress);

    /// <summary>Advances by a distance and returns the new position. More refinements follow sharp bends more exactly.</summary>
    public Vector2 Walk(float distance, int refinements = 3)
    {
        for (int i = 0; i < refinements && !HasArrived; i++)
            Progress = MathF.Min(1, Progress + distance / refinements / Pace());
        return Position;
    }

    /// <summary>
    /// The distance per unit of progress. It looks ahead where the tangent is nearly zero, which would otherwise cause a jump.
    /// </summary>
    private float Pace()
    {
        const float ahead = 0.05f;
        float pace = Tangent.Length();
        float paceAhead = Vector2.Distance(Position, path.At(Progress + ahead)) / ahead;
        return MathF.Max(1e-6f, pace < paceAhead / 2 ? paceAhead : pace);
    }
}
