using Gemvault.Rewards;

namespace Gemvault.Restoration;

/// <summary>The reward template of a finished story chapter.</summary>
public sealed class BuildEventRewardDisplayer : ChestRewardDisplayer
{
    public override Flow ClaimReward()
    {
        Chest.ScaleTo(0, 0.3f);
        return base.ClaimReward();
    }

    protected override Flow OpenChest() => EnterChest();
}
