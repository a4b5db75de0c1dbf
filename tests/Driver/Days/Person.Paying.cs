using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Rewards;
using Gemvault.Shop;

namespace Gemvault.Testing.Days;

// Prices, videos and the test store.
public sealed partial class Person
{
    /// <summary>The price of the revive for which the shop has opened; it is paid as soon as the coins are there.</summary>
    private int? wantedRevive;

    /// <summary>What the page that has sold something adds when the thank-you popup closes.</summary>
    private Action? afterThanks;

    /// <summary>Reads what a button costs and brings. Returns the booking, which is due once it has been clicked.</summary>
    private Action? PaymentFor(Node button)
    {
        var page = PopupManager.CurrentPage;
        if (page is LevelEntryPage)
            tickedBoosters =
            [
                .. page.All<StartPopupItemSelectButton>()
                    .Index()
                    .Where(booster => booster.Item.Shows("ui/check"))
                    .Select(booster => Entry.Items[booster.Index]),
            ];
        if (page is EndlessPackPopup)
            bookkeeper.IsPurchaseBooked = false;
        if (page is RevivePopupDisplayer)
            wantedRevive = button.CoinPrice() > UserDataManager.Coin ? button.CoinPrice() : null;
        if (button is BuildButton)
            return BuildingPayment(button);
        if (page is GetFreeLifeTimePopup)
            return GiftBooking(page);
        if (page is BuyLifePopupDisplayer && button.Caption() == "Free")
            return () => WaitForRefill(0);
        if (button.CoinPrice() is not { } price || price > UserDataManager.Coin)
            return null;
        if (page is BuyLifePopupDisplayer)
            return () => WaitForRefill(price);
        int count = page is BuyItemPopupDisplayer ? Bookkeeper.NumberIn(page.All<Label>().First(label => label.Text.StartsWith('×'))) : 0;
        return () =>
        {
            ledger.Book(page!.Name, Account.Coins, -price);
            if (page is RevivePopupDisplayer)
                sights.Count(Sights.Revives);
            ledger.Book(page.Name, Entry.Items[BuyItemPopupDisplayer.itemID], count);
        };
    }

    private Action? BuildingPayment(Node pin)
    {
        int price = Bookkeeper.NumberIn(pin.Find<Label>()!);
        int built = BuildUIManager.BuildingCount;
        // A pin takes no click while its building is at work.
        return () => ledger.Book("building", Account.Stars, BuildUIManager.BuildingCount > built ? -price : 0);
    }

    /// <summary>The daily gift is an offer until it has reached the counter; if the game is closed before, it is made again.</summary>
    private Action GiftBooking(PopupPage page) =>
        () =>
        {
            game.Until(() => UserDataManager.InfiniteLife, 10);
            ledger.Book(Entry.Of(page.Name, page.Find<CommonRewardCom>()!.Reward!));
        };

    /// <summary>At home, lives come and are paid for when their heart has reached the counter.</summary>
    private void WaitForRefill(int price)
    {
        game.Until(() => UserDataManager.FullLife, 10);
        ledger.Book("refill", Account.Coins, -price);
        lives.Refill("refill");
    }

    /// <summary>Now and then asks the store for what a page sells.</summary>
    private bool ConsiderOffer(PopupPage page)
    {
        float chance =
            page is Events.BattlePassAdvanceDetailPopup ? 0.5f
            : wantedRevive is null ? 0.02f
            : 0.3f;
        if (!habits.Buys || ledger.IsClosing || patience <= 0 || !random.Chance(chance))
            return false;
        return Click(page.Button("BattlePassMainPopup_Activate_Button", "Buy"));
    }

    private bool AnswerKit()
    {
        if (Screen.All<ConsentCard>() is [var consent])
            return AnswerConsent(consent);
        if (Screen.Find<StoreCard>() is not { IsShown: true } card)
            return WatchVideo();
        game.Seconds(0.5f);
        bool buys = habits.Buys && !ledger.IsClosing && random.Chance(0.8f);
        var texts = card.All<Label>().ConvertAll(label => label.Text);
        game.Tap(buys ? "Kit_Buy_Button" : "Kit_Cancel_Button");
        var seller = PopupManager.CurrentPage;
        game.Until(() => !card.IsShown && DeviceBridge.Kit!.Outbox.Count == 0, 5);
        if (buys)
            BookPurchase(Configs.Get<BillingConfigSO>().products.Values.Single(product => texts.Contains(product.id)), seller);
        return true;
    }

    private bool AnswerConsent(ConsentCard card)
    {
        game.Seconds(0.5f);
        game.Tap(random.Chance(0.5f) ? "Kit_Accept_Button" : "Kit_Decline_Button");
        game.Until(() => !card.IsShown, 5);
        return true;
    }

    private bool WatchVideo()
    {
        bool isForLives = PopupManager.CurrentPage is BuyLifePopupDisplayer;
        bool watchesAll = random.Chance(0.9f);
        game.Seconds(0.5f);
        if (!watchesAll)
            game.Tap("Kit_Cancel_Button");
        game.Until(() => !DeviceBridge.IsKitInFront, 10);
        game.Step(2);
        sights.Count("videos");
        if (isForLives && watchesAll)
            lives.Refill("video");
        return true;
    }

    /// <summary>Books what the selling page has listed, which is the product of the catalogue.</summary>
    private void BookPurchase(Product product, PopupPage? seller)
    {
        sights.Count(Sights.Purchase);
        bookkeeper.IsPurchaseBooked = seller is EndlessPackPopup;
        foreach (var reward in product.rewards)
            ledger.Book(Entry.Of(Sights.Purchase, reward));
        if (seller is Events.BattlePassAdvanceDetailPopup)
            lives.Refill(Sights.Purchase);
        else if (seller is BuyLifePopupDisplayer)
            afterThanks = () => lives.Refill(Sights.Purchase);
        else if (seller is ShopPopupDisplayer && wantedRevive is { } price && price <= ledger[Account.Coins])
            afterThanks = () => ledger.Book("RevivePopup", Account.Coins, -price);
    }

    private bool CloseThanks(PopupPage page)
    {
        if (!Click(page.Button("Continue_Button")))
            return false;
        game.Seconds(0.5f);
        afterThanks?.Invoke();
        afterThanks = null;
        return true;
    }
}
