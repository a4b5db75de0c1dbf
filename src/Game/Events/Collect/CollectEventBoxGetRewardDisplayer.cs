using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The panel on which a reached box is presented. It lays a chest's rewards out, and flies them away at the claim.</summary>
public sealed class CollectEventBoxGetRewardDisplayer : HomeRewardPanel
{
    private const float Interval = 0.1f;

    private readonly Celebration boxTrans = new();
    private readonly List<RewardUnit> rewardUnits = [];

    /// <param name="isChest">A chest stands low, to leave room for its rewards.</param>
    public CollectEventBoxGetRewardDisplayer(bool isChest)
        : base("CommonRewardPopup_Title", "Common_TapToClaim")
    {
        boxTrans.Position = FromTopLeft.OfScreen(540, isChest ? 1300 : 960);
        bgGroup.Children.Insert(1, boxTrans);
    }

    /// <summary>The world position at which the box lands.</summary>
    public Vector2 BoxPos => boxTrans.WorldPosition;

    /// <summary>Lets the rewards jump from a world position to their places. The buttons are locked meanwhile.</summary>
    public async Flow SetAllReward(CommonReward[] allRewards, Vector2 source)
    {
        using var hold = ButtonBase.Hold();
        var layout = RewardLayout.Arch(allRewards.Length, allRewards.Length <= 4 ? 280 : 500);
        layout.Position = FromTopLeft.OfScreen(540, 750);
        layout.Order = PanelOrder + 1;
        Children.Add(layout);
        await Flow.Frame();
        if (IsDestroyed)
            return;
        foreach (var (index, reward) in allRewards.Index())
        {
            var unit = new RewardUnit();
            layout.PosTransform(index).Children.Add(unit);
            unit.HideMe();
            unit.WorldPosition = source;
            unit.SetDelayTime(index * Interval);
            unit.SetTargetPos(layout.Pos(index));
            unit.SetProp(reward);
            rewardUnits.Add(unit);
        }
        await Flow.All([.. rewardUnits.Select(unit => unit.Animation_Show())]);
    }

    /// <summary>Flies all rewards away at once. It does not wait for coins.</summary>
    public async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        await HideBg();
        var last = Flow.Done;
        foreach (var unit in rewardUnits)
        {
            unit.SetDelayTime(0);
            if (unit.IsCoin())
                Flow.Run(unit.Animation_Claim());
            else
                last = unit.Animation_Claim();
        }
        await last;
    }
}
