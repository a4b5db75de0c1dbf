using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;
using Gemvault.Shop;

namespace Gemvault.Home;

// The arrival sequence: the last level's rewards, then all pending popups and tutorials, one after the other.
public sealed partial class HomeSceneUIManager
{
    private const int ProfileLevel = 10;
    private const int BuildLevel = 2;

    private bool cardCollectDelayCheck;

    /// <summary>Set when an event has just shown its icon; postpones the card album's popups to the next arrival.</summary>
    public static bool CardCollectDelayCheck
    {
        get => Instance is { cardCollectDelayCheck: true };
        set
        {
            if (Instance is { } home)
                home.cardCollectDelayCheck = value;
        }
    }

    private static UserDataManager Player => UserDataManager.Instance;

    /// <summary>The build tutorial starts when the player has the first star.</summary>
    private static bool IsBuildTutorialDue =>
        UserDataManager.NextLevelID == BuildLevel && !Player.IsGuideComplete(GuideModelKey.BuildHome, 1);

    /// <summary>Shows the star and the coins of a won level. Returns false while a tutorial runs.</summary>
    public async Flow<bool> HomeSceneUIStartCheck()
    {
        using (new TouchLock())
        {
            // At once, because a page that is reached may begin something of its own, such as a dialogue.
            await WaitForHomePage();
            if (UserDataManager.WinFlag)
                await ShowWin();
            else
                await mainUITween.TweenIn();
            await WaitForHomePage();
            await (RewardManager.Instance?.LevelStdRewardCheck() ?? Flow.Done);
            await WaitForHomePage();
            if (Player.NeedPopThousandLevelRewardProp())
                await PopupManager.ShowInTurn(ShowThousandLevels);
            if (UserDataManager.NextLevelID == ProfileLevel && UserDataManager.DefaultUserName)
                StartTutorial(GuideModelKey.Profile, gameTopArea.AvatarButton, "profile");
        }
        return !GuideManager.IsGuiding;
    }

    /// <summary>True when <see cref="OtherStartCheck"/> has something to show that the events must wait for.</summary>
    public bool PreCheckOther() =>
        Player.NeedPopNewProp()
        || Player.NeedPopRatePopup()
        || BattlePassDataMgr.Instance.bNeedShowBuySuccess
        || GameSDKConfig.Instance.HasRestoreItem()
        || IsBuildTutorialDue;

    /// <summary>Shows the remaining popups and tutorials that are due.</summary>
    public async Flow OtherStartCheck()
    {
        if (Player.NeedPopNewProp())
            await PopupManager.ShowInTurn("NewPropPopup");
        await CardCollectPopupCheck();
        // These would open under a tutorial's mask, such as the album's. They stay due until the next arrival.
        if (!GuideManager.IsPointing)
            await ShowRatingAndPurchases();
        if (SuperRainbowDataMgr.Instance.needShowIconDecrease)
        {
            using var touchLock = TouchLock.UnlessInUse();
            SuperRainbowDataMgr.Instance.StartShowIconDecrease();
            await Flow.Delay(0.4f);
        }
        if (IsBuildTutorialDue)
        {
            using var touchLock = new TouchLock();
            await Flow.Frame();
            StartTutorial(GuideModelKey.BuildHome, buttons.Build, "build");
        }
        RefreshWeeklyLeaderHomeState();
    }

    public async Flow CardCollectPopupCheck()
    {
        var album = CardCollectDataMgr.Instance;
        album.EventUnlockCheck();
        if (CardCollectDelayCheck)
        {
            Stage!.Log.Info("DelayCheck------------------------------");
            CardCollectDelayCheck = false;
            return;
        }
        await ShowWaitingPacks();
        if (album.DeckCompleteCheck())
            await PopupManager.ShowInTurn(CardCollectPages.DeckComplete);
        if (album.EventFinishCheck())
            await PopupManager.ShowInTurn(CardCollectPages.ClaimAlbumReward);
        if (album.EventEndPopupCheck())
            await PopupManager.ShowInTurn(CardCollectPages.End);
        if (album.EventStartPopupCheck())
            await PopupManager.ShowInTurn(CardCollectPages.Start);
        // Asked at every arrival, because the player may have been elsewhere, or have closed the game, when it was due first.
        if (CardCollectDataMgr.EventState == ECardCollectEventState.Round1)
            CardCollectGuideCheck();
    }

    /// <summary>Shows the card packs that no reward popup has opened: they came without one, or it was left with the back key.</summary>
    public static Flow ShowWaitingPacks() =>
        CardCollectDataMgr.PackQueue.Count > 0 ? PopupManager.ShowInTurn(CardCollectPages.Pack) : Flow.Done;

    /// <summary>Shows the tutorial that points at the album's tab, unless it is complete.</summary>
    public void CardCollectGuideCheck()
    {
        if (!Player.IsGuideComplete(GuideModelKey.CardCollect, 0))
            GuideManager.Instance?.ShowGuide(GuideModelKey.CardCollect, 0, tabs.CardTab);
    }

    private static void ShowThousandLevels()
    {
        Player.ObtainReward(Player.LevelRewards, LogEventRewardItemGetSource.level_thousand);
        Player.ShowThousandLevelRewardPop();
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.LevelReward, rewards = Player.LevelRewards });
    }

    /// <summary>Shows a tutorial's first step on a node. Its beginning is logged even if the step can't be shown.</summary>
    private static void StartTutorial(GuideModelKey tutorial, Node target, string name)
    {
        GuideManager.Instance?.ShowGuide(tutorial, 0, target);
        LogTutorial("tutorial_begin", name);
    }

    private async Flow ShowRatingAndPurchases()
    {
        if (Player.NeedPopRatePopup())
            await PopupManager.ShowInTurn("RateUsPopup", _ => Player.ShowRatePopup());
        if (BattlePassDataMgr.Instance.bNeedShowBuySuccess)
            await PopupManager.ShowInTurn("BattlePassRewardPopup", _ => BattlePassDataMgr.Instance.bNeedShowBuySuccess = false);
        if (GameSDKConfig.Instance.HasRestoreItem())
            await PopupManager.ShowInTurn(RestorePurchases);
    }

    private async Flow ShowWin()
    {
        await Flow.Delay(0.2f);
        if (ChampionsLeagueDataMgr.Instance.BIsInChampionState())
        {
            await Flow.Delay(0.1f);
            await mainUITween.TweenIn();
            await buttons.Champions.CollectFlashTween(EventCancellation.Token);
        }
        else if (UserDataManager.AddWinStar())
        {
            successHomePopup.ShowMe();
            Flow.Run(successHomePopup.DoCollectAnim());
            await Flow.Delay(0.1f);
            Flow.Run(mainUITween.TweenIn());
            await Flow.Delay(0.4f);
        }
        else
        {
            // The game was closed between the star and the coins.
            await mainUITween.TweenIn();
        }
    }

    /// <summary>
    /// Waits until the pager rests on the home page. Input is locked here, so it scrolls back from any other page. A drag that began before
    /// the lock can still turn the page when it ends.
    /// </summary>
    private async Flow WaitForHomePage()
    {
        while (!pageManager.IsAtHome)
        {
            if (pageManager.CurrentPage != PageManager.HomePage)
                tabs.SetPage(PageManager.HomePage, false);
            await Flow.Frame();
        }
    }

    /// <summary>Restores purchases that were paid for but never granted, and shows the thank-you popup.</summary>
    private void RestorePurchases() => Flow.Run(ShowRestorePopup());

    private async Flow ShowRestorePopup()
    {
        if (await PopupManager.ShowPopPageAsync("ShopCompleteBuyPopup") is ShopCompleteBuyPopupDisplayer page)
            page.SetRestoreCloseCall(RestoreCompleteCall);
        GameSDKConfig.Instance.ConsumeAllPurchase();
    }

    private void RefreshWeeklyLeaderHomeState()
    {
        var league = WeeklyLeaderDataMgr.Instance;
        string? key = null;
        if (league.BNeedShowUnlockTip)
        {
            key = "WeeklyLeader_StartTip";
            league.ShowWeeklyUnlockTip();
        }
        else if (league.BNeedShowUpTip)
        {
            key = league.UserRank switch
            {
                0 => "WeeklyLeader_MoveToFirst",
                1 => "WeeklyLeader_MoveToSecend",
                2 => "WeeklyLeader_MoveToThird",
                _ => null,
            };
            league.ShowedUpTip();
        }
        else if (league.BNeedShowDownTip)
        {
            key = "WeeklyLeader_MoveDown";
            league.ShowedDownTip();
        }
        if (key is not null)
            Flow.Run(ShowRankTip(LocalizationUtil.GetTextTableString(key)));
    }

    private async Flow ShowRankTip(string text)
    {
        PopupManager.ShowBattlePassTip(
            new()
            {
                context = text,
                pos = buttons.Ranking.ToWorld(new(0, buttons.Ranking.Height / 2)),
                offsetX = 150,
                isBattlePassAdvance = true,
                isSingleWord = true,
            }
        );
        await Flow.Delay(2);
        await PopupManager.HideTipTween();
    }
}
