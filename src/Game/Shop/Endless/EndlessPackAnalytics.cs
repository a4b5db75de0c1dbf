/*
 * Reports to Firebase when a phase of the endless pack starts and when a step is claimed, both
 * built on the same description of the phase.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The analytics events of the endless pack.</summary>
internal static class EndlessPackAnalytics
{
    public static void PhaseStarted(EndlessPackEvent.EventData phase) => FirebaseSdk.LogEvent("endless_refresh", Describe(phase));

    /// <summary>
    /// Must be called before the record moves on, as ClaimReward does, because rewards_id is read
    /// from the current claim index.
    /// </summary>
    public static void StepClaimed(EndlessPackEvent.EventData phase, bool isPaid) =>
        FirebaseSdk.LogEvent(
            "endless_reward_get",
            new(Describe(phase))
            {
                ["endless_start_time"] = phase.startCount,
                ["rewards_id"] = phase.curClaimIndex,
                ["rewards_type"] = isPaid ? "purchase" : "free",
            }
        );

    private static Dictionary<string, object?> Describe(EndlessPackEvent.EventData phase) =>
        new()
        {
            ["user_level"] = UserDataManager.NextLevelID,
            ["endless_refresh_time"] = phase.openCount,
            ["endless_type"] = phase.rewardId,
        };
}
