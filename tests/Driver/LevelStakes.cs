using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Testing;

/// <summary>Sets what the running level would cost if it were lost.</summary>
public static class LevelStakes
{
    /// <param name="stakes">Any of the words rainbow, streak, cave, lightning, and red or flybomb.</param>
    public static void Set(string stakes)
    {
        var store = UserDataManager.Instance;
        store.userData.nextLevel = 40;
        store.userData.winStreak = stakes.Contains("streak") ? 2 : 0;
        SuperRainbowDataMgr.Instance.activityState = stakes.Contains("rainbow") ? ESuperRainbowState.Effective : default;

        // The duel and the collect event always run: they are at stake only once the level has earned something for them.
        int collected = stakes.Contains("flybomb") ? Constants.PieceGenerateFlyBomb : Constants.PieceRedId;
        store.eventGameData = new()
        {
            caveVentureActive = stakes.Contains("cave"),
            caveVentureCurLevel = 3,
            oneToOneActive = true,
            collectActive = true,
            collectPropId = collected,
        };
        var cleared = UserDataManager.GameSceneGameData.clearedPiecesDic;
        cleared[Constants.PieceLightningId] = stakes.Contains("lightning") ? 24 : 0;
        cleared[collected] = stakes.Contains("red") || stakes.Contains("flybomb") ? 137 : 0;
    }
}
