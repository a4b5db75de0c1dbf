/*
 * Turns asset-pack messages into events. Progress reports have six fields and path answers two,
 * while the two failure messages consist of the asset name alone, passed on unparsed. No progress
 * is remembered between messages, so subscribers tell packs apart by name.
 */
namespace Gemvault.Kit;

// The messages about asset packs.
public sealed partial class GameSDKCallbackListener
{
    private static void OnAssetStatusUpdated(string text)
    {
        // The pattern checks the count before fields[1] to fields[5] are read:
        // "maps|4|0|1000|250|25" raises ("maps", 4, 0, 1000, 250, 25). The byte counts are parsed
        // as long, so they may exceed the range of int.
        if (
            text.Split('|') is [var name, _, _, _, _, _] fields
            && Parse(fields[1], out int status)
            && Parse(fields[2], out int code)
            && Parse(fields[3], out long total)
            && Parse(fields[4], out long downloaded)
            && Parse(fields[5], out int percentage)
        )
        {
            Trace(
                $"--- OnAssetStatusUpdated: The assetName is {name}, The assetStatus is {status}, The errorCode is {code}, "
                    + $"The totalBytes is {total}, The byteDownloaded is {downloaded}, The transferProgressPercentage is {percentage}"
            );
            OnAssetStatusUpdatedEvent?.Invoke(name, status, code, total, downloaded, percentage);
        }
        else
        {
            Warn($"Invalid assetUpdatedStatus format. The assetUpdatedStatus message is {text}");
        }
    }

    private static void OnGetAssetStatusFailed(string assetName)
    {
        Trace($"--- onGetAssetStatusFailed: The assetName is {assetName}");
        OnGetAssetStatusFailedEvent?.Invoke(assetName);
    }

    private static void OnGetAssetPathSuccess(string text)
    {
        // Anything but exactly two fields is dropped without a warning, so a path containing '|'
        // raises no event.
        if (!ParsePair(text, out string assetName, out string path))
            return;
        Trace($"--- OnGetAssetPathSuccess: The assetName is {assetName}, The assetPath is {path}");
        OnGetAssetPathSuccessEvent?.Invoke(assetName, path);
    }

    private static void OnGetAssetPathFailed(string assetName)
    {
        Trace($"--- onGetAssetPathFailed: The assetName is {assetName}");
        OnGetAssetPathFailedEvent?.Invoke(assetName);
    }
}
