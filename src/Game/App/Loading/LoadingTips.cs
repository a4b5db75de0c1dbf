using Gemvault.Player;

namespace Gemvault.App;

/// <summary>Chooses the tip that is shown while a level loads.</summary>
public static class LoadingTips
{
    private const int Count = 5;

    /// <summary>The tips of the first levels, which match their tutorials. Later levels get a random one.</summary>
    private static readonly int[] tutorialTips = [0, 0, 2, 3, 4];

    /// <summary>The text key of a tip for the next level.</summary>
    public static string NextKey()
    {
        int level = UserDataManager.LevelFileID;
        int index = level >= 1 && level <= tutorialTips.Length ? tutorialTips[level - 1] : Stage.Current.VisualRandom.Int(Count);
        return $"LoadScenePopup_Tip_{index + 1}";
    }
}
