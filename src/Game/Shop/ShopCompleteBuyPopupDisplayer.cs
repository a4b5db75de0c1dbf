// Stub: shows nothing yet.

using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>Thanks the player for a purchase.</summary>
public partial class ShopCompleteBuyPopupDisplayer : PopupPage
{
    /// <summary>Runs when the popup closes after restored purchases.</summary>
    public Action? RestoreCloseAction { get; set; }
}
