using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A reward of the daily bonus. Its coins look as they did on their day.</summary>
public sealed class RewardUnitDailyBonus() : RewardUnit(new CommonRewardDailyBonusCom { HasAmountBelow = true })
{
    public void RefreshCoinImage(string? coinIcon)
    {
        if (IsCoin())
            ((CommonRewardDailyBonusCom)View).SetCoinImage(coinIcon);
    }
}

/// <summary>A new frame around the player's picture.</summary>
public sealed class RewardUnit_Frame() : RewardUnit(new AvatarDisplayer())
{
    public void SetProp(int frameID) => ((AvatarDisplayer)View).UpdateDisplay(UserDataManager.UserAvatarID, frameID);

    public override bool IsCoin() => false;
}
