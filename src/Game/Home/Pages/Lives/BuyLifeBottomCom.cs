using Gemvault.Events;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Home;

/// <summary>The offers below the refill popup.</summary>
public sealed class BuyLifeBottomCom : OfferRow
{
    private const double LittleSpentPerLevel = 0.02;

    /// <summary>Shows the offers that apply to the player, or hides when there are none. The callback runs after a purchase.</summary>
    public void ShowMe(int leftLife, Action<EProductKey> buySuccessCall, Action? returnAction = null) =>
        Offer(GetShowProduceKeys(leftLife), buySuccessCall, returnAction);

    /// <summary>The products to offer, in order. While lives are left, only the season pass is offered.</summary>
    public static EProductKey[] GetShowProduceKeys(int leftLife)
    {
        const EProductKey refill = EProductKey.RefillLifeBundle;
        var season = BattlePassDataMgr.Instance;
        EProductKey[] pass = season.activityState == EBattlePassActivityState.InActivity ? [EProductKey.TravelPass] : [];

        if (leftLife > 0)
            return season.IsAdvanced ? [] : pass;
        if (!UserDataManager.IsPurchasedAny)
            return [EProductKey.StarterBundle, .. pass];
        if (season.IsAdvanced)
            return [refill];
        return UserDataManager.TotalAmount / UserDataManager.NextLevelID < LittleSpentPerLevel ? [refill, .. pass] : [.. pass, refill];
    }
}
