/*
 * Checks rules that lie between the game and its kit: which analytics parameters are sent, what
 * the catalogue must hold, when a full-screen advertisement may come and when the device may
 * vibrate. The tests change the player's data directly and move time on with the driver, since the
 * pauses are measured in game time.
 */
using Gemvault.Player;

namespace Gemvault.Kit.Tests;

public class KitTests
{
    private readonly Driver game = new();

    [Fact]
    public void Analytics_parameters_keep_their_order_and_unsupported_types_are_dropped()
    {
        game.AttachKit();
        FirebaseSdk.LogEvent(
            "level_end",
            new()
            {
                ["level"] = 3,
                ["screen"] = "game",
                ["coins"] = 7L,
                ["popup"] = null,
                ["price"] = 1.5,
                ["won"] = true,
            }
        );

        // The long value 7L and the null are left out, while the int, string, double and bool stay
        // in the order of insertion. The analytics log and the stage's log must show the same
        // text.
        const string sent = "level_end(level: 3, screen: game, price: 1.5, won: True)";
        Assert.Equal((sent, sent), ($"{Analytics.Log.Last("level_end")}", game.Stage.Log.Lines.Last().Text));
    }

    [Fact]
    public void Everything_that_can_be_bought_is_in_the_catalogue_with_a_name()
    {
        // None is skipped because it stands for no product; asking for it still gives an object,
        // whose id is empty.
        foreach (var key in Enum.GetValues<EProductKey>().Where(key => key != EProductKey.None))
        {
            var product = GameSDKConfig.Instance.GetProductInfoByKey(key);
            Assert.True(product.price > 0 && product.rewards.Length > 0 && game.Stage.Texts.Has(product.nameLocalKey), $"{key}: {product}");
        }
        Assert.Equal("", GameSDKConfig.Instance.GetProductInfoByKey(EProductKey.None).id);
    }

    [Fact]
    public void Full_screen_advertisements_keep_a_pause_and_spare_beginners_and_buyers()
    {
        var player = UserDataManager.Instance.userData;
        game.Step();
        Assert.False(GameSDK_Utils.CanShowFullAd(true));
        player.nextLevel = 2;
        // A yes starts the pause by itself: after the first one, 59 seconds are too few and 61 are
        // enough.
        foreach (var (wait, comes) in new[] { (0, true), (59, false), (2, true) })
        {
            game.Seconds(wait);
            Assert.Equal(comes, GameSDK_Utils.CanShowFullAd(true));
        }
        // Again 61 seconds pass since the last yes, but the rewarded video asked for after 59 of
        // them starts the pause anew, so the answer is no.
        game.Seconds(59);
        GameSDK_Utils.ShowRewardAd_Safe(null, null);
        game.Seconds(2);
        Assert.False(GameSDK_Utils.CanShowFullAd(true));
        player.billingLog.bIsAlreadyPurchased = true;
        Assert.False(GameSDK_Utils.CanShowFullAd(false));
    }

    [Fact]
    public void Nothing_vibrates_for_a_player_who_does_not_want_it()
    {
        foreach (bool isWanted in new[] { true, false })
        {
            UserDataManager.SetVibration(isWanted);
            // The wait keeps the tick of the previous pass from suppressing this one.
            game.Seconds(0.1f);
            // Without this the long vibration of the first pass would still be running in the
            // second and look like a fault.
            Vibration.Cancel();
            int before = game.Vibrator.Ticks;
            Vibration.SimpleVibrate(false);
            Vibration.SimpleLongVibrate(false, hf: false);
            Assert.Equal((isWanted, isWanted), (game.Vibrator.Ticks > before, game.Vibrator.IsRunning));
        }
    }
}
