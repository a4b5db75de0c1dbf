/*
 * Sets up small boards from text and leaves each at the moment a picture or film should begin. A
 * BoardFixture places the board on the given driver, after which a show queues a swap, starts the
 * movement or waits for a state. Shows that return PartOf are cropped to the board, and the void
 * ones show the whole window. In the texts each line is a row, and positions are column and row,
 * counted from 0 at the top left.
 */
namespace Gemvault.Gallery.Shows;

/// <summary>The board in play.</summary>
public static class Boards
{
    private const string Field = """
        #???#???#
        ?????????
        ?????????
        ??|??????
        ????x????
        ?????????
        ?????????
        ?????????
        #???#???#
        """;

    /// <summary>A full board at the start of a level.</summary>
    public static void Start(Driver driver) => _ = new BoardFixture(Field, "RYBGP", driver: driver);

    /// <summary>Pieces fall straight and diagonally, and new ones spawn.</summary>
    [Film(12, 3)]
    public static Box Falling(Driver driver)
    {
        var board = new BoardFixture(
            """
            RYBGR
            YtBGY
            B.YRB
            R...R
            Y.t.G
            B...B
            """,
            "RYBG",
            driver: driver,
            legend: new() { ['t'] = new(nameof(Obstacles.Sculpture)) }
        );
        // Turns movement on without settling first, so the pieces are still above the gaps when
        // the film begins.
        board.Board.moveUpdateFlag = true;
        return PartOf(board);
    }

    /// <summary>Collected pieces fly to their counter.</summary>
    [Film(12, 6)]
    public static Box Collecting(Driver driver)
    {
        var board = new BoardFixture(
            "GYBYG\nBRRYB\nYGBRG\nBYGBY",
            "YBG",
            goals:
            [
                [1, 30],
            ],
            driver: driver
        );
        // Swaps the Y in the second row with the R below it, which turns BRRYB into BRRRB, a match
        // of three.
        board.Board.QueueSwap(new(3, 1), new(3, 2));
        // Runs ahead so that the film starts when the match is already under way.
        board.Step(20);
        return PartOf(board);
    }

    /// <summary>A hint: the cells of the match glow, the piece to drag nudges.</summary>
    [Film(8, 8)]
    public static Box Hint(Driver driver)
    {
        var board = new BoardFixture("GRYRR\nBGRBG\nGYBGB\nYYGYR", driver: driver);
        // Nothing is swapped, so the hint comes by itself. Waiting for the state avoids relying on
        // a fixed number of steps.
        board.Driver.Until(() => board.Board.gameBoardHintEntity.IsHinting);
        return PartOf(board);
    }

    [Film(12, 8)]
    public static Box Shuffle(Driver driver)
    {
        // No swap of two neighbours makes a match on this board, so it has to shuffle without any
        // input.
        var board = new BoardFixture("RYBGR\nBGRYB\nRYBGR\nBGRYB\nRYBGR", driver: driver);
        board.Driver.Until(() => board.Board.shuffling);
        return PartOf(board);
    }

    /// <summary>A swap, its match and the refill.</summary>
    [Film(24, 2)]
    public static Box Swap(Driver driver)
    {
        var board = new BoardFixture(
            """
            YRBG
            RYGB
            BYRY
            GBYR
            """,
            "RYBG",
            driver: driver
        );
        board.Settle();
        // The board is settled before the swap is queued. Exchanging the first two pieces of the
        // top row puts a Y above the two in the second column.
        board.Board.QueueSwap(new(0, 0), new(1, 0));
        return PartOf(board);
    }

    /// <summary>Five pieces merge into a bomb.</summary>
    [Film(12, 2)]
    public static Box Merging(Driver driver)
    {
        var board = new BoardFixture(
            """
            RRYRB
            BGRBG
            YBRGY
            GYBYG
            """,
            "RYBG",
            driver: driver
        );
        board.Settle();
        // The R moves to the third column of the top row. There it completes three in the row and
        // three in the column, which share this corner: 3 + 3 - 1 = 5 pieces.
        board.Board.QueueSwap(new(3, 0), new(2, 0));
        board.Step(24);
        return PartOf(board);
    }

    /// <summary>A swap without a match is undone.</summary>
    [Film(16, 2)]
    public static Box Refused(Driver driver)
    {
        var board = new BoardFixture("YRBG\nRYGB\nBBRY", "RYBG", driver: driver);
        board.Settle();
        // Exchanges G and B in the second row. The third column then reads B, B, R and the fourth
        // G, G, Y, so neither has three alike.
        board.Board.QueueSwap(new(2, 1), new(3, 1));
        return PartOf(board);
    }

    /// <summary>The tutorial highlights cells above its dark overlay.</summary>
    public static Box Guide(Driver driver)
    {
        var board = new BoardFixture("RYBGR\nBGRYB\nRYBGR\nBGRYB", driver: driver);
        driver.Stage.Scenes.Active!.Children.Add(
            new Sprite("")
            {
                Size = new(1080, 1920),
                Tint = Color.Hex("#081a3f", 0.8f),
                Layer = Layer.GuideLayer,
                Order = -2000,
            }
        );
        board[1, 1].SetGuideMode(1 + 2, 0);
        board[2, 1].SetGuideMode(1 + 2 + 4 + 8, 2 + 4);
        board[3, 1].SetGuideMode(4 + 8, 0);
        board[2, 2].SetGuideMode(1 + 8, 0);
        // The pieces are marked separately from their slots. Each of the four cells holds a piece
        // in the text above, so nextPiece is set.
        foreach (var slot in new[] { board[1, 1], board[2, 1], board[3, 1], board[2, 2] })
            slot.nextPiece!.SetGuideMode();
        return PartOf(board);
    }

    /// <summary>
    /// Takes the board's world position as the centre and half its size in each direction, plus a
    /// margin of 30. A board of 5 by 4 cells reaches 2.5 intervals + 30 to the sides and 2
    /// intervals + 30 up and down.
    /// </summary>
    private static Box PartOf(BoardFixture board)
    {
        var half = new Vector2(board.Board.BoardWidth, board.Board.BoardHeight) * board.Board.slotOriginalInterval / 2 + new Vector2(30);
        return new Box(board.Board.WorldPosition - half, board.Board.WorldPosition + half);
    }

    /// <summary>Pieces pass behind a hole.</summary>
    [Film(6, 4)]
    public static void Gap(Driver driver)
    {
        // The empty row lies below the two # cells, so pieces from above have to cross the hole to
        // fill its middle columns.
        var board = new BoardFixture("RYBG\nYRGB\nR##B\n....\nYBGR", "RYBG", driver: driver);
        board.Board.moveUpdateFlag = true;
        board.Step(6);
    }
}
