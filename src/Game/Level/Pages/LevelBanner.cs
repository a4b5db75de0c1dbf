using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Writes the number of the level, or of the round in the champions league. Its file may bear another number than the level has for the player.</summary>
public sealed class LevelBanner(Label levelText) : AssetSwitcher
{
    public override void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        var league = ChampionsLeagueDataMgr.Instance;
        if (league.activityState == EChampionsLeagueState.InActivity)
            levelText.Say("Champions_Round", league.RoundIndex);
        else
            levelText.Say("Level", UserDataManager.CurrentLevelID);
    }

    public override void SetDifficultyLevel(GameLevel gameLevel) => SetDifficultyLevel(DifficultyLevel.Normal);
}
