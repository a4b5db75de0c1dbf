using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A reward of the daily bonus, whose coins use that day's icon.</summary>
public sealed class RewardUnitDailyBonus() : RewardUnit(new CommonRewardDailyBonusCom { HasAmountBelow = true })
{
    public void RefreshCoinImage(string? coinIcon)
    {
        if (IsCoin())
            ((CommonRewardDailyBonusCom)View).SetCoinImage(coinIcon);
    }
}

/// <summary>A new avatar frame.</summary>
public sealed class RewardUnit_Frame() : RewardUnit(new AvatarDisplayer())
{
    public void SetProp(int frameID) => ((AvatarDisplayer)View).UpdateDisplay(UserDataManager.UserAvatarID, frameID);

    public override bool IsCoin() => false;
}

/// <summary>A reward of a story chapter, whose template may fly it away itself.</summary>
public sealed class RewardUnitBuildEvent : RewardUnit
{
    public Flow Animation_Claim_Override() => Flow.Done;
}

/// <summary>A reward cell of the season pass that keeps the picture it was built with.</summary>
public sealed class BattlePassRewardUnit : Node
{
    public void SetReward(CommonReward reward) { }
}

/// <summary>Keeps a box's animation switched off until its page asks for the jump.</summary>
public sealed class BoxAnimatorStart : Node
{
    private readonly Puppet animator;

    public BoxAnimatorStart(Puppet animator)
    {
        this.animator = animator;
        animator.IsActive = false;
        Children.Add(animator);
    }

    public void OnStartJump() => animator.IsActive = true;
}
