using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Whether a reward of the track can be claimed.</summary>
public enum BattlePassCellState
{
    /// <summary>The paid track is not bought.</summary>
    Locked,

    /// <summary>The tier is not passed.</summary>
    UnFinish,
    UnClaim,
    Claimed,
}

/// <summary>One side of a tier: a reward on a floating isle, with its claim button, its tick or its lock.</summary>
public sealed class BattlePassCell : SimpleButton
{
    private const float RewardY = 36;
    private static readonly Vector2 MarkPosition = new(128, -28);

    private readonly CommonRewardCom reward = new() { UniformScale = 0.58f, HasAmountBelow = true };
    private readonly ClosedChest box = new(190) { Y = -4 };
    private readonly Node rewardRoot = new() { Y = RewardY };
    private readonly Sprite completeTag = new("pass/done") { Position = MarkPosition };
    private readonly Puppet padlock = new("pass/lock") { Position = MarkPosition };
    private readonly Sprite glow = new("fx/glow")
    {
        Y = RewardY,
        Size = new(330, 330),
        Tint = Theme.GlowGold,
        Blend = Blend.Screen,
        Children = { new Particles("twinkle") { UniformScale = 1.6f } },
    };

    /// <param name="isAdvance">Whether it belongs to the paid track.</param>
    /// <param name="clicked">Called for a click anywhere on it.</param>
    /// <param name="figure">What stands on the isle in place of the reward.</param>
    public BattlePassCell(bool isAdvance, Action clicked, Node? figure = null)
    {
        IsAdvance = isAdvance;
        X = isAdvance ? 290 : -290;
        Size = new(340, 260);
        SimpleZoomIn = false;
        clickEvent = clicked;
        rewardRoot.Children.Add(figure is null ? [reward, box] : [figure]);
        ClaimBtn.Children.Add(new TextButton(Hue.Green, "Common_Claim_Button") { Size = new(220, 76), clickEvent = clicked });
        var isle = new Sprite(isAdvance ? "pass/isle_gold" : "pass/isle_free") { Y = -84 };
        Children.Add([isle, glow, rewardRoot, completeTag, padlock, ClaimBtn]);
    }

    public bool IsAdvance { get; }
    public BattlePassCellState State { get; private set; }

    /// <summary>Holds the claim button, so that scaling it does not disturb the button's own press animation.</summary>
    public Node ClaimBtn { get; } = new() { Y = -122 };

    /// <summary>Shows a single reward, or the chest that stands for several, and undoes whatever an animation has left behind.</summary>
    public void Reset(CommonReward[] rewards, string? chest)
    {
        if (rewards is [var single])
            reward.SetRewardData(single);
        reward.IsActive = rewards.Length == 1;
        box.IsActive = !reward.IsActive;
        box.Skin = chest;
        foreach (var part in new[] { ClaimBtn, completeTag })
        {
            Stage!.Tweens.Kill(part);
            part.UniformScale = 1;
        }
        padlock.Stop();
    }

    public void Show(BattlePassCellState state)
    {
        State = state;
        padlock.IsActive = state == BattlePassCellState.Locked;
        completeTag.IsActive = state == BattlePassCellState.Claimed;
        ClaimBtn.IsActive = state == BattlePassCellState.UnClaim;
        glow.IsActive = ClaimBtn.IsActive;
        Stage!.Tweens.Kill(rewardRoot);
        rewardRoot.Y = RewardY;
        if (glow.IsActive)
            rewardRoot.Floating(12, 0.7f);
    }

    /// <summary>Like <see cref="Show"/>, but the claim button shrinks away and the tick pops up.</summary>
    public void Change(BattlePassCellState state)
    {
        bool hadButton = ClaimBtn.IsActive;
        Show(state);
        if (state != BattlePassCellState.Claimed)
            return;
        ClaimBtn.IsActive = hadButton;
        ClaimBtn.ScaleTo(0, 0.1f);
        completeTag.UniformScale = 0;
        completeTag.ScaleTo(1, 0.2f).Ease(Ease.OutBack).OnEnd(() => ClaimBtn.IsActive = false);
    }

    public void ShakeLock()
    {
        if (padlock.HasEnded && padlock.Current?.Name != "pass_unlock")
            padlock.Play("pass_lock_shake");
    }

    public void OpenLock() => padlock.Play("pass_unlock");
}
