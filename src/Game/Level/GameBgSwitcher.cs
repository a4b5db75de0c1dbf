using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Level;

/// <summary>The picture behind a level. It changes when a run through the cave is lost.</summary>
public sealed class GameBgSwitcher : Backdrop
{
    private const string caveVentureBg = "levels/level_bg_cave",
        championsBg = "levels/level_bg_champions";

    /// <summary>
    /// That of the cave or the champions league while the level belongs to one of them, else that of the player's area.
    /// The way into the level shows it already.
    /// </summary>
    public static string Current
    {
        get
        {
            if (UserDataManager.Instance.eventGameData is { caveVentureActive: true })
                return caveVentureBg;
            if (ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity)
                return championsBg;
            var areas = Configs.Get<AreaInfoListSO>().areaInfos;
            return areas[Math.Clamp(UserDataManager.CurrentSceneID - 1, 0, areas.Length - 1)].backgroundSprite;
        }
    }

    public void UpdateBg() => Picture = Current;

    protected override void OnShown()
    {
        CaveVentureEvent.onCaveVentureFail += UpdateBg;
        UpdateBg();
    }

    protected override void OnHidden() => CaveVentureEvent.onCaveVentureFail -= UpdateBg;
}
