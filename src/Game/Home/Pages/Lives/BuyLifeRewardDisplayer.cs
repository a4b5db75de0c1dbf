using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Home;

/// <summary>The reward template of every life refill: a heart flies to the lives counter without waiting for a tap.</summary>
public class BuyLifeRewardDisplayer : CommonRewardUnitBase
{
    private readonly PositionSet claimPosSet = RewardLayout.Row(1, 0);

    public BuyLifeRewardDisplayer() => Children.Add(claimPosSet);

    public override void SetAllReward(CommonRewardParams rewardParams, Action? buttonAction)
    {
        base.SetAllReward(rewardParams, buttonAction);
        Flow.Run(ClaimAtOnce(buttonAction));
    }

    public override async Flow ClaimReward()
    {
        if (commonRewardParams.rewards is not [var lives, ..])
            return;
        using var hold = ButtonBase.Hold();
        var unit = AddUnit(claimPosSet, lives);
        unit.SetProp(lives, noNum: true);
        unit.SetDelayTime(0.5f);
        await unit.Animation_ClaimLife();
    }

    /// <summary>The popup ignores a claim while the buttons are locked.</summary>
    private async Flow ClaimAtOnce(Action? claim)
    {
        if (!ButtonBase.CanClick())
            await Flow.Until(ButtonBase.CanClick);
        if (!IsDestroyed)
            claim?.Invoke();
    }
}

/// <summary>The reward template of a free refill, which is shown like a bought one.</summary>
public sealed class GetFreeLifeRewardDisplayer : BuyLifeRewardDisplayer;
