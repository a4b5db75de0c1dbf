/*
 * Interpolates between knots with one cubic Hermite segment per pair of neighbours. Recalculate
 * derives a time for each knot and a tangent through it, and must run after every change to a
 * knot. At and TangentAt only read those arrays, using Find to turn the overall progress into a
 * segment and a position inside it.
 */
using System.Numerics;

namespace Gemvault.Engine;

/// <summary>An open centripetal Catmull-Rom spline: it passes smoothly through its knots without loops or overshoot.</summary>
public sealed class KnotPath : MotionPath
{
    private readonly Vector2[] knots;
    private readonly Vector2[] tangents;
    /// <summary>
    /// The progress at which each knot is reached, rising from 0 at the first to 1 at the last.
    /// </summary>
    private readonly float[] times;

    public KnotPath(params ReadOnlySpan<Vector2> knots)
    {
        if (knots.Length < 2)
            throw new ArgumentException("A path needs two knots at least.");
        this.knots = knots.ToArray();
        tangents = new Vector2[knots.Length];
        times = new float[knots.Length];
        Recalculate();
    }

    public ReadOnlySpan<Vector2> Knots => knots;

    /// <summary>The last knot. It may be moved while a <see cref="PathWalker"/> follows the path.</summary>
    public Vector2 End
    {
        get => knots[^1];
        set
        {
            if (knots[^1] == value)
                return;
            // Moving the last knot rescales all times, so the same progress can give another
            // position even on earlier segments.
            knots[^1] = value;
            Recalculate();
        }
    }

    public override Vector2 At(float progress)
    {
        var (i, t, span) = Find(progress);
        float t2 = t * t;
        float t3 = t2 * t;
        // Tangents are per unit of whole progress while t covers one segment, hence the factor
        // span.
        return (2 * t3 - 3 * t2 + 1) * knots[i]
            + (3 * t2 - 2 * t3) * knots[i + 1]
            + span * ((t3 - 2 * t2 + t) * tangents[i] + (t3 - t2) * tangents[i + 1]);
    }

    public override Vector2 TangentAt(float progress)
    {
        var (i, t, span) = Find(progress);
        float t2 = t * t;
        return (6 * t2 - 6 * t) / span * (knots[i] - knots[i + 1])
            + (3 * t2 - 4 * t + 1) * tangents[i]
            + (3 * t2 - 2 * t) * tangents[i + 1];
    }

    private (int Knot, float Progress, float Span) Find(float progress)
    {
        progress = Math.Clamp(progress, 0, 1);
        int i = 0;
        // Stopping at the last segment lets progress 1 give t = 1 there instead of running past
        // the arrays.
        while (i < knots.Length - 2 && progress >= times[i + 1])
            i++;
        float span = times[i + 1] - times[i];
        return (i, (progress - times[i]) / span, span);
    }

    private void Recalculate()
    {
        int last = knots.Length - 1;
        // The square root of the distance makes the spacing centripetal. The minimum keeps
        // coinciding knots from producing a zero span, by which Find and Slope would divide.
        for (int i = 1; i <= last; i++)
            times[i] = times[i - 1] + MathF.Sqrt(MathF.Max(1e-3f, Vector2.Distance(knots[i - 1], knots[i])));
        float whole = times[last];
        for (int i = 1; i <= last; i++)
            times[i] /= whole;

        for (int i = 1; i < last; i++)
        {
            var before = Slope(i - 1);
            var after = Slope(i);
            // The shorter neighbour counts more: with times 0, 1/3 and 1, the weight is 2/3, so
            // the tangent takes two thirds of the slope before.
            float weight = (times[i + 1] - times[i]) / (times[i + 1] - times[i - 1]);
            tangents[i] = Vector2.Lerp(after, before, weight);
        }
        // Natural end conditions: no curvature at the first and last knot.
        tangents[0] = last == 1 ? Slope(0) : 1.5f * Slope(0) - 0.5f * tangents[1];
        tangents[last] = last == 1 ? Slope(0) : 1.5f * Slope(last - 1) - 0.5f * tangents[last - 1];
    }

    private Vector2 Slope(int knot) => (knots[knot + 1] - knots[knot]) / (times[knot + 1] - times[knot]);
}
