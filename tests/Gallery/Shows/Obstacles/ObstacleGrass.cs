/*
 * Poses grass and the bush in their stages, and the moment when a bush is cut down. Grass goes in
 * the bottom layer, under the gems, so Field and Spreading pass a second text with the same rows
 * and columns as the first.
 */
using Gemvault.Board;
using Gemvault.Obstacles;

namespace Gemvault.Gallery.Shows;

/// <summary>Grass, and the bush that spreads it.</summary>
public static class ObstacleGrass
{
    /// <summary>
    /// g and H are grass with 1 and 2 hits. The digits are bushes and equal their hits.
    /// </summary>
    private static Legend Legend =>
        new()
        {
            ['g'] = new(nameof(Grass)) { Hits = 1 },
            ['H'] = new(nameof(Grass)) { Hits = 2 },
            ['c'] = new(nameof(Crate)),
            ['3'] = new(nameof(Lawn)) { Hits = 3 },
            ['2'] = new(nameof(Lawn)) { Hits = 2 },
            ['1'] = new(nameof(Lawn)) { Hits = 1 },
        };

    [Film(12, 18)]
    public static Box Resting(Driver driver) => ObstacleShow.BoundsOf(AllStages(driver));

    [Film(12, 3)]
    public static Box Tapped(Driver driver) => ObstacleShow.Tapped(AllStages(driver));

    [Film(16, 2)]
    public static Box Hit(Driver driver) => ObstacleShow.Hit(AllStages(driver));

    /// <summary>Grass of both heights on a board like that of a level.</summary>
    public static Box Field(Driver driver)
    {
        const string Pieces = """
            #RYB#RYB#
            GRYBPRGYP
            PYGRBPYGB
            BGRYGRPBY
            YRBGYBGRP
            ccRPBGYcc
            ccGBRYPcc
            #ccYPGcc#
            """;
        // Must match Pieces cell for cell. The higher grass fills columns 3 to 5 of rows 2 and 3.
        const string Bottom = """
            .........
            ..ggggg..
            .ggHHHgg.
            .ggHHHgg.
            ..ggggg..
            ...ggg.g.
            ...g.g...
            .........
            """;
        return ObstacleShow.BoundsOf(ObstacleShow.Open(driver, Pieces, Legend, Bottom));
    }

    /// <summary>A bush is cut down, and grass spreads around it.</summary>
    [Film(20, 2)]
    public static Box Spreading(Driver driver)
    {
        // The bush has 1 hit left and covers columns and rows 2 and 3. The grass with 1 hit at (1,
        // 1) touches its corner, the higher grass lies behind that, and the cells on the other
        // sides are bare.
        var board = ObstacleShow.Open(
            driver,
            "RYBGPR\nGBPRYG\nYR11RP\nBG11BY\nPYBPGR\nRBYGPB",
            Legend,
            "HH....\nHg....\n......\n......\n......\n......"
        );
        // (2, 2) is the bush's top left cell. One blow there takes its last hit.
        board.Board.DamageSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), new(2, 2));
        return ObstacleShow.BoundsOf(board);
    }

    /// <summary>
    /// Three bushes of two by two cells, with 3, 2 and 1 hits from left to right.
    /// </summary>
    private static BoardFixture AllStages(Driver driver) => ObstacleShow.Open(driver, "332211\n332211", Legend);
}
