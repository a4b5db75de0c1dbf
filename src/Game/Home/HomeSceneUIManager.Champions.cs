using Gemvault.Events;

namespace Gemvault.Home;

// The home page during a champions league season.
public sealed partial class HomeSceneUIManager
{
    /// <summary>A finished area is being visited, or loaded for a visit. The hall would cover it.</summary>
    private bool isVisiting;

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

    private void UpdateChampionsHall() => championsBg.IsActive = ChampionsLeagueDataMgr.Instance.BIsInChampionState() && !isVisiting;

    private async Flow PlayChampionsIntro()
    {
        mainUITween.HideMe();
        championsBg.IsActive = true;
        championsBg.Punch();
        await Flow.Delay(0.9f);
        // A click may have opened a finished area meanwhile. Leaving it shows the UI again.
        if (reviewBackButton.IsActive)
            return;
        mainUITween.ShowMe();
        Flow.Run(mainUITween.TweenIn());
    }
}
