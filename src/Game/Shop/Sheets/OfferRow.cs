using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>Up to two offers below a popup, shown one at a time. They alternate while there is no input.</summary>
public abstract class OfferRow : Node, IStep
{
    private const float IdleSeconds = 5;
    private const float TurnSeconds = 0.3f;

    private readonly Pager scrollRect = new() { Size = new(1000, 400), SnapsToNearest = true };
    private readonly PageDots tabDots = new(0) { Y = -136 };
    private float noClickTime;

    protected OfferRow()
    {
        Size = scrollRect.Size;
        scrollRect.PageChanged += () => tabDots.Current = scrollRect.Page;
        Children.Add([scrollRect, tabDots]);
    }

    public void Step()
    {
        noClickTime = Stage!.Input.AnyHeld ? 0 : noClickTime + Stage.Clock.Delta;
        if (noClickTime >= IdleSeconds)
            ChangeScrollRect();
    }

    /// <summary>Turns to the other offer.</summary>
    public void ChangeScrollRect()
    {
        noClickTime = 0;
        if (scrollRect.Pages.Count == 2)
            scrollRect.TurnTo(1 - scrollRect.Page, TurnSeconds);
    }

    /// <summary>
    /// Shows these products, or hides the row when there are none. The callback runs after a purchase.
    /// </summary>
    protected void Offer(EProductKey[] keys, Action<EProductKey> buySuccessAction, Action? returnAction = null)
    {
        ref var log = ref UserDataManager.LevelLog;
        log.purchase1 = "none";
        log.purchase2 = "none";
        IsActive = keys.Length > 0;
        scrollRect.Pages.Clear();
        // The analytics names follow the products, not their places on the screen.
        EProductKey[] logOrder = [.. keys.Order()];
        for (int i = 0; i < keys.Length; i++)
        {
            string product = GameSDKConfig.Instance.GetProductInfoByKey(keys[i]).id;
            int number = Array.IndexOf(logOrder, keys[i]) + 1;
            if (number == 1)
                log.purchase1 = product;
            else
                log.purchase2 = product;
            var offer = CreateOffer(keys[i]);
            offer.SetBottomLog($"purchase{number}");
            scrollRect.Pages.Add(offer);
            offer.InitData(keys[i], buySuccessAction, returnAction);
        }
        scrollRect.Page = 0;
        tabDots.Count = keys.Length > 1 ? keys.Length : 0;
        noClickTime = 0;
    }

    private static BundleBottom CreateOffer(EProductKey key) =>
        key switch
        {
            EProductKey.StarterBundle => new BundleBottomStarter(),
            EProductKey.TravelPass => new BundleGameBattlePass(),
            EProductKey.RefillLifeBundle => new BundleGameRelife(),
            _ => new BundleBottom(),
        };
}
