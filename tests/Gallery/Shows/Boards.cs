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
}
