// Stub: loads nothing.

namespace Gemvault.Restoration;

/// <summary>Loads the art of the card album and the story chapters.</summary>
public sealed class AssetBundleManager
{
    public static AssetBundleManager Instance => Stage.Current.Get<AssetBundleManager>();

    public Flow LoadAssets() => Flow.Done;
}
