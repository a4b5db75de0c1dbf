using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>A card of the shop, which sells one product.</summary>
public partial class Bundle : Node
{
    private Action<EProductKey>? successCall;

    public Bundle(ShopCard card)
    {
        productKey = card.productKey;
        logName = card.logName;
        Name = card.logName;
        Tweener = new SimpleSlideTweener
        {
            parentObject = this,
            fromPos = new(Screen.Width, 0),
            overshoot = 0.7f,
        };
        Children.Add(Tweener);
        price = card switch
        {
            { CoinOnly: true } => LayOutCoinPack(card),
            { isBanner: true } => LayOutBanner(card),
            _ => LayOutRow(card),
        };
        Tweener.Children.Add([coinCountTex, price]);
    }

    public EProductKey productKey { get; private set; }

    /// <summary>Its name in analytics events.</summary>
    public string logName { get; protected set; }

    /// <summary>Holds all that it shows, and slides it in.</summary>
    public SimpleSlideTweener Tweener { get; }

    protected Product product { get; private set; } = new();

    /// <summary>Fills the card. <see cref="EProductKey.None"/> keeps its product; the callback runs after a purchase.</summary>
    public virtual void InitData(EProductKey key, Action<EProductKey>? successCall)
    {
        this.successCall = successCall;
        if (key != EProductKey.None)
            productKey = key;
        product = Kit.GameSDKConfig.Instance.GetProductInfoByKey(productKey);
        bundleName.Key = product.nameLocalKey;
        ShowProduct();
    }

    /// <summary>Whether it is on sale and has what is missing: an <see cref="ItemID"/> (-1 for none), or else the coins.</summary>
    public virtual bool FilterResult(int itemId, int coinNum)
    {
        if (productKey == (UserDataManager.IsPurchasedAny ? EProductKey.StarterBundle : EProductKey.GiftBundle))
            return false;
        if (itemId < 0 && coinNum <= 0)
            return true;
        // Card packs have the item id of coins too.
        var coinLike = product.rewards.Where(reward => UserDataManager.RewardTypeToItemId(reward.type) == ItemID.coin).ToList();
        bool hasItem = product.rewards.Any(reward => (int)UserDataManager.RewardTypeToItemId(reward.type) == itemId);
        return hasItem || coinLike.Count == 0 || coinLike.Exists(reward => reward.value >= coinNum);
    }

    public virtual void BuyMe()
    {
        if (!Purchase.Start(productKey, BuySuccess))
            return;
        Purchase.LogReady(product);
        ShopAnalytics.LogClick(logName, UserDataManager.NextLevelID);
    }

    protected virtual void ShowProduct()
    {
        coinCountTex.Text = Purchase.CoinText(product);
        commonRewardComs.Show(product);
        price.Show(product);
    }

    private void BuySuccess(string productId, string orderId) => Flow.Run(Purchase.Complete(productKey, CloseCall));

    /// <summary>Closes the shop. Without a callback to show the rewards, the home screen's counters are refreshed here.</summary>
    private void CloseCall(EProductKey key) => Purchase.ClosePageThen(() => (successCall ?? RefreshCounters)(key));

    private static void RefreshCounters(EProductKey key)
    {
        HomeSceneUIManager.UpdateCoinCount();
        HomeSceneUIManager.UpdateLife();
    }
}
