using Gemvault.Board;
using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>Changes the appearance of part of a page according to a level's difficulty.</summary>
public abstract class AssetSwitcher : Node
{
    /// <summary>The three looks of a level's pages.</summary>
    public enum DifficultyLevel
    {
        Normal,
        Hard,
        SuperHard,
    }

    public abstract void SetDifficultyLevel(DifficultyLevel difficulty);

    /// <summary>Applies the difficulty of the next level, or <see cref="DifficultyLevel.Normal"/> when there is none.</summary>
    public virtual void SetDifficultyLevel()
    {
        if (!UserDataManager.HasLevelToPlay || UserDataManager.GameLevel is not { } level)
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
