using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

/// <summary>The home screen: five pages, of which the middle one shows the player's area and leads to the next level.</summary>
public sealed partial class HomeSceneUIManager : Node
{
    private readonly BottomBannerDisplayer tabs = new();
    private readonly AreaListManager areaListManager = new();
    private readonly BuildEventPageManager buildEventPageManager = new();
    private readonly LeaderboardManager leaderboardManager = new();
    private readonly CardCollectPageManager cardCollectPageManager = new();
    private readonly BuildUIManager buildUIManager = new();
    private readonly SuccessHomePopupDisplayer successHomePopup = new();
    private readonly PadMask padMask = new();
    private readonly PageManager pageManager;
    private readonly SlideTweenerGroup mainUITween;

    /// <summary>The current area, which is the home page's background.</summary>
    private readonly BuildManager buildManager;
    private readonly ChampionsHall championsBg = new() { IsActive = false };

    public HomeSceneUIManager()
    {
        Fill = Vector2.Zero;
        buildManager = new BuildManager(buildUIManager);
        buttons.Ranking.clickEvent = () => tabs.SetPageButton(PageManager.RankingPage);
        var top = SimpleSlideTweener.OffScreen(gameTopArea, 0, 260);
        var play = SimpleSlideTweener.OffScreen(buttons, 0, -620);
        var bar = SimpleSlideTweener.OffScreen(tabs, 0, -300);
        var left = SimpleSlideTweener.OffScreen(WithRail(0), -260, 0);
        var right = SimpleSlideTweener.OffScreen(WithRail(1), 260, 0);
        var eventBar = SimpleSlideTweener.OffScreen(EventBarRoot, 0, 460);
        var dog = SimpleSlideTweener.OffScreen(new HomeDog(), 0, -900);
        eventBtnsRoot.Children.Add([left, right]);
        // No overshoot for bars that touch a screen edge: it would open a gap.
        top.easeIn = Ease.OutCubic;
        bar.easeIn = Ease.OutCubic;
        mainUITween = new SlideTweenerGroup(top, eventBar, left, right, dog, play, bar);
        mainUITween.HideMe();

        var homePage = new Node { Children = { buildManager, championsBg, dog, eventBtnsRoot, eventBar, play, top, successHomePopup } };
        pageManager = new PageManager(tabs, areaListManager, buildEventPageManager, homePage, leaderboardManager, cardCollectPageManager);
        Children.Add([pageManager, bar, reviewBackButton, loadingIcon, buildUIManager, padMask]);
        padMask.PadCheck();
        leaderboardManager.RunWith(this);
        Stage.Current.Set(this);
    }

    public static HomeSceneUIManager? Instance => Stage.Current.Find<HomeSceneUIManager>();

    /// <summary>True on the home screen, false in a level.</summary>
    public static bool Exist => Instance is not null;

    /// <summary>Cancels the events' home screen flows when the player leaves for a level.</summary>
    public CancellationTokenSource EventCancellation { get; set; } = new();

    public PageManager Pages => pageManager;
    public BottomBannerDisplayer Tabs => tabs;

    /// <summary>Refreshes everything, once for each arrival. A step that throws is logged and does not stop the others.</summary>
    public void InitMe()
    {
        Action[] steps =
        [
            pageManager.Resize,
            padMask.MaskResize,
            gameTopArea.Resize,
            areaListManager.areaArea.Resize,
            leaderboardManager.InitMe,
            cardCollectPageManager.InitMe,
            buildEventPageManager.InitMe,
            areaListManager.InitScrollView,
            // A level that was left by closing the game counts as lost, before anything is shown.
            UserDataManager.LevelFailed,
            UpdateAvatar,
            UpdateCoinCount,
            UpdateLife,
            CorrectionStarData,
            UpdateStarCount,
            PostUserData,
            InitAds,
            () => ScreenViewLog("screen_homePage"),
            MakeSpaceForCollectBar,
            RefreshChampHomeState,
            ShowBanner,
        ];
        foreach (var step in steps)
            Safely.Run(step);
    }

    public static void EnablePageSlider() => Instance?.pageManager.EnableMe();

    public static void DisablePageSlider() => Instance?.pageManager.DisableMe();

    /// <summary>Shows a line of text that rises and fades.</summary>
    public static void PopupText(string text) => PopupManager.PopupText(text);

    public static void PopupText(PopupText.CommonText text) => PopupManager.PopupText(Interface.PopupText.TextOf(text));

    protected override void OnShown()
    {
        OnLockTouchRaycast += OnLockTouchRaycastChange;
        ChampionsLeagueDataMgr.Instance.onChampStateChange += RefreshChampHomeState;
        ChampionsLeagueDataMgr.Instance.onChampStart += OnChampionsStart;
    }

    protected override void OnHidden()
    {
        OnLockTouchRaycast -= OnLockTouchRaycastChange;
        ChampionsLeagueDataMgr.Instance.onChampStateChange -= RefreshChampHomeState;
        ChampionsLeagueDataMgr.Instance.onChampStart -= OnChampionsStart;
    }

    /// <summary>Moves the event columns down to make space for the collect event's bar.</summary>
    private void MakeSpaceForCollectBar()
    {
        if (CollectDataMgr.Instance.ActiveCheck())
            eventBtnsRoot.Y = -200;
    }

    private static void InitAds()
    {
        const int firstLevel = 31;
        const int levelOfLaterDays = 21;
        if (!AdSdk.HasInitedAds())
            AdSdk.InitAds(null);
        int days = UserDataManager.LevelLog.days_from_first_open;
        int level = UserDataManager.NextLevelID;
        if ((days == 1 && level == firstLevel) || (days > 1 && level == levelOfLaterDays))
            AdSdk.bIsNeedShowFullAd = true;
    }

    private static void ShowBanner()
    {
        if (GameSDK_Utils.IsNeedShowBanner() && AdSdk.bIsAdsInited && !AdSdk.IsBannerAdVisible())
            AdSdk.ShowBannerAd(true);
    }
}
