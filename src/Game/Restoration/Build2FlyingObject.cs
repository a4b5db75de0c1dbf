namespace Gemvault.Restoration;

/// <summary>A token with a trail that flies straight from one world position to another. Add it to a parent first.</summary>
public sealed class Build2FlyingObject : Sprite
{
    private readonly Particles trail = new("sparkTrail");

    public Build2FlyingObject(string picture, float size)
        : base(picture)
    {
        FitInto(size);
        Children.Add(trail);
    }

    /// <summary>In units per second.</summary>
    public float flyingSpeed { get; init; } = 1900;
    public float minFlyingTime { get; init; } = 0.45f;

    public void Init(Vector2 fromPos, Vector2 toPos, Action? finishCallback)
    {
        WorldPosition = fromPos;
        float seconds = MathF.Max(minFlyingTime, Vector2.Distance(fromPos, toPos) / flyingSpeed);
        this.MoveWorldTo(toPos, seconds)
            .OnEnd(() =>
            {
                finishCallback?.Invoke();
                trail.StopAndDetach();
                Destroy();
            });
    }
}
