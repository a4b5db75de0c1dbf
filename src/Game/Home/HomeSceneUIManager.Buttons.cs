using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Restoration;
using Gemvault.Shop;

namespace Gemvault.Home;

// The large buttons below the picture, and the columns of events beside it.
public sealed partial class HomeSceneUIManager
{
    private const float SideX = 388, ButtonsY = 342, ColumnX = 92, ColumnTop = 201, TallScreen = 2;
    private const int AllBuilt = 15, MostInColumn = 4, MostBesideOffer = 5;

    private static readonly Vector2 plate = new(158, 42);

    private readonly SimpleProgressBar buildProgress = new() { Size = plate };
    private readonly LightText buildButtonText = new(28, null, Hue.Yellow) { Y = 74, MaxWidth = 150 };
    private readonly LevelButton levelButton = new() { Y = ButtonsY };
    private readonly ChampionsLeagueHomeBtn championBtn = new() { Position = new(-SideX, ButtonsY), IsActive = false };

    /// <summary>Ways to the build screen, to the next area and to the rankings.</summary>
    private readonly HomeButton buildButton, newAreaButton, leaderboardHomeBtn;

    /// <summary>The columns of events and offers, on the left and on the right.</summary>
    private readonly Column[] homeBtnsLayoutGroups = [EventColumn(0, ColumnX), EventColumn(1, -ColumnX)];
    private Node eventBtnsRoot => homeBtnsLayoutGroups[1];

    public static void UpdateLevelButton() => LevelBtn?.UpdateDisplay();

    /// <summary>Build button, new area and champions league take turns on one place.</summary>
    public static void UpdateBuildButton() => Instance?.ArrangeButtons();

    /// <summary>What the button of a new area does.</summary>
    public void LastAreaCheck()
    {
        if (UserDataManager.CurrentSceneID >= UserDataManager.SceneCount) PopupText(Interface.PopupText.CommonText.ComingSoon);
        else PopupManager.Show("NewAreaPopup");
    }

    /// <summary>Brings the list of areas to the current one, and makes room for many events.</summary>
    public void InitAreaContentPos()
    {
        if (ChampionsLeagueDataMgr.Instance.BIsInChampionState()) areaListManager.GoTop();
        else areaListManager.GoToCurrent();

        float shape = Height / Width;
        if (shape >= TallScreen) ScaleColumns(shape > TallScreen ? 0.9f : 0.85f);
        else if (homeBtnsLayoutGroups.Any(column => column.Children.Count > MostInColumn)) ScaleColumns(0.8f, rise: 20);
        if (homeBtnsLayoutGroups[1].Children.Count > MostBesideOffer) StarterBundleEvent.Instance.DisableHomeBtn();
    }

    /// <summary>Keeps the events where they stand while one of them moves.</summary>
    public void SetLayoutGroupsEnableState(bool isEnable) => Array.ForEach(homeBtnsLayoutGroups, column => column.KeepsOrder = isEnable);

    private static Column EventColumn(float side, float x) =>
        new() { Anchor = new(side, 1), Pivot = new(0.5f, 1), Alignment = new(0.5f, 1), Position = new(x, -ColumnTop), Spacing = 18 };

    private Node Buttons() => new()
    {
        Anchor = new(0.5f, 0),
        Children = { buildButton, newAreaButton, championBtn, leaderboardHomeBtn, levelButton },
    };

    private void ScaleColumns(float scale, float rise = 0)
    {
        foreach (var column in homeBtnsLayoutGroups) (column.Zoom, column.Y) = (scale, rise - ColumnTop);
    }

    private void ArrangeButtons()
    {
        var league = ChampionsLeagueDataMgr.Instance;
        bool isBuilt = UserDataManager.totBuildStage == AllBuilt;
        bool isLastOpen = UserDataManager.CurrentSceneID >= UserDataManager.SceneCount, isLast = UserDataManager.CurrentSceneID == UserDataManager.Instance.MaxSceneID;
        bool champions = league.BIsInChampionState() || isBuilt && isLastOpen && league.activityState == EChampionsLeagueState.UnLock;
        (championBtn.IsActive, buildButton.IsActive, newAreaButton.IsActive) = (champions, !champions && !isBuilt, !champions && isBuilt && !isLast);

        // Without a round to play the league's button stands alone.
        championBtn.X = league.activityState is EChampionsLeagueState.Reward or EChampionsLeagueState.Finished ? 0 : -SideX;
        if (champions) championBtn.RefreshDisplayer();
        else if (isBuilt) league.CheckNeedUnlockChamp();
        else ShowBuildings();
        Stage!.Tweens.Kill(newAreaButton);
        if (!newAreaButton.IsActive) return;
        newAreaButton.Zoom = 0.95f;
        newAreaButton.ScaleTo(1.05f, 0.8f).Loop(-1, backAndForth: true);
    }

    private void ShowBuildings()
    {
        buildButtonText.Say("BuildButton", UserDataManager.CurrentSceneID);
        buildProgress.Init(BuildManager.SceneBuildCount, BuildManager.SceneBuildTotalCount);
        buildButton.News.Number = BuildManager.AvailableBuildCount;
    }
}
