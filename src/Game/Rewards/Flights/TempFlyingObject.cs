namespace Gemvault.Rewards;

/// <summary>A picture that flies to its goal once, and is gone.</summary>
public class TempFlyingObject : CurvedFlyer
{
    public TempFlyingObject(string? picture = null) => Children.Add(icon = new Sprite(picture));

    public Sprite icon { get; }

    /// <summary>Flies to the place that was set. Whoever waits for it knows by its end.</summary>
    public void StartBezierMoveToRewardDisplay() => Flow.Run(FlyOnce());

    private async Flow FlyOnce()
    {
        await Fly();
        if (IsDestroyed)
            return;
        onArrive?.Invoke();
        Destroy();
    }
}

/// <summary>The hat of the collect event, on its way to the counter.</summary>
public sealed class FlyingHat(string? picture = null) : TempFlyingObject(picture);
