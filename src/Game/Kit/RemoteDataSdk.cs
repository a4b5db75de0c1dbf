/*
 * Sends requests to the phone kit's remote data class and reads values back from it. A request
 * first stores its callbacks and subscribes its handlers, mostly through the Prepare methods, and
 * then calls the kit; the handlers deliver the answer. The getters need no callback and return
 * their value directly, each passing the bridge a neutral value of its result type, such as 0 or
 * an empty string. Posting also builds a Java map, for which it needs the kit itself and not just
 * the bridge.
 */
namespace Gemvault.Kit;

/// <summary>The client of the service that stores rankings and announces seasons. Without a kit no request is answered.</summary>
public sealed partial class RemoteDataSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.data.remote.RemoteDataSdk";

    private static RemoteDataSdk Instance => Stage.Current.Get<RemoteDataSdk>();

    public static void InitRemoteDataSdk(string url, string appId) => DeviceBridge.Init(androidClassPath, "init", url, appId);

    public static void SetRemoteAppSecret(string appSecret) => DeviceBridge.Call(androidClassPath, "setRemoteAppSecret", appSecret);

    /// <summary>Posts the player's record. A failed post calls nothing back.</summary>
    public static void PostUserData(
        GameSdkNoneParamVoidCallback? callback,
        string uid,
        string data,
        string properties,
        string name,
        string avatar,
        Dictionary<string, string> rankparams
    )
    {
        Instance.mPostUserDataCallback = callback;
        GameSDKCallbackListener.OnPostUserDataEvent += OnPostUserData;
        // The map below can only be made by a kit, so without one the method stops here and the
        // callback stays stored.
        if (DeviceBridge.Kit is not { } kit)
            return;
        // Java's TreeMap keeps its entries in key order, so the order of rankparams does not
        // matter.
        object map = kit.New("java.util.TreeMap", []);
        // Java's put returns the key's previous value, so the call names an object result and
        // ignores it. An empty dictionary gives an empty map; a null one throws here.
        foreach (var (key, value) in rankparams)
            kit.CallOn(map, "put", [key, value], typeof(object));
        // Null or empty data and properties travel as {}, while uid, name and avatar go as they
        // are.
        DeviceBridge.Call(androidClassPath, "postUserData", uid, OrEmptyObject(data), OrEmptyObject(properties), name, avatar, map);
    }

    /// <summary>Asks for a leaderboard page, which arrives as JSON.</summary>
    public static void GetRankData(
        GameSdkStringParamVoidCallback? callback,
        GameSdkIntParamVoidCallback? failedcallback,
        int page,
        int pageSize,
        string leaderboardCode,
        bool isLocal
    )
    {
        // Has to come before the call, or a quick answer would find no handler.
        PrepareRankDataCallbacks(callback, failedcallback);
        DeviceBridge.Call(androidClassPath, "getRankData", page, pageSize, leaderboardCode, isLocal);
    }

    /// <summary>
    /// The GetRankData overloads share one pair of callbacks, so those of the latest request are
    /// the ones kept. This one leaves out the leaderboard code, and the kit gets three arguments.
    /// </summary>
    public static void GetRankData(
        GameSdkStringParamVoidCallback? callback,
        GameSdkIntParamVoidCallback? failedcallback,
        int page,
        int pageSize,
        bool isLocal
    )
    {
        PrepareRankDataCallbacks(callback, failedcallback);
        DeviceBridge.Call(androidClassPath, "getRankData", page, pageSize, isLocal);
    }

    public static void GetRankData(
        GameSdkStringParamVoidCallback? callback,
        GameSdkIntParamVoidCallback? failedcallback,
        int page,
        int pageSize,
        string leaderboardCode,
        bool isLocal,
        int leaderboardType,
        bool includeGroupInfo
    )
    {
        PrepareRankDataCallbacks(callback, failedcallback);
        DeviceBridge.Call(androidClassPath, "getRankData", page, pageSize, leaderboardCode, isLocal, leaderboardType, includeGroupInfo);
    }

    /// <summary>Asks for the list of announced seasons, which arrives as JSON.</summary>
    public static void GetEventStatus(GameSdkStringParamVoidCallback? callback, GameSdkIntParamVoidCallback? failedcallback)
    {
        PrepareEventStatusCallbacks(callback, failedcallback);
        DeviceBridge.Call(androidClassPath, "getEventStatus");
    }

    /// <summary>
    /// Shares its callbacks with GetUserDataByOpenId, so a request by one replaces the pending
    /// callbacks of the other.
    /// </summary>
    public static void GetUserDataByUid(GameSdkNoneParamVoidCallback? callback, GameSdkIntParamVoidCallback? failedCallback, string uid)
    {
        PrepareUserDataCallbacks(callback, failedCallback);
        DeviceBridge.Call(androidClassPath, "getUserDataByUid", uid);
    }

    public static void GetUserDataByOpenId(
        GameSdkNoneParamVoidCallback? callback,
        GameSdkIntParamVoidCallback? failedCallback,
        int loginType,
        string openId
    )
    {
        PrepareUserDataCallbacks(callback, failedCallback);
        DeviceBridge.Call(androidClassPath, "getUserDataByOpenId", loginType, openId);
    }

    public static void DeleteUserData(GameSdkNoneParamVoidCallback? callback, GameSdkIntParamVoidCallback? failedcallback, string uid)
    {
        PrepareDeleteCallbacks(callback, failedcallback);
        DeviceBridge.Call(androidClassPath, "deleteUserData", uid);
    }

    public static string GetUid() => DeviceBridge.Get(androidClassPath, "getUid", "");

    public static int GetIntValue(string key) => DeviceBridge.Get(androidClassPath, "getIntValue", 0, key);

    /// <summary>
    /// The neutral value is a long, 0L, to match the result. Exact types matter: DesktopKit refuses
    /// an int where a long is asked for.
    /// </summary>
    public static long GetLongValue(string key) => DeviceBridge.Get(androidClassPath, "getLongValue", 0L, key);

    public static double GetDoubleValue(string key) => DeviceBridge.Get(androidClassPath, "getDoubleValue", 0.0, key);

    public static string GetStringValue(string key) => DeviceBridge.Get(androidClassPath, "getStringValue", "", key);

    /// <summary>
    /// The kit's method is called getBooleanValue, so the string differs from the name here.
    /// </summary>
    public static bool GetBoolValue(string key) => DeviceBridge.Get(androidClassPath, "getBooleanValue", false, key);

    public static string GetProperty(string key) => DeviceBridge.Get(androidClassPath, "getProperty", "", key);

    public static string GetMetaData(string key) => DeviceBridge.Get(androidClassPath, "getMetaData", "", key);

    public static string GetOpenId(int loginType) => DeviceBridge.Get(androidClassPath, "getOpenId", "", loginType);

    private static string OrEmptyObject(string json) => string.IsNullOrEmpty(json) ? "{}" : json;
}
