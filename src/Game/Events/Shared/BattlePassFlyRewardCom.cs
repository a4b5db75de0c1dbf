/*
 * Animates a single claimed reward. The constructor regroups the parts made by the base class
 * under one root, so that DoAnim can scale, move and fade them together, apart from the glow.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>One reward of a <see cref="BattlePassClaimRewardTip"/>: it pops up in a flash, rises and fades.</summary>
public sealed class BattlePassFlyRewardCom : CommonRewardCom
{
    private const float RiseHeight = 400;

    private readonly Vector2 direction;
    private readonly Node rewardRoot = new() { UniformScale = 0 };
    private readonly Sprite showEffect = new("fx/glow")
    {
        Size = new(520, 520),
        Tint = Theme.GlowGold,
        Blend = Blend.Screen,
        IsActive = false,
    };

    public BattlePassFlyRewardCom(Vector2 direction)
    {
        this.direction = direction;
        UniformScale = 0.62f;
        // Reparenting changes Children, so the loop runs over a copy. The root joins Children only
        // afterwards, or it would be moved into itself.
        foreach (var part in Children.ToArray())
            part.Reparent(rewardRoot, keepWorldTransform: false);
        Children.Add([showEffect, rewardRoot]);
    }

    /// <summary>Plays after a delay in milliseconds.</summary>
    public async Flow DoAnim(int delayTime, bool isPlayAudio)
    {
        rewardRoot.UniformScale = 0;
        await Flow.Delay(delayTime / 1000f);
        // The node may have been destroyed during the delay.
        if (IsDestroyed)
            return;
        if (isPlayAudio)
            AudioManager.PlayAudio("c_progress_finish");
        showEffect.IsActive = true;
        Particles.Play("arrive", this);
        // The reward takes 0.35 seconds to pop up, rests for 0.1 and rises for 0.5, fading in the
        // last 0.1 of the rise: 0.95 in all.
        await new Sequence(this)
            .Append(rewardRoot.ScaleTo(1, 0.35f).Ease(Ease.OutBounce))
            .Wait(0.1f)
            .Append(rewardRoot.MoveTo(direction * RiseHeight, 0.5f).Ease(Ease.InSine))
            .Join(rewardRoot.FadeTo(0, 0.1f).Delay(0.4f))
            .Join(showEffect.FadeTo(0, 0.3f));
    }
}
