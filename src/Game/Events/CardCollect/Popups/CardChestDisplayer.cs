using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The base of the album's reward templates. Their rewards don't fly home, because another page follows at once.</summary>
public abstract class CardChestDisplayer : ChestRewardDisplayer
{
    public override Flow ClaimReward() => Flow.Done;

    protected override void OnClickTapToClaim() => ClaimDeferred();
}
