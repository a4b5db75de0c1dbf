namespace Gemvault.Powerups;

/// <summary>Moves a node along a launch path, and then along a second path to its target.</summary>
public sealed class BezierWalkerForFlyBomb : Node, IStep
{
    private PathWalker? walker;
    private bool hasReportedEnd;

    /// <summary>In world units a second; the curves scale it along each path.</summary>
    public float maxSpeed { get; init; } = 14;
    public Curve launchSpeedCurve { get; init; } = new(new CurveKey(0, 1));
    public Curve moveSpeedCurve { get; init; } = new(new CurveKey(0, 1));

    public event Action? OnCompleteLaunchEvent;
    public event Action? OnCompleteFlyEvent;

    public bool LaunchCompleted { get; private set; }
    public bool Initialized => walker is not null;
    public bool MovingForward => true;
    public MotionPath? Spline => walker?.Path;

    /// <summary>The progress along the current path, from 0 to 1.</summary>
    public float NormalizedT
    {
        get => walker?.Progress ?? 0;
        set => walker?.Progress = value;
    }

    public void Initialize(MotionPath launchSpline)
    {
        walker = new PathWalker(launchSpline);
        hasReportedEnd = false;
        LaunchCompleted = false;
    }

    public void SwitchToMoveSpline(MotionPath moveSpline)
    {
        walker = new PathWalker(moveSpline);
        hasReportedEnd = false;
        LaunchCompleted = true;
    }

    public void Step() => Execute(Stage!.Clock.Delta);

    public void Execute(float deltaTime)
    {
        if (walker is null || hasReportedEnd && walker.HasArrived)
            return;
        var curve = LaunchCompleted ? moveSpeedCurve : launchSpeedCurve;
        WorldPosition = walker.Walk(maxSpeed * Board.GameBoardManager.WorldUnit * MathF.Min(1, curve.At(walker.Progress)) * deltaTime);
        if (!walker.HasArrived || hasReportedEnd)
            return;
        hasReportedEnd = true;
        (LaunchCompleted ? OnCompleteFlyEvent : OnCompleteLaunchEvent)?.Invoke();
    }
}
