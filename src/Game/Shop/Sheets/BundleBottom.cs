using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>One offer in the row below a popup that asks for more lives or moves.</summary>
public class BundleBottom : Node
{
    private readonly Ribbon bundleName = new(Hue.Purple) { Y = 136, Size = new(620, 116) };
    private EProductKey productKey;
    private string purchaseLogName = "";

    public BundleBottom()
    {
        price = new PriceButton(new(236, 128), BuyMe) { Position = new(308, -28) };
        var panel = new Sprite("ui/panel_gold") { Y = -22, Size = new(940, 310) };
        Children.Add([panel, bundleName, Goods, price]);
    }

    protected PriceButton price { get; }

    /// <summary>The pictures of what it sells.</summary>
    protected Row Goods { get; } = new() { Position = new(-128, -24) };

    protected Product product { get; private set; } = new();

    protected Action<EProductKey>? successCall { get; private set; }

    /// <summary>The way back to its popup, for the offers that open a page of their own.</summary>
    protected Action? returnAction { get; private set; }

    /// <summary>
    /// Sets the product (<see cref="EProductKey.None"/> keeps the current one), the purchase callback, and the action that returns to its
    /// popup.
    /// </summary>
    public void InitData(EProductKey key, Action<EProductKey>? successCall, Action? returnAction)
    {
        this.successCall = successCall;
        this.returnAction = returnAction;
        if (key != EProductKey.None)
            productKey = key;
        product = GameSDKConfig.Instance.GetProductInfoByKey(productKey);
        bundleName.Title.Key = product.nameLocalKey;
        Goods.Children.Clear();
        ShowProduct();
    }

    /// <summary>Sets its name in analytics events.</summary>
    public void SetBottomLog(string logName) => purchaseLogName = logName;

    public virtual void BuyMe()
    {
        string host = UserDataManager.LevelLog.Popup_name;
        if (!Purchase.Start(productKey, BuySuccess))
            return;
        Purchase.LogReady(product);
        ShopAnalytics.LogClick($"{productKey}", UserDataManager.NextLevelID);
        LogClickBuy(host);
    }

    protected virtual void ShowProduct()
    {
        price.Show(product);
        float size = MathF.Min(140, 600f / product.rewards.Length);
        Goods.Children.Add([.. product.rewards.Select(reward => RewardGrid.Fit(new(reward), size))]);
    }

    /// <summary>Opens the page that sells its product, and logs the click under the name of the popup that it came from.</summary>
    protected async Flow OpenOffer<T>(string id, Action<T> handOver)
        where T : PopupPage
    {
        string host = UserDataManager.LevelLog.Popup_name;
        if (await PopupManager.ShowPopPageAsync(id) is not T page)
            return;
        handOver(page);
        LogClickBuy(host);
    }

    private void BuySuccess(string productId, string orderId) => Flow.Run(Purchase.Complete(productKey, CloseCall, replacesPage: true));

    private void CloseCall(EProductKey key) => Purchase.ClosePageThen(() => successCall?.Invoke(key));

    private void LogClickBuy(string host)
    {
        var log = UserDataManager.LevelLog;
        if (host == "popup_relive")
        {
            FirebaseSdk.LogEvent(
                "popup_relive_click",
                new()
                {
                    ["relive_times"] = log.level_relive_times,
                    ["relive_type"] = purchaseLogName,
                    ["relive_coins"] = 0,
                    ["relive_product"] = product.id,
                }
            );
        }
        else if (host == "popup_level")
        {
            FirebaseSdk.LogEvent(
                "popup_lives_click",
                new()
                {
                    ["source_scene"] = log.buy_lifes_scene,
                    ["lives_num"] = UserDataManager.Life,
                    ["lives_type"] = purchaseLogName,
                    ["lives_get_num"] = UserDataManager.MaxLife - UserDataManager.Life,
                    ["lives_product"] = product.id,
                }
            );
        }
    }
}
