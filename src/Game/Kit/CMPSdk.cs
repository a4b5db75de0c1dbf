// Stub: there is no consent dialog; the answers come from AbsentKit.

namespace Gemvault.Kit;

/// <summary>The consent that some countries ask for before advertisements. Its dialog answers through <see cref="GameSDKCallbackListener"/>.</summary>
public static class CMPSdk
{
    public static bool IsGDPRCountry() => AbsentKit.Answers.IsConsentCountry;

    /// <summary>What the player has agreed to: 2 is everything, -1 nothing known.</summary>
    public static int GetAdLevels() => AbsentKit.Answers.ConsentLevel;

    public static void StartCMP(GameSdkBoolIntParamVoidCallback? startCMPFinishedCallback = null) { }

    public static void UpdateCMP(GameSdkBoolIntParamVoidCallback? updateCMPFinishedCallback = null) { }
}
