/*
 * Keeps the home button in step with the data manager and plays the two arrival animations. While
 * it is shown, a state refresh redraws its visibility and picture through OnRefreshState, and a
 * rank refresh runs InitIcon, which adds the place and the red dot. CollectFlashTween flies the
 * cups first, then hands over the start gift, and finally redraws the state.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The cup event's home button: the time left, the player's place, and the waiting prize.</summary>
public sealed class TrophyHuntHomeDisplayer : EventButton
{
    private const string Picture = "events/event_cup";

    private readonly TrophyHuntDataMgr model = TrophyHuntDataMgr.Instance;

    public TrophyHuntHomeDisplayer()
        : base(Picture)
    {
        IgnoresLock = true;
        clickEvent = () => PopupManager.Show(TrophyHuntPages.Current);
        // The manager is a shared instance, so each handler is paired with its removal; one left
        // behind would go on updating a button that is no longer shown.
        WhileShown(() => model.onActivityStateRefresh += OnRefreshState, () => model.onActivityStateRefresh -= OnRefreshState);
        WhileShown(() => model.onUserRankRefresh += InitIcon, () => model.onUserRankRefresh -= InitIcon);
        this.EverySecond(() => PlateText.Text = model.GetLeftTimeStr());
    }

    public void InitIcon()
    {
        OnRefreshState();
        bool hasCups = model.PlayerCupCount > 0;
        // UserRank counts from 0, so rank 0 reads as place 1. Without cups there is no place to
        // show.
        Place = hasCups ? model.UserRank + 1 : null;
        RedDot.IsActive = !hasCups && model.BNeedShowFirstPopup;
    }

    /// <summary>Flies the cups of the last won level in, and hands over the gift for a run's first cup.</summary>
    public async Flow CollectFlashTween(CancellationToken cancellation)
    {
        // The flag stays set here; the event resets it once this method has returned.
        if (model.bNeedShowIconJump)
        {
            ShowCupAnim();
            await FlyTokens("events/token_cup", model.LastAddCup, cancellation);
        }
        // The token is checked before the gift and not during it. A cancelled flight leaves the
        // gift unclaimed, while a started handover runs through to its claim.
        if (model.bNeedShowFirstGetLife && !cancellation.IsCancellationRequested)
            await ShowStartReward();
        OnRefreshState();
    }

    protected override void OnShown() => InitIcon();

    private void OnRefreshState()
    {
        IsActive = model.IsAvailable;
        bool hasPrize = model.ActivityState == ETrophyHuntState.Reward;
        ShowReady(hasPrize);
        // The chest is looked up by place from 1, so a player of rank 2 gets the open picture of
        // the chest for place 3.
        Icon.Picture = hasPrize ? $"{model.GetBoxSprite(model.UserRank + 1)}_open" : Picture;
    }

    /// <summary>From the first landing on, the cup rocks again and again.</summary>
    private void ShowCupAnim() => new Sequence(Icon).Wait(1).Call(Rock).Wait(1).Loop();

    /// <summary>A strip slides out from behind the button, and the gift on it flies to the lives counter.</summary>
    private async Flow ShowStartReward()
    {
        var lifeIcon = new Node { X = -190, Children = { new CommonRewardCom(model.GetStartReward()) { UniformScale = 0.42f } } };
        var startLifeRoot = new Node
        {
            Children =
            {
                new Sprite("ui/panel_navy") { X = -390, Size = new(600, 140) },
                lifeIcon,
            },
        };
        // As the first child, the strip lies behind the button's other children and seems to come
        // out from under them.
        Children.Insert(0, startLifeRoot);
        // Goes 30 past its resting place at 470 and then settles back.
        await startLifeRoot.MoveXTo(500, 0.35f);
        await startLifeRoot.MoveXTo(470, 0.15f);
        // Taken off the strip, because the strip slides back and is destroyed before the gift
        // flies on.
        lifeIcon.Reparent(Flights);
        await lifeIcon.ScaleTo(2, 0.2f);
        HomeSceneUIManager.ShowHomeEffect(lifeIcon.WorldPosition, 1.2f, this);
        await lifeIcon.ScaleTo(1.5f, 0.2f);
        await startLifeRoot.MoveXTo(0, 0.3f);
        startLifeRoot.Destroy();

        var target = HomeSceneUIManager.LifeIconTrans!.WorldPosition;
        // Not awaited, so that the gift shrinks during its flight; both take 0.4 seconds.
        _ = lifeIcon.ScaleTo(1, 0.4f).Ease(Ease.InBack);
        await lifeIcon.MoveWorldTo(target, 0.4f).Ease(Ease.InBack);
        // Claimed on landing, so the handover coincides with the effect at the lives counter.
        model.ClaimStartReward();
        lifeIcon.Destroy();
        HomeSceneUIManager.ShowHomeEffect(target, parentRoot: Flights);
        HomeSceneUIManager.ShakeLife();
        await Flow.Delay(0.5f);
    }
}
