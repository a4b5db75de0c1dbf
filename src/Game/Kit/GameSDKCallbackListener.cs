// Stub: handles only the consent message.

namespace Gemvault.Kit;

/// <summary>Parses the SDK's messages and raises them as events.</summary>
public sealed class GameSDKCallbackListener
{
    private GameSdkBoolIntParamVoidCallback? cmpFinished;

    public static GameSDKCallbackListener Instance => Stage.Current.Get<GameSDKCallbackListener>();

    /// <summary>Raised when the consent dialog closes, with whether consent could be set and an error code.</summary>
    public static event GameSdkBoolIntParamVoidCallback OnCMPFinishedEvent
    {
        add => Instance.cmpFinished += value;
        remove => Instance.cmpFinished -= value;
    }

    /// <summary>Handles the consent dialog's result, such as "True|0". Malformed messages are ignored.</summary>
    public void OnCMPFinished(string message)
    {
        if (message.Split('|') is [var canSet, var code] && bool.TryParse(canSet, out bool set) && int.TryParse(code, out int error))
            cmpFinished?.Invoke(set, error);
    }
}
