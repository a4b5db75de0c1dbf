/*
 * Records analytics events and passes them to the kit, and reads remote configuration from it,
 * through DeviceBridge. Without a kit, events are still recorded and getters return the fallback
 * given here. Only the LogEvent methods catch a KitException; from the other calls it reaches the
 * caller. The load callback waits in a single slot of the stage's instance until the listener
 * reports a result.
 */
namespace Gemvault.Kit;

/// <summary>Analytics and remote configuration. An event that the kit refuses is logged as an error and never stops its caller.</summary>
public sealed class FirebaseSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.firebase.FirebaseSdk";

    private GameSdkBoolParamVoidCallback? mRemoteConfigCallback;

    private static FirebaseSdk Instance => Stage.Current.Get<FirebaseSdk>();

    public static void InitFirebaseSDK() => DeviceBridge.Init(androidClassPath, "init");

    public static void LogEvent(string eventName)
    {
        // Recorded before the call, so the log keeps the event even if the kit refuses it.
        Analytics.Log.Add(new(eventName, []));
        DeviceBridge.Try(() => DeviceBridge.Call(androidClassPath, "logEvent", eventName));
    }

    /// <summary>Logs an analytics event. Parameters that are not exactly a string, int, double or bool are dropped.</summary>
    public static void LogEvent(string eventName, Dictionary<string, object?> parameters)
    {
        List<KeyValuePair<string, object>> supported = new(parameters.Count);
        foreach (var (key, value) in parameters)
            if (PutMethod(value) is not null)
                supported.Add(new(key, value!));
        Analytics.Log.Add(new(eventName, supported));
        // The kit is checked first because the bundle is itself a kit object. It is built inside
        // Try, so a failure there is logged too.
        if (DeviceBridge.Kit is { } kit)
            DeviceBridge.Try(() => DeviceBridge.Call(androidClassPath, "logEvent", eventName, CreateBundle(kit, supported)));
    }

    public static int GetIntRemoteConfig(string key) => DeviceBridge.Get(androidClassPath, "getIntRemoteConfig", 0, key);

    /// <summary>
    /// The fallback's type also sets the result kind asked of the kit: 0.0 asks for a double, while
    /// 0 would ask for an int.
    /// </summary>
    public static double GetDoubleRemoteConfig(string key) => DeviceBridge.Get(androidClassPath, "getDoubleRemoteConfig", 0.0, key);

    public static string GetStringRemoteConfig(string key) => DeviceBridge.Get(androidClassPath, "getStringRemoteConfig", "", key);

    public static bool GetBoolRemoteConfig(string key) => DeviceBridge.Get(androidClassPath, "getBooleanRemoteConfig", false, key);

    public static bool GetRemoteConfigUpdateStatus() => DeviceBridge.Get(androidClassPath, "getRemoteConfigUpdateStatus", false);

    public static string GetUserPseudoId() => DeviceBridge.Get(androidClassPath, "getUserPseudoId", "");

    public static void SetEventAdRevenueImpression(string eventAdRevenueImpression) =>
        DeviceBridge.Call(androidClassPath, "setEventAdRevenueImpression", eventAdRevenueImpression);

    public static void SetConsent() => DeviceBridge.Call(androidClassPath, "setConsent");

    /// <summary>Calls back once, when the remote configuration has next been loaded.</summary>
    public static void SetRemoteConfigUpdateCallback(GameSdkBoolParamVoidCallback? callback)
    {
        // There is one slot, so a later registration replaces a callback that is still waiting.
        Instance.mRemoteConfigCallback = callback;
        GameSDKCallbackListener.OnRemoteConfigLoadedEvent += OnRemoteConfigLoaded;
    }

    private static void OnRemoteConfigLoaded(bool success)
    {
        Instance.mRemoteConfigCallback?.Invoke(success);
        // Emptied after the call, so a handler subscribed twice finds null the second time and the
        // callback isn't repeated.
        Instance.mRemoteConfigCallback = null;
        GameSDKCallbackListener.OnRemoteConfigLoadedEvent -= OnRemoteConfigLoaded;
    }

    /// <summary>
    /// Expects parameters already filtered by LogEvent, so PutMethod can't return null here.
    /// </summary>
    private static object CreateBundle(IDeviceKit kit, List<KeyValuePair<string, object>> parameters)
    {
        object bundle = kit.New("android.os.Bundle", []);
        foreach (var (key, value) in parameters)
            kit.CallOn(bundle, PutMethod(value)!, [key, value], typeof(void));
        return bundle;
    }

    /// <summary>
    /// Serves as both the filter and the choice of Bundle method, so the two can't disagree.
    /// Nothing is converted: 5 gives putInt, but 5L, 5f and null give null and are dropped.
    /// </summary>
    private static string? PutMethod(object? value) =>
        value switch
        {
            string => "putString",
            int => "putInt",
            double => "putDouble",
            bool => "putBoolean",
            _ => null,
        };
}
