// Stub: shows nothing yet.

using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>One offer in the row below a popup that asks for more lives or moves.</summary>
public sealed class BundleBottom : Node
{
    /// <summary>Its name in analytics events, which is its position in the row.</summary>
    public string purchaseLogName { get; set; } = "";

    /// <summary>
    /// Sets the product (<see cref="EProductKey.None"/> keeps the current one), the purchase callback, and the action that returns to its
    /// popup.
    /// </summary>
    public void InitData(EProductKey key, Action<EProductKey>? successCall, Action? returnAction) { }
}
