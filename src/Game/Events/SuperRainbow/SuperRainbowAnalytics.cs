/*
 * Logs the unlocking, switching on and loss of the super rainbow to Firebase, each with the user
 * type and next level as they stand at the call.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The analytics events of the super rainbow.</summary>
internal static class SuperRainbowAnalytics
{
    public static void Unlocked() => Log("SR_unlock");

    public static void SwitchedOn() => Log("SR_effective");

    public static void Lost() => Log("SR_ineffective");

    private static void Log(string name) =>
        FirebaseSdk.LogEvent(
            name,
            new() { ["user_type"] = UserDataManager.LogEventUserType(), ["user_level"] = UserDataManager.NextLevelID }
        );
}
