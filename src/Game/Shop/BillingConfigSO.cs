using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The product catalogue, in display order.</summary>
public sealed class BillingConfigSO
{
    public Dictionary<EProductKey, Product> products { get; init; } = [];
}
