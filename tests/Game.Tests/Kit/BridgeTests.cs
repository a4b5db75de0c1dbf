/*
 * Checks the layer between the game and the device kit in both directions. Outgoing calls are
 * recorded by a test kit, which answers when it is settled or when a test sends a callback by
 * name. A request keeps its callbacks until an answer arrives, and the tests trace which of them
 * hears it. Other cases cover play without a kit, calls that fail, and what reaches the log.
 */
using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Kit.Tests;

/// <summary>The calls that go out to the kit, and the requests that wait for its answers.</summary>
public class BridgeTests
{
    private readonly Driver game = new();

    [Fact]
    public void The_modules_start_once_and_in_order()
    {
        // The kit is attached before Boot.Start, so its record begins with the first call of the
        // start.
        var kit = new TestKit(game);
        DeviceBridge.Attach(kit);
        Boot.Start(game.Stage);
        // A second start must not add any call; the comparison covers the whole record, not just
        // its beginning.
        GameSDKConfig.Instance.Start();
        Assert.Equal(
            [
                "BaseSdk.init",
                "PADSdk.init",
                "AttrSdk.initialize",
                "AdSdk.init",
                "CMPSdk.init",
                "RemoteDataSdk.init",
                "RemoteDataSdk.setRemoteAppSecret",
                "BillingSdk.init",
                "BillingSdk.queryInappProductDetails",
                "NotificationSdk.init",
                "NotificationSdk.sendAlarmRemind",
            ],
            kit.Calls.Select(call => call.Name)
        );
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false, "hush-release")]
    [InlineData(true, "hush-debug")]
    public void The_secret_of_the_mode_reaches_the_kit_and_never_the_log(bool isDebug, string secret)
    {
        // The configuration has to be in place before the kit is attached, as the start reads the
        // secret for the mode from it. Logging is on, or the check of the log would prove little.
        Configs.Set(
            new GameSDKConfig
            {
                debugMode = isDebug,
                logMode = true,
                appSecret = "hush-release",
                appSecret_debug = "hush-debug",
            }
        );
        var kit = game.AttachKit();
        kit.Settle();
        Assert.Equal([secret], kit.Calls.Single(call => call.Name == "RemoteDataSdk.setRemoteAppSecret").Args);
        // This call fails with the secret among its arguments, which must not carry it into the
        // log either.
        Assert.False(DeviceBridge.Try(() => AdSdk.SetAmazonAdId(secret, "", "", "")));
        // Both secrets share the searched prefix, so one search finds either.
        Assert.DoesNotContain(game.Stage.Log.Lines, line => line.Text.Contains("hush"));
    }

    [Fact]
    public void Without_a_kit_advertisements_and_purchases_succeed_at_once_and_the_rest_is_never_answered()
    {
        List<string> answers = [];
        AdSdk.InitAds(() => answers.Add("inited"));
        AdSdk.ShowRewardAd(() => answers.Add("viewed"), null);
        AdSdk.ShowFullAd(code => answers.Add($"closed {code}"));
        BillingSdk.StartBilling(EProductKey.Coins_1000, (id, order) => answers.Add($"{id}|{order}"), null);
        BillingSdk.StartBilling(EProductKey.None, (_, _) => answers.Add("bought nothing"), (_, _) => answers.Add("failed"));
        CMPSdk.StartCMP((_, _) => answers.Add("consent"));
        RemoteDataSdk.GetEventStatus(answers.Add, _ => answers.Add("no seasons"));
        PADSdk.GetAssetPath("pack", 1, (_, path) => answers.Add(path), answers.Add);
        // Gives late answers a chance to arrive. The requests for consent, seasons and asset paths
        // have to stay silent, while an advertisement counts as viewed and the product None fails.
        game.Seconds(1);
        Assert.Equal(["inited", "viewed", "closed 0", "gemvault.coins_1000|", "failed"], answers);
        Assert.Equal(
            (false, -1, 0),
            (AdSdk.IsRewardAdLoaded(), CMPSdk.GetAdLevels(), FirebaseSdk.GetIntRemoteConfig("CV_LimitTimes_Daily"))
        );
    }

    [Fact]
    public void The_first_answer_goes_to_the_latest_request_and_the_second_only_to_direct_subscribers()
    {
        var kit = game.AttachKit();
        List<string> heard = [];
        GameSDKCallbackListener.OnGetEventStatusSuccessEvent += _ => heard.Add("direct");
        RemoteDataSdk.GetEventStatus(_ => heard.Add("first"), null);
        // Replaces the callback of the first request, which is then never heard.
        RemoteDataSdk.GetEventStatus(_ => heard.Add("second"), null);
        Assert.Empty(heard);
        kit.Settle();
        // The kit answers both requests. The first answer reaches the subscriber and then the
        // pending request, which it uses up, so the second finds the subscriber alone.
        Assert.Equal(["direct", "second", "direct"], heard);
    }

    [Fact]
    public void A_failed_call_reaches_the_caller_and_leaves_the_request_pending()
    {
        var kit = game.AttachKit();
        kit.Fails = name => name == "AdSdk.loadOpenAd";
        List<int> codes = [];
        Assert.Throws<KitException>(() => AdSdk.LoadOpenAd(() => codes.Add(0), codes.Add));
        // The request outlives the exception, so this answer still reaches it with its text turned
        // into the number 3. That ends the request, and the later success adds no 0.
        kit.Send("OnOpenAdLoadFailed", "3");
        kit.Send("OnOpenAdLoaded");
        Assert.Equal([3], codes);
    }

    [Fact]
    public void A_changed_resolution_asks_the_window_for_that_size()
    {
        GameSDKCallbackListener.Instance.OnResolutionChanged("1080,1920");
        Assert.Equal((1080, 1920), game.Stage.Platform.Device.RequestedWindowSize);
    }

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
                ["share"] = 0.5f,
                ["price"] = 1.5,
                ["won"] = true,
            }
        );
        // The long, the null and the float are left out; int, string, double and bool remain in
        // the order in which they were added.
        Assert.Equal("level_end(level: 3, screen: game, price: 1.5, won: True)", game.Stage.Log.Lines.Last().Text);
    }
}
