using Gemvault.App;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The screen of a running level.</summary>
public static class Levels
{
    /// <summary>As it stands when the player makes his first move.</summary>
    public static void Start(Driver driver) => Begin(driver).Wait();

    /// <summary>Every level that is drawn, without its lesson.</summary>
    [Each(1, 24, 46, 57, 84, 108)]
    public static void File(Driver driver, int level) => LevelPlayer.Enter(driver, level, record => record.level = 300).Wait();

    /// <summary>With three goals and all props.</summary>
    public static void Props(Driver driver)
    {
        var player = LevelPlayer.Enter(
            driver,
            change: level =>
                (level.level, level.steps, level.targetInfo) = (
                    30,
                    22,
                    [
                        [101, 16],
                        [102, 31],
                        [3, 20],
                    ]
                )
        );
        UserDataManager.Instance.userData.gameItems = [3, 2, 5, 0];
        MainGameUIManager.UpdatePropButtonDisplay();
        player.Wait();
    }

    /// <summary>Four goals, few moves, a hard level.</summary>
    public static void Hard(Driver driver) =>
        Special(
            driver,
            1,
            [
                [1, 30],
                [101, 16],
                [102, 31],
                [3, 120],
            ]
        );

    public static void SuperHard(Driver driver) =>
        Special(
            driver,
            2,
            [
                [1, 30],
            ]
        );

    public static void Reward(Driver driver) => LevelPlayer.Enter(driver, 50).Wait();

    private static void Special(Driver driver, int type, int[][] goals)
    {
        LevelPlayer.Enter(driver, change: level => (level.levelType, level.targetInfo, level.steps) = (type, goals, 4)).Wait();
        driver.Seconds(1);
    }

    /// <summary>The board flies in, and the display with it.</summary>
    [Film(8, 3)]
    public static void Coming(Driver driver)
    {
        Boot.Start(driver.Stage);
        driver.Until(() => driver.Stage.Scenes.Standing.Any(scene => scene is GameScene) && driver.Stage.Scenes.Standing.Count == 1);
        driver.Step(2);
    }

    /// <summary>Five moves are left: the helper worries and the number glows.</summary>
    [Film(8, 8)]
    public static void FewMoves(Driver driver)
    {
        var player = LevelPlayer.Enter(driver);
        player.Wait();
        GameManager.Moves = 6;
        player.Move();
    }

    /// <summary>No move is left.</summary>
    [Film(12, 14)]
    public static void NoMoves(Driver driver)
    {
        LevelPlayer.Enter(driver).RunOut();
        driver.Until(() => driver.Find<OutOfMovesBanner>() is { IsShown: true } && driver.Find("Level_NoMoves_Title") is not null);
    }

    /// <summary>From the last match to the page of success.</summary>
    [Film(24, 24)]
    public static void Winning(Driver driver) => LevelPlayer.Enter(driver).Win(movesLeft: 5);

    /// <summary>Leftover moves become powerups, these go off, and coins fly.</summary>
    [Film(16, 14)]
    public static void Payout(Driver driver)
    {
        Begin(driver).PlayToEnd();
        int left = GameManager.Moves;
        driver.Until(() => GameManager.Moves < left);
    }

    private static LevelPlayer Begin(Driver driver)
    {
        Boot.Start(driver.Stage);
        return new LevelPlayer(driver) { IsGreedy = true };
    }
}
