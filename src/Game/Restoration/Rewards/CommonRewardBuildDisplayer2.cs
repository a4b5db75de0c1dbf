/*
 * Scales in the title, celebration and chest as one group while the chest enters, and lets the
 * rewards out at the chest's spawn point once it has burst open.
 */
using Gemvault.Rewards;

namespace Gemvault.Restoration;

/// <summary>The reward template of a finished area.</summary>
public sealed class CommonRewardBuildDisplayer2 : ChestRewardDisplayer
{
    private static readonly (float Seconds, float Delay) rewardAnimationParam = (0.2f, 0);
    private static readonly (float Seconds, float Delay) claimAnimationParam = (0.3f, 1.5f);

    /// <summary>Nothing flies home, because the build screen hides the counters.</summary>
    public override Flow ClaimReward() => Flow.Done;

    protected override Flow OpenChest()
    {
        Chest.EntryClip = "ani_enter2";
        return EnterChest();
    }

    protected override async Flow ShowAll()
    {
        rewardTitle.Title.Key = "AreaReward_Title";
        rewardGroup.UniformScale = 0;
        _ = rewardGroup.ScaleTo(1, rewardAnimationParam.Seconds).Delay(rewardAnimationParam.Delay);
        // Isn't awaited: its delay of 1.5 seconds runs beside the chest's entry, so the hint
        // doesn't wait for the rewards as it does in ShowUnitsAndHint.
        tapToClaim.PopIn(claimAnimationParam.Seconds, claimAnimationParam.Delay);
        await OpenChest();
        if (!IsDestroyed)
            await ShowUnits(AddLayout(), Chest.SpawnPoint.WorldPosition);
    }

    protected override void OnClickTapToClaim() => ClaimDeferred();
}
