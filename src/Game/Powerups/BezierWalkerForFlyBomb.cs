namespace Gemvault.Powerups;

/// <summary>Carries something along a path on which it takes off, and then along another one to its goal.</summary>
public sealed class BezierWalkerForFlyBomb : Node, IStep
{
    private PathWalker? walker;

    /// <summary>World units in a second, and how much of that at each part of the way.</summary>
    public float maxSpeed { get; init; } = 14;
    public Curve launchSpeedCurve { get; init; } = new(new CurveKey(0, 1));
    public Curve moveSpeedCurve { get; init; } = new(new CurveKey(0, 1));

    /// <summary>Each is called once, at the end of its path.</summary>
    public event Action? OnCompleteLaunchEvent,
        OnCompleteFlyEvent;

    public bool LaunchCompleted { get; private set; }
    public float NormalizedT => walker?.Progress ?? 0;

    public void Initialize(MotionPath launchSpline) => (walker, LaunchCompleted) = (new PathWalker(launchSpline), false);

    public void SwitchToMoveSpline(MotionPath moveSpline) => (walker, LaunchCompleted) = (new PathWalker(moveSpline), true);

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
