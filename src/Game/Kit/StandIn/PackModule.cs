/*
 * Answers asset pack calls with messages sent through the kit, while the result of Run only tells
 * whether the call was recognised. A pack counts as present if its name is plain and its file can
 * be read. Path answers and the failed status query are sent with or without a listener, but
 * status updates go out only while one is registered.
 */
namespace Gemvault.Kit;

/// <summary>Finds asset packs among the game's own files, where all of them are already installed.</summary>
internal sealed class PackModule(DesktopKit kit) : IKitModule
{
    private const int Downloading = 2;
    private const int Completed = 4;
    private const int Failed = 5;

    private bool hasListener;

    public bool Run(string method, object[] args)
    {
        switch (method, args)
        {
            case ("init", [DesktopKit.Activity]):
                break;
            case ("registerListener" or "unregisterListener", []):
                hasListener = method == "registerListener";
                break;
            // The guarded case has to stand before the unguarded one of the same shape, which then
            // catches only the names that Exists rejects.
            case ("getAssetPath", [string name, 1 or 2]) when Exists(name):
                kit.Send("OnGetAssetPathSuccess", name, PathOf(name));
                break;
            case ("getAssetPath", [string name, 1 or 2]):
                kit.Send("OnGetAssetPathFailed", name);
                break;
            case ("getAssetStatus", [string name]) when Exists(name):
                SendStatus(name, Completed);
                break;
            case ("getAssetStatus", [string name]):
                kit.Send("OnGetAssetStatusFailed", name);
                break;
            case ("fetchAssets", [string name]):
                // With a listener, a present pack reports 2 and then 4, a missing one 2 and then
                // 5.
                SendStatus(name, Downloading);
                SendStatus(name, Exists(name) ? Completed : Failed);
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>The pack's file, relative to the assets folder.</summary>
    private static string PathOf(string name) => $"AssetBundles/PackagedAssets/{name}/src/main/assets/{name}";

    /// <summary>Only plain names count: a slash would leave the folder, and a bar would break the answer.</summary>
    private static bool Exists(string name) =>
        name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_')
        && Stage.Current.Platform.Assets.ReadText(PathOf(name)) is not null;

    private void SendStatus(string name, int status)
    {
        int percent = status == Completed ? 100 : 0;
        if (hasListener)
            kit.Send("OnAssetStatusUpdated", name, status, 0, 100, percent, percent);
    }
}
