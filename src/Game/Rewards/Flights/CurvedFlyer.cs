/*
 * Flies a node along two Bezier curves, one step a frame. SetTargetPosition must come before Fly,
 * which walks the drop, switches the walker to the lift and walks again. The node must be on a
 * stage by then, for its clock and random source. The arrival callback is only stored here; the
 * subclass invokes it, as FlyingCoin does after Fly.
 */
namespace Gemvault.Rewards;

/// <summary>A node that dips to the right, curves round and rises to its target, leaving a trail.</summary>
public abstract class CurvedFlyer : Node
{
    private const float StraightEnd = 150;
    private static readonly Vector2 dropStartHandle = new(-25, -70);
    private static readonly Vector2 dropOffset = new(100, -125);
    private static readonly Vector2 dropEndHandle = new(-60, 0);

    private readonly Particles trail = new("coinTrail");
    private BezierPath dropCurve = null!;
    private BezierWalkerForUIComponent walker = null!;

    protected CurvedFlyer() => Children.Add(trail);

    /// <summary>The target, in world coordinates.</summary>
    protected Vector2 targetPosition { get; private set; }
    protected Action? onArrive { get; private set; }

    public void SetTargetPosition(Vector2 position, Action? onArrive)
    {
        targetPosition = position;
        this.onArrive = onArrive;
    }

    /// <summary>Flies the whole path. Completes early if the node is destroyed.</summary>
    protected async Flow Fly()
    {
        StartDrop();
        await Walk();
        if (IsDestroyed)
            return;
        SwitchBezierMoveToLift();
        await Walk();
        if (!IsDestroyed)
            trail.StopAndDetach();
    }

    private void StartDrop()
    {
        var random = Stage!.VisualRandom;
        var start = WorldPosition;
        // Gives x from -75 to 25 and y from -120 to -70, so the flight starts downward. From (0,
        // 0) the drop ends at (100, -125) with its handle at (40, -125), so it is moving right
        // there.
        var handle = dropStartHandle + new Vector2(random.Float(-50, 50), random.Float(-50, 0));
        dropCurve = new BezierPath(start, start + handle, start + dropOffset + dropEndHandle, start + dropOffset);
        walker = new BezierWalkerForUIComponent(this, FlightSettings.Current.BezierWalkerForUIComponent, dropCurve);
    }

    private void SwitchBezierMoveToLift() => walker.SwitchToLiftCurve(dropCurve.ContinueTo(targetPosition, StraightEnd));

    private async Flow Walk()
    {
        // Runs once for each curve; the walker's minimum speed keeps a speed curve of 0 from
        // holding the loop here.
        while (!IsDestroyed && walker.NormalizedT < 1)
        {
            walker.Execute(Stage!.Clock.Delta);
            await Flow.Frame();
        }
    }
}
