using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The reward template of a full album: its chest gives the avatar frame first, and then the rewards.</summary>
public sealed class CardCollectRewardDisplayer : CardChestDisplayer
{
    private const float Interval = 0.1f;
    private const float FrameScale = 1.3f;

    protected override Flow OpenChest()
    {
        rewardTitle.Title.Key = "CardPage_Complete_Title";
        Chest.Skin = CardCollectDataMgr.CardUIInfoSO.rewardChestAnimation[CardCollectDataMgr.Round];
        Chest.OpenedClip = "ani_start";
        return EnterChest();
    }

    protected override async Flow ShowAll()
    {
        await OpenChest();
        if (IsDestroyed)
            return;
        var layout = RewardLayout.Arch(commonRewardParams.rewards.Length + 1, 350);
        layout.Position = FromTopLeft.OfScreen(540, 620);
        Children.Add(layout);
        AddFrame(layout);
        foreach (var (index, reward) in commonRewardParams.rewards.Index())
            AddUnit(layout, reward).SetDelayTime((index + 2) * Interval);

        foreach (var (slot, unit) in rewardUnits.Index())
        {
            unit.WorldPosition = Chest.SpawnPoint.WorldPosition;
            unit.SetTargetPos(layout.Pos(slot));
        }
        await Flow.All(rewardUnits.ConvertAll(unit => unit.Animation_Show()));
        if (!IsDestroyed)
            tapToClaim.PopIn();
    }

    private void AddFrame(PositionSet layout)
    {
        var frame = new RewardUnit_Frame();
        layout.PosTransform(0).Children.Add(frame);
        layout.PosTransform(0).UniformScale *= FrameScale;
        frame.HideMe();
        frame.SetProp(CardCollectDataMgr.Instance.RewardFrameID);
        rewardUnits.Add(frame);
    }
}
