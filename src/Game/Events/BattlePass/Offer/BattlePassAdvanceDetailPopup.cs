/*
 * Sells the paid track: the constructor lays out the page once, and each showing refreshes the
 * product, the coin amount and the no-ads tag. Two callbacks set by the opener decide what comes
 * next, one after a purchase and one after the close button. A buy click hands the store a
 * completion that runs the grants, saves them, returns home if the home scene exists and opens the
 * thank-you page. The purchase callback travels on to that page and is not run here.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;
using Gemvault.Shop;

namespace Gemvault.Events;

/// <summary>Offers the paid track of the running season.</summary>
public sealed class BattlePassAdvanceDetailPopup : PopupPage
{
    private readonly BattlePassDataMgr model = BattlePassDataMgr.Instance;
    private readonly PriceButton buyBtn;
    private readonly LightText coinNumTex = new(64) { Y = 14, MaxWidth = 260 };
    private readonly Sprite adTag = new("pass/no_ads") { Position = FromTopLeft.OfScreen(100, 110) };
    private readonly Node panelRoot;
    private Action<EProductKey>? action;
    private Action? returnActioin;

    public BattlePassAdvanceDetailPopup()
    {
        // The ratio is compared exactly: 1080 x 2160 gives 0.5 and the banner fit, while 1080 x
        // 1920 gives 0.5625 and none.
        Fit = Stage.Current.Screen.Size is var size && size.X / size.Y == 0.5f ? BannerFit.Banner : BannerFit.None;
        buyBtn = new(TextButton.MainSize, OnClickBuyBtn) { Position = FromTopLeft.OfScreen(540, 1750) };
        var coins = new Node { Children = { new Sprite("ui/coin_pile_3") { Y = 116 }.FitInto(230), coinNumTex } };
        var bank = new ClosedChest(120, "chests/chest_bank") { X = 48 };
        var lives = new Node { X = -42, Children = { BattlePassScenery.Heart(112) } };
        panelRoot = new Node
        {
            Children =
            {
                BattlePassOfferScene.Row(1092, "BattlePassAdvanceDetailPopup_Rule_1", new ClosedChest(160, "chests/chest_gold")),
                BattlePassOfferScene.Row(1298, "BattlePassAdvanceDetailPopup_Rule_2", new GoldenAvatar { Y = 8, UniformScale = 0.54f }),
                BattlePassOfferScene.Row(1504, "BattlePassAdvanceDetailPopup_Rule_3", bank, lives),
                buyBtn,
            },
        };
        Children.Add([
            BattlePassScenery.GoldenSky(),
            new BattlePassOfferScene("Product_TravelPass", coins),
            new TimeLeft(model.GetLeftTimeStr) { Position = FromTopLeft.OfScreen(540, 216) },
            adTag,
            panelRoot,
        ]);
    }

    private static Product product => GameSDKConfig.Instance.GetProductInfoByKey(EProductKey.TravelPass);

    /// <summary>
    /// The paid gifts of tier 0, which a purchase grants right away; the first of them supplies the
    /// coin number on the page, or 0 if there is none.
    /// </summary>
    private CommonReward[] ActivationRewards => model.GetBattlePassRewardByIndex(0).advancedReward;

    /// <summary>Sets what follows a purchase and what follows closing the page. Call it after the page has opened.</summary>
    public void SetBuyFinishCall(Action<EProductKey>? call, Action? returnAction)
    {
        action = call;
        returnActioin = returnAction;
    }

    public override void ShowMe()
    {
        // Drops the callbacks of the previous opener, which is why new ones have to be set after
        // this has run.
        SetBuyFinishCall(null, null);
        Purchase.RefreshProducts();
        base.ShowMe();
        buyBtn.Show(product);
        coinNumTex.SetKey("Number", ActivationRewards.FirstOrDefault()?.value ?? 0);
        adTag.IsActive = !UserDataManager.IsPurchasedAny;
        // Without the tag the rows and the buy button shift together by 42 units.
        panelRoot.Y = adTag.IsActive ? 0 : -42;
    }

    public override void OnClickCloseBtn()
    {
        base.OnClickCloseBtn();
        returnActioin?.Invoke();
    }

    /// <summary>Completes the purchase without the store.</summary>
    public void DebugBuy() => Flow.Run(BuySuccess(action));

    private void OnClickBuyBtn()
    {
        // Copied now, because showing the page again clears the field, perhaps before the store
        // answers.
        var closeCall = action;
        if (Purchase.Start(EProductKey.TravelPass, (_, _) => Flow.Run(BuySuccess(closeCall))))
            Purchase.LogReady(product);
    }

    /// <summary>Everything is granted and saved before the store forgets the purchase.</summary>
    private async Flow BuySuccess(Action<EProductKey>? closeCall)
    {
        model.BuySuccess();
        // Logs the lives missing at this moment: with a maximum of 8 and 3 in hand, it is 5.
        HomeSceneUIManager.LogLivesGet("pass_refill", UserDataManager.MaxLife - UserDataManager.Life, "pass");
        UserDataManager.Instance.PurchasedAny();
        UserDataManager.Instance.ObtainReward(ActivationRewards, LogEventRewardItemGetSource.bp_activate);
        GameSDKConfig.Instance.SaveAndConsume(product.id);
        await PopupManager.WhenIdle();
        if (HomeSceneUIManager.Exist)
            await PopupManager.BackToHome();
        // The callback can only be attached once the page is open; if another kind of page comes
        // back, it is dropped.
        if (await PopupManager.ShowPopPageAsync(BattlePassPages.Bought, jumpTo: true) is BattlePassCompleteBuyPopup page)
            page.SetCloseCall(closeCall);
    }
}
