using System.Text.Json.Serialization;
using Gemvault.Player;

namespace Gemvault.Kit;

// Restored purchases and local prices.
public sealed partial class GameSDKConfig
{
    private readonly List<string> restoreIds = [];
    private readonly OrderedDictionary<RewardType, int> restoreRewards = [];

    /// <summary>The store's price texts by store id, as of its last answer.</summary>
    [JsonIgnore]
    public Dictionary<string, string> LocalPriceDic { get; private set; } = [];

    /// <summary>Queues purchases that were paid for but never granted. Their ids are joined by an ampersand.</summary>
    public void RestorePurchase(string ids) => restoreIds.AddRange(ids.Split('&').Where(CheckProductInfoByPid));

    public bool HasRestoreItem() => restoreIds.Count > 0;

    /// <summary>Grants and consumes the queued purchases.</summary>
    public void ConsumeAllPurchase()
    {
        restoreRewards.Clear();
        while (restoreIds is [var id, ..])
        {
            // Dequeued first: if the store fails, the purchase must not be granted again.
            restoreIds.RemoveAt(0);
            var rewards = GetProductInfoByPid(id).rewards;
            UserDataManager.Instance.ObtainReward(rewards, LogEventRewardItemGetSource.none);
            BillingSdk.Consume(id, null, null);
            foreach (var reward in rewards)
                restoreRewards[reward.type] = restoreRewards.GetValueOrDefault(reward.type) + reward.value;
        }
        UserDataManager.Instance.PurchasedAny();
    }

    /// <summary>What <see cref="ConsumeAllPurchase"/> last granted, summed by type.</summary>
    public CommonReward[] GetAllRestoreRewards() => [.. restoreRewards.Select(sum => new CommonReward(sum.Key, sum.Value))];

    /// <summary>Reads the store's prices, and saves them as soon as the player is loaded.</summary>
    public void SaveLocalPrice() => Flow.Run(Flow.OnStage(ReadAndSavePrices));

    private async Flow ReadAndSavePrices()
    {
        Dictionary<string, string> prices = [];
        foreach (var product in Products)
            if (BillingSdk.GetLocalPrice(product.id, true) is { Length: > 0 } price)
                prices[product.id] = price;
        LocalPriceDic = prices;
        await Flow.Until(() => UserDataManager.Instance.initialized);
        UserDataManager.Instance.SaveLocalPrice(LocalPriceDic);
    }
}
