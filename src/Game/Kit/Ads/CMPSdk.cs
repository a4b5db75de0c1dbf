namespace Gemvault.Kit;

/// <summary>The advertising consent dialog that some countries require. Without a kit it is never answered.</summary>
public sealed class CMPSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.cmp.CMPSdk";

    /// <summary>The consent level that advertisements need in those countries.</summary>
    public const int FullConsent = 2;

    private GameSdkBoolIntParamVoidCallback? mCMPFinishedCallback;

    private static CMPSdk Instance => Stage.Current.Get<CMPSdk>();

    public static void InitCMPSdk(bool isDebug) => DeviceBridge.Init(androidClassPath, "init", "", isDebug);

    public static void SetURL(string privacyPolicyURL, string termsOfServiceURL) =>
        DeviceBridge.Call(androidClassPath, "setURL", privacyPolicyURL, termsOfServiceURL);

    public static bool IsGDPRCountry() => DeviceBridge.Get(androidClassPath, "isGDPRCountry", false);

    /// <summary>The player's consent level; -1 without a kit.</summary>
    public static int GetAdLevels() => DeviceBridge.Get(androidClassPath, "getAdLevels", -1);

    public static void StartCMP(GameSdkBoolIntParamVoidCallback? startCMPFinishedCallback = null) =>
        Ask("startGDPR", startCMPFinishedCallback);

    /// <summary>Opens the dialog again, so that the player can change the choice.</summary>
    public static void UpdateCMP(GameSdkBoolIntParamVoidCallback? updateCMPFinishedCallback = null) =>
        Ask("updateGDPR", updateCMPFinishedCallback);

    private static void Ask(string method, GameSdkBoolIntParamVoidCallback? callback)
    {
        Instance.mCMPFinishedCallback = callback;
        GameSDKCallbackListener.OnCMPFinishedEvent += OnCMPFinished;
        DeviceBridge.Call(androidClassPath, method);
    }

    private static void OnCMPFinished(bool canSet, int errorCode)
    {
        Instance.mCMPFinishedCallback?.Invoke(canSet, errorCode);
        Instance.mCMPFinishedCallback = null;
        GameSDKCallbackListener.OnCMPFinishedEvent -= OnCMPFinished;
    }
}
