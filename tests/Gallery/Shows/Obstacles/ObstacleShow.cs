/*
 * Builds a board from rows of letters, taps or strikes the pieces on it, and answers with the box
 * that frames the board. Open lets half a second pass before it hands the board over. Tapped and
 * Hit start the action without waiting for its end, so what follows is left to the caller.
 */
using Gemvault.Board;

namespace Gemvault.Gallery.Shows;

/// <summary>The shows that every obstacle family has: at rest, tapped and hit.</summary>
internal static class ObstacleShow
{
    private const float Margin = 30;

    public static BoardFixture Open(Driver driver, string rows, Legend legend, string? bottom = null)
    {
        var board = new BoardFixture(rows, bottom: bottom, driver: driver, legend: legend);
        driver.Seconds(0.5f);
        return board;
    }

    public static Box Tapped(BoardFixture board)
    {
        foreach (var piece in PiecesOf(board))
            piece.PlayClickAnimation();
        return BoundsOf(board);
    }

    /// <summary>Each piece loses one hit.</summary>
    public static Box Hit(BoardFixture board)
    {
        var blast = GridDamage.NewDamage(true, true, GridDamageType.Powerup);
        foreach (var piece in PiecesOf(board))
            board.Board.DamageSlot(blast, piece.GridPosition);
        return BoundsOf(board);
    }

    public static Box BoundsOf(BoardFixture board)
    {
        var size = new Vector2(board.Board.BoardWidth, board.Board.BoardHeight) * board.Board.slotOriginalInterval;
        var half = size / 2 + new Vector2(Margin);
        return new Box(board.Board.WorldPosition - half, board.Board.WorldPosition + half);
    }

    /// <summary>
    /// Slots without a top piece drop out, and a piece that covers several slots counts once, so
    /// Hit takes one hit from it. The list is complete before the first blow, which may change the
    /// grid.
    /// </summary>
    private static List<Piece> PiecesOf(BoardFixture board) =>
        [.. board.Board.slotGrid.Select(slot => slot.GetTopPiece()).OfType<Piece>().Distinct()];
}
