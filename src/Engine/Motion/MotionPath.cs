using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A line through the plane that things fly along; its progress goes from 0 to 1.</summary>
public abstract class MotionPath
{
    /// <summary>The place at a progress.</summary>
    public abstract Vector2 At(float progress);

    /// <summary>Where the path leads at a progress, and how far it would come in one whole unit of progress.</summary>
    public abstract Vector2 TangentAt(float progress);

    /// <summary>About how long the path is.</summary>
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

/// <summary>An end of a Bezier path. Its two handles mirror each other, so that paths can be joined smoothly.</summary>
/// <param name="Place">Where the path begins or ends.</param>
/// <param name="Next">The control point on the way out.</param>
public readonly record struct BezierPoint(Vector2 Place, Vector2 Next)
{
    /// <summary>The control point on the way in.</summary>
    public Vector2 Previous => 2 * Place - Next;

    /// <summary>A point given by the control point on the way in.</summary>
    public static BezierPoint Into(Vector2 place, Vector2 previous) => new(place, 2 * place - previous);
}

/// <summary>A cubic Bezier path between two points.</summary>
public sealed class BezierPath(BezierPoint start, BezierPoint end) : MotionPath
{
    public BezierPath(Vector2 start, Vector2 startControl, Vector2 endControl, Vector2 end)
        : this(new BezierPoint(start, startControl), BezierPoint.Into(end, endControl)) { }

    public BezierPoint Start { get; set; } = start;
    public BezierPoint End { get; set; } = end;

    /// <summary>A path that goes on where this one ends, with twice its swing, and runs straight into its goal at last.</summary>
    public BezierPath OnTo(Vector2 goal, float straight)
    {
        var way = End.Place - goal;
        var last = way.Length() > 1e-3f ? Vector2.Normalize(way) * straight : Vector2.Zero;
        return new BezierPath(End.Place, End.Place + 2 * (End.Next - End.Place), goal + last, goal);
    }

    public override Vector2 At(float progress)
    {
        float t = Math.Clamp(progress, 0, 1),
            rest = 1 - t;
        return rest * rest * rest * Start.Place
            + 3 * rest * rest * t * Start.Next
            + 3 * rest * t * t * End.Previous
            + t * t * t * End.Place;
    }

    public override Vector2 TangentAt(float progress)
    {
        float t = Math.Clamp(progress, 0, 1),
            rest = 1 - t;
        return 3 * rest * rest * (Start.Next - Start.Place)
            + 6 * rest * t * (End.Previous - Start.Next)
            + 3 * t * t * (End.Place - End.Previous);
    }
}
