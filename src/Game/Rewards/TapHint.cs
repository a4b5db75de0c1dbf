using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>The words that ask for a tap. They beckon once they have come, and pop when the tap has come.</summary>
public sealed class TapHint : LightText
{
    public TapHint(string key = "Common_TapToClaim")
        : base(60, key)
    {
        (Position, MaxWidth, UniformScale) = (Place.At(540, 1690), 900, 0);
    }

    public void Come(float seconds = 0.3f, float delay = 0) => this.ScaleTo(1, seconds).Ease(Ease.OutBack).Delay(delay).OnEnd(Beckon);

    public void Pop(float swell = 0.05f, float shrink = 0.15f)
    {
        if (UniformScale == 0)
            return;
        Stage!.Tweens.Kill(this);
        new Sequence(this).Append(this.ScaleTo(1.2f, swell)).Append(this.ScaleTo(0, shrink));
    }

    private void Beckon() => this.ScaleTo(1.07f, 0.7f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
}
