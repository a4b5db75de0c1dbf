using Gemvault.App;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The screen of a running level.</summary>
public static class Levels
{
    /// <summary>Just before the first move.</summary>
    public static void Start(Driver driver) => Begin(driver).Wait();

    /// <summary>The first levels and some later ones, without their tutorials. Any other is drawn when it is named.</summary>
    [Each(1, 24, 27, 30, 33, 37, 42, 46, 51, 57, 66, 74, 84, 96, 108, 122, 136, 152, 170, 190, 212)]
    public static void File(Driver driver, int level) => LevelPlayer.Enter(driver, level, record => record.level = 300).Wait();

    /// <summary>With three goals and all props.</summary>
    public static void Props(Driver driver)
    {
        var player = LevelPlayer.Enter(
            driver,
            change: level =>
            {
                level.level = 30;
                level.steps = 22;
                level.targetInfo =
                [
                    [101, 16],
                    [102, 31],
                    [3, 20],
                ];
            }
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
        LevelPlayer
            .Enter(
                driver,
                change: level =>
                {
                    level.levelType = type;
                    level.targetInfo = goals;
                    level.steps = 4;
                }
            )
            .Wait();
        driver.Seconds(1);
    }

    /// <summary>The board and the HUD fly in.</summary>
    [Film(8, 3)]
    public static void Coming(Driver driver)
    {
        Boot.Start(driver.Stage);
        driver.Until(() => driver.Stage.Scenes.Loaded.Any(scene => scene is GameScene) && driver.Stage.Scenes.Loaded.Count == 1);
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

    /// <summary>From the last match to the success popup.</summary>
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
