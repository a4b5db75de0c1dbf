/*
 * Checks the curves that things fly along and the walker that moves over them by distance instead
 * of by curve parameter. The parameter runs from 0 at the start to 1 at the end, and a walker is
 * advanced until HasArrived.
 */
namespace Gemvault.Engine.Tests;

public class PathTests
{
    /// <summary>
    /// Includes degenerate shapes: two knots in one place, and handles that lie on their end
    /// points. The names serve the failure message.
    /// </summary>
    public static TheoryData<string, MotionPath> Paths =>
        new()
        {
            { "straight", new KnotPath(new(0, 0), new(600, 0)) },
            { "short first leg, then far", new KnotPath(new(0, 0), new(60, 40), new(100, 90), new(100, 1400)) },
            { "arc", new KnotPath(new(0, 0), new(200, 500), new(700, -100)) },
            { "knot upon knot", new KnotPath(new(0, 0), new(0, 0), new(300, 0)) },
            { "curve", new BezierPath(new(0, 0), new(0, 600), new(500, 600), new(500, 0)) },
            { "curve without handles", new BezierPath(new(0, 0), new(0, 0), new(500, 900), new(500, 900)) },
        };

    [Theory]
    [MemberData(nameof(Paths))]
    public void A_walker_keeps_its_own_speed_from_the_first_knot_to_the_last(string name, MotionPath path)
    {
        var walker = new PathWalker(path);
        var (last, walked) = (path.At(0), 0f);
        for (int step = 0; !walker.HasArrived; step++)
        {
            Assert.True(step < 1000, $"{name}: never arrives");
            var next = walker.Walk(8);
            // The last step may be shorter than 8, so the range starts at 0; the upper bound
            // catches leaps.
            Assert.InRange(Vector2.Distance(last, next), 0, 14);
            walked += Vector2.Distance(last, next);
            last = next;
        }
        Assert.Equal(path.At(1), last);
        Assert.InRange(walked / path.Length(), 0.97f, 1.03f);
    }

    [Fact]
    public void A_knot_path_goes_through_its_knots_without_a_kink_and_follows_its_last_one()
    {
        var path = new KnotPath(new(0, 0), new(100, 300), new(400, 350), new(900, 0));
        foreach (var knot in path.Knots.ToArray())
            Assert.Contains(Enumerable.Range(0, 2001), i => Vector2.Distance(path.At(i / 2000f), knot) < 1);
        // Stops early enough for t + 0.001 to stay below 1.
        for (float t = 0.001f; t < 0.998f; t += 0.001f)
            Assert.True(Vector2.Distance(path.TangentAt(t), path.TangentAt(t + 0.001f)) < 25, $"a kink at {t}");

        var walker = new PathWalker(path);
        while (!walker.HasArrived)
        {
            // The target moves during the walk, and the walker must still end exactly on it.
            path.End += new Vector2(0, 1);
            walker.Walk(20);
        }
        Assert.True(path.End.Y > 40);
        Assert.Equal(path.End, walker.Position);
    }

    [Fact]
    public void Bezier_paths_join_smoothly_by_their_mirrored_handles()
    {
        var drop = new BezierPath(new(0, 0), new(-40, 80), new(-60, -200), new(-150, -200));
        var lift = new BezierPath(drop.End, BezierPoint.FromInHandle(new(300, 900), new(300, 750)));
        // The mirror image of the handle (-60, -200) about the end (-150, -200): x is 2 * -150 +
        // 60 = -240.
        Assert.Equal(new Vector2(-240, -200), lift.Start.OutHandle);
        Assert.Equal(drop.TangentAt(1), lift.TangentAt(0));
        // A parameter beyond 1 gives the end point.
        Assert.Equal(new Vector2(300, 900), lift.At(2));
    }
}
