using Gemvault.Kit;

namespace Gemvault.Restoration;

// The two sources that ask the store for an asset pack. Without a kit there is no store, so they read the shipped files.
public sealed partial class BuildAssetBundleManager
{
    private const int InstallTimePack = 1;
    private const int FastFollowPack = 2;
    private const float PathSeconds = 5;
    private const float FetchSeconds = 15;

    private string simpleRequestResult1 = "";
    private string? simpleRequestResult2;
    private bool requestSuccessFlag;
    private bool requestFailFlag;
    private bool statusUpdatedFlag;

    /// <summary>How far an asset pack has been delivered, as the kit reports it.</summary>
    public enum PADAssetStatus
    {
        UNKNOWN,
        PENDING,
        DOWNLOADING,
        TRANSFERRING,
        COMPLETED,
        FAILED,
        CANCELED,
        WAITING_FOR_WIFI,
        NOT_INSTALLED,
        REQUIRES_USER_CONFIRMATION,
    }

    public string bundleRequest_AssetName { get; private set; } = "";
    public PADAssetStatus bundleRequest_AssetStatus { get; private set; }
    public int bundleRequest_ErrorCode { get; private set; }
    public long bundleRequest_TotalBytes { get; private set; }
    public long bundleRequest_BytesDownloaded { get; private set; }
    public int bundleRequest_TransferProgressPercentage { get; private set; }

    private static double Now => Stage.Current.Clock.Time;

    public async Flow<AssetBundle?> GetInstallTimeAssetBundle(string abName)
    {
        Log($"GetInstallTimeAssetBundle:{abName}");
        if (DeviceBridge.Kit is null)
            return await LoadAssetBundleFromFile(abName);
        return await LoadPack(abName, InstallTimePack);
    }

    /// <summary>Loads a pack that is installed, or else has the store fetch it first.</summary>
    public async Flow<AssetBundle?> GetFastFollowAssetBundle(string abName)
    {
        Log($"GetFastFollowAssetBundle:{abName}");
        if (DeviceBridge.Kit is null)
            return await LoadAssetBundleFromFile(abName);
        if (await RequestPath(abName, FastFollowPack) && simpleRequestResult2 is { Length: > 0 } path)
        {
            var bundle = LoadFile(path);
            Log("Direct GetPath Success");
            return bundle;
        }
        return await Fetch(abName) ? await LoadPack(abName, FastFollowPack) : null;
    }

    public void SimpleSuccessCallback(string assetName, string assetPath)
    {
        simpleRequestResult1 = assetName;
        simpleRequestResult2 = assetPath;
        requestSuccessFlag = true;
        Log("SuccessCallback");
    }

    public void SimpleFailCallback(string assetName)
    {
        simpleRequestResult1 = assetName;
        requestFailFlag = true;
        Log("FailCallback");
    }

    /// <summary>Takes every status message for one of the pack that is being loaded.</summary>
    public void PADAssetStatusUpdatedCallback(
        string assetName,
        int assetStatus,
        int errorCode,
        long totalBytes,
        long bytesDownloaded,
        int transferProgressPercentage
    )
    {
        bundleRequest_AssetName = assetName;
        bundleRequest_AssetStatus = (PADAssetStatus)assetStatus;
        bundleRequest_ErrorCode = errorCode;
        bundleRequest_TotalBytes = totalBytes;
        bundleRequest_BytesDownloaded = bytesDownloaded;
        bundleRequest_TransferProgressPercentage = transferProgressPercentage;
        Log($"AssetStatus:{bundleRequest_AssetStatus}");
        statusUpdatedFlag = true;
    }

    private async Flow<AssetBundle?> LoadPack(string abName, int packType)
    {
        if (await RequestPath(abName, packType))
            return simpleRequestResult2 is { Length: > 0 } path ? LoadFile(path) : null;
        Log($"Request for asset {simpleRequestResult1} FAILED");
        return null;
    }

    /// <summary>Asks for the file of a pack. No answer within <see cref="PathSeconds"/> counts as a failure.</summary>
    private async Flow<bool> RequestPath(string abName, int packType)
    {
        double deadline = Now + PathSeconds;
        simpleRequestResult1 = abName;
        requestSuccessFlag = false;
        requestFailFlag = false;
        Request(() => PADSdk.GetAssetPath(abName, packType, SimpleSuccessCallback, SimpleFailCallback));
        if (!await WaitFor(() => requestSuccessFlag, deadline))
            return false;
        Log($"PADAssetPath:{simpleRequestResult2}");
        return true;
    }

    /// <summary>Has the store install a pack; false unless that succeeds within <see cref="FetchSeconds"/>.</summary>
    private async Flow<bool> Fetch(string abName)
    {
        double deadline = Now + FetchSeconds;
        requestFailFlag = false;
        statusUpdatedFlag = false;
        Request(() => PADSdk.RegisterListener(PADAssetStatusUpdatedCallback));
        Request(() => PADSdk.GetAssetStatus(abName, SimpleFailCallback));
        if (!await WaitFor(() => statusUpdatedFlag, deadline))
        {
            Log($"Get Asset Status of {simpleRequestResult1} FAILED");
            return false;
        }
        if (bundleRequest_AssetStatus == PADAssetStatus.NOT_INSTALLED)
            Request(() => PADSdk.FetchAssets(abName));
        if (!await WaitFor(() => bundleRequest_AssetStatus == PADAssetStatus.COMPLETED, deadline))
        {
            Log($"Request for asset {simpleRequestResult1} FAILED");
            return false;
        }
        if (bundleRequest_ErrorCode != 0)
        {
            Log($"RequestError, Code:{bundleRequest_ErrorCode}");
            return false;
        }
        DeviceBridge.Try(PADSdk.UnregisterListener);
        return true;
    }

    /// <summary>A call that fails counts as a failed request.</summary>
    private void Request(Action call) => requestFailFlag |= !DeviceBridge.Try(call);

    /// <summary>Waits for a condition; false when the request fails or the deadline passes.</summary>
    private async Flow<bool> WaitFor(Func<bool> condition, double deadline)
    {
        await Flow.Until(() => condition() || requestFailFlag || Now > deadline);
        return !requestFailFlag && Now <= deadline;
    }
}
