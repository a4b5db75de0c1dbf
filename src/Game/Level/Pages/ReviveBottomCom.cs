using Gemvault.Events;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Level;

/// <summary>The offers below the revive popup.</summary>
public sealed class ReviveBottomCom : OfferRow
{
    private const int ManyLevels = 100;

    /// <summary>Shows what fits the player, or hides when there is nothing. The call runs after a purchase.</summary>
    public void ShowMe(int reviveTimes, Action<EProductKey> buySuccessAction) => Offer(GetShowProduceKeys(reviveTimes), buySuccessAction);

    /// <summary>What is offered, in its order: it depends on what the player has bought, how far he is, and how often he has gone on in this level.</summary>
    public static EProductKey[] GetShowProduceKeys(int reviveTimes)
    {
        const EProductKey pass = EProductKey.TravelPass,
            moves = EProductKey.AddFiveStepBundle,
            starter = EProductKey.StarterBundle;
        var season = BattlePassDataMgr.Instance;
        bool hasPass = season.IsAdvanced,
            canBuyPass = !hasPass && season.activityState == EBattlePassActivityState.InActivity;
        int level = UserDataManager.NextLevelID;

        if (!UserDataManager.IsPurchasedAny)
            return reviveTimes >= 2 && season.activityState != EBattlePassActivityState.Locked ? [pass, starter] : [starter];
        if (level <= ManyLevels)
        {
            bool hasNoPass = hasPass || season.activityState == EBattlePassActivityState.Locked;
            return hasNoPass
                ? reviveTimes >= 2
                    ? [moves]
                    : []
                : UntilSecond();
        }
        return (UserDataManager.TotalAmount / level) switch
        {
            < 0.02 => hasPass ? [moves]
            : !canBuyPass ? []
            : reviveTimes == 0 ? [pass, moves]
            : [moves, pass],
            < 0.1 => hasPass
                ? reviveTimes >= 1
                    ? [moves]
                    : []
                : reviveTimes == 1 && canBuyPass
                    ? [pass, moves]
                    : UntilSecond(),
            _ => hasPass
                ? reviveTimes >= 2
                    ? [moves]
                    : []
                : UntilSecond(),
        };

        EProductKey[] UntilSecond() =>
            !canBuyPass ? []
            : reviveTimes >= 2 ? [moves, pass]
            : [pass];
    }
}
