using Gemvault.Events;

namespace Gemvault.Home;

// The home page during a champions league season.
public sealed partial class HomeSceneUIManager
{
    public void RefreshChampHomeState()
    {
        var league = ChampionsLeagueDataMgr.Instance;
        buttons.Level.IsActive = !league.IsSettled;
        UpdateLevelButton();
        UpdateChampionsHall();
        UpdateBuildButton();
    }

    /// <summary>Shows the league's background with a punch when the player enters a season, then slides the UI back in.</summary>
    public void OnChampionsStart() => Flow.Run(PlayChampionsIntro());

    /// <summary>The hall would cover a visited area.</summary>
    private void UpdateChampionsHall() =>
        championsBg.IsActive = ChampionsLeagueDataMgr.Instance.BIsInChampionState() && view != View.VisitedArea;

    private async Flow PlayChampionsIntro()
    {
        mainUITween.HideMe();
        championsBg.IsActive = true;
        championsBg.Punch();
        await Flow.Delay(0.9f);
        // A click may have opened a finished area meanwhile. Leaving it shows the UI again.
        if (view == View.VisitedArea)
            return;
        mainUITween.ShowMe();
        Flow.Run(mainUITween.TweenIn());
    }
}
