using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Restoration;

namespace Gemvault.Level;

/// <summary>The picture behind a level, which its loading screen shows already.</summary>
public static class LevelBackground
{
    private const string Cave = "levels/level_bg_cave", Champions = "levels/level_bg_champions";

    /// <summary>That of the cave or the champions league while the level belongs to one of them, else that of the player's area.</summary>
    public static string Picture
    {
        get
        {
            if (UserDataManager.Instance.eventGameData is { caveVentureActive: true }) return Cave;
            if (ChampionsLeagueDataMgr.Instance.activityState == EChampionsLeagueState.InActivity) return Champions;
            var areas = Configs.Get<AreaInfoListSO>().areaInfos;
            return areas[Math.Clamp(UserDataManager.CurrentSceneID - 1, 0, areas.Length - 1)].backgroundSprite;
        }
    }
}
