/*
 * Lays out boards of butter, cups and ice from letters and damages chosen cells. Open builds a
 * board with the shared legend and lets it rest for half a second, Sheets gives it the large
 * layout, and Damage strikes cells and returns the frame. Cells are (column, row), counted from
 * zero at the top left. The filmed shows return right after their last blow or tap, so its effect
 * is still to come.
 */
using Gemvault.Board;
using Gemvault.Obstacles;

namespace Gemvault.Gallery.Shows;

/// <summary>Butter, cups and ice: the obstacles that form sheets.</summary>
public static class ObstacleTiles
{
    private static Legend Legend =>
        new()
        {
            ['b'] = new(nameof(Butter)),
            ['d'] = new(nameof(Butter)) { Hits = 2 },
            ['e'] = new(nameof(Butter)) { Hits = 3 },
            ['c'] = new(nameof(Cup_127)),
            ['C'] = new(nameof(Cup_127)),
            ['1'] = Ice(1),
            ['2'] = Ice(2),
            ['3'] = Ice(3),
            ['4'] = Ice(4),
            ['5'] = Ice(5),
            ['6'] = Ice(6),
        };

    /// <summary>Sheets with inner corners, broken cups, and ice before and after a hit.</summary>
    public static Box Stages(Driver driver)
    {
        var board = Sheets(driver);
        // The first two cells are cups. The other five are the ice marked 2 to 6 in the sixth row:
        // each loses one hit and then matches the untouched ice below it, as 2 - 1 = 1 stands over
        // the 1.
        foreach (var cell in new GridPosition[] { new(0, 2), new(2, 1), new(0, 5), new(1, 5), new(2, 5), new(3, 5), new(4, 5) })
            Damage(board, cell);
        driver.Seconds(1.5f);
        return ObstacleShow.BoundsOf(board);
    }

    [Film(8, 3)]
    public static Box Tapped(Driver driver) => ObstacleShow.Tapped(Sheets(driver));

    [Film(12, 3)]
    public static Box ButterScraped(Driver driver) =>
        Damage(Open(driver, "????\n????\n????", upper: ".bb.\nbbbb\n.bb."), new(1, 1), new(3, 1));

    /// <summary>The tray on the left loses one cup, the one on the right its last.</summary>
    [Film(12, 3)]
    public static Box CupsBroken(Driver driver)
    {
        // The right tray has two cups and the left one three. The blow at (3, 1) and the second
        // after it leave the right tray with one cup, so the blow at (3, 2) takes its last.
        var board = Open(driver, "????\ncc?C\nc??C");
        Damage(board, new GridPosition(3, 1));
        driver.Seconds(1);
        return Damage(board, new(1, 1), new(3, 2));
    }

    [Film(12, 3)]
    public static Box IceShattered(Driver driver) => Damage(Open(driver, "????\n1222\n22?2"), new GridPosition(0, 1));

    /// <summary>
    /// The six digits differ in their hits but share one group.
    /// </summary>
    private static LegendEntry Ice(int hits) => new(nameof(IceWall)) { Hits = hits, Group = 'i' };

    private static BoardFixture Sheets(Driver driver) =>
        Open(
            driver,
            "cccC?????\ncccC?????\nc????????\n?????????\n?????????\n23456?222\n123456?2?",
            upper: "......b..\n.....bbb.\n.....bbb.\n..bde....\n.........\n.........\n........."
        );

    private static BoardFixture Open(Driver driver, string rows, string? upper = null)
    {
        var board = new BoardFixture(rows, upper: upper, driver: driver, legend: Legend);
        driver.Seconds(0.5f);
        return board;
    }

    private static Box Damage(BoardFixture board, params GridPosition[] cells)
    {
        foreach (var cell in cells)
            board.Board.DamageSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), cell);
        return ObstacleShow.BoundsOf(board);
    }
}
