namespace Gemvault.Kit;

/// <summary>The kit's base module, which starts before all others.</summary>
public static class BaseSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.base.BaseSdk";
    public const string androidClassPathLocal = "com.dravn.gamesdk.BaseSdk";

    public static void InitBaseSDK() => DeviceBridge.Init(androidClassPath, "init");

    public static void InitBaseSDK(bool showDebugLog) => DeviceBridge.Init(androidClassPath, "init", showDebugLog);
}
