/*
 * Shows the player among the robots, live during a season and as a result after it. ShowMe builds
 * the footer and the table from the data manager. The time label asks for the time left, which can
 * settle the season while the page is open; the state change raised by that turns the page into
 * the result.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The league's ranking. After a season it shows the result, and every way of closing it claims the prize or goes on.</summary>
public sealed class ChampionsLeagueMainPopup : RankingPage
{
    private readonly ChampionsLeagueDataMgr model = ChampionsLeagueDataMgr.Instance;

    public ChampionsLeagueMainPopup()
        : base("champions/hall", listTop: 866, () => new ChampionsLeagueRankItemDisplayer())
    {
        Ranking.SecondsToPlayer = 0.2f;
        Scenery.Children.Add(Hall());
        Content.Children.Add(new EventPageHeader(Hue.Yellow, "ChampionsLeagueMainPopup_Title"));
        WhileShown(() => model.onChampStateChange += OnStateChange, () => model.onChampStateChange -= OnStateChange);
    }

    public override void ShowMe()
    {
        HomeSceneUIManager.ScreenViewLog("screen_cup");
        base.ShowMe();
        InitUIState();
        InitUsers();
    }

    public override void OnClickCloseBtn()
    {
        // The page that follows a settlement could not open now.
        if (PopupManager.IsBusy)
            return;
        switch (model.activityState)
        {
            case EChampionsLeagueState.Reward:
                OnClickClaimBtn();
                break;
            case EChampionsLeagueState.Finished:
                OnClickContinueBtn();
                break;
            // Here the season goes on or none is entered. The refresh sorts and saves, and raises
            // the event by which the home button takes over the new place.
            default:
                base.OnClickCloseBtn();
                model.RefreshSortRank();
                break;
        }
    }

    private Node[] Hall() =>
        [
            new Sprite("champions/cushion") { Position = FromTopLeft.OfScreen(540, 586) },
            ChampionsHall.Crown(FromTopLeft.OfScreen(540, 404), 1),
            ChampionsHall.Herald(FromTopLeft.OfScreen(200, 566), 0.83f),
            new Sprite("champions/ledge") { Position = FromTopLeft.OfScreen(540, 790) },
            new LightText(40, "ChampionsLeagueMainPopup_Text", Hue.Red) { Position = FromTopLeft.OfScreen(540, 782), MaxWidth = 1000 },
            new TimeLeft(model.GetLeftTimeStr) { Position = FromTopLeft.OfScreen(920, 650) },
        ];

    private void OnStateChange()
    {
        // Claiming and closing raise the same event after the state has gone back to Normal; the
        // result then stays as it is while the player is led on.
        if (!model.IsSettled)
            return;
        InitUIState();
        InitUsers();
    }

    private void InitUIState() => ShowFooter(model.IsSettled, hasPrize: model.activityState == EChampionsLeagueState.Reward);

    private void InitUsers()
    {
        ShowRanking(model.GetRanking(), model.IsRunning);
        // Only a running season is animated; a result appears at once.
        if (model.IsRunning)
            Ranking.TweenIn(pinnedTurn: 9);
    }

    private void OnClickClaimBtn()
    {
        // Only for display: ClaimRewardSettle works out the same prize itself and grants it. A
        // UserRank of 2 gives the prize of place 3. If no prize is waiting, it returns false and
        // no popup opens.
        var prize = new CommonRewardParams { type = RewardUIType.Custom, rewards = model.GetPlayerSuccessRewards() };
        if (model.ClaimRewardSettle())
            PopupManager.ShowCommonRewardPopup(prize, jumpTo: true);
    }

    private void OnClickContinueBtn()
    {
        // Closes the season and loads the next main level before the home screen is shown.
        model.FailSettle();
        Flow.Run(PopupManager.BackToHome());
    }
}
