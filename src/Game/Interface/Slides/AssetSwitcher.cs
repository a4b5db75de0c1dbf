namespace Gemvault.Interface;

/// <summary>Dresses a part of a page for the difficulty of a level.</summary>
public abstract class AssetSwitcher
{
    public enum DifficultyLevel { Normal, Hard, SuperHard }

    public abstract void SetDifficultyLevel(DifficultyLevel difficulty);

    /// <summary>Dresses it for the level that is played next.</summary>
    public virtual void SetDifficultyLevel() => SetDifficultyLevel(DifficultyLevel.Normal);
}
