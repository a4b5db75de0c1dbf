namespace Gemvault.Powerups;

/// <summary>Moves a node along a launch path, and then along a second path to its target.</summary>
public sealed class BezierWalkerForFlyBomb : Node, IStep
{
    private PathWalker? walker;

    /// <summary>In world units a second; the curves scale it along each path.</summary>
    public float maxSpeed { get; init; } = 14;
    public Curve launchSpeedCurve { get; init; } = new(new CurveKey(0, 1));
    public Curve moveSpeedCurve { get; init; } = new(new CurveKey(0, 1));

    public event Action? OnCompleteLaunchEvent;
    public event Action? OnCompleteFlyEvent;

    public bool LaunchCompleted { get; private set; }
    public float NormalizedT => walker?.Progress ?? 0;

    public void Initialize(MotionPath launchSpline)
    {
        walker = new PathWalker(launchSpline);
        LaunchCompleted = false;
    }

    public void SwitchToMoveSpline(MotionPath moveSpline)
    {
        walker = new PathWalker(moveSpline);
        LaunchCompleted = true;
    }

    public void Step()
    {
        if (walker is not { HasArrived: false })
            return;
        var curve = LaunchCompleted ? moveSpeedCurve : launchSpeedCurve;
        WorldPosition = walker.Walk(
            maxSpeed * Board.GameBoardManager.WorldUnit * MathF.Min(1, curve.At(walker.Progress)) * Stage!.Clock.Delta
        );
        if (walker.HasArrived)
            (LaunchCompleted ? OnCompleteFlyEvent : OnCompleteLaunchEvent)?.Invoke();
    }
}
