/*
 * Holds the home screen's large buttons and decides which of them appears with the level button.
 * HomeSceneUIManager.UpdateBuildButton calls Arrange, which first refreshes the league, then lets
 * the league's button win over building, and building over a new area. Whether the level button
 * itself is visible is set outside, in RefreshChampHomeState, before that call.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home;

/// <summary>The large buttons below the home picture. The build, new area and champions league buttons share one position.</summary>
public sealed class HomeButtons : Node
{
    private const float SideX = 388;
    private const float MiddleY = 342;

    private readonly SimpleProgressBar buildProgress = new() { Size = new(152, 42) };
    private readonly LightText buildButtonText = new(32, null, Hue.Green) { Y = 120, MaxWidth = 190 };
    private readonly HomeButton newAreaButton = new("ui/icon_areas", "Home_NewArea_Button") { X = -SideX };

    public HomeButtons()
    {
        Anchor = new(0.5f, 0);
        Y = MiddleY;
        // Created here and not in an initializer, because it uses the instance fields
        // buildProgress and buildButtonText, which a property initializer can't read.
        Build = new HomeButton("ui/icon_hammer_build", buildProgress)
        {
            X = -SideX,
            clickEvent = HomeSceneUIManager.EnterBuildView,
            screen_module_name = "build",
            Children = { buildButtonText },
        };
        newAreaButton.clickEvent = () => HomeSceneUIManager.Instance?.LastAreaCheck();
        Children.Add([Build, newAreaButton, Champions, Ranking, Level]);
    }

    public LevelButton Level { get; } = new() { screen_module_name = "play" };
    public HomeButton Build { get; }
    public HomeButton Ranking { get; } = new("events/event_weekly", "Home_Ranking_Tab") { X = SideX };
    public ChampionsLeagueHomeBtn Champions { get; } = new();

    /// <summary>
    /// &amp;&amp; binds tighter than ||, so BIsInChampionState() is enough alone, while the UnLock
    /// state counts only together with HasBuiltAll.
    /// </summary>
    private static bool ShowsLeague =>
        ChampionsLeagueDataMgr.Instance.BIsInChampionState()
        || ChampionsLeagueDataMgr.HasBuiltAll && ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.UnLock;

    /// <summary>Shows the buttons that apply now.</summary>
    public void Arrange()
    {
        var league = ChampionsLeagueDataMgr.Instance;
        bool isBuilt = BuildManager.BuildSceneComplete;
        // Also with an area to finish, or the level button could not say that it comes first.
        if (league.activityState == EChampionsLeagueState.Normal)
        {
            league.CheckNeedUnlockChamp();
            Level.UpdateDisplay();
        }
        bool isLast = UserDataManager.CurrentSceneID == UserDataManager.Instance.MaxSceneID;
        bool isLeague = ShowsLeague;
        Champions.IsActive = isLeague;
        Build.IsActive = !isLeague && !isBuilt;
        // In the last area, once it is built and no league shows, none of the three buttons is
        // active.
        newAreaButton.IsActive = !isLeague && isBuilt && !isLast;

        // With no round to play the level button is hidden, so the league's button is centred.
        Champions.X = league.IsSettled ? 0 : -SideX;
        if (isLeague)
            Champions.RefreshDisplayer();
        else if (!isBuilt)
            UpdateBuildProgress();
        if (newAreaButton.IsActive)
            StartPulse();
    }

    private void UpdateBuildProgress()
    {
        buildButtonText.SetKey("BuildButton", UserDataManager.CurrentSceneID);
        buildProgress.Init(BuildManager.SceneBuildCount, BuildManager.SceneBuildTotalCount);
        Build.CountBadge.Number = BuildManager.AvailableBuildCount;
    }

    private void StartPulse()
    {
        // Arrange can run many times, so the old loop is killed and the scale reset before a new
        // one swings between 0.95 and 1.05; otherwise loops would pile up on one node. This node
        // must already be on a stage.
        Stage!.Tweens.Kill(newAreaButton);
        newAreaButton.UniformScale = 0.95f;
        newAreaButton.ScaleTo(1.05f, 0.8f).Loop(-1, backAndForth: true);
    }
}
