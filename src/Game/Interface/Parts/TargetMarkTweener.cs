namespace Gemvault.Interface;

/// <summary>The tick on a finished goal, which pops up with a few stars; a missed one gets a cross.</summary>
public sealed class TargetMarkTweener() : Sprite(Tick)
{
    private const string Tick = "ui/check";
    private const float PopSeconds = 0.2f;

    protected override void OnShown()
    {
        UniformScale = 0;
        this.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
        if (Picture == Tick)
            Particles.Play("stars", this);
    }
}
