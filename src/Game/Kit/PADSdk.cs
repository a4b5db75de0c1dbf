/*
 * Passes asset pack requests to the phone kit and routes its answers back to C# callbacks. A
 * request with callbacks stores them in the instance of the current stage, subscribes static
 * handlers to the listener's events, and then calls the kit. When an answer arrives, the handler
 * looks the instance up again and invokes the stored callback. The callback for status updates
 * stays in place, while a failed status or an answered path request clears its callbacks. Each
 * callback has one slot, so a newer request replaces what a pending one stored.
 */
using static Gemvault.Kit.GameSDKCallbackListener;

namespace Gemvault.Kit;

/// <summary>Finds and downloads asset packs. Without a kit no request is answered.</summary>
public sealed class PADSdk
{
    public const string androidClassPath = "com.velquor.gamesdk.core.pad.PADSdk";

    private GameSdkPADAssetStatusUpdatedCallback? mAssetStatusUpdatedCallback;
    private GameSdkStringParamVoidCallback? mGetAssetStatusFailedCallback;
    private GameSdkStringStringParamVoidCallback? mGetAssetPathSuccessCallback;
    private GameSdkStringParamVoidCallback? mGetAssetPathFailedCallback;

    /// <summary>
    /// Looked up at each use, so a callback is stored in and read from the stage that is current at
    /// that moment.
    /// </summary>
    private static PADSdk Instance => Stage.Current.Get<PADSdk>();

    public static void InitPADSdk() => DeviceBridge.Init(androidClassPath, "init");

    public static void RegisterListener(GameSdkPADAssetStatusUpdatedCallback? callback)
    {
        Instance.mAssetStatusUpdatedCallback = callback;
        OnAssetStatusUpdatedEvent += OnAssetStatusUpdated;
        // Comes last, so that an update sent at once already finds its handler and callback.
        DeviceBridge.Call(androidClassPath, "registerListener");
    }

    /// <summary>Asks the kit to stop its updates. One that is already on its way still reaches the callback.</summary>
    public static void UnregisterListener() => DeviceBridge.Call(androidClassPath, "unregisterListener");

    /// <summary>Asks for a pack's status, which goes to the registered listener. The callback is for a failure.</summary>
    public static void GetAssetStatus(string assetName, GameSdkStringParamVoidCallback? callback)
    {
        Instance.mGetAssetStatusFailedCallback = callback;
        OnGetAssetStatusFailedEvent += OnGetAssetStatusFailed;
        DeviceBridge.Call(androidClassPath, "getAssetStatus", assetName);
    }

    public static void FetchAssets(string assetName) => DeviceBridge.Call(androidClassPath, "fetchAssets", assetName);

    /// <summary>Asks where a pack lies. The type is 1 for an install-time pack and 2 for a fast-follow pack.</summary>
    public static void GetAssetPath(
        string assetName,
        int assetType,
        GameSdkStringStringParamVoidCallback? successCallback,
        GameSdkStringParamVoidCallback? failedCallback
    )
    {
        Instance.mGetAssetPathSuccessCallback = successCallback;
        Instance.mGetAssetPathFailedCallback = failedCallback;
        OnGetAssetPathSuccessEvent += OnGetAssetPathSuccess;
        OnGetAssetPathFailedEvent += OnGetAssetPathFailed;
        DeviceBridge.Call(androidClassPath, "getAssetPath", assetName, assetType);
    }

    public static void CancelAssetDownload(string assetName) => DeviceBridge.Call(androidClassPath, "cancelAssetDownload", assetName);

    public static void RemoveAsset(string assetName) => DeviceBridge.Call(androidClassPath, "removeAsset", assetName);

    /// <summary>
    /// Keeps the callback and the subscription, since one registration can bring many updates. With
    /// a null callback the update is dropped.
    /// </summary>
    private static void OnAssetStatusUpdated(string name, int status, int errorCode, long total, long downloaded, int percentage) =>
        Instance.mAssetStatusUpdatedCallback?.Invoke(name, status, errorCode, total, downloaded, percentage);

    private static void OnGetAssetStatusFailed(string assetName)
    {
        Instance.mGetAssetStatusFailedCallback?.Invoke(assetName);
        Instance.mGetAssetStatusFailedCallback = null;
        OnGetAssetStatusFailedEvent -= OnGetAssetStatusFailed;
    }

    private static void OnGetAssetPathSuccess(string assetName, string assetPath)
    {
        Instance.mGetAssetPathSuccessCallback?.Invoke(assetName, assetPath);
        ResetGetAssetPathCallback();
    }

    private static void OnGetAssetPathFailed(string assetName)
    {
        Instance.mGetAssetPathFailedCallback?.Invoke(assetName);
        ResetGetAssetPathCallback();
    }

    /// <summary>
    /// A path request ends with a success or a failure, so either answer clears both callbacks and
    /// takes both handlers off; otherwise the unused half would stay behind for the next request.
    /// </summary>
    private static void ResetGetAssetPathCallback()
    {
        Instance.mGetAssetPathSuccessCallback = null;
        Instance.mGetAssetPathFailedCallback = null;
        OnGetAssetPathSuccessEvent -= OnGetAssetPathSuccess;
        OnGetAssetPathFailedEvent -= OnGetAssetPathFailed;
    }
}
