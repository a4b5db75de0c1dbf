/*
 * Shows the cup ranking under its scene and settles an ended run on the way out. ShowMe notifies
 * the data manager, then sets the scene and footer by the run's state and fills the rows. Closing
 * depends on that state too: a waiting prize is claimed, a run that FailSettle closes leads to the
 * invitation, and otherwise the page simply closes.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The cup ranking. After a run it shows the result, and every way of closing it claims the prize or goes on.</summary>
public sealed class TrophyHuntMainPopup : RankingPage
{
    private readonly TrophyHuntDataMgr model = TrophyHuntDataMgr.Instance;
    private readonly TrophyHuntTop top = new();

    public TrophyHuntMainPopup()
        : base("cup/back", listTop: 866, () => new TrophyHuntRankItemDisplayer())
    {
        Scenery.Children.Add(top);
        Content.Children.Add(new EventPageHeader(Hue.Blue, "TrophyHuntMainPopup_Title", OnClickInfoBtn));
    }

    public override void ShowMe()
    {
        HomeSceneUIManager.ScreenViewLog("screen_cup");
        // Comes before the state is read below, so that the page shows whatever this call changes.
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
        // The prize is ruled out first, because FailSettle is an action as well as a question: its
        // result decides whether the invitation takes over.
        if (model.ActivityState == ETrophyHuntState.Reward)
            OnClickClaimBtn();
        else if (model.FailSettle())
            PopupManager.ShowAlone(TrophyHuntPages.Invitation);
        else
            base.OnClickCloseBtn();
    }

    private static void OnClickInfoBtn() => PopupManager.Show(TrophyHuntPages.Invitation);

    private void OnClickClaimBtn()
    {
        // Collected before the claim, since the rewards, rank and chest colour belong to the run
        // that ClaimRewardSettle is about to close.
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
        // Both ended states get the settled scene, but the footer offers a prize in Reward alone.
        bool isSettled = model.ActivityState is ETrophyHuntState.Reward or ETrophyHuntState.Finished;
        if (isSettled)
            top.ShowSettled(model.UserRank + 1, model.GetBigBoxSprite(model.UserRank + 1));
        else
            top.ShowRunning();
        ShowFooter(isSettled, hasPrize: model.ActivityState == ETrophyHuntState.Reward);
    }

    private void InitUsers()
    {
        ShowRanking(model.GetRanking(), model.IsRunning);
        Ranking.TweenIn();
        // Runs on its own, so that its delay does not hold up the opening of the page.
        if (model.IsRunning && !model.BFirstDetailRewardShowed)
            Flow.Run(PointOutFirstPrize());
    }

    private async Flow PointOutFirstPrize()
    {
        await Flow.Delay(0.4f);
        // The page may have been covered during the delay. The tip is then not marked as shown,
        // and a later opening can try again.
        if (!IsOnTop || Ranking.RowAt(0) is not TrophyHuntRankItemDisplayer first)
            return;
        first.OnClickBoxDetail();
        model.FirstShowDetailReward();
    }
}
