using Gemvault.Events;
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

    /// <summary>The picture of the current area, on which the home page's things stand.</summary>
    private readonly HomePicture picture = new();
    private readonly Sprite championsBg = new("levels/level_bg_champions") { Fill = Vector2.Zero, IsActive = false };

    public HomeSceneUIManager()
    {
        Fill = Vector2.Zero;
        picture.Show(UserDataManager.CurrentSceneID, UserDataManager.BuildStage);
        buttons.Ranking.clickEvent = () => tabs.SetPageButton(PageManager.RankingPage);
        SimpleSlideTweener top = Slide(gameTopArea, 0, 260),
            play = Slide(buttons, 0, -620),
            bar = Slide(tabs, 0, -300),
            left = Slide(homeBtnsLayoutGroups[0], -260, 0),
            right = Slide(homeBtnsLayoutGroups[1], 260, 0);
        // What ends at an edge of the screen must not swing away from it.
        top.easeIn = bar.easeIn = Ease.OutCubic;
        mainUITween = new SlideTweenerGroup(top, left, right, play, bar);
        mainUITween.HideMe();

        var homePage = new Node { Children = { picture, championsBg, left, right, play, top, successHomePopup } };
        pageManager = new PageManager(tabs, areaListManager, buildEventPageManager, homePage, leaderboardManager, cardCollectPageManager);
        Children.Add([pageManager, bar, reviewBackButton, loadingIcon, buildUIManager, padMask]);
        Stage.Current.Set(this);
    }

    public static HomeSceneUIManager? Instance => Stage.Current.Find<HomeSceneUIManager>();

    /// <summary>The player is at home; many things are done otherwise in a level.</summary>
    public static bool Exist => Instance is not null;

    /// <summary>Ends what the events do at home. It is cancelled when the player leaves for a level.</summary>
    public CancellationTokenSource EventCancellation { get; set; } = new();

    /// <summary>The pages, for whoever must know which one is shown.</summary>
    public PageManager Pages => pageManager;

    /// <summary>Brings everything up to date, once at every coming home. What fails leaves the others their turn.</summary>
    public void InitMe()
    {
        Action[] parts =
        [
            pageManager.Resize,
            padMask.MaskResize,
            gameTopArea.Resize,
            leaderboardManager.InitMe,
            cardCollectPageManager.UpdateDisplay,
            buildEventPageManager.InitMe,
            areaListManager.InitScrollView,
            // A level that was left by closing the game is lost now, before anything is shown.
            UserDataManager.LevelFailed,
            UpdateAvatar,
            UpdateCoinCount,
            UpdateLife,
            CorrectionStarData,
            UpdateStarCount,
            PostUserData,
            InitAds,
            () => ScreenViewLog("screen_homePage"),
            MakeRoomForCollecting,
            RefreshChampHomeState,
        ];
        foreach (var part in parts)
        {
            try
            {
                part();
            }
            catch (Exception error)
            {
                Stage!.Log.Error(error);
            }
        }
    }

    public static void EnablePageSlider() => Instance?.pageManager.EnableMe();

    public static void DisablePageSlider() => Instance?.pageManager.DisableMe();

    /// <summary>Shows a line of text that rises and fades.</summary>
    public static void PopupText(string text) => PopupManager.PopupText(text);

    public static void PopupText(PopupText.CommonText text) => PopupManager.PopupText(Interface.PopupText.TextOf(text));

    protected override void OnShown()
    {
        OnLockTouchRaycast += OnLockTouchRaycastChange;
        ChampionsLeagueDataMgr.onChampStateChange += RefreshChampHomeState;
        ChampionsLeagueDataMgr.onChampStart += OnChampionsStart;
    }

    protected override void OnHidden()
    {
        OnLockTouchRaycast -= OnLockTouchRaycastChange;
        ChampionsLeagueDataMgr.onChampStateChange -= RefreshChampHomeState;
        ChampionsLeagueDataMgr.onChampStart -= OnChampionsStart;
    }

    /// <summary>Comes from beyond an edge of the screen, and goes there.</summary>
    private static SimpleSlideTweener Slide(Node thing, float x, float y)
    {
        var slide = new SimpleSlideTweener
        {
            Fill = Vector2.Zero,
            fromPos = new(x, y),
            toPos = new(x, y),
            Children = { thing },
        };
        slide.parentObject = slide;
        return slide;
    }

    /// <summary>The bar of the collect event stands above the other events.</summary>
    private void MakeRoomForCollecting()
    {
        if (CollectEvent.Instance.ActiveCheck())
            homeBtnsLayoutGroups[1].Y -= 200;
    }

    private static void InitAds()
    {
        const int firstLevel = 31,
            levelOfLaterDays = 21;
        if (!AdSdk.HasInitedAds())
            AdSdk.InitAds(null);
        int days = UserDataManager.LevelLog.days_from_first_open,
            level = UserDataManager.NextLevelID;
        if (days == 1 && level == firstLevel || days > 1 && level == levelOfLaterDays)
            AdSdk.bIsNeedShowFullAd = true;
        if (GameSDK_Utils.IsNeedShowBanner() && AdSdk.bIsAdsInited && !AdSdk.IsBannerAdVisible())
            AdSdk.ShowBannerAd(true);
    }
}
