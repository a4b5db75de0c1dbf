/*
 * Finds store products in the billing config by key or by store id, and checks that config when
 * the kit starts. Lookups ask Configs on each call and keep no copy here. Misses share one object
 * and are never null, so a caller that must tell them apart asks CheckProductInfoByPid first, as
 * RestorePurchase does.
 */
using System.Text.Json.Serialization;
using Gemvault.Foundation;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Kit;

// The product catalogue. What it lacks is answered with the empty product.
public sealed partial class GameSDKConfig
{
    private static readonly Product Unknown = new();

    /// <summary>All store ids in catalogue order, joined by an ampersand.</summary>
    [JsonIgnore]
    public string ProductIds => string.Join('&', Products.Select(product => product.id).SkipWhile(string.IsNullOrEmpty));

    private static BillingConfigSO billingConfig => Configs.Get<BillingConfigSO>();
    private static IEnumerable<Product> Products => billingConfig.products.Values;

    public Product GetProductInfoByKey(EProductKey key) => billingConfig.products.GetValueOrDefault(key, Unknown);

    public string GetProductIdByKey(EProductKey key) => GetProductInfoByKey(key).id;

    public Product GetProductInfoByPid(string id) => Products.FirstOrDefault(product => product.id == id, Unknown);

    public bool CheckProductInfoByPid(string id) => Products.Any(product => product.id == id);

    private void CheckCatalogue()
    {
        HashSet<string> ids = [];
        foreach (var key in Enum.GetValues<EProductKey>().Where(key => key != EProductKey.None))
        {
            // The id is claimed last, once the other tests pass, so an incomplete product doesn't
            // block its id. Of two complete products with one id, the first key passes and the
            // second is reported.
            if (GetProductInfoByKey(key) is { id.Length: > 0, price: > 0, rewards.Length: > 0 } product && ids.Add(product.id))
                continue;
            string problem = $"The product {key} needs an id of its own, a price and rewards.";
            Stage.Current.Log.Error(problem);
            Configs.StopIfFilesAreChanged(problem);
        }
    }
}
