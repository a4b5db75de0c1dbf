/*
 * Dresses the reward screen's chest in the colour and skin of the player's place. OpenChest starts
 * its entry, and ClaimReward shrinks it while the base class carries on with the claim.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The reward template of the cup event: the chest of the player's place.</summary>
public sealed class CommonBoxRewardDisplayer : ChestRewardDisplayer
{
    private const float OpeningSeconds = 0.7f;

    public override Flow ClaimReward()
    {
        Chest.ScaleTo(0, 0.3f);
        return base.ClaimReward();
    }

    protected override Flow OpenChest()
    {
        var cup = commonRewardParams.trophyHuntParams ?? new() { boxColor = "red" };
        Chest.EntryClip = $"ani_{cup.boxColor}_start";
        Chest.IdleClip = $"ani_{cup.boxColor}_idle";
        // The rank counts from 0 and the lookup from 1, so rank 0 asks for place 1. With no chest
        // for the place, the present skin stays.
        if (TrophyHuntDataMgr.Instance.GetBigBoxSprite(cup.rank + 1) is { } skin)
            Chest.Skin = skin;
        rewardTitle.Hue = Hue.Blue;
        rewardTitle.Title.Key = "TrophyHuntMainPopup_Title";
        // Not awaited: the entry runs on by itself, and the caller waits just the 0.7 s returned
        // below.
        Flow.Run(EnterChest(RewardChest.BurstTime - OpeningSeconds));
        return Flow.Delay(OpeningSeconds);
    }
}
