namespace Gemvault.Rewards;

/// <summary>Carries a thing along two curves: a short drop, and then the long lift to its goal.</summary>
public class BezierWalkerForUIComponent(Node thing, IconFlightSetting setting, BezierPath dropCurve)
{
    /// <summary>However a curve is drawn, nothing ever stands still on its way.</summary>
    private const float LeastSpeed = 0.05f;

    private readonly PathWalker walker = new(dropCurve);

    public float NormalizedT => walker.Progress;
    public bool DropCurveCompleted { get; private set; }

    /// <summary>Goes over to the lift, once.</summary>
    public void SwitchToLiftCurve(BezierPath liftCurve)
    {
        if (DropCurveCompleted)
            return;
        DropCurveCompleted = true;
        walker.Path = liftCurve;
    }

    public virtual void Execute(float deltaTime)
    {
        if (walker.HasArrived)
            return;
        float speed = (DropCurveCompleted ? setting.liftSpeedCurve : setting.dropSpeedCurve).At(walker.Progress);
        thing.WorldPosition = walker.Walk(setting.Speed * Math.Clamp(speed, LeastSpeed, 1) * deltaTime);
    }
}
