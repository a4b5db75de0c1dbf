/*
 * Poses the garden obstacles, together with what they release. The general poses share the
 * AllStages board, while the others use small boards where one blow or one raised check sets off a
 * single effect. All boards come from Open, which adds the goals that the mailbox and the hat are
 * posed against.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;

namespace Gemvault.Gallery.Shows;

/// <summary>Nest, bird, helicopter, flower pot, mailbox and magic hat.</summary>
public static class ObstacleGarden
{
    private const string AllStages = "554433??\n554433??\n2211rqp?\n2211bhmH\n????????";

    private static Legend Legend =>
        new()
        {
            ['5'] = new(nameof(BirdNest)) { Hits = 5 },
            ['4'] = new(nameof(BirdNest)) { Hits = 4 },
            ['3'] = new(nameof(BirdNest)) { Hits = 3 },
            ['2'] = new(nameof(BirdNest)) { Hits = 2 },
            ['1'] = new(nameof(BirdNest)) { Hits = 1 },
            ['b'] = new(nameof(Bird)),
            ['h'] = new(nameof(Helicopter)),
            ['r'] = new(nameof(PotFlower)) { Hits = 3 },
            ['q'] = new(nameof(PotFlower)) { Hits = 2 },
            ['p'] = new(nameof(PotFlower)) { Hits = 1 },
            ['m'] = new(nameof(Mailbox)),
            ['H'] = new(nameof(MagicHat)),
        };

    [Film(8, 24)]
    public static Box Resting(Driver driver) => ObstacleShow.BoundsOf(Open(driver, AllStages));

    [Film(9, 3)]
    public static Box Tapped(Driver driver) => ObstacleShow.Tapped(Open(driver, AllStages));

    [Film(12, 3)]
    public static Box Hit(Driver driver) => ObstacleShow.Hit(Open(driver, AllStages));

    /// <summary>
    /// The nest in the middle has 1 hit left, so one blow finishes it, with gems all around for
    /// what comes out.
    /// </summary>
    [Film(18, 4)]
    public static Box Hatching(Driver driver) => Blast(Open(driver, "??????\n??????\n??11??\n??11??\n??????"), new(2, 2));

    [Film(12, 4)]
    public static Box Flowers(Driver driver) => Blast(Open(driver, "???\n?p?\n???"), new(1, 1));

    /// <summary>
    /// Open asks for one piece of mail, so the mailbox that is struck can meet the goal while the
    /// other, at (2, 1), still stands.
    /// </summary>
    [Film(12, 4)]
    public static Box LastMail(Driver driver) => Blast(Open(driver, "???\nm?m\n???"), new(0, 1));

    /// <summary>
    /// Strikes the hat at (2, 2) and leaves the one at (0, 2), with a goal of just three purple
    /// gems.
    /// </summary>
    [Film(18, 5)]
    public static Box LastGems(Driver driver) => Blast(Open(driver, "?????\n?????\nH?H??"), new(2, 2));

    [Film(12, 5)]
    public static Box Climb(Driver driver)
    {
        var board = Open(driver, "RYB\nGhR\nYBG");
        // Raises the checks from before and after a move, in that order, though no gem has moved.
        // Both throw when nothing has subscribed.
        board.Board.PreMoveCheck!();
        board.Board.LateMoveCompleteCheck!();
        return ObstacleShow.BoundsOf(board);
    }

    private static Box Blast(BoardFixture board, GridPosition cell)
    {
        board.Board.AnnihilateSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), cell);
        return ObstacleShow.BoundsOf(board);
    }

    private static BoardFixture Open(Driver driver, string rows)
    {
        // 99 reds are more than any of these boards has cells, so a blow that meets another goal
        // still leaves this one open.
        int[][] goals =
        [
            [Mailbox.MailId, 1],
            [Constants.PiecePurpleId, 3],
            [Constants.PieceRedId, 99],
        ];
        var board = new BoardFixture(rows, "RYBG", goals: goals, driver: driver, legend: Legend);
        driver.Seconds(0.4f);
        return board;
    }
}
