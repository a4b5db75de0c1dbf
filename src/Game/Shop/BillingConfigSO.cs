using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The catalogue, in its order.</summary>
public sealed class BillingConfigSO
{
    public Dictionary<EProductKey, Product> products { get; init; } = [];
}
