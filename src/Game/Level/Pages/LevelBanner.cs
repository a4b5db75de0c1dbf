using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>
/// Writes the level number that the player sees (not that of the level file), or the champions league round, into a label.
/// </summary>
public sealed class LevelBanner(Label levelText) : AssetSwitcher
{
    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        var league = ChampionsLeagueDataMgr.Instance;
        if (league.activityState == EChampionsLeagueState.InActivity)
            levelText.SetKey("Champions_Round", league.RoundIndex);
        else
            levelText.SetKey("Level", UserDataManager.CurrentLevelID);
    }

    public override void SetDifficultyLevel(GameLevel gameLevel) => SetDifficultyLevel(DifficultyLevel.Normal);
}
