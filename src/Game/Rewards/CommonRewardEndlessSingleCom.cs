using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A reward view that always shows its amount, even for a card pack.</summary>
public class CommonRewardEndlessSingleCom : CommonRewardCom
{
    public override void SetRewardData(CommonReward reward, bool noNum = false)
    {
        ShowIcon(spritesConfigSO.FindHomeSpriteByID(reward.type), Size);
        ShowAmount(reward, reward.type == RewardType.coin ? rewardNumType2 : LabelFor(reward.type));
    }
}
