/*
 * Uses each prop once in level 8. The four shows differ only in the prop that they pass to Use,
 * which enters the level, fills the stock and triggers the prop without waiting for the result.
 */
using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The four props at work in a level.</summary>
public static class Props
{
    [Film(18, 4)]
    public static void Hammer(Driver driver) => Use(driver, UsingProp.Hammer);

    [Film(20, 3)]
    public static void Arrow(Driver driver) => Use(driver, UsingProp.Gun);

    [Film(28, 3)]
    public static void Cannon(Driver driver) => Use(driver, UsingProp.Cannon);

    [Film(36, 4)]
    public static void Dice(Driver driver) => Use(driver, UsingProp.Dice);

    private static void Use(Driver driver, UsingProp prop)
    {
        // The level has to be entered before the board's instance is read below. The dice take no
        // target, while the other props are aimed at the cell (2, 3).
        LevelPlayer.Enter(driver, 8).Wait();
        UserDataManager.Instance.userData.gameItems = [3, 3, 3, 3];
        GameManager.CurrentProp = prop;
        var board = GameBoardManager.instance;
        if (prop == UsingProp.Dice)
            board.UsingPropDice();
        else
            board.UsingPropClickPiece(new(2, 3), prop);
    }
}
