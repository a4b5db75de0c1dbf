using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Restoration;
using Gemvault.Rewards;
using Gemvault.Shop;

namespace Gemvault.Home;

// What a player sees at every coming home: what the last level has earned, and then everything that is due, one after the other.
public sealed partial class HomeSceneUIManager
{
    private const int ProfileLevel = 10,
        BuildLevel = 2;

    private bool cardCollectDelayCheck;

    /// <summary>An event has just shown its icon: the popups of the card album wait for the next time.</summary>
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

    /// <summary>The first things are built with the first star.</summary>
    private static bool IsBuildLessonDue =>
        BuildUIManager.IsOpen && UserDataManager.NextLevelID == BuildLevel && !Player.IsGuideComplete(GuideModelKey.BuildHome, 1);

    /// <summary>Shows the star and the coins of a won level. False while a lesson runs.</summary>
    public async Flow<bool> HomeSceneUIStartCheck()
    {
        using (new TouchHold())
        {
            if (UserDataManager.WinFlag)
                await ShowWin();
            else
                await mainUITween.TweenIn();
            await StandAtHome();
            await (RewardManager.Instance?.LevelStdRewardCheck() ?? Flow.Done);
            await StandAtHome();
            if (Player.NeedPopThousandLevelRewardProp())
                await Queue(ShowThousandLevels);
            if (UserDataManager.NextLevelID == ProfileLevel && UserDataManager.DefaultUserName)
                Teach(GuideModelKey.Profile, gameTopArea.AvatarButton, "profile");
        }
        return !GuideManager.IsGuiding;
    }

    /// <summary>There will be something to see that the events must wait for.</summary>
    public bool PreCheckOther() =>
        Player.NeedPopNewProp()
        || Player.NeedPopRatePopup()
        || BattlePassDataMgr.Instance.bNeedShowBuySuccess
        || GameSDKConfig.Instance.HasRestoreItem()
        || IsBuildLessonDue;

    /// <summary>Shows everything else that is due.</summary>
    public async Flow OtherStartCheck()
    {
        using (new TouchHold())
        {
            if (Player.NeedPopNewProp())
                await Queue("NewPropPopup");
            await CardCollectPopupCheck();
            if (Player.NeedPopRatePopup())
                await Queue("RateUsPopup", Player.ShowRatePopup);
            if (BattlePassDataMgr.Instance.bNeedShowBuySuccess)
                await Queue("BattlePassRewardPopup", () => BattlePassDataMgr.Instance.bNeedShowBuySuccess = false, jumpTo: true);
            if (GameSDKConfig.Instance.HasRestoreItem())
                await Queue(GrantOldPurchases);
            if (SuperRainbowDataMgr.Instance.needShowIconDecrease)
            {
                SuperRainbowDataMgr.Instance.StartShowIconDecrease();
                await Flow.Delay(0.4f);
            }
            if (IsBuildLessonDue)
            {
                await Flow.Frame();
                Teach(GuideModelKey.BuildHome, buttons.Build, "build");
            }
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
        if (album.DeckCompleteCheck())
            await Queue("CardDeckCompletePopup");
        if (album.EventFinishCheck())
            await Queue(() => PopupManager.ShowCommonRewardPopup(album.EventFinish(), jumpTo: true));
        if (album.EventEndPopupCheck())
            await Queue("CardCollectEventEndPopup");
        if (album.EventStartPopupCheck())
            await Queue("CardCollectEventStartPopup");
    }

    /// <summary>Shows where the new album is.</summary>
    public void CardCollectGuideCheck()
    {
        if (!Player.IsGuideComplete(GuideModelKey.CardCollect, 0))
            GuideManager.Instance?.ShowGuide(GuideModelKey.CardCollect, 0, tabs.CardTab);
    }

    private static async Flow Queue(string page, Action? opened = null, bool jumpTo = false)
    {
        if (PlannedPopups.Contains(page))
            return;
        await Queue(() =>
        {
            Flow.Run(PopupManager.ShowPopPageAsync(page, jumpTo));
            opened?.Invoke();
        });
    }

    /// <summary>Opens a popup with free hands, and goes on when it is closed, and all that it has led to.</summary>
    private static async Flow Queue(Action open)
    {
        ChangeLockTouchState(false);
        try
        {
            await Flow.Until(() => !PopupManager.IsBusy);
            open();
            await PopupManager.AllClosed();
        }
        finally
        {
            ChangeLockTouchState(true);
        }
    }

    private static void ShowThousandLevels()
    {
        Player.ObtainReward(Player.LevelRewards, LogEventRewardItemGetSource.level_thousand);
        Player.ShowThousandLevelRewardPop();
        PopupManager.ShowCommonRewardPopup(new() { type = RewardUIType.LevelReward, rewards = Player.LevelRewards });
    }

    private static void Teach(GuideModelKey lesson, Node subject, string name)
    {
        GuideManager.Instance?.ShowGuide(lesson, 0, subject);
        FirebaseSdk.LogEvent(
            "tutorial_begin",
            new()
            {
                ["level"] = $"{UserDataManager.NextLevelID}",
                ["level_name"] = $"{UserDataManager.LevelFileID}",
                ["tutorial_name"] = name,
            }
        );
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
        else if (UserDataManager.AddStar())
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

    /// <summary>Waits until the home page stands still. The player's hands are tied here: whoever has left it is brought back.</summary>
    private Flow StandAtHome()
    {
        if (pageManager.CurrentPage != PageManager.HomePage)
            tabs.SetPage(PageManager.HomePage, false);
        return Flow.Until(() => pageManager.IsAtHome);
    }

    /// <summary>Grants what was paid for and never came, with thanks.</summary>
    private void GrantOldPurchases() => Flow.Run(Thank());

    private async Flow Thank()
    {
        if (await PopupManager.ShowPopPageAsync("ShopCompleteBuyPopup") is ShopCompleteBuyPopupDisplayer page)
            page.RestoreCloseAction = RestoreCompleteCall;
        GameSDKConfig.Instance.ConsumeAllPurchase();
    }

    private void RefreshWeeklyLeaderHomeState()
    {
        var league = WeeklyLeaderDataMgr.Instance;
        string? key = null;
        if (league.bNeedShowUnlockTip)
        {
            key = "WeeklyLeader_StartTip";
            league.ShowWeeklyUnlockTip();
        }
        else if (league.bNeedShowUpTip)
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
        else if (league.bNeedShowDownTip)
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
                isBattlePassAdvance = true,
                isSingleWord = true,
            }
        );
        await Flow.Delay(2);
        await PopupManager.HideTipTween();
    }

    /// <summary>Ties the player's hands until it is disposed.</summary>
    private sealed class TouchHold : IDisposable
    {
        public TouchHold() => ChangeLockTouchState(true);

        public void Dispose() => ChangeLockTouchState(false);
    }
}
