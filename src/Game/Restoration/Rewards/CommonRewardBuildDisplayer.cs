using Gemvault.Rewards;

namespace Gemvault.Restoration;

/// <summary>A reward template without a chest: the rewards grow in their places and can be claimed at once.</summary>
public sealed class CommonRewardBuildDisplayer : CommonRewardDisplayer
{
    protected override async Flow ShowAll()
    {
        var layout = AddLayout();
        Celebrate();
        await Flow.Frame();
        if (IsDestroyed)
            return;
        foreach (var reward in commonRewardParams.rewards)
            _ = AddUnit(layout, reward).ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        tapToClaim.PopIn();
    }

    protected override void OnClickTapToClaim() => ClaimDeferred();
}
