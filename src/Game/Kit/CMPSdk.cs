// Stub: there is no consent dialog; tests can fake its answers.

namespace Gemvault.Kit;

/// <summary>The ad consent dialog that some countries require. Its result arrives through <see cref="GameSDKCallbackListener"/>.</summary>
public static class CMPSdk
{
    public static bool IsGDPRCountry() => FakeSdk.Instance.IsConsentCountry;

    /// <summary>The player's consent level: 2 is full consent, -1 unknown.</summary>
    public static int GetAdLevels() => FakeSdk.Instance.ConsentLevel;

    public static void StartCMP(GameSdkBoolIntParamVoidCallback? startCMPFinishedCallback = null) { }

    public static void UpdateCMP(GameSdkBoolIntParamVoidCallback? updateCMPFinishedCallback = null) { }
}
