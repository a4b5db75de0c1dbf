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

    /// <summary>The frames for which it rests at the target.</summary>
    public int reachInvokeDelay { get; init; }

    /// <summary>A new object with the same look, at the same place on the screen.</summary>
    public TempFlyingObject Copy() =>
        new(icon.Picture)
        {
            Position = WorldPosition,
            Scale = Scale,
            reachInvokeDelay = reachInvokeDelay,
            icon = { Size = icon.Size },
        };

    /// <summary>Starts the flight to the position given to <see cref="CurvedFlyer.SetTargetPosition"/>.</summary>
    public void StartBezierMoveToRewardDisplay() => Flow.Run(FlyOnce());

    private async Flow FlyOnce()
    {
        await Fly();
        for (int i = 0; i < reachInvokeDelay; i++)
            await Flow.Frame();
        if (IsDestroyed)
            return;
        onArrive?.Invoke();
        Destroy();
    }
}

/// <summary>The hat of the collect event, on its way to the counter.</summary>
public sealed class FlyingHat(string? picture = null) : TempFlyingObject(picture);
