namespace Gemvault.Rewards;

/// <summary>Something that dips to the right, swings round and rises to its goal, with a trail behind it.</summary>
public abstract class CurvedFlyer : Node
{
    private const float StraightEnd = 150;
    private static readonly Vector2 dropStartHandle = new(-25, -70),
        dropWay = new(100, -125),
        dropEndHandle = new(-60, 0);

    private readonly Particles trail = new("coinTrail");
    private BezierPath dropCurve = null!;
    private BezierWalkerForUIComponent walker = null!;

    protected CurvedFlyer() => Children.Add(trail);

    /// <summary>Where on the stage it flies.</summary>
    protected Vector2 targetPosition { get; private set; }
    protected Action? onArrive { get; private set; }

    public void SetTargetPosition(Vector2 position, Action? onArrive) => (targetPosition, this.onArrive) = (position, onArrive);

    /// <summary>Flies the whole way. It ends early when somebody destroys the flyer.</summary>
    protected async Flow Fly()
    {
        StartDrop();
        await Walk();
        if (IsDestroyed)
            return;
        walker.SwitchToLiftCurve(dropCurve.OnTo(targetPosition, StraightEnd));
        await Walk();
        if (!IsDestroyed)
            trail.LetGo();
    }

    private void StartDrop()
    {
        var random = Stage!.ShowRandom;
        var start = WorldPosition;
        var handle = dropStartHandle + new Vector2(random.Float(-50, 50), random.Float(-50, 0));
        dropCurve = new BezierPath(start, start + handle, start + dropWay + dropEndHandle, start + dropWay);
        walker = new BezierWalkerForUIComponent(this, FlightSettings.Current.BezierWalkerForUIComponent, dropCurve);
    }

    private async Flow Walk()
    {
        while (!IsDestroyed && walker.NormalizedT < 1)
        {
            walker.Execute(Stage!.Clock.Delta);
            await Flow.Frame();
        }
    }
}
