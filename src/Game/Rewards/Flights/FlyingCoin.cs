namespace Gemvault.Rewards;

/// <summary>One coin of a reward: it pops up, turns, and flies into the counter.</summary>
public sealed class FlyingCoin : CurvedFlyer
{
    private const float appearTime = 0.2f;
    private const float stayTime = 0.3f;

    private readonly Puppet coinIcon = new("board/coin");

    public FlyingCoin() => Children.Add(coinIcon);

    /// <summary>The seconds for which it stays, unseen, after its arrival.</summary>
    public float reachInvokeDelay { get; init; }

    /// <summary>Completes when the coin has arrived or is destroyed.</summary>
    public async Flow MoveStart()
    {
        _ = coinIcon.Play("fly", loop: true, start: Stage!.VisualRandom.Float());
        UniformScale = 0;
        await this.ScaleTo(1, appearTime).Ease(Ease.OutBack);
        await Flow.Delay(stayTime);
        await Fly();
        if (IsDestroyed)
            return;
        coinIcon.IsActive = false;
        onArrive?.Invoke();
        if (reachInvokeDelay > 0)
            await Flow.Delay(reachInvokeDelay);
        Destroy();
    }
}
