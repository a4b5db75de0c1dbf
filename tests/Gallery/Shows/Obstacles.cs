/*
 * Poses the obstacles on small boards written as text, one character to a cell. On builds the
 * board and lets it settle, the pose then changes hits or deals damage, and PartOf returns the box
 * to be pictured. Stages is the shared start of the poses that show the whole collection. Pieces
 * reads the GameBoardManager instance and not a board passed to it, so it must be called after On.
 */
using Gemvault.Board;

namespace Gemvault.Gallery.Shows;

/// <summary>Obstacles as they lie on the board, and what becomes of them.</summary>
public static class Obstacles
{
    /// <summary>Every kind with all its hits, and once more with fewer in each column to the right.</summary>
    private const string Collection = """
        ccccb$j12
        vvvsssttt
        LLLLLL121
        LLLLLL345
        SSSSSSSS3
        SSSSSSSS4
        """;

    /// <summary>Crates and grass of every height, on a board like that of a level.</summary>
    public static Box Field(Driver driver)
    {
        var board = On(
            driver,
            """
            #RYB#RYB#
            GRYBPRGYP
            PYGRBPYGB
            BGRYGRPBY
            YRBGYBGRP
            ccRPBGYcc
            ccGBRYPcc
            #ccYPGcc#
            """,
            """
            .........
            ..ggggg..
            .ggggggg.
            .ggggggg.
            ..ggggg..
            ...ggg.g.
            ...g.g...
            .........
            """
        );
        foreach (var slot in board.Board.slotGrid)
        {
            // Spreads the heights 1 to 4 diagonally: the crate at (0, 5) gets 1 + 5 % 4 = 2, the
            // one at (7, 5) gets 1.
            if (slot.nextPiece is { id: 101 })
                BoardFixture.SetHits(slot.nextPiece, 1 + (slot.GridPosition.X + slot.GridPosition.Y) % 4);
            // Lowers the grass to one hit except in the middle, columns 3 to 5 of rows 2 and 3,
            // which keeps the hits it was built with.
            if (slot.bottomPiece is not null && slot.GridPosition is not { X: 3 or 4 or 5, Y: 2 or 3 })
                BoardFixture.SetHits(slot.bottomPiece, 1);
        }
        return PartOf(board);
    }

    /// <summary>A match beside crates and on grass.</summary>
    [Film(16, 3)]
    public static Box Match(Driver driver)
    {
        var board = On(driver, "GBYBY\nYcRcB\ncRGRc\nGcBcY", "ggggg\nggggg\nggggg\n.....");
        foreach (var slot in board.Board.slotGrid)
            if (slot.nextPiece is { id: 101 })
                BoardFixture.SetHits(slot.nextPiece, slot.GridPosition.Y);
        // Swaps the red at (2, 1) with the green below it, which lines up three reds in row 2
        // between the crates.
        board.Board.QueueSwap(new(2, 1), new(2, 2));
        return PartOf(board);
    }

    public static Box All(Driver driver) => Stages(driver);

    [Film(12, 18)]
    public static Box Resting(Driver driver) => Stages(driver);

    [Film(12, 3)]
    public static Box Tapped(Driver driver)
    {
        var part = Stages(driver);
        foreach (var piece in Pieces())
            piece.PlayClickAnimation();
        return part;
    }

    /// <summary>Each loses a stage, and those of the last one break.</summary>
    [Film(16, 2)]
    public static Box Hit(Driver driver)
    {
        var part = Stages(driver);
        var blast = GridDamage.NewDamage(true, true, GridDamageType.Powerup);
        // Pieces returns a finished list, so pieces that break during the loop don't disturb it.
        foreach (var piece in Pieces())
            GameBoardManager.instance.DamageSlot(blast, piece.GridPosition);
        return part;
    }

    /// <summary>A bush is cut down, and grass spreads around it.</summary>
    [Film(20, 2)]
    public static Box Lawn(Driver driver)
    {
        var board = On(driver, "RYBGPR\nGBPRYG\nYRLLRP\nBGLLBY\nPYBPGR\nRBYGPB", "gg....\ngg....\n......\n......\n......\n......");
        // With one hit left, the single blow below is enough to cut the bush down.
        BoardFixture.SetHits(board[2, 2].nextPiece, 1);
        BoardFixture.SetHits(board[1, 1].bottomPiece, 1);
        board.Board.DamageSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), new(2, 2));
        return PartOf(board);
    }

    /// <summary>
    /// Gives the first piece of an id its full hits and each later one a hit less, but at least 1.
    /// Four crates of id 101 get 4, 3, 2, 1, and a fifth would get 1 again.
    /// </summary>
    private static Box Stages(Driver driver)
    {
        var board = On(driver, Collection);
        var seen = new Dictionary<int, int>();
        foreach (var piece in Pieces())
        {
            int all = piece.id switch
            {
                101 => 4,
                > 140 and < 150 => 2,
                _ => piece.Registered.pieceInsArgs.pieceClearNum,
            };
            // The default of all + 1 makes the first piece come out at all after the subtraction.
            int left = seen[piece.id] = seen.GetValueOrDefault(piece.id, all + 1) - 1;
            BoardFixture.SetHits(piece, Math.Max(1, left));
        }
        driver.Seconds(0.5f);
        return PartOf(board);
    }

    /// <summary>
    /// A piece that covers several cells is found in more than one slot. Comparing its own position
    /// with the slot's keeps it once, and empty slots drop out.
    /// </summary>
    private static List<Piece> Pieces() =>
        [
            .. GameBoardManager
                .instance.slotGrid.Where(slot => slot.nextPiece?.GridPosition == slot.GridPosition)
                .Select(slot => slot.nextPiece!),
        ];

    private static BoardFixture On(Driver driver, string rows, string? bottom = null)
    {
        var board = new BoardFixture(rows, bottom: bottom, driver: driver);
        driver.Seconds(0.5f);
        return board;
    }

    private static Box PartOf(BoardFixture board)
    {
        // Half the board plus a margin of 30 on each side. With an interval of 100, a board of
        // nine by six gives (480, 330).
        var half = new Vector2(board.Board.BoardWidth, board.Board.BoardHeight) * board.Board.slotOriginalInterval / 2 + new Vector2(30);
        return new Box(board.Board.WorldPosition - half, board.Board.WorldPosition + half);
    }
}
