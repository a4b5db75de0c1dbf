using Gemvault.Events;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Level;

/// <summary>The offers below the revive popup.</summary>
public sealed class ReviveBottomCom : OfferRow
{
    private const int ManyLevels = 100;

    /// <summary>Shows the offers for this player, or hides if there are none. The callback runs after a purchase.</summary>
    public void ShowMe(int reviveTimes, Action<EProductKey> buySuccessAction) => Offer(GetShowProduceKeys(reviveTimes), buySuccessAction);

    /// <summary>The products to offer, in order. They depend on past purchases, the player's level and the revives in this level.</summary>
    public static EProductKey[] GetShowProduceKeys(int reviveTimes)
    {
        const EProductKey pass = EProductKey.TravelPass;
        const EProductKey moves = EProductKey.AddFiveStepBundle;
        const EProductKey starter = EProductKey.StarterBundle;
        var season = BattlePassDataMgr.Instance;
        bool hasPass = season.IsAdvanced;
        bool canBuyPass = !hasPass && season.activityState == EBattlePassActivityState.InActivity;
        int level = UserDataManager.NextLevelID;

        if (!UserDataManager.IsPurchasedAny)
            return reviveTimes >= 2 && season.activityState != EBattlePassActivityState.Locked ? [pass, starter] : [starter];
        if (level <= ManyLevels && (hasPass || season.activityState == EBattlePassActivityState.Locked))
            return reviveTimes >= 2 ? [moves] : [];

        // The numbers of revives from which the moves bundle is offered, and from which it comes before the pass.
        var (movesFrom, movesFirstFrom) =
            level <= ManyLevels
                ? (2, 2)
                : (UserDataManager.TotalAmount / level) switch
                {
                    < 0.02 => (0, 1),
                    < 0.1 => (1, 2),
                    _ => (2, 2),
                };
        if (hasPass)
            return reviveTimes >= movesFrom ? [moves] : [];
        if (!canBuyPass)
            return [];
        if (reviveTimes >= movesFirstFrom)
            return [moves, pass];
        return reviveTimes >= movesFrom ? [pass, moves] : [pass];
    }
}
