using System.Text.Json.Serialization;
using Gemvault.Foundation;

namespace Gemvault.Kit;

/// <summary>The kit's settings and start-up. Ids, keys and secrets ship empty and are never logged.</summary>
public sealed partial class GameSDKConfig
{
    private bool initialized;

    /// <summary>The service that supplies the advertisements.</summary>
    public enum ADMediationType
    {
        Admob,
        AppLovinMax,
    }

    public static GameSDKConfig Instance => Configs.Get<GameSDKConfig>();

    [JsonPropertyName("rewardedAdHighId")]
    public string RewardedAdHighId { get; init; } = "";

    [JsonPropertyName("rewardedAdLowId")]
    public string RewardedAdLowId { get; init; } = "";

    [JsonPropertyName("fullAdHighIdA")]
    public string FullAdHighIdA { get; init; } = "";

    [JsonPropertyName("fulLAdLowIdA")]
    public string FulLAdLowIdA { get; init; } = "";

    [JsonPropertyName("fullAdHighIdB")]
    public string FullAdHighIdB { get; init; } = "";

    [JsonPropertyName("fullAdLowIdB")]
    public string FullAdLowIdB { get; init; } = "";

    [JsonPropertyName("bannerAdId")]
    public string BannerAdId { get; init; } = "";

    [JsonPropertyName("openId")]
    public string OpenId { get; init; } = "";

    [JsonPropertyName("testDeviceId")]
    public string[]? TestDeviceId { get; init; } = [""];

    /// <summary>Enables the developer features, and selects the debug address and secret of the remote-data service.</summary>
    public bool debugMode { get; set; }

    /// <summary>Together with <see cref="debugMode"/>, boosts the tokens of events.</summary>
    public bool tokenBoostMode { get; set; }

    /// <summary>Logs every message of the kit.</summary>
    public bool logMode { get; init; }

    [JsonPropertyName("privacyPolicyURL")]
    public string PrivacyPolicyURL { get; init; } = "";

    [JsonPropertyName("termsOfServiceURL")]
    public string TermsOfServiceURL { get; init; } = "";

    [JsonPropertyName("remoteAppid")]
    public string RemoteAppid { get; init; } = "";
    public string debugRemoteUrl { get; init; } = "";
    public string releaseRemoteUrl { get; init; } = "";
    public string appSecret { get; init; } = "";
    public string appSecret_debug { get; init; } = "";

    [JsonPropertyName("sdkKey")]
    public string SdkKey { get; init; } = "";

    [JsonPropertyName("sdkSecret")]
    public string SdkSecret { get; init; } = "";

    [JsonIgnore]
    public bool DebugMode => debugMode;

    [JsonIgnore]
    public bool TokenBoostMode => tokenBoostMode;

    private static GameSDKCallbackListener callbackListener => GameSDKCallbackListener.Instance;
    private string RemoteDataUrl => debugMode ? debugRemoteUrl : releaseRemoteUrl;
    private string AppSecret => debugMode ? appSecret_debug : appSecret;

    /// <summary>Starts the receiver and the kit's modules, once a run. If a module fails, those after it are not started.</summary>
    public void Start()
    {
        if (initialized)
            return;
        initialized = true;
        CheckCatalogue();
        callbackListener.logMode = logMode;
        callbackListener.Start();
        if (DeviceBridge.Kit is null)
            return;
        BaseSdk.InitBaseSDK();
        PADSdk.InitPADSdk();
        AttrSdk.InitAttrSDK(SdkKey, SdkSecret);
        AdSdk.InitAdSDK();
        CMPSdk.InitCMPSdk(false);
        RemoteDataSdk.InitRemoteDataSdk(RemoteDataUrl, RemoteAppid);
        RemoteDataSdk.SetRemoteAppSecret(AppSecret);
        GameSDKCallbackListener.OnConsumeSuccessEvent += ForgetGrant;
        BillingSdk.InitBillingSDK(ProductIds);
        BillingSdk.QueryInappProductDetails(null, null);
        NotificationSdk.InitNotificationSdk();
        NotificationSdk.SendAlarmRemind();
    }
}
