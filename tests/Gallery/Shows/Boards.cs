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

    /// <summary>A whole field as it lies at the start of a level.</summary>
    public static void Start(Driver driver) => _ = new BoardFixture(Field, "RYBGP", driver: driver);

    /// <summary>Columns fall, pockets fill from beside, new pieces come in.</summary>
    [Film(12, 3)]
    public static void Falling(Driver driver)
    {
        var board = new BoardFixture("""
            RYBGR
            YmBGY
            B.YRB
            R...R
            Y.m.G
            B...B
            """, "RYBG", more: new() { ['m'] = 115 }, driver: driver);
        board.Board.moveUpdateFlag = true;
    }

    /// <summary>Collected pieces fly to their counter.</summary>
    [Film(12, 6)]
    public static void Collecting(Driver driver)
    {
        var board = new BoardFixture("GYBYG\nBRRYB\nYGBRG\nBYGBY", "YBG", goals: [[1, 30]], driver: driver);
        board.Board.QueueSwap(new(3, 1), new(3, 2));
        board.Step(20);
    }

    /// <summary>A hint: the cells of the match glow, the piece to drag nudges.</summary>
    [Film(8, 8)]
    public static void Hint(Driver driver)
    {
        var board = new BoardFixture("GRYRR\nBGRBG\nGYBGB\nYYGYR", driver: driver);
        board.Driver.Until(() => board.Board.gameBoardHintEntity.IsHinting);
    }

    [Film(12, 8)]
    public static void Shuffle(Driver driver)
    {
        var board = new BoardFixture("RYBGR\nBGRYB\nRYBGR\nBGRYB\nRYBGR", driver: driver);
        board.Driver.Until(() => board.Board.shuffling);
    }
}
