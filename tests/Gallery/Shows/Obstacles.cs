using Gemvault.Board;

namespace Gemvault.Gallery.Shows;

/// <summary>Obstacles as they lie on the board, and what becomes of them.</summary>
public static class Obstacles
{
    private static readonly Dictionary<char, int> kinds = new() { ['c'] = 101, ['g'] = 102 };

    /// <summary>Crates and grass of every height, on a board like that of a level.</summary>
    public static Box Field(Driver driver)
    {
        var board = On(driver, """
            #RYB#RYB#
            GRYBPRGYP
            PYGRBPYGB
            BGRYGRPBY
            YRBGYBGRP
            ccRPBGYcc
            ccGBRYPcc
            #ccYPGcc#
            """, """
            .........
            ..ggggg..
            .ggggggg.
            .ggggggg.
            ..ggggg..
            ...ggg.g.
            ...g.g...
            .........
            """);
        foreach (var slot in board.Board.slotGrid)
        {
            if (slot.nextPiece is { id: 101 }) Put(slot, 1 + (slot.GridPosition.X + slot.GridPosition.Y) % 4);
            if (slot.bottomPiece is not null && slot.GridPosition.X is 3 or 4 or 5 && slot.GridPosition.Y is 2 or 3) continue;
            if (slot.bottomPiece is not null) Put(slot, 1, bottom: true);
        }
        return PartOf(board);
    }

    /// <summary>A match beside crates and on grass.</summary>
    [Film(16, 3)]
    public static Box Match(Driver driver)
    {
        var board = On(driver, "GBYBY\nYcRcB\ncRGRc\nGcBcY", "ggggg\nggggg\nggggg\n.....");
        foreach (var slot in board.Board.slotGrid)
            if (slot.nextPiece is { id: 101 }) Put(slot, slot.GridPosition.Y);
        board.Board.QueueSwap(new(2, 1), new(2, 2));
        return PartOf(board);
    }

    /// <summary>Gives a cell's piece another number of hits.</summary>
    private static void Put(Slot slot, int hits, bool bottom = false) =>
        (bottom ? slot.bottomPiece : slot.nextPiece)!.InitializePiece(new PieceSpawn(slot.GridPosition, SpawnTypeEnum.BoardInitSpawn, ClearNum: hits));

    private static BoardFixture On(Driver driver, string rows, string? bottom = null)
    {
        var board = new BoardFixture(rows, bottom: bottom, more: kinds, driver: driver);
        driver.Seconds(0.5f);
        return board;
    }

    private static Box PartOf(BoardFixture board)
    {
        var half = new Vector2(board.Board.BoardWidth, board.Board.BoardHeight) * board.Board.slotOriginalInterval / 2 + new Vector2(30);
        return new Box(board.Board.WorldPosition - half, board.Board.WorldPosition + half);
    }
}
