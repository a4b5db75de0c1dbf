using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The cup ranking. After a run it shows the result, and every way of closing it claims the prize or goes on.</summary>
public sealed class TrophyHuntMainPopup : PopupPage
{
    private const float ListTop = 852;
    private const float FooterHeight = 180;
    private const float TopMargin = 84;

    private readonly TrophyHuntDataMgr model = TrophyHuntDataMgr.Instance;
    private readonly TrophyHuntTop top = new() { Anchor = new(0.5f, 1), Y = -Screen.ReferenceHeight / 2 };
    private readonly RankingList ranking = new(() => new TrophyHuntRankItemDisplayer())
    {
        Anchor = new(0.5f, 1),
        Pivot = new(0.5f, 1),
        Y = -ListTop,
    };
    private readonly TextButton settleButton = new(Hue.Green) { Size = new(520, 150), Y = -16 };
    private readonly Sprite settleRootBottom = new("ui/footer_bar") { Anchor = new(0.5f, 0), Y = 104 };
    private readonly Node content = new() { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0) };

    public TrophyHuntMainPopup()
    {
        Fit = PopupManager.IsNarrow(Stage.Current.Screen.Size) ? BannerFit.Banner : BannerFit.None;
        settleButton.clickEvent = OnClickCloseBtn;
        settleRootBottom.Children.Add(settleButton);
        var sky = new Sprite("cup/back") { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
        content.Children.Add([
            sky,
            ranking,
            top,
            settleRootBottom,
            new EventPageHeader(Hue.Blue, "TrophyHuntMainPopup_Title", OnClickInfoBtn),
        ]);
        // A stretched copy of the sky fills the rest of a tall screen.
        Children.Add([new Sprite("cup/back") { Fill = Vector2.Zero }, content]);
    }

    public override void ShowMe()
    {
        HomeSceneUIManager.ScreenViewLog("screen_cup");
        model.OpenMainPopup();
        base.ShowMe();
        InitUIState();
        InitUsers();
    }

    public override void OnClickCloseBtn()
    {
        // The page that follows a settlement could not open now.
        if (PopupManager.IsBusy)
            return;
        if (model.ActivityState == ETrophyHuntState.Reward)
            OnClickClaimBtn();
        else if (model.FailSettle())
            Flow.Run(InviteToNextRun());
        else
            base.OnClickCloseBtn();
    }

    protected override void OnResized() => Arrange();

    private static void OnClickInfoBtn() => PopupManager.Show(TrophyHuntPages.Invitation);

    private static async Flow InviteToNextRun()
    {
        await PopupManager.BackToHome();
        PopupManager.Show(TrophyHuntPages.Invitation);
    }

    private void OnClickClaimBtn()
    {
        var prize = new CommonRewardParams
        {
            type = RewardUIType.CustomBoxReward,
            rewards = model.GetPlayerSuccessRewards() ?? [],
            trophyHuntParams = new() { rank = model.UserRank, boxColor = model.GetBoxColor() },
        };
        if (model.ClaimRewardSettle())
            PopupManager.ShowCommonRewardPopup(prize, jumpTo: true);
    }

    private void InitUIState()
    {
        bool isSettled = model.ActivityState is ETrophyHuntState.Reward or ETrophyHuntState.Finished;
        if (isSettled)
            top.ShowSettled(model.UserRank + 1, model.GetBigBoxSprite(model.UserRank + 1));
        else
            top.ShowRunning();
        settleRootBottom.IsActive = isSettled;
        settleButton.Key = model.ActivityState == ETrophyHuntState.Reward ? "Common_Claim_Button" : "Continue_Button";
        Arrange();
    }

    private void InitUsers()
    {
        ranking.Show(model.GetRanking(), pinsPlayer: model.IsRunning);
        if (!model.IsRunning)
            ranking.JumpToPlayer();
        ranking.TweenIn();
        if (model.IsRunning && !model.BFirstDetailRewardShowed)
            Flow.Run(PointOutFirstPrize());
    }

    private async Flow PointOutFirstPrize()
    {
        await Flow.Delay(0.4f);
        if (!IsOnTop || ranking.RowAt(0) is not TrophyHuntRankItemDisplayer first)
            return;
        first.OnClickBoxDetail();
        model.FirstShowDetailReward();
    }

    /// <summary>A taller screen shows more rows.</summary>
    private void Arrange()
    {
        content.Size = new(Width, Height - (UserDataManager.TopMargin ? TopMargin : 0));
        ranking.Size = new(Width, Math.Max(0, content.Height - ListTop - (settleRootBottom.IsActive ? FooterHeight : 0)));
    }
}
