using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Shop;

namespace Gemvault.Level;

/// <summary>Up to two offers below the revive popup, of which one is seen at a time. They take turns while nobody touches anything.</summary>
public sealed class ReviveBottomCom : Node, IStep
{
    private const float Patience = 5, TurnSeconds = 0.3f;
    private const int ManyLevels = 100;

    private readonly Pager scrollRect = new() { Size = new(1000, 360) };
    private readonly PageDots tabDots = new(0) { Y = -136 };
    private float noClickTime;

    public ReviveBottomCom()
    {
        Size = scrollRect.Size;
        scrollRect.PageChanged += () => tabDots.Current = scrollRect.Page;
        Children.Add([scrollRect, tabDots]);
    }

    /// <summary>Shows what fits the player, or hides when there is nothing. The call runs after a purchase.</summary>
    public void ShowMe(int reviveTimes, Action<EProductKey> buySuccessAction)
    {
        ref var log = ref UserDataManager.LevelLog;
        log.purchase1 = log.purchase2 = "none";
        var keys = PopupManager.HasShop ? GetShowProduceKeys(reviveTimes) : [];
        IsActive = keys.Length > 0;
        scrollRect.Pages.Clear();
        for (int i = 0; i < keys.Length; i++)
        {
            string product = GameSDKConfig.Instance.GetProductInfoByKey(keys[i]).id;
            if (i == 0) log.purchase1 = product;
            else log.purchase2 = product;
            var offer = new BundleBottom { purchaseLogName = $"purchase{i + 1}" };
            scrollRect.Pages.Add(offer);
            offer.InitData(keys[i], buySuccessAction, null);
        }
        scrollRect.Page = 0;
        tabDots.Count = keys.Length > 1 ? keys.Length : 0;
        noClickTime = 0;
    }

    /// <summary>What is offered, in its order: it depends on what the player has bought, how far he is, and how often he has gone on in this level.</summary>
    public static EProductKey[] GetShowProduceKeys(int reviveTimes)
    {
        const EProductKey pass = EProductKey.TravelPass, moves = EProductKey.AddFiveStepBundle, starter = EProductKey.StarterBundle;
        var season = BattlePassDataMgr.Instance;
        bool hasPass = season.IsAdvanced, canBuyPass = !hasPass && season.activityState == EBattlePassActivityState.InActivity;
        int level = UserDataManager.NextLevelID;

        if (!UserDataManager.IsPurchasedAny)
            return reviveTimes >= 2 && season.activityState != EBattlePassActivityState.Locked ? [pass, starter] : [starter];
        if (level <= ManyLevels)
        {
            bool hasNoPass = hasPass || season.activityState == EBattlePassActivityState.Locked;
            return hasNoPass ? reviveTimes >= 2 ? [moves] : [] : UntilSecond();
        }
        return (UserDataManager.TotalAmount / level) switch
        {
            < 0.02 => hasPass ? [moves] : !canBuyPass ? [] : reviveTimes == 0 ? [pass, moves] : [moves, pass],
            < 0.1 => hasPass ? reviveTimes >= 1 ? [moves] : [] : reviveTimes == 1 && canBuyPass ? [pass, moves] : UntilSecond(),
            _ => hasPass ? reviveTimes >= 2 ? [moves] : [] : UntilSecond(),
        };

        EProductKey[] UntilSecond() => !canBuyPass ? [] : reviveTimes >= 2 ? [moves, pass] : [pass];
    }

    public void Step()
    {
        noClickTime = Stage!.Input.AnyHeld ? 0 : noClickTime + Stage.Clock.Delta;
        if (noClickTime >= Patience) ChangeScrollRect();
    }

    /// <summary>Turns to the other offer.</summary>
    public void ChangeScrollRect()
    {
        noClickTime = 0;
        if (scrollRect.Pages.Count == 2) scrollRect.TurnTo(1 - scrollRect.Page, TurnSeconds);
    }
}
