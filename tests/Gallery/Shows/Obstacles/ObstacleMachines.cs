/*
 * Poses the obstacles whose legend entries carry a size, and for some a reversed direction.
 * Resting and Tapped show the lot on one board of nine by nine. CurtainOpening and DrillFlying go
 * through Feed, which makes a red match and stops while the gems are on their way. Curtains lie in
 * the upper layer over the gems, and drills and saws among them.
 */
using Gemvault.Board;
using Gemvault.Obstacles;

namespace Gemvault.Gallery.Shows;

/// <summary>Curtains, drills and saws: the obstacles whose size and direction the level states.</summary>
public static class ObstacleMachines
{
    /// <summary>
    /// Size is width, then height, and the boards must repeat the character over just as many
    /// cells: m with (1, 3) stands three high in the last column. PointsBack turns the direction
    /// round. n and a need 3 reds, exactly what Feed delivers.
    /// </summary>
    private static Legend Legend =>
        new()
        {
            ['k'] = new(nameof(Curtain))
            {
                Size = (3, 3),
                Hits = 15,
                Colors = [PieceColors.Red],
            },
            ['l'] = new(nameof(Curtain))
            {
                Size = (2, 2),
                Hits = 6,
                Colors = [PieceColors.Yellow],
            },
            ['m'] = new(nameof(Curtain))
            {
                Size = (1, 3),
                Hits = 124,
                Colors = [PieceColors.Purple],
            },
            ['n'] = new(nameof(Curtain))
            {
                Size = (3, 3),
                Hits = 3,
                Colors = [PieceColors.Red],
            },
            ['a'] = new(nameof(Drill))
            {
                Size = (2, 1),
                Hits = 3,
                Colors = [PieceColors.Red],
            },
            ['b'] = new(nameof(Drill))
            {
                Size = (1, 2),
                Hits = 8,
                Colors = [PieceColors.Yellow],
            },
            ['c'] = new(nameof(Drill))
            {
                Size = (2, 1),
                Hits = 15,
                Colors = [PieceColors.Purple],
                PointsBack = true,
            },
            ['d'] = new(nameof(Drill))
            {
                Size = (1, 2),
                Hits = 12,
                Colors = [PieceColors.Green],
                PointsBack = true,
            },
            ['s'] = new(nameof(Timbersaw)) { Size = (4, 1) },
            ['t'] = new(nameof(Timbersaw)) { Size = (1, 4) },
            ['u'] = new(nameof(Timbersaw)) { Size = (2, 1), PointsBack = true },
            ['v'] = new(nameof(Timbersaw)) { Size = (1, 3), PointsBack = true },
        };

    public static Box Resting(Driver driver) => ObstacleShow.BoundsOf(All(driver));

    [Film(8, 4)]
    public static Box Tapped(Driver driver) => ObstacleShow.Tapped(All(driver));

    [Film(20, 4)]
    public static Box CurtainOpening(Driver driver) =>
        Feed(new BoardFixture("RRYRG\nGBGBY\nBYBYG\nYGYGB", upper: ".....\n.nnn.\n.nnn.\n.nnn.", driver: driver, legend: Legend));

    [Film(20, 4)]
    public static Box DrillFlying(Driver driver) => Feed(new BoardFixture("RRYRGBY\nGBGBYGB\naaBYGBG", driver: driver, legend: Legend));

    /// <summary>The long log loses a cell, the short one its last.</summary>
    [Film(16, 4)]
    public static Box Sawing(Driver driver) => ObstacleShow.Hit(ObstacleShow.Open(driver, "ssss\n##uu", Legend));

    /// <summary>
    /// Both texts are nine by nine and laid over each other. The curtains take the last three rows,
    /// below the drills and saws.
    /// </summary>
    private static BoardFixture All(Driver driver) =>
        new(
            "aa??????t\n????????t\nb??cc?d?t\nb?v???d?t\n??v??????\n??vssssuu\n?????????\n?????????\n?????????",
            upper: ".........\n.........\n.........\n.........\n.........\n.........\nkkk.....m\nkkk.ll..m\nkkk.ll..m",
            driver: driver,
            legend: Legend
        );

    /// <summary>Matches the three red pieces of the top row, and waits until they have nearly arrived.</summary>
    private static Box Feed(BoardFixture board)
    {
        // The top row must begin with RRYR: swapping columns 3 and 2 turns it into RRRY. Another
        // beginning would make no match here.
        board.Board.QueueSwap(new(3, 0), new(2, 0));
        // Waiting longer would let the gems land, and the opening or the flight would start before
        // the film.
        board.Seconds(0.7f);
        return ObstacleShow.BoundsOf(board);
    }
}
