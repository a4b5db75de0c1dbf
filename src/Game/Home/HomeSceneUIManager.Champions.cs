using Gemvault.Events;

namespace Gemvault.Home;

// While the champions league runs, the home page belongs to it.
public sealed partial class HomeSceneUIManager
{
    public void RefreshChampHomeState()
    {
        var league = ChampionsLeagueDataMgr.Instance;
        buttons.Level.IsActive = league.activityState is not (EChampionsLeagueState.Reward or EChampionsLeagueState.Finished);
        UpdateLevelButton();
        championsBg.IsActive = league.BIsInChampionState();
        UpdateBuildButton();
    }

    /// <summary>The player has entered a season: its ground appears with a beat, and then everything comes back.</summary>
    public void OnChampionsStart() => Flow.Run(Begin());

    private async Flow Begin()
    {
        mainUITween.HideMe();
        championsBg.IsActive = true;
        _ = championsBg.PunchScale(0.2f, 1, 2);
        await Flow.Delay(0.9f);
        mainUITween.ShowMe();
        Flow.Run(mainUITween.TweenIn());
    }
}
