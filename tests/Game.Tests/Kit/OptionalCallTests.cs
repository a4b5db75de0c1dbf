/*
 * Calls the bridge's wrappers directly and checks the exact call that arrives at a recording kit.
 * The kit writes each call down as text and answers getters with 1 in the wanted type, so a test
 * compares plain strings and values. It never sends a message itself; where a request waits for an
 * answer, the test hands the message to the listener. Callbacks write to one shared list, which
 * shows both what was heard and how often.
 */
namespace Gemvault.Kit.Tests;

/// <summary>The operations that the bridge offers although the game needs none of them, and the desktop's kit therefore lacks.</summary>
public sealed class OptionalCallTests
{
    private readonly Driver game = new();
    private readonly RecordingKit kit = new();
    private readonly List<string> heard = [];

    /// <summary>
    /// The expected texts show how arguments are converted. A null list arrives as an empty one,
    /// and sets become kit lists whose strings are objects of their own, so the set of a and b
    /// reads [[a], [b]].
    /// </summary>
    [Fact]
    public void Commands_reach_their_method_with_their_arguments_in_order()
    {
        DeviceBridge.Attach(kit);
        (Action Command, string Call)[] cases =
        [
            (() => BaseSdk.InitBaseSDK(true), "BaseSdk.init(activity, True)"),
            (FirebaseSdk.InitFirebaseSDK, "FirebaseSdk.init(activity)"),
            (FirebaseSdk.SetConsent, "FirebaseSdk.setConsent()"),
            (() => FirebaseSdk.SetEventAdRevenueImpression("ad"), "FirebaseSdk.setEventAdRevenueImpression(ad)"),
            (() => AdSdk.InitAdSDK("a", "b", "c", "d", true, null), "AdSdk.init(activity, a, b, c, d, True, [])"),
            (() => AdSdk.SetRemoveAdMode(true), "AdSdk.setRemoveAdMode(True)"),
            (() => CMPSdk.SetURL("privacy", "terms"), "CMPSdk.setURL(privacy, terms)"),
            (() => PADSdk.CancelAssetDownload("pack"), "PADSdk.cancelAssetDownload(pack)"),
            (() => PADSdk.RemoveAsset("pack"), "PADSdk.removeAsset(pack)"),
            (() => NotificationSdk.CancelAlarmRemind(1), "NotificationSdk.cancelAlarmRemind(1)"),
            (
                () => NotificationSdk.SendCustomAlarmRemind([9, 19], 1, 2, 3, 4, [5], [6], [7], "action", "app"),
                "NotificationSdk.sendCustomAlarmRemind([9, 19], 1, 2, 3, 4, [5], [6], [7], action, app)"
            ),
            (
                () => BillingSdk.SetProductIds(new SortedSet<string> { "a", "b" }, new SortedSet<string> { "c" }, new SortedSet<string>()),
                "BillingSdk.setProductIds([[a], [b]], [[c]], [])"
            ),
            (
                () => AttrSdk.TrackEvent("won", new() { ["level"] = 3, ["hard"] = true }),
                "AttrSdk.trackEvent(won, [level, [3], hard, [True]])"
            ),
        ];
        // The whole list is compared afterwards, so a command that makes two calls, or none, fails
        // as well as one with wrong arguments.
        foreach (var (command, _) in cases)
            command();
        Assert.Equal(cases.Select(entry => entry.Call), kit.Calls);
    }

    /// <summary>
    /// The getters are kept as functions because each is run twice, first without a kit and then
    /// with one.
    /// </summary>
    [Fact]
    public void Getters_give_their_default_without_a_kit_and_its_answer_with_one()
    {
        (Func<object> Getter, string Call, object Default)[] cases =
        [
            (() => AdSdk.IsBannerLoaded(), "AdSdk.isBannerLoaded()", false),
            (() => AdSdk.IsOpenAdLoaded(), "AdSdk.isOpenAdLoaded()", false),
            (() => AdSdk.GetBannerAdHeight(), "AdSdk.getBannerAdHeight()", 0f),
            (() => AdSdk.GetRemoveAdMode(), "AdSdk.getRemoveAdMode()", false),
            (() => BillingSdk.GetDescription("id"), "BillingSdk.getDescription(id)", ""),
            (() => BillingSdk.GetSubscribeExpiresTimeInMillis("id"), "BillingSdk.getSubscribeExpiresTimeInMillis(id)", 0L),
            (() => BillingSdk.IsReady(), "BillingSdk.isReady()", false),
            (() => FirebaseSdk.GetDoubleRemoteConfig("key"), "FirebaseSdk.getDoubleRemoteConfig(key)", 0.0),
            (() => FirebaseSdk.GetStringRemoteConfig("key"), "FirebaseSdk.getStringRemoteConfig(key)", ""),
            (() => FirebaseSdk.GetBoolRemoteConfig("key"), "FirebaseSdk.getBooleanRemoteConfig(key)", false),
            (() => FirebaseSdk.GetRemoteConfigUpdateStatus(), "FirebaseSdk.getRemoteConfigUpdateStatus()", false),
            (() => RemoteDataSdk.GetIntValue("key"), "RemoteDataSdk.getIntValue(key)", 0),
            (() => RemoteDataSdk.GetLongValue("key"), "RemoteDataSdk.getLongValue(key)", 0L),
            (() => RemoteDataSdk.GetDoubleValue("key"), "RemoteDataSdk.getDoubleValue(key)", 0.0),
            (() => RemoteDataSdk.GetStringValue("key"), "RemoteDataSdk.getStringValue(key)", ""),
            (() => RemoteDataSdk.GetBoolValue("key"), "RemoteDataSdk.getBooleanValue(key)", false),
            (() => RemoteDataSdk.GetProperty("key"), "RemoteDataSdk.getProperty(key)", ""),
            (() => RemoteDataSdk.GetMetaData("key"), "RemoteDataSdk.getMetaData(key)", ""),
            (() => RemoteDataSdk.GetOpenId(2), "RemoteDataSdk.getOpenId(2)", ""),
        ];
        // This must come before Attach, as the defaults can be seen only while no kit answers.
        Assert.Equal(cases.Select(entry => entry.Default), cases.Select(entry => entry.Getter()));
        DeviceBridge.Attach(kit);
        foreach (var (getter, call, fallback) in cases)
        {
            // The type of the default selects the type of the answer: 0L gives the long 1, false
            // gives true and an empty text gives "1". Each differs from its default, so a getter
            // that ignored the kit would be noticed. The suffixes of the literals therefore
            // matter.
            Assert.Equal(RecordingKit.One(fallback.GetType()), getter());
            Assert.Equal(call, kit.Calls[^1]);
        }
    }

    /// <summary>
    /// Each case gives the request, the call it must make, the message that answers it and what the
    /// callback should hear. "True|0" leads to the success callback, and "False|4" to the failure
    /// callback with code 4.
    /// </summary>
    [Fact]
    public void A_request_hears_only_the_first_of_two_answers()
    {
        DeviceBridge.Attach(kit);
        (Action Request, string Call, string Message, string Text, string Heard)[] cases =
        [
            (() => AdSdk.ShowOpenAd(Done), "showOpenAd()", "OnOpenAdClosed", "", "done"),
            (() => BillingSdk.QuerySubsProductDetails(Done, Failed), "querySubsProductDetails()", "OnQueryProductDetailsFailed", "2", "2"),
            (
                () => BillingSdk.RestoreSubsPurchase(null, (_, code) => Failed(code)),
                "querySubsStates()",
                "OnHandleRestoreFailed",
                "|6",
                "6"
            ),
            (() => RemoteDataSdk.GetUserDataByUid(Done, Failed, "me"), "getUserDataByUid(me)", "OnGetUserData", "True|0", "done"),
            (() => RemoteDataSdk.GetUserDataByOpenId(Done, Failed, 1, "me"), "getUserDataByOpenId(1, me)", "OnGetUserData", "False|4", "4"),
            (() => RemoteDataSdk.DeleteUserData(Done, Failed, "me"), "deleteUserData(me)", "OnDeleteUserData", "True|0", "done"),
            (() => RemoteDataSdk.GetRankData(null, Failed, 1, 50, true), "getRankData(1, 50, True)", "OnGetRankData", "False|5", "5"),
            (
                () => RemoteDataSdk.GetRankData(null, Failed, 1, 50, "cups", true, 2, false),
                "getRankData(1, 50, cups, True, 2, False)",
                "OnGetRankData",
                "False|7",
                "7"
            ),
        ];
        foreach (var (request, call, message, text, _) in cases)
        {
            request();
            // The class name is left out of the cases; the leading dot makes sure that the whole
            // method name is compared and not just its end.
            Assert.EndsWith($".{call}", kit.Calls[^1]);
            // The second, identical message must find no callback. If one stayed registered, the
            // shared list would hold an extra entry and no longer match.
            ReceiveTwice(message, text);
        }
        Assert.Equal(cases.Select(entry => entry.Heard), heard);
    }

    /// <summary>
    /// The two callbacks live differently: the one for revenue stays registered, so two messages
    /// give two entries, while the one for the configuration is dropped after its first answer.
    /// </summary>
    [Fact]
    public void Revenue_is_reported_every_time_and_the_remote_configuration_once()
    {
        AdSdk.SetAdPaidCallback((value, currency, _, _) => heard.Add($"{value} {currency}"));
        FirebaseSdk.SetRemoteConfigUpdateCallback(success => heard.Add($"{success}"));
        ReceiveTwice("OnAdPaid", "2|USD|banner|network");
        ReceiveTwice("OnRemoteConfigLoaded", "true");
        Assert.Equal(["2 USD", "2 USD", "True"], heard);
    }

    [Fact]
    public void An_attribution_event_with_an_unsupported_value_is_logged_and_not_sent()
    {
        DeviceBridge.Attach(kit);
        // One unsupported value holds back the whole event, unlike FirebaseSdk.LogEvent, which
        // leaves out the single parameter and sends the rest.
        AttrSdk.TrackEvent("won", new() { ["coins"] = 7L });
        Assert.Empty(kit.Calls);
        Assert.Contains("Error: Unsupported type: System.Int64", Assert.Single(game.Errors));
    }

    /// <summary>
    /// Messages go straight to the listener, without the kit's outbox, so they are handled before
    /// the call returns.
    /// </summary>
    private static void ReceiveTwice(string message, string text)
    {
        GameSDKCallbackListener.Instance.Receive(message, text);
        GameSDKCallbackListener.Instance.Receive(message, text);
    }

    private void Done() => heard.Add("done");

    /// <summary>
    /// The code is stored as bare text, so a failure can be told from the "done" of a success.
    /// </summary>
    private void Failed(int code) => heard.Add($"{code}");

    /// <summary>Accepts every call and writes it down. Its objects are lists of what was put into them.</summary>
    private sealed class RecordingKit : IDeviceKit
    {
        /// <summary>
        /// Just Call adds to this list; creating an object or filling it leaves no entry, which
        /// keeps one line for each command.
        /// </summary>
        public List<string> Calls { get; } = [];
        public Queue<KitMessage> Outbox { get; } = new();
        public bool IsInFront => false;

        /// <summary>What every getter answers: the number 1 as a value of its result kind.</summary>
        public static object One(Type kind) => Convert.ChangeType(1, kind);

        /// <summary>
        /// The same word is given for any field, so a wrapper that passes the current activity
        /// shows "activity" as its argument.
        /// </summary>
        public object GetStatic(string className, string field) => "activity";

        public object? Call(string className, string method, object[] args, Type resultKind)
        {
            // The part after the last dot is kept, so "x.y.AdSdk" is written as "AdSdk" and the
            // expected texts need no package.
            Calls.Add($"{className.Split('.')[^1]}.{method}({Join(args)})");
            // Void is handled first because 1 cannot be converted to it.
            return resultKind == typeof(void) ? null : One(resultKind);
        }

        /// <summary>
        /// A new object starts as a list of its constructor's arguments: a boxed 3 becomes [3].
        /// </summary>
        public object New(string className, object[] args) => args.ToList();

        /// <summary>
        /// Whatever the method is called, its arguments are appended. Putting level with a boxed 3
        /// into an empty map gives [level, [3]], which is how the keys and values of an event come
        /// to stand side by side. The target must have come from New, or the cast throws.
        /// </summary>
        public object? CallOn(object target, string method, object[] args, Type resultKind)
        {
            ((List<object>)target).AddRange(args);
            return null;
        }

        /// <summary>
        /// Nested lists and arrays are written in brackets by recursion. A string is no IList, so
        /// it is written as it is and not split into characters.
        /// </summary>
        private static string Join(System.Collections.IList values) =>
            string.Join(", ", values.Cast<object>().Select(value => value is System.Collections.IList list ? $"[{Join(list)}]" : value));
    }
}
