/*
 * Reports how the player meets the revive popup: seen, clicked, revived or failed. The revive
 * events go through LogRevive, which adds the reward and the common level keys, while the popup
 * events are sent to Firebase directly. Price and reviveTimes are read at the moment of the call,
 * so the popup has to log before it moves on to the next price.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Level;

// The analytics events of reviving.
public sealed partial class RevivePopupDisplayer
{
    /// <summary>
    /// Indexed by the item IDs of the price. An ID outside the list yields null, which
    /// string.Concat drops, so five moves with items 0 and 2 become "5_Rocket_Rainbow".
    /// </summary>
    private static readonly string[] boosterNames = ["_Rocket", "_Bomb", "_Rainbow"];

    /// <summary>The moves and boosters of the current price, as an analytics value.</summary>
    private string Reward => $"{NewMoves}{string.Concat(Price.itemID.Select(item => boosterNames.ElementAtOrDefault(item)))}";

    /// <summary>Logs once each time the moves run out, however often the popup is shown again.</summary>
    private void LogView()
    {
        // The local is a reference, so clearing the flag below changes the stored log and not a
        // copy.
        ref var log = ref UserDataManager.LevelLog;
        if (!log.reviveLogFlag)
            return;
        log.reviveLogFlag = false;
        FirebaseSdk.LogEvent(
            "popup_relive_view",
            new()
            {
                ["relive_times"] = log.level_relive_times,
                ["relive_ad"] = reviveTimes == 0 ? "show" : "none",
                ["relive_coins"] = Price.price,
                ["relive_product1"] = log.purchase1,
                ["relive_product2"] = log.purchase2,
            }
        );
    }

    /// <summary>
    /// Runs on the click itself, before it is known whether the revive goes through. The try flags
    /// record which way was attempted, and a video counts as zero coins.
    /// </summary>
    private void LogReviveClick(bool byAD)
    {
        ref var log = ref UserDataManager.LevelLog;
        if (byAD)
            log.tryADRevive = true;
        else
            log.tryCoinRevive = true;
        int coins = byAD ? 0 : Price.price;
        LogRevive(
            "relive_yes",
            ["level_relive_type", "level_relive_coins", "level_relive_reward", "user_coins"],
            new() { ["level_relive_type"] = byAD ? "AD" : "coin", ["level_relive_coins"] = coins }
        );
        FirebaseSdk.LogEvent(
            "popup_relive_click",
            new()
            {
                ["relive_times"] = log.level_relive_times,
                ["relive_type"] = byAD ? "relive_ad" : "relive_coins",
                ["relive_coins"] = coins,
            }
        );
    }

    /// <summary>
    /// The video is tested first, then the purchase, and coins are what remains. The product ID is
    /// taken from the level log only for a purchase.
    /// </summary>
    private void LogReviveSuccess(bool byAD, bool byPurchase) =>
        LogRevive(
            "relive_success",
            ["level_relive_type", "level_relive_coins", "level_relive_product", "level_relive_reward"],
            new()
            {
                ["level_relive_type"] =
                    byAD ? "AD"
                    : byPurchase ? "purchase"
                    : "coin",
                ["level_relive_coins"] = byAD ? 0 : Price.price,
                ["level_relive_product"] = byPurchase ? UserDataManager.LevelLog.purchaseID : "none",
            }
        );

    /// <summary>Logs only if the player has attempted a revive.</summary>
    private void ReviveFailLog()
    {
        string reason = UserDataManager.LevelLog.Revive_Fail_Reason;
        if (reason.Length > 0)
            LogRevive("relive_fail", ["level_relive_reward", "level_relive_fail_reason"], new() { ["level_relive_fail_reason"] = reason });
    }

    /// <summary>
    /// Writes the reward into the dictionary it is given, so each caller passes a fresh one. The
    /// event's own keys come after the shared ones.
    /// </summary>
    private void LogRevive(string name, string[] keys, Dictionary<string, object?> overrides)
    {
        overrides["level_relive_reward"] = Reward;
        LevelAnalytics.LogForLevelOrRound(
            name,
            [],
            [.. LevelAnalytics.Context, "level_duration", .. LevelAnalytics.Goals, "level_outmoves_times", .. keys],
            overrides
        );
    }
}
