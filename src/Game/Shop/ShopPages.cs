// Stub: registers nothing yet.

namespace Gemvault.Shop;

/// <summary>Registers the popups and reward templates of the shop and its offers.</summary>
public static class ShopPages
{
    public static void Register() { }
}
