namespace Gemvault.Rewards;

/// <summary>Moves a node along two curves: a short drop, and then the long lift to its target.</summary>
public class BezierWalkerForUIComponent(Node node, IconFlightSetting setting, BezierPath dropCurve)
{
    /// <summary>A lower limit, so that a speed curve that touches 0 cannot stall the flight.</summary>
    private const float MinSpeed = 0.05f;

    private readonly PathWalker walker = new(dropCurve);

    public float NormalizedT => walker.Progress;
    public bool DropCurveCompleted { get; private set; }

    /// <summary>Switches to the lift curve; later calls do nothing.</summary>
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
        node.WorldPosition = walker.Walk(setting.Speed * Math.Clamp(speed, MinSpeed, 1) * deltaTime);
    }
}
