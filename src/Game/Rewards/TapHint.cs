using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>The "tap to claim" text. It pulses while it waits for the tap.</summary>
public sealed class TapHint : LightText
{
    public TapHint(string key = "Common_TapToClaim")
        : base(60, key)
    {
        Position = FromTopLeft.OfScreen(540, 1690);
        MaxWidth = 900;
        UniformScale = 0;
    }

    public void PopIn(float seconds = 0.3f, float delay = 0) => this.ScaleTo(1, seconds).Ease(Ease.OutBack).Delay(delay).OnEnd(Pulse);

    public void PopOut(float growSeconds = 0.05f, float shrinkSeconds = 0.15f)
    {
        // A hint that is still waiting to pop in must not do so afterwards.
        Stage!.Tweens.Kill(this);
        if (UniformScale == 0)
            return;
        new Sequence(this).Append(this.ScaleTo(1.2f, growSeconds)).Append(this.ScaleTo(0, shrinkSeconds));
    }

    private void Pulse() => this.ScaleTo(1.07f, 0.7f).Oscillate();
}
