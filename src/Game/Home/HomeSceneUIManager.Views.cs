using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

// The build view of the current area, and the review view of a finished one.
public sealed partial class HomeSceneUIManager
{
    private readonly SimpleSlideTweener reviewBackButton = new()
    {
        Anchor = new(0, 0),
        Position = new(120, 120),
        fromPos = new(0, -300),
        IsActive = false,
        Children =
        {
            new IconButton("ui/arrow_left", Hue.Yellow) { Size = new(140, 140), clickEvent = ExitReviewView },
        },
    };
    private readonly Sprite loadingIcon = new("ui/round_blue")
    {
        Size = new(240, 240),
        IsActive = false,
        Children =
        {
            new Spinner { UniformScale = 1.3f, Y = 6 },
        },
    };
    private View view;
    private bool deckCompleteDelayCheck;

    private enum View
    {
        Pages,
        Building,
        VisitedArea,
    }

    /// <summary>A deck of cards may have been completed while the home page was not shown.</summary>
    public static bool DeckCompleteDelayCheck
    {
        get => Instance is { deckCompleteDelayCheck: true };
        set
        {
            if (Instance is { } home)
                home.deckCompleteDelayCheck = value;
        }
    }

    /// <summary>False while another page, the build view, a visited area or a level covers the home page, or is about to.</summary>
    public bool IsHomePageInFront => view == View.Pages && pageManager.IsAtHome && !EventCancellation.IsCancellationRequested;

    /// <summary>Opens the screen on which buildings are restored, unless the home page is sliding away.</summary>
    public static void EnterBuildView()
    {
        if (Instance is { pageManager.CurrentPage: PageManager.HomePage } home)
            Flow.Run(home.OpenBuildView());
    }

    /// <summary>Leaves the build view, unless a build animation is still running.</summary>
    public static void ExitBuildView()
    {
        if (Instance is { } home && BuildUIManager.BuildingCount <= 0)
            Flow.Run(home.CloseBuildView());
    }

    /// <summary>Shows a finished area.</summary>
    public static void EnterReviewView(int sceneID)
    {
        if (Instance is { } home)
            Flow.Run(home.OpenReviewView(sceneID));
    }

    public static void ExitReviewView() => Instance?.CloseReviewView();

    public static void SetLoadingIconActive(bool value)
    {
        if (Instance is { } home)
            home.loadingIcon.IsActive = value;
    }

    /// <summary>Redraws the areas and chapters that can be seen in their lists.</summary>
    public static void RefreshAreaDisplay()
    {
        Instance?.areaListManager.UpdateCurrent();
        Instance?.buildEventPageManager.UpdateList();
    }

    /// <summary>Runs when an area is complete: after the first one it opens the new area popup.</summary>
    public static void NewAreaPopupCheck()
    {
        if (UserDataManager.CurrentSceneID == 1)
            PopupManager.Show("NewAreaPopup");
        else
            DeckCompleteCheck();
    }

    public static void DeckCompleteCheck()
    {
        if (!DeckCompleteDelayCheck)
            return;
        DeckCompleteDelayCheck = false;
        if (CardCollectDataMgr.Instance.DeckCompleteCheck())
            PopupManager.Show(CardCollectPages.DeckComplete);
    }

    /// <summary>Opens the popup that explains how to earn stars.</summary>
    public static void ShowStarHint()
    {
        PopupPage.PopupLog(UserDataManager.SaveLog.starHintShowed ? "popup_earnmallets_2" : "popup_earnmallets_1");
        UserDataManager.ShowStarHint();
        PopupManager.Show("StarHint");
    }

    private async Flow OpenBuildView()
    {
        ScreenViewLog("screen_buildPage");
        using var hold = ButtonBase.Hold();
        if (GuideManager.IsGuiding)
            GuideManager.Instance?.OverGuide(false);
        view = View.Building;
        pageManager.DisableMe();
        await mainUITween.TweenOut();
        await buildUIManager.ShowMe();
    }

    private async Flow CloseBuildView()
    {
        ScreenViewLog("screen_homePage");
        using var hold = ButtonBase.Hold();
        RefreshAreaDisplay();
        UpdateStarCount();
        UpdateBuildButton();
        await buildUIManager.HideMe();
        await mainUITween.TweenIn();
        if (BuildManager.BuildSceneComplete)
            NewAreaPopupCheck();
        else
            DeckCompleteCheck();
        view = View.Pages;
        pageManager.EnableMe();
    }

    private async Flow OpenReviewView(int sceneID)
    {
        bool isLoaded;
        using (ButtonBase.Hold())
        {
            view = View.VisitedArea;
            UpdateChampionsHall();
            pageManager.EnablePageM();
            loadingIcon.IsActive = true;
            try
            {
                isLoaded = await BuildManager.LoadReviewScene(sceneID);
            }
            finally
            {
                loadingIcon.IsActive = false;
            }
        }
        if (!isLoaded)
        {
            view = View.Pages;
            UpdateChampionsHall();
            mainUITween.ShowMe();
            PopupText(Interface.PopupText.CommonText.ConnectionProblem);
            return;
        }
        pageManager.PageSwitch(PageManager.HomePage);
        mainUITween.HideMe();
        reviewBackButton.ShowMe();
        Flow.Run(reviewBackButton.TweenIn());
    }

    private void CloseReviewView()
    {
        reviewBackButton.HideMe();
        mainUITween.ShowMe();
        pageManager.PageSwitch(PageManager.AreaPage);
        BuildManager.UnloadReviewScene();
        view = View.Pages;
        UpdateChampionsHall();
        pageManager.EnableMe();
    }
}
