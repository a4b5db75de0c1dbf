// Stub: handles only the consent message.

namespace Gemvault.Kit;

/// <summary>Hears the kit's messages and passes them on.</summary>
public sealed class GameSDKCallbackListener
{
    private GameSdkBoolIntParamVoidCallback? cmpFinished;

    public static GameSDKCallbackListener Instance => Stage.Current.Get<GameSDKCallbackListener>();

    /// <summary>The consent dialog was closed: whether it could be set, and an error code.</summary>
    public static event GameSdkBoolIntParamVoidCallback OnCMPFinishedEvent
    {
        add => Instance.cmpFinished += value;
        remove => Instance.cmpFinished -= value;
    }

    /// <summary>The message of a closed consent dialog, like "True|0". Anything else is passed over.</summary>
    public void OnCMPFinished(string message)
    {
        if (message.Split('|') is [var canSet, var code] && bool.TryParse(canSet, out bool set) && int.TryParse(code, out int error))
            cmpFinished?.Invoke(set, error);
    }
}
