using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Level;

/// <summary>The background of a level. It updates when a cave venture run is lost.</summary>
public sealed class GameBgSwitcher : Backdrop
{
    private const string caveVentureBg = "levels/level_bg_cave";
    private const string championsBg = "levels/level_bg_champions";

    /// <summary>
    /// The background of the cave venture or the champions league if the level belongs to one, else that of the player's area. The loading
    /// screen uses it too.
    /// </summary>
    public static string Current
    {
        get
        {
            if (UserDataManager.Instance.eventGameData is { caveVentureActive: true } && !CaveVentureDataMgr.Instance.BIsFail)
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
        CaveVentureDataMgr.Instance.onCaveVentureFail += UpdateBg;
        UpdateBg();
    }

    protected override void OnHidden() => CaveVentureDataMgr.Instance.onCaveVentureFail -= UpdateBg;
}
