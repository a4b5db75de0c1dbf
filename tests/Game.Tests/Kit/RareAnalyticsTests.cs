/*
 * Brings about analytics events one at a time and checks that each is logged once, with its
 * parameter names in order. A table links the event's name to a method that plays the game up to
 * it, and the theory runs every entry on a fresh driver. The causes share helpers for running out
 * of moves and for opening the store. Those that need a Champions season set it up before the
 * level starts.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Samples = Gemvault.Testing.Samples;

namespace Gemvault.Kit.Tests;

/// <summary>The analytics events that ordinary play seldom or never logs, with the names of their parameters.</summary>
public class RareAnalyticsTests
{
    /// <summary>
    /// The names are separated by single spaces and stand in the order in which they are logged;
    /// the test compares the joined text, so moving one breaks it.
    /// </summary>
    private const string Round =
        "JC_round JC_round_level JC_season_id start_type level_booster level_booster_ad level_start_bagoftricks level_fail_times "
        + "level_extra_weights";
    private const string Goals = "level_duration level_goal1_remain level_goal2_remain level_goal3_remain level_goal4_remain";
    /// <summary>
    /// Revival events add their own names after this common beginning, while the failed round has
    /// its own ending and takes just Round and Goals.
    /// </summary>
    private const string Revive = $"{Round} {Goals} level_outmoves_times";
    private const string Effects =
        "level_props_use level_powerups_counts level_strategy1_effect_counts level_strategy21_effect_counts level_strategy22_effect_counts";

    /// <summary>
    /// One cause may serve several events, as the revived round does for both the yes and the
    /// success. Each still gets its own run, so an entry can be added without regard to the others.
    /// </summary>
    private static readonly Dictionary<string, (Action<Driver> Cause, string Parameters)> cases = new()
    {
        ["ad_fullscreen_impression"] = (WinWithInterstitial, "ad_gamescene"),
        ["ad_video_failure"] = (CancelVideo, "ad_gamescene ad_itemname"),
        ["popup_relive_coinsbar_click"] = (ClickCoinsOfRevive, "relive_times"),
        ["purchase_consume_fail"] = (ConsumeWhatIsNotOwned, "product_id price_USD fail_code"),
        ["purchase_fail"] = (FailPurchase, "product_id price_USD total_amount_USD fail_code"),
        ["JC_round_relive_yes"] = (ReviveRound, $"{Revive} level_relive_type level_relive_coins level_relive_reward user_coins"),
        ["JC_round_relive_success"] = (
            ReviveRound,
            $"{Revive} level_relive_type level_relive_coins level_relive_product level_relive_reward"
        ),
        ["JC_round_relive_fail"] = (LoseRoundForLackOfCoins, $"{Revive} level_relive_reward level_relive_fail_reason"),
        ["JC_round_end_fail"] = (LoseRoundForLackOfCoins, $"{Round} {Goals} level_relive_times {Effects} level_extra_weights_add"),
        ["BP_season_completed"] = (
            FillPassBank,
            "user_level bp_season_id bp_start_days bp_remain_days user_complete_levels bp_type user_type"
        ),
    };

    /// <summary>
    /// The theory receives the name alone and looks up the cause itself, so a new entry in the
    /// table becomes a test without further work.
    /// </summary>
    public static TheoryData<string> Names => [.. cases.Keys];

    [Theory, MemberData(nameof(Names))]
    public void The_event_is_logged_once_with_its_parameters(string name)
    {
        var game = new Driver();
        cases[name].Cause(game);
        // Single fails when the event is missing and also when it is logged twice.
        var logged = Assert.Single(Analytics.Log.Events, entry => entry.Name == name);
        Assert.Equal(cases[name].Parameters, string.Join(' ', logged.Parameters.Select(parameter => parameter.Key)));
        Assert.Empty(game.Errors);
    }

    private static void WinWithInterstitial(Driver game)
    {
        var player = LevelPlayer.Enter(game, 2);
        var kit = game.AttachKit();
        // The advertisement must be loaded and the interval shortened before the win, because the
        // impression is expected on the way to the success popup.
        kit.Answers["isFullAdLoaded"] = true;
        kit.LoadAds();
        GameSDK_Utils.FullAdShowInterval = 1;
        player.Win(movesLeft: 0);
        game.WaitFor(PopupManager.SuccessPopup);
    }

    private static void CancelVideo(Driver game)
    {
        RunOut(game);
        var kit = game.AttachKit();
        kit.LoadAds();
        game.Tap("Free");
        // The video is closed without a reward, which is what the failure event reports.
        kit.Cancel();
    }

    private static void ClickCoinsOfRevive(Driver game)
    {
        RunOut(game);
        // The button is found by its position, so the coins bar must remain the first SimpleButton
        // among the popup's direct children.
        game.Tap(game.Find("RevivePopup")!.Children.OfType<SimpleButton>().First());
        game.WaitFor("ShopPopup");
    }

    private static void ConsumeWhatIsNotOwned(Driver game)
    {
        var kit = OpenStore(game);
        // Nothing was bought in this fresh store, so the consumption fails. No callback is needed,
        // since the result is read from the analytics log.
        BillingSdk.Consume("gemvault.coins_5000", null, null);
        kit.Settle();
    }

    /// <summary>
    /// The failure is sent as a message with product and code, without a purchase having been
    /// started.
    /// </summary>
    private static void FailPurchase(Driver game) => OpenStore(game).Send("OnHandlePurchaseFailed", "gemvault.coins_5000|6");

    private static void ReviveRound(Driver game)
    {
        Samples.Champions.Season(game);
        RunOut(game);
        game.Tap("RevivePopup_Keep_Button");
    }

    private static void LoseRoundForLackOfCoins(Driver game)
    {
        Samples.Champions.Season(game);
        RunOut(game);
        // The coins are taken away once the level is lost, so the attempt to go on leads to the
        // shop instead of a revival.
        UserDataManager.Instance.userData.coins = 0;
        game.Tap("RevivePopup_Keep_Button");
        game.WaitFor("ShopPopup");
        // Back closes the shop, shows what is at stake, and gives up.
        for (int press = 0; press < 5 && game.Find("RetryPopup") is null; press++)
        {
            game.Seconds(1);
            game.Press(Key.Back);
            game.Seconds(1);
        }
    }

    private static void FillPassBank(Driver game)
    {
        Samples.Pass.Bank(game);
        game.Await(PopupManager.BackToHome());
        // The keys are added before the track is shown, and the five seconds give the page time to
        // count them and log the event.
        BattlePassDataMgr.Instance.eventData.totalKeyCount += 30;
        PopupManager.Show(BattlePassPages.Track);
        game.Seconds(5);
    }

    /// <summary>
    /// The kit settles before the player is checked, so the prices are there when the player is
    /// loaded.
    /// </summary>
    private static TestKit OpenStore(Driver game)
    {
        var kit = game.AttachKit();
        kit.Settle();
        UserDataManager.Instance.InitCheck(false);
        return kit;
    }

    private static void RunOut(Driver game)
    {
        LevelPlayer.Enter(game, 2).RunOut();
        // An open popup is not enough: the tap that follows counts only once buttons accept
        // clicks.
        game.Until(() => game.Find("RevivePopup") is not null && ButtonBase.CanClick());
        game.Seconds(0.5f);
    }
}
