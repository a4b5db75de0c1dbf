using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Goes along a path by distances, so that its speed is its own and not the path's.</summary>
public sealed class PathWalker(MotionPath path)
{
    private MotionPath path = path;

    /// <summary>The path under its feet. A new one is walked from its beginning.</summary>
    public MotionPath Path
    {
        get => path;
        set => (path, Progress) = (value, 0);
    }

    /// <summary>How much of the path lies behind it, from 0 to 1.</summary>
    public float Progress { get; set; }
    public bool HasArrived => Progress >= 1;
    public Vector2 Position => path.At(Progress);
    public Vector2 Tangent => path.TangentAt(Progress);

    /// <summary>Walks a distance and says where it stands then. More refinements follow sharp bends more exactly.</summary>
    public Vector2 Walk(float distance, int refinements = 3)
    {
        for (int i = 0; i < refinements && !HasArrived; i++)
            Progress = MathF.Min(1, Progress + distance / refinements / Pace());
        return Position;
    }

    /// <summary>Length of path for one unit of progress. A path may all but stand still at its ends; its walker may not leap there.</summary>
    private float Pace()
    {
        const float ahead = 0.05f;
        float pace = Tangent.Length(),
            coming = Vector2.Distance(Position, path.At(Progress + ahead)) / ahead;
        return MathF.Max(1e-6f, pace < coming / 2 ? coming : pace);
    }
}
