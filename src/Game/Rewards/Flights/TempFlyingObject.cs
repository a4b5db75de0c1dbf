namespace Gemvault.Rewards;

/// <summary>A picture that flies to its target once and destroys itself.</summary>
public class TempFlyingObject : CurvedFlyer
{
    public TempFlyingObject(string? picture = null)
    {
        icon = new Sprite(picture);
        Children.Add(icon);
    }

    public Sprite icon { get; }

    /// <summary>Starts the flight to the position given to <see cref="CurvedFlyer.SetTargetPosition"/>.</summary>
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
