// Stub: has only the settings of its bundle.

namespace Gemvault.Restoration;

/// <summary>The settings of one story chapter.</summary>
public sealed class Area2InfoListSO
{
    public string assetBundleName = "";
    public bool installTime_Load;

    /// <summary>How the names of the assets in its bundle begin.</summary>
    public string fullAssetPath = "";
}
