/*
 * Reports what happens in the refill popup. Lives gained and coins spent go through the manager of
 * the current scene, while views and clicks go straight to FirebaseSdk. The events read Life and
 * MissingLives at the moment of the call, so they have to be logged before the refill changes
 * them.
 */
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Home;

// The refill popup's analytics events. The long parameters are part of the events' definitions, though FirebaseSdk drops them.
public sealed partial class BuyLifePopupDisplayer
{
    /// <summary>
    /// On the home screen the event also tells where the popup was opened from: "play" if the
    /// logged popup name is "popup_level", otherwise "home".
    /// </summary>
    private static void LogLivesGet(string source, int lives)
    {
        if (UserDataManager.LevelLog.InGame)
            MainGameUIManager.LogLivesGet(source, lives);
        else
            HomeSceneUIManager.LogLivesGet(source, lives, UserDataManager.LevelLog.popup_name == "popup_level" ? "play" : "home");
    }

    /// <summary>
    /// The price is the same for any number of lives: one missing life costs 900, and so do three.
    /// </summary>
    private static void LogCoinUse(int lives)
    {
        if (UserDataManager.LevelLog.InGame)
            MainGameUIManager.LogCoinUse("refill", "refill", lives, Price);
        else
            HomeSceneUIManager.LogCoinUse("refill", "refill", lives, Price);
    }

    // The counts of this event and the next are 64-bit integers, which FirebaseSdk leaves out.
    private void LogView() =>
        FirebaseSdk.LogEvent(
            "popup_lives_view",
            new()
            {
                ["source_scene"] = UserDataManager.LevelLog.buy_lifes_scene,
                ["lives_num"] = (long)UserDataManager.Life,
                ["lives_free"] = iscanBuyFree ? "yes" : "no",
                ["lives_product1"] = UserDataManager.LevelLog.purchase1,
                ["lives_product2"] = UserDataManager.LevelLog.purchase2,
            }
        );

    /// <summary>
    /// Buy_life calls this before it checks the coins, so a click that ends in the shop is counted
    /// too.
    /// </summary>
    private static void LogClickBuy(string type) =>
        FirebaseSdk.LogEvent(
            "popup_lives_click",
            new()
            {
                ["source_scene"] = UserDataManager.LevelLog.buy_lifes_scene,
                ["lives_num"] = (long)UserDataManager.Life,
                ["lives_type"] = type,
                ["lives_get_num"] = (long)MissingLives,
                ["lives_product"] = "none",
            }
        );
}
