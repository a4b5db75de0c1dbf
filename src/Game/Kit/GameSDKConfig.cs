// Stub: there are never purchases to restore.

using Gemvault.Foundation;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Kit;

/// <summary>The settings of the kit, the catalogue of products, and purchases that wait to be granted again.</summary>
public sealed class GameSDKConfig
{
    private static readonly Product Unknown = new();

    public static GameSDKConfig Instance => Configs.Get<GameSDKConfig>();

    /// <summary>Shows what only developers need.</summary>
    public bool debugMode { get; set; }

    public Product GetProductInfoByKey(EProductKey key) => Configs.Get<BillingConfigSO>().products.GetValueOrDefault(key, Unknown);

    /// <summary>True while purchases that were paid but never granted wait.</summary>
    public bool HasRestoreItem() => false;

    public void ConsumeAllPurchase() { }

    public CommonReward[] GetAllRestoreRewards() => [];
}
