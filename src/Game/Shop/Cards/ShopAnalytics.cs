/*
 * Sends the shop's view and click events to Firebase. LogView runs first, when the shop lays out
 * its featured cards, and leaves two card names in the shared level log. LogClick reads them back,
 * so a click reports the cards that were featured at the last view.
 */
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The analytics events of the shop.</summary>
internal static class ShopAnalytics
{
    /// <summary>Logs the featured cards, and keeps the first two for the click events.</summary>
    public static void LogView(List<Bundle> featured)
    {
        // Taken by reference so that both names are written to the shared log itself, where
        // LogClick finds them.
        ref var log = ref UserDataManager.LevelLog;
        log.shop_bundle1_name = NameAt(0);
        log.shop_bundle2_name = NameAt(1);
        FirebaseSdk.LogEvent(
            "screen_shop_view",
            new()
            {
                ["screen_name"] = log.Screen_name,
                ["source_scene"] = log.shop_scene_name,
                ["level"] = Level(UserDataManager.LevelFileID),
                ["bundle1_name"] = log.shop_bundle1_name,
                ["bundle2_name"] = log.shop_bundle2_name,
                ["bundle3_name"] = NameAt(2),
                ["user_type"] = UserDataManager.LogEventUserType(),
            }
        );

        // Fewer cards are no error: with two featured, bundle3_name is "none".
        string NameAt(int index) => featured.ElementAtOrDefault(index)?.logName ?? "none";
    }

    public static void LogClick(string module, int level)
    {
        var log = UserDataManager.LevelLog;
        FirebaseSdk.LogEvent(
            "screen_shop_module_click",
            new()
            {
                ["screen_name"] = log.Screen_name,
                ["source_scene"] = log.shop_scene_name,
                ["level"] = Level(level),
                ["screen_module_name"] = module,
                ["bundle1_name"] = log.shop_bundle1_name,
                ["bundle2_name"] = log.shop_bundle2_name,
                ["user_type"] = UserDataManager.LogEventUserType(),
            }
        );
    }

    /// <summary>
    /// The level is reported only from within a game; elsewhere it is "none", whatever number is
    /// passed.
    /// </summary>
    private static string Level(int level) => UserDataManager.LevelLog.InGame ? $"{level}" : "none";
}
