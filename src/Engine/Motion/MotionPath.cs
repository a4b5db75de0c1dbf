using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A 2D curve to move along, with a progress from 0 to 1.</summary>
public abstract class MotionPath
{
    /// <summary>The position at a progress.</summary>
    public abstract Vector2 At(float progress);

    /// <summary>The derivative of the position with respect to the progress.</summary>
    public abstract Vector2 TangentAt(float progress);

    /// <summary>The approximate length.</summary>
    public float Length(int samples = 32)
    {
        float length = 0;
        var last = At(0);
        for (int i = 1; i <= samples; i++)
        {
            var next = At(i / (float)samples);
            length += Vector2.Distance(last, next);
            last = next;
        }
        return length;
    }
}

/// <summary>An end point of a <see cref="BezierPath"/>. Its two handles mirror each other, so that paths join smoothly.</summary>
/// <param name="Position">Where the path begins or ends.</param>
/// <param name="OutHandle">The outgoing control point.</param>
public readonly record struct BezierPoint(Vector2 Position, Vector2 OutHandle)
{
    /// <summary>The incoming control point.</summary>
    public Vector2 InHandle => 2 * Position - OutHandle;

    /// <summary>Creates a point from its incoming control point.</summary>
    public static BezierPoint FromInHandle(Vector2 position, Vector2 previous) => new(position, 2 * position - previous);
}

/// <summary>A cubic Bezier path between two points.</summary>
public sealed class BezierPath(BezierPoint start, BezierPoint end) : MotionPath
{
    public BezierPath(Vector2 start, Vector2 startControl, Vector2 endControl, Vector2 end)
        : this(new BezierPoint(start, startControl), BezierPoint.FromInHandle(end, endControl)) { }

    public BezierPoint Start { get; set; } = start;
    public BezierPoint End { get; set; } = end;

    /// <summary>A path that continues this one with a handle twice as long, and approaches the goal in a straight line.</summary>
    public BezierPath ContinueTo(Vector2 goal, float straight)
    {
        var fromGoal = End.Position - goal;
        var last = fromGoal.Length() > 1e-3f ? Vector2.Normalize(fromGoal) * straight : Vector2.Zero;
        return new BezierPath(End.Position, End.Position + 2 * (End.OutHandle - End.Position), goal + last, goal);
    }

    public override Vector2 At(float progress)
    {
        float t = Math.Clamp(progress, 0, 1);
        float rest = 1 - t;
        return rest * rest * rest * Start.Position
            + 3 * rest * rest * t * Start.OutHandle
            + 3 * rest * t * t * End.InHandle
            + t * t * t * End.Position;
    }

    public override Vector2 TangentAt(float progress)
    {
        float t = Math.Clamp(progress, 0, 1);
        float rest = 1 - t;
        return 3 * rest * rest * (Start.OutHandle - Start.Position)
            + 6 * rest * t * (End.InHandle - Start.OutHandle)
            + 3 * t * t * (End.Position - End.InHandle);
    }
}
