namespace Gemvault.Board;

/// <summary>Carries an icon along two curves: the short drop, and then the long lift to its counter.</summary>
public sealed class BezierWalkerForCollectable(Node icon, Node shadow, BezierPath dropCurve)
{
    private readonly IconFlightSetting setting = BoardSettings.Current.BezierWalkerForCollectable;
    private readonly PathWalker walker = new(dropCurve);

    public float NormalizedT => walker.Progress;
    public bool DropCurveCompleted { get; private set; }

    /// <summary>Goes over to the lift, once.</summary>
    public void SwitchToLiftCurve(BezierPath liftCurve)
    {
        if (DropCurveCompleted) return;
        DropCurveCompleted = true;
        walker.Path = liftCurve;
    }

    public void Execute(float deltaTime)
    {
        if (walker.HasArrived) return;
        float factor = MathF.Min(1, (DropCurveCompleted ? setting.liftSpeedCurve : setting.dropSpeedCurve).At(walker.Progress));
        icon.WorldPosition = walker.Walk(setting.maxSpeed * GameBoardManager.WorldUnit * factor * deltaTime);
        if (DropCurveCompleted) shadow.Alpha = setting.liftAlphaCurve.At(walker.Progress);
    }
}
