/*
 * Offers the item whose id is stored on the current stage, looking up its texts, picture, pack
 * size and price by that id. Buying either takes the coins at once or, with too few, opens the
 * shop and leaves the offer in place. When the popup is shown again after a completed purchase,
 * ShowMe skips the display, buys the item if still needed and closes. Both ways end in
 * CloseAndSelectProp.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Sells a pack of one start booster or prop for coins. With too few coins it opens the shop and resumes afterwards.</summary>
public sealed class BuyItemPopupDisplayer : PopupPage
{
    /// <summary>
    /// Indexed by item id, so the order must match that of the configured price list.
    /// </summary>
    private static readonly string[] names = ["Rocket", "Bomb", "Rainbow", "Hammer", "Arrow", "Cannon", "Dice"];

    private readonly ItemPriceInfo[] itemInfoList = Configs.Get<ItemPrices>().itemInfoList;
    private readonly Counter coins = new("ui/coin") { Size = new(300, 72) };
    private readonly Heading nameText = new(null, 56);
    private readonly Sprite itemImage = new();
    private readonly LightText countText = new(80) { Position = new(110, -88) };
    private readonly Note descriptionText = new(null, 40);
    private readonly TextButton buyButton = new(Hue.Green) { Size = new(800, 164) };

    public BuyItemPopupDisplayer()
    {
        var panel = new PopupPanel("BuyItemPopup_Title");
        var picture = new Node
        {
            Size = new(400, 300),
            Children =
            {
                new Sprite("fx/glow") { Size = new(460, 460), Tint = Theme.GlowGold.WithAlpha(0.6f) },
                itemImage,
                countText,
            },
        };
        panel.Rows.Add([coins, picture, nameText, descriptionText, new Node(), buyButton]);
        buyButton.clickEvent = Buy_Test;
        Children.Add(panel);
    }

    /// <summary>The item that is offered: 0 to 2 are start boosters, 3 to 6 are props.</summary>
    public static int itemID
    {
        get => Stage.Current.Get<Offer>().Item;
        set => Stage.Current.Get<Offer>().Item = value;
    }

    public static void SetItem(int id) => itemID = id;

    /// <summary>The item's name in analytics events.</summary>
    public static string ItemName => itemID >= 0 && itemID < names.Length ? names[itemID] : "";

    private static bool IsProp => itemID >= PropButton.FirstProp;
    /// <summary>
    /// Props are counted from zero in the player's data: id 4 is prop 1 when the props start at 3.
    /// </summary>
    private static int Stock => IsProp ? UserDataManager.PropCount(itemID - PropButton.FirstProp) : UserDataManager.StartItemCount(itemID);
    /// <summary>
    /// Throws for an id outside the configured list, whereas ItemName accepts one.
    /// </summary>
    private ItemPriceInfo Item => itemInfoList[itemID];
    private bool IsAffordable => UserDataManager.Coin >= Item.price;

    public override void ShowMe()
    {
        if (UserDataManager.LevelLog.buyItemLogFlag)
            LogOffer("popup_item_buy_view");
        // Cleared on each showing, so a return from the shop logs no second view unless the flag
        // has been set again.
        UserDataManager.LevelLog.buyItemLogFlag = false;
        if (UserDataManager.PurchaseComplete)
        {
            FinishAfterShop();
            return;
        }
        nameText.Key = Item.name;
        itemImage.Picture = Item.sprite;
        itemImage.FitInto(250);
        countText.Text = $"×{Item.setSize}";
        descriptionText.Key = Item.description;
        buyButton.Coins = Item.price;
        coins.Value = UserDataManager.Coin;
        base.ShowMe();
    }

    /// <summary>Resumes after a shop purchase: buys the item unless the purchase already included it.</summary>
    private void FinishAfterShop()
    {
        // Stock above zero counts as delivered by the shop. If the coins still fall short, nothing
        // is bought, yet the popup closes.
        if (Stock == 0 && IsAffordable)
            BuyItem();
        CloseAndSelectProp();
    }

    /// <summary>Handles the buy button.</summary>
    public void Buy_Test()
    {
        LogOffer("popup_item_buy_confirm");
        if (!IsAffordable)
        {
            UserDataManager.LevelLog.shop_scene_name = IsProp ? "buy_props" : "buy_boosters";
            // Adds the item id to the shop's id for the rocket, which works only while both number
            // the items in the same order without gaps. The second argument is the shortfall: a
            // price of 900 with 250 coins asks for 650.
            PopupManager.OpenShop((int)ItemID.rocket + itemID, Item.price - UserDataManager.Coin);
            return;
        }
        BuyItem();
        if (HomeSceneUIManager.Exist)
            HomeSceneUIManager.UpdateCoinCount();
        CloseAndSelectProp();
    }

    /// <summary>
    /// Does not check the balance itself, so callers test IsAffordable first.
    /// </summary>
    public void BuyItem()
    {
        var scene = IsProp ? "buyprops" : "buyboosters";
        var item = Item;
        if (UserDataManager.LevelLog.InGame)
            MainGameUIManager.LogCoinUse(scene, ItemName, item.setSize, item.price);
        else
            HomeSceneUIManager.LogCoinUse("buyboosters", ItemName, item.setSize, item.price);
        UserDataManager.BuyItemByCoin(itemID, item.setSize, item.price);
    }

    /// <summary>Closes the popup and selects the prop if it is now in stock.</summary>
    private static void CloseAndSelectProp()
    {
        Flow.Run(PopupManager.CloseCurrentPageAsync());
        if (IsProp)
            PropButton.PreActiveCheck();
    }

    private void LogOffer(string name) =>
        Kit.FirebaseSdk.LogEvent(
            name,
            new()
            {
                ["item_type"] = IsProp ? "props" : "boosters",
                ["item_name"] = ItemName,
                ["item_count"] = Item.setSize,
                ["item_coins"] = Item.price,
            }
        );

    /// <summary>
    /// Gives the id a type of its own, by which the stage looks it up. Until an id is set, a new
    /// instance offers item 0.
    /// </summary>
    private sealed class Offer
    {
        public int Item { get; set; }
    }
}

/// <summary>The size and price of each item's pack.</summary>
[ConfigFile(nameof(BuyItemPopupDisplayer))]
public sealed class ItemPrices
{
    /// <summary>
    /// List positions are item ids, so inserting an entry shifts the items after it.
    /// </summary>
    public ItemPriceInfo[] itemInfoList { get; init; } = [];
}

/// <summary>A set of boosters or props as it is sold for coins.</summary>
public sealed record ItemPriceInfo(string name, string sprite, int setSize, string description, int price);
