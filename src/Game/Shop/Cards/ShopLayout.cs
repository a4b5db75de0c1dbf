using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The cards of the shop, in their order.</summary>
[ConfigFile(nameof(ShopPopupDisplayer))]
public sealed class ShopLayout
{
    public ShopCard[] bundleList = [];
    public ShopCard[] coinBundleList = [];
}

/// <summary>What one card of the shop sells, and how it looks.</summary>
public sealed class ShopCard
{
    public EProductKey productKey;

    /// <summary>A coin pack, which shows no name and no other rewards.</summary>
    public bool CoinOnly;

    /// <summary>Its name in analytics events.</summary>
    public string logName = "";
    public string picture = "";

    /// <summary>The picture fills a large card. Otherwise it stands on <see cref="panel"/>.</summary>
    public bool isBanner;
    public string panel = "ui/panel";
}
