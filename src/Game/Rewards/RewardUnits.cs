using Gemvault.Home;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A reward of the daily bonus, whose coins use that day's icon.</summary>
public sealed class RewardUnitDailyBonus() : RewardUnit(new CommonRewardDailyBonusCom { HasAmountBelow = true })
{
    public void RefreshCoinImage(string? coinIcon)
    {
        if (IsCoin())
            ((CommonRewardDailyBonusCom)View).SetCoinImage(coinIcon);
    }
}

/// <summary>A new avatar frame.</summary>
public sealed class RewardUnit_Frame() : RewardUnit(new AvatarDisplayer())
{
    public void SetProp(int frameID) => ((AvatarDisplayer)View).UpdateDisplay(UserDataManager.UserAvatarID, frameID);

    public override bool IsCoin() => false;
}
