// Stub: shows nothing yet.

using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>One offer in the row below a popup that asks for more lives or moves.</summary>
public sealed class BundleBottom : Node
{
    /// <summary>Its name in reports: the place that it takes in the row.</summary>
    public string purchaseLogName { get; set; } = "";

    /// <summary>Says what it sells (None keeps its own product), what follows a purchase, and the way back to its popup.</summary>
    public void InitData(EProductKey key, Action<EProductKey>? successCall, Action? returnAction) { }
}
