/*
 * Extends the plain reward view with a coin label of its own and a button that opens a box's
 * contents. Both ways in, SetRewardData for a reward and SetBoxReward with an index for a box, go
 * through SetItem, which stores itemReward and resets the label and the button. ShowBoxDetail
 * later reads itemReward and itemIndex to fill and place the tip.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Rewards;

/// <summary>A reward of the endless pack. Tapping a box shows its contents in a tip.</summary>
public class CommonRewardEndlessCom : CommonRewardCom
{
    private readonly SimpleButton detail = new() { Fill = Vector2.Zero, IsActive = false };

    public CommonRewardEndlessCom()
    {
        detail.clickEvent = ShowBoxDetail;
        Children.Add([coinText, detail]);
    }

    public string coinSprite { get; init; } = "rewards/reward_coin";
    public Label coinText { get; } = new LightText(76) { MaxWidth = 270, IsActive = false };
    public CommonReward itemReward { get; private set; } = new();

    /// <summary>Its index in the pack.</summary>
    public int itemIndex { get; private set; }

    public override void SetRewardData(CommonReward reward, bool noNum = false)
    {
        // Has to come before the switch: it hides coinText, which ShowAmount turns on again for
        // coins.
        SetItem(reward);
        switch (reward.type)
        {
            case RewardType.coin:
                ShowIcon(coinSprite, Size);
                ShowAmount(reward, coinText);
                break;
            case RewardType.bundle:
                // Its value is an id, not an amount. The pack shows its box next.
                ShowIcon(null, Size);
                break;
            default:
                ShowIcon(CollectDataMgr.EventConfigSO.FindHomeSpriteByID(reward.type), Size);
                ShowAmount(reward, LabelFor(reward.type));
                break;
        }
    }

    public void SetBoxReward(string? boxIcon, CommonReward reward, int itemIndex)
    {
        SetBoxReward(boxIcon);
        SetItem(reward);
        this.itemIndex = itemIndex;
    }

    public void ShowBoxDetail()
    {
        if (itemReward.type != RewardType.bundle)
            return;
        bool isShort = EndlessPackEvent.Instance?.ID == "1";
        // In pack 1, index 3 gives offsetX -150 and isBattlePassAdvance false, while index 1 gives
        // 150 and true. With another ID, or no event instance, each index gets 160 and true.
        bool opensLeft = isShort && itemIndex is (0 or 3 or 4);
        float shortOffsetX = opensLeft ? -150 : 150;
        PopupManager.ShowBattlePassTip(
            new()
            {
                type = CommonTipType.Reward,
                rewards = EndlessPackEvent.GetBundleRewards(itemReward.value),
                pos = WorldPosition,
                clickObj = this,
                offsetY = isShort ? 60 : 80,
                offsetX = isShort ? shortOffsetX : 160,
                isBattlePassAdvance = !opensLeft,
            }
        );
    }

    private void SetItem(CommonReward reward)
    {
        itemReward = reward;
        coinText.IsActive = false;
        // The button fills the whole node, so it is active only for a bundle.
        detail.IsActive = reward.type == RewardType.bundle;
    }
}
