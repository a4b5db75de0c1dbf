/*
 * Poses the box obstacles at rest, tapped, hit and destroyed. Most poses start from Open, which
 * strikes the lower refrigerator and waits, and then pass the board to ObstacleShow or to
 * Annihilated. Blast builds its own larger board instead, to leave room around the bomb box.
 */
using Gemvault.Board;
using Gemvault.Obstacles;
using static Gemvault.Board.PieceColors;

namespace Gemvault.Gallery.Shows;

/// <summary>Refrigerator, soda cupboard, light box and bomb box.</summary>
public static class ObstacleBoxes
{
    private const string Rows = "LLLffccbb\nLLLffccbb\nLLLFFCC??\n???FFCC??";

    /// <summary>
    /// Capitals are later stages of the same obstacle: F has 4 hits left, and C is down to its last
    /// hit and one green.
    /// </summary>
    private static Legend Legend =>
        new()
        {
            ['f'] = new(nameof(Refrigerator)),
            ['F'] = new(nameof(Refrigerator)) { Hits = 4 },
            ['c'] = new(nameof(SodaCupboard)) { Colors = [Red, Yellow, Blue, Green, Purple, Red, Blue, Yellow] },
            ['C'] = new(nameof(SodaCupboard)) { Hits = 1, Colors = [Green] },
            ['L'] = new(nameof(LightBox)) { Colors = [Green, Red] },
            ['b'] = new(nameof(BombBox)) { Colors = [Red, Red, Yellow, Yellow, Blue, Blue, Green, Green] },
        };

    [Film(8, 24)]
    public static Box Resting(Driver driver) => ObstacleShow.BoundsOf(Open(driver));

    [Film(9, 3)]
    public static Box Tapped(Driver driver) => ObstacleShow.Tapped(Open(driver));

    [Film(12, 4)]
    public static Box Hit(Driver driver) => ObstacleShow.Hit(Open(driver));

    [Film(6, 4)]
    public static Box ColorChange(Driver driver)
    {
        var board = Open(driver);
        // Raises the check that ends a move without making one, which sets off the colour change.
        // It throws if no obstacle has subscribed to it.
        board.Board.MoveCompleteCheck!();
        return ObstacleShow.BoundsOf(board);
    }

    /// <summary>
    /// The cells are the top left corners of the light box, the two refrigerators and the full soda
    /// cupboard. The bomb box is left to Blast.
    /// </summary>
    [Film(12, 3)]
    public static Box Cleared(Driver driver) => Annihilated(Open(driver), new(0, 0), new(3, 0), new(3, 2), new(5, 0));

    [Film(20, 7)]
    public static Box Blast(Driver driver) =>
        Annihilated(
            ObstacleShow.Open(driver, "????????\n????????\n????????\n???bb???\n???bb???\n????????\n????????\n????????", Legend),
            new GridPosition(3, 3)
        );

    private static Box Annihilated(BoardFixture board, params GridPosition[] cells)
    {
        foreach (var cell in cells)
            board.Board.AnnihilateSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), cell);
        return ObstacleShow.BoundsOf(board);
    }

    /// <summary>The lower refrigerator is open.</summary>
    private static BoardFixture Open(Driver driver)
    {
        var board = ObstacleShow.Open(driver, Rows, Legend);
        // (3, 2) is the top left cell of the lower refrigerator. The wait lets its door finish
        // before the pose goes on.
        board.Board.DamageSlot(GridDamage.NewDamage(true, true), new(3, 2));
        driver.Seconds(1.2f);
        return board;
    }
}
