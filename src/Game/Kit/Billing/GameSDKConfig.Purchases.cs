using System.Text.Json.Serialization;
using Gemvault.Events;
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

    private static List<string> GrantedIds => UserDataManager.Instance.userData.grantedUnconsumedIds;

    /// <summary>
    /// Queues the store's unconsumed purchases, whose ids are joined by an ampersand. The store repeats them in every answer, so
    /// those that are queued or granted already are left out.
    /// </summary>
    public void RestorePurchase(string ids) =>
        Flow.Run(Flow.OnStage(() => QueueUngranted([.. ids.Split('&').Where(CheckProductInfoByPid)])));

    /// <summary>
    /// Call after granting a purchase. It writes the save, with a note of the grant, before the store forgets the purchase: wherever
    /// the game is closed, the purchase is neither lost nor granted again.
    /// </summary>
    public void SaveAndConsume(string id)
    {
        if (DeviceBridge.Kit is not null)
            GrantedIds.Add(id);
        ConsumeIfSaved(id);
    }

    public bool HasRestoreItem() => restoreIds.Count > 0;

    /// <summary>Grants and consumes the queued purchases.</summary>
    public void ConsumeAllPurchase()
    {
        restoreRewards.Clear();
        while (restoreIds is [var id, ..])
        {
            restoreIds.RemoveAt(0);
            var rewards = GetProductInfoByPid(id).rewards;
            UserDataManager.Instance.ObtainReward(rewards, LogEventRewardItemGetSource.none);
            if (id == GetProductIdByKey(EProductKey.TravelPass))
                BattlePassDataMgr.Instance.BuySuccess();
            SaveAndConsume(id);
            foreach (var reward in rewards)
                restoreRewards[reward.type] = restoreRewards.GetValueOrDefault(reward.type) + reward.value;
        }
        UserDataManager.Instance.PurchasedAny();
    }

    /// <summary>What <see cref="ConsumeAllPurchase"/> last granted, summed by type.</summary>
    public CommonReward[] GetAllRestoreRewards() => [.. restoreRewards.Select(sum => new CommonReward(sum.Key, sum.Value))];

    /// <summary>Reads the store's prices, and saves them as soon as the player is loaded.</summary>
    public void SaveLocalPrice() => Flow.Run(Flow.OnStage(ReadAndSavePrices));

    private static void ConsumeIfSaved(string id)
    {
        if (UserDataManager.SaveToFile())
            DeviceBridge.Try(() => BillingSdk.Consume(id, null, null));
    }

    private static void ForgetGrant(string id)
    {
        if (GrantedIds.Remove(id))
            UserDataManager.Instance.SaveMe();
    }

    private async Flow QueueUngranted(List<string> unconsumed)
    {
        await Flow.Until(() => UserDataManager.Instance.initialized);
        foreach (string id in GrantedIds.ToArray())
        {
            if (unconsumed.Remove(id))
                ConsumeIfSaved(id);
            else
                ForgetGrant(id);
        }
        foreach (string id in restoreIds)
            unconsumed.Remove(id);
        restoreIds.AddRange(unconsumed);
    }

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
