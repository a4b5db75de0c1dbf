/*
 * Poses plain and coloured crates in their stages, and a match that strikes some of them.
 * AllStages feeds the three poses of the collection, while Match has a board of its own with grass
 * beneath.
 */
using Gemvault.Obstacles;

namespace Gemvault.Gallery.Shows;

/// <summary>Plain and coloured crates.</summary>
public static class ObstacleCrates
{
    /// <summary>
    /// Case matters: the small letters are coloured crates, and the capitals in Match are gems. The
    /// ids 141 to 145 appear twice, as r, y, b, g, p with 2 hits and as h to l with 1.
    /// </summary>
    private static Legend Legend =>
        new()
        {
            ['1'] = new(nameof(Crate)) { Hits = 1 },
            ['2'] = new(nameof(Crate)) { Hits = 2 },
            ['3'] = new(nameof(Crate)) { Hits = 3 },
            ['4'] = new(nameof(Crate)) { Hits = 4 },
            ['r'] = new(141) { Hits = 2 },
            ['y'] = new(142) { Hits = 2 },
            ['b'] = new(143) { Hits = 2 },
            ['g'] = new(144) { Hits = 2 },
            ['p'] = new(145) { Hits = 2 },
            ['h'] = new(141) { Hits = 1 },
            ['i'] = new(142) { Hits = 1 },
            ['j'] = new(143) { Hits = 1 },
            ['k'] = new(144) { Hits = 1 },
            ['l'] = new(145) { Hits = 1 },
            ['_'] = new(nameof(Grass)),
        };

    [Film(12, 18)]
    public static Box Resting(Driver driver) => ObstacleShow.BoundsOf(AllStages(driver));

    [Film(12, 3)]
    public static Box Tapped(Driver driver) => ObstacleShow.Tapped(AllStages(driver));

    [Film(16, 2)]
    public static Box Hit(Driver driver) => ObstacleShow.Hit(AllStages(driver));

    /// <summary>A match beside crates and on grass.</summary>
    [Film(16, 3)]
    public static Box Match(Driver driver)
    {
        var board = ObstacleShow.Open(driver, "GBYBY\nY1R1B\n2RGR2\nG3B3Y", Legend, "_____\n_____\n_____\n.....");
        // Brings the red at (2, 1) down between two others, so row 2 reads 2RRR2. Crates with 1, 2
        // and 3 hits touch the match, and grass lies under it.
        board.Board.QueueSwap(new(2, 1), new(2, 2));
        return ObstacleShow.BoundsOf(board);
    }

    /// <summary>
    /// The last two rows list the colours in the same order, so a crate with 1 hit lies right below
    /// its whole twin.
    /// </summary>
    private static BoardFixture AllStages(Driver driver) => ObstacleShow.Open(driver, "4321#\nrybgp\nhijkl", Legend);
}
