/*
 * Presents three gifts in turn, then sends them to the home header and moves on to the track.
 * Showing the page builds an opening sequence; a tap during it completes it, and a later tap
 * starts the collecting. Collecting opens the track on top if the season is still active and
 * otherwise closes this page. Hiding is where the tier 0 reward of the paid track is claimed and
 * the gifts fly off. The opening sequence and the collecting flag together decide what a tap
 * means.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Presents the gifts of the paid track one by one: frame, coins and lives. They fly to the header as it leaves.</summary>
public sealed class BattlePassRewardPopup : PopupPage
{
    /// <summary>
    /// Places -1, 0 and 1 are multiplied by this, so isles and gifts share the x positions -350, 0
    /// and 350.
    /// </summary>
    private const float IsleDistance = 350;
    private const float IsleY = -130;

    private readonly BattlePassDataMgr model = BattlePassDataMgr.Instance;
    private readonly Node avatarTrans = new() { Children = { new GoldenAvatar { UniformScale = 0.8f } } };
    private readonly Node coinTrans = new() { Children = { new Sprite("ui/coin_pile_3").FitInto(250) } };
    private readonly Node lifeTrans = new() { Children = { BattlePassScenery.Heart(210) } };
    private readonly LightText coinNumTex = new(60) { Y = -95 };
    private readonly LightText claimTipTex = new(54, null, Hue.Purple) { Position = FromTopLeft.OfScreen(540, 1370), MaxWidth = 980 };
    private readonly TapHint tapTipTex = new("TapToContinue");
    private readonly RewardCoinsDisplayer coinReward = new();
    private readonly Node shadowGroup;
    private Tween? firstOpen;
    private bool isCollecting;

    public BattlePassRewardPopup()
    {
        // The page brings its own sky and fades it out itself on hiding, so it takes neither an
        // entrance nor a shade.
        enterType = EnterType.None;
        Shade = 0;
        coinTrans.Children.Add(coinNumTex);
        shadowGroup = new Node
        {
            Fill = Vector2.Zero,
            Children =
            {
                BattlePassScenery.GoldenSky(),
                BattlePassScenery.Ticket(FromTopLeft.OfScreen(540, 520), 620),
                new Ribbon(Hue.Yellow, "BattlePassRewardPopup_Title") { Position = FromTopLeft.OfScreen(540, 150), Size = new(900, 174) },
                Enumerable.Range(-1, 3).Select(place => BattlePassScenery.GoldIsle(new(place * IsleDistance, IsleY), 0.98f)),
                claimTipTex,
                tapTipTex,
            },
        };
        // The gifts are siblings of the backdrop and not its children, so they stay visible while
        // it fades out beneath them.
        Children.Add([shadowGroup, avatarTrans, coinTrans, lifeTrans, coinReward, new TapArea(TapToHideReward)]);
    }

    private int Coins => model.GetBattlePassRewardByIndex(0).advancedReward.FirstOrDefault()?.value ?? 0;

    public override void ShowMe()
    {
        base.ShowMe();
        isCollecting = false;
        shadowGroup.Alpha = 1;
        claimTipTex.Text = "";
        coinNumTex.SetKey("Number", Coins);
        // A hint still popping in or out from the last showing would otherwise override the zero
        // scale set next.
        Stage!.Tweens.Kill(tapTipTex);
        tapTipTex.UniformScale = 0;
        // Each gift takes 0.4 s to grow and 0.8 s to rest, so the tap hint comes after about 0.3 +
        // 3 x 1.2 = 3.9 s.
        var opening = new Sequence(this).Wait(0.3f);
        Present(opening, avatarTrans, -1, ShowAvatarTex);
        Present(opening, coinTrans, 0, ShowCoinText);
        Present(opening, lifeTrans, 1, ShowLifeText);
        firstOpen = opening.Call(AnimComplete);
    }

    public override void OnClickCloseBtn() => TapToHideReward();

    public override async Flow HideMe()
    {
        // If the page is hidden in mid-opening, the sequence is finished first so that it does not
        // compete with the flights for the gifts' scale.
        firstOpen?.Complete();
        // The track has opened in front of it.
        BringToFront();
        model.ClaimReward(0, true);
        // The displayer takes over from the coin pile, which shrinks away at the same spot.
        coinReward.Position = coinTrans.Position;
        _ = shadowGroup.FadeTo(0, 0.2f);
        _ = coinTrans.ScaleTo(0, 0.4f);
        FlyHome(avatarTrans, HomeSceneUIManager.AvatarTrans, avatarTrans.ScaleTo(1.1f, 0.2f), 0.82f, HomeSceneUIManager.ShakeAvatar);
        FlyHome(lifeTrans, HomeSceneUIManager.LifeIconTrans, lifeTrans.ScaleTo(1.05f, 0.8f), 0.5f, PutOnFrame);
        coinReward.UpdateShowStartCoin(Coins);
        // The coin flight alone sets how long the page stays up; the other two flights are started
        // without being awaited.
        await coinReward.CoinGo(Coins, Vector2.Zero, coinReward);
        await Flow.Delay(0.05f);
        await base.HideMe();
    }

    private static void FlyHome(Node gift, Node? target, Tween swelling, float shrunk, Action arrived)
    {
        // Without a header icon the gift's own position is the target, so it shrinks where it is.
        // The position is read once, before anything moves.
        var to = (target ?? gift).WorldPosition;
        // Move and shrink overlap but end together: 0.1 + 0.8 and 0.2 + 0.7 are both 0.9 s.
        new Sequence(gift)
            .Insert(0, swelling)
            .Insert(0.1f, gift.MoveWorldTo(to, 0.8f).Ease(Ease.InQuart))
            .Insert(0.2f, gift.ScaleTo(shrunk, 0.7f))
            .OnEnd(() =>
            {
                // Only the next opening makes the gift visible again.
                gift.IsActive = false;
                HomeSceneUIManager.ShowHomeEffect(to, parentRoot: gift.Parent);
                arrived();
            });
    }

    private void PutOnFrame()
    {
        HomeSceneUIManager.ShakeLife();
        // The frame is set only while the paid track is owned, but the avatar is refreshed in
        // either case.
        if (model.IsAdvanced)
            UserDataManager.SetBattlePassAvatarFrame(false);
        UserDataManager.RefreshAvatarInfo();
    }

    private void Present(Sequence opening, Node gift, int place, Action showText)
    {
        // Undoes what the last flight left behind: the gift was inactive, shrunk and at the
        // header.
        gift.IsActive = true;
        gift.Position = new(place * IsleDistance, IsleY + 150);
        gift.UniformScale = 0;
        opening
            .Call(showText)
            .Call(() => HomeSceneUIManager.ShowHomeEffect(gift.WorldPosition, 2, this))
            .Append(gift.ScaleTo(1, 0.4f).Ease(Ease.OutBack))
            .Wait(0.8f);
    }

    private void ShowAvatarTex() => claimTipTex.Key = "BattlePass_ClaimAvatar";

    private void ShowCoinText() => claimTipTex.Key = "BattlePass_ClaimCoin";

    private void ShowLifeText() => claimTipTex.Key = "BattlePass_ClaimLife";

    private void AnimComplete() => tapTipTex.PopIn();

    /// <summary>A click during the opening skips it; the next one collects.</summary>
    private void TapToHideReward()
    {
        if (firstOpen is { IsDone: false })
            firstOpen.Complete();
        else if (!isCollecting)
            Flow.Run(CollectAllProp());
    }

    private async Flow CollectAllProp()
    {
        // Stays set until the page is shown again, so further taps during the waits below cannot
        // start a second collection.
        isCollecting = true;
        tapTipTex.PopOut();
        await Flow.Delay(0.5f);
        UserDataManager.RefreshAvatarInfo();
        await PopupManager.WhenIdle();
        // Another page may have come to the top during the waits; it must be neither covered nor
        // closed.
        if (!IsOnTop)
            return;
        // The season may have been settled since a purchase during a level.
        if (model.ActiveCheck())
            PopupManager.Show(BattlePassPages.Track, jumpTo: true);
        else
            await PopupManager.CloseCurrentPageAsync();
    }
}
