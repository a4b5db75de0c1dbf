using Gemvault.Board;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>Dresses a part of a page for the difficulty of a level.</summary>
public abstract class AssetSwitcher : Node
{
    public enum DifficultyLevel
    {
        Normal,
        Hard,
        SuperHard,
    }

    public abstract void SetDifficultyLevel(DifficultyLevel difficulty);

    /// <summary>Dresses it for the level that is played next; plainly, when there is none left.</summary>
    public virtual void SetDifficultyLevel()
    {
        if (UserDataManager.MaxLevelReached || UserDataManager.GameLevel is not { } level)
            SetDifficultyLevel(DifficultyLevel.Normal);
        else
            SetDifficultyLevel(level);
    }

    public virtual void SetDifficultyLevel(GameLevel gameLevel) => SetDifficultyLevel(DifficultyOf(gameLevel.levelType));

    public static DifficultyLevel DifficultyOf(int levelType) =>
        levelType switch
        {
            GameLevel.Hard => DifficultyLevel.Hard,
            GameLevel.SuperHard => DifficultyLevel.SuperHard,
            _ => DifficultyLevel.Normal,
        };
}
