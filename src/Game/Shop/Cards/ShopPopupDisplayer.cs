/*
 * Builds one card for each configured product and decides which of them are seen. SetFilter is the
 * way in: it stores the filter and callback, refills the cards, picks the featured ones and slides
 * them in with the "more" button. That button then brings in all cards that pass the same filter.
 * Both paths end in ReOrderBundles, which empties and refills the one shared tweener group, so
 * anything else that is to slide along must be added after it.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The shop. It features up to four cards that have what the player is missing, and shows the others on request.</summary>
public sealed class ShopPopupDisplayer : PopupPage
{
    /// <summary>
    /// Three packs and their two gaps fill the list exactly: 3 * 320 + 2 * 20 = 1000.
    /// </summary>
    private const float CardGap = 20;
    private const float ListWidth = 1000;
    private const float CoinPackWidth = 320;

    private readonly Bundle[] bundleList;
    private readonly Bundle[] coinBundleList;
    private readonly Counter CoinText = new("ui/coin")
    {
        Anchor = new(0, 1),
        Position = new(180, -56),
        Size = new(280, 72),
    };
    private readonly NoAdsStrip removeAdBanner = new();
    private readonly GridLayout coinPacks = new() { Spacing = new(CardGap, CardGap) };
    private readonly Scroll shopArea = new() { Fill = Vector2.Zero };
    private readonly SimpleSlideTweener moreButtonTweener = new()
    {
        Anchor = new(0.5f, 0),
        Y = 74,
        fromPos = new(0, -300),
    };
    private readonly SlideTweenerGroup tweenerGroup = new() { stepDelay = 0.05f };
    private int itemFilter = -1;
    private int coinFilter;
    private Action<EProductKey>? CloseCall;

    public ShopPopupDisplayer()
    {
        Fit = BannerFit.BannerAndEdge;
        enterType = EnterType.None;
        var layout = Configs.Get<ShopLayout>();
        bundleList = [.. layout.bundleList.Select(CreateCard)];
        coinBundleList = [.. layout.coinBundleList.Select(CreateCard)];
        coinPacks.Children.Add(coinBundleList);
        var list = new Column { Spacing = CardGap, Padding = new(40, 170) };
        // This is only the starting order; ReOrderBundles later moves the shown cards and the coin
        // grid behind the rest.
        list.Children.Add([removeAdBanner, .. bundleList, coinPacks]);
        shopArea.Content = list;
        moreButtonTweener.Children.Add([
            new Sprite("ui/footer_bar")
            {
                Y = -62,
                Size = new(Screen.Width, 300),
                IsTouchable = true,
            },
            new TextButton(Hue.Yellow, "ShopPopup_More_Button") { Size = new(560, 124), clickEvent = Show_All_Bundles },
        ]);
        Children.Add([new PageBackground(), shopArea, moreButtonTweener, new PageHeader("ShopPopup_Title"), CoinText]);
        // The cards are filled once without a callback and then hidden, so that nothing shows
        // until SetFilter has chosen.
        FillBundles();
        HideAllBundles();
    }

    /// <summary>Whether a product is special enough to be featured in place of the coin packs.</summary>
    public static bool IsNeedShowBundle(EProductKey key) =>
        key is EProductKey.StarterBundle or EProductKey.TravelPass or EProductKey.ThanksgivingBundle or EProductKey.WeekendBundle;

    /// <summary>
    /// Drops the callback of the previous visit and does not choose any cards. A caller that wants
    /// a filter or a callback must therefore call SetFilter after this, not before.
    /// </summary>
    public override void ShowMe()
    {
        Purchase.RefreshProducts();
        CloseCall = null;
        base.ShowMe();
        CoinText.Value = UserDataManager.Coin;
    }

    public override Flow HideMe()
    {
        // Back to "any item, no missing coins", so that one visit's filter does not narrow the
        // next.
        itemFilter = -1;
        coinFilter = 0;
        return base.HideMe();
    }

    /// <summary>Shows the cards with an <see cref="ItemID"/> (-1 for any) or the missing coins. The callback follows a purchase.</summary>
    public void SetFilter(int itemID, int coin, Action<EProductKey>? closeCall)
    {
        itemFilter = itemID;
        coinFilter = coin;
        CloseCall = closeCall;
        RefreshShow();
    }

    /// <summary>
    /// The configured product key decides the class; a product without special rules gets a plain
    /// Bundle.
    /// </summary>
    private static Bundle CreateCard(ShopCard card) =>
        card.productKey switch
        {
            EProductKey.TravelPass => new BundleBattlePass(card),
            EProductKey.ThanksgivingBundle => new BundleThanksgiving(card),
            EProductKey.WeekendBundle => new BundleWeekend(card),
            _ => new Bundle(card),
        };

    /// <summary>
    /// Expects both lists filtered and sorted. If the third bundle is a special one, the first
    /// three are featured without coin packs. Otherwise at most two bundles and two packs are
    /// taken: one bundle and five packs give three cards.
    /// </summary>
    private static List<Bundle> Calc4Bundles(List<Bundle> bundles, List<Bundle> coinBundles) =>
        bundles is [_, _, var third, ..] && IsNeedShowBundle(third.productKey)
            ? bundles[..3]
            : [.. bundles.Take(2), .. coinBundles.Take(2)];

    private void RefreshShow()
    {
        removeAdBanner.IsActive = !UserDataManager.IsPurchasedAny;
        shopArea.StopScrolling();
        shopArea.Offset = 0;
        CoinText.Value = UserDataManager.Coin;
        // The cards are refilled before they are filtered and sorted, since a festival card gets
        // its product only here, and since the cards must receive the current CloseCall.
        FillBundles();
        Show4Bundles(CalcAllBundles(), CalcAllCoinBundles());
    }

    private void FillBundles()
    {
        foreach (var bundle in coinBundleList.Concat(bundleList))
            bundle.InitData(EProductKey.None, CloseCall);
    }

    private bool Passes(Bundle bundle) => bundle.FilterResult(itemFilter, coinFilter);

    /// <summary>The season pass comes first, then the bundle that was bought last.</summary>
    private List<Bundle> CalcAllBundles() =>
        [
            .. bundleList
                .Where(Passes)
                .OrderByDescending(bundle => bundle.productKey == EProductKey.TravelPass)
                .ThenByDescending(bundle => bundle.productKey == UserDataManager.LastPurchasedBundleKey),
        ];

    /// <summary>The coin pack that was bought last comes first.</summary>
    private List<Bundle> CalcAllCoinBundles() =>
        [.. coinBundleList.Where(Passes).OrderByDescending(bundle => bundle.productKey == UserDataManager.LastPurchasedCoinKey)];

    /// <summary>
    /// Hides every card before the chosen ones are queued, so that cards of an earlier choice don't
    /// stay on the page.
    /// </summary>
    private void Show4Bundles(List<Bundle> bundles, List<Bundle> coinBundles)
    {
        var fourBundles = Calc4Bundles(bundles, coinBundles);
        ShopAnalytics.LogView(fourBundles);
        HideAllBundles();
        ReOrderBundles(fourBundles);
        // Added after ReOrderBundles, which clears the group; it thus slides in after the cards.
        tweenerGroup.AddTweener(moreButtonTweener);
        moreButtonTweener.ShowMe();
        Flow.Run(tweenerGroup.TweenIn());
    }

    private void Show_All_Bundles()
    {
        ShopAnalytics.LogClick("MoreOffers", UserDataManager.LevelFileID);
        ShowAllBundles();
        moreButtonTweener.HideMe();
    }

    private void ShowAllBundles()
    {
        // The filter still holds, but the order is now that of the configuration, without the
        // season pass or the last purchase moved ahead.
        ReOrderBundles([.. bundleList.Concat(coinBundleList).Where(Passes)]);
        Flow.Run(tweenerGroup.TweenIn());
    }

    private void HideAllBundles()
    {
        foreach (var bundle in bundleList.Concat(coinBundleList))
            bundle.Tweener.HideMe();
    }

    /// <summary>Puts these cards in their order and queues their slides. One or two coin packs are widened to fill their row.</summary>
    private void ReOrderBundles(List<Bundle> shown)
    {
        tweenerGroup.ClearTween();
        tweenerGroup.ClearTweener();
        foreach (var bundle in shown)
        {
            // Each card in turn goes to the end of its own parent, so the siblings end up in the
            // order of the list.
            bundle.BringToFront();
            tweenerGroup.AddTweener(bundle.Tweener);
        }
        // The grid follows the bundles just moved, which keeps the coin packs at the bottom.
        coinPacks.BringToFront();
        // The lower bound keeps one column when no pack is shown. One or two packs get (1000 - 20)
        // / 2 = 490 each, three or more get 320.
        coinPacks.Columns = Math.Clamp(shown.Count(coinBundleList.Contains), 1, 3);
        foreach (var pack in coinBundleList)
            pack.Width = coinPacks.Columns < 3 ? (ListWidth - CardGap) / 2 : CoinPackWidth;
    }
}
