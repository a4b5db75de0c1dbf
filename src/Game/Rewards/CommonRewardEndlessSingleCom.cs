using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A reward that always tells its amount, also that of a card pack.</summary>
public class CommonRewardEndlessSingleCom : CommonRewardCom
{
    public override void SetRewardData(CommonReward reward, bool noNum = false)
    {
        ShowIcon(reward.type);
        ShowAmount(reward, true);
    }
}
