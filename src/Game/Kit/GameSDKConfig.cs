// Stub: there are never purchases to restore.

using Gemvault.Foundation;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Kit;

/// <summary>The SDK's settings, the product catalogue, and the purchases to restore.</summary>
public sealed class GameSDKConfig
{
    private static readonly Product Unknown = new();

    public static GameSDKConfig Instance => Configs.Get<GameSDKConfig>();

    /// <summary>Enables the developer features.</summary>
    public bool debugMode { get; set; }

    public Product GetProductInfoByKey(EProductKey key) => Configs.Get<BillingConfigSO>().products.GetValueOrDefault(key, Unknown);

    /// <summary>True when there are purchases that were paid for but never granted.</summary>
    public bool HasRestoreItem() => false;

    public void ConsumeAllPurchase() { }

    public CommonReward[] GetAllRestoreRewards() => [];
}
