using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>A box of the trail: its only reward, or its chest.</summary>
internal sealed class CollectBoxView : Node
{
    private readonly CommonRewardCom reward = new();
    private readonly ClosedChest chest = new(290) { Y = 12 };

    public CollectBoxView(float width)
    {
        Size = reward.Size;
        UniformScale = width / Width;
        Children.Add([reward, chest]);
    }

    /// <summary>Past the trail's end it shows nothing.</summary>
    public void Show(int index)
    {
        var box = CollectDataMgr.GetCollectEventRewardByIndex(index);
        chest.Skin = box.IsChest ? CollectDataMgr.EventConfigSO.ChestOf(box) : null;
        reward.IsActive = !box.IsChest && box.Rewards.Length > 0;
        if (reward.IsActive)
            reward.SetRewardData(box.Rewards[0]);
    }
}
