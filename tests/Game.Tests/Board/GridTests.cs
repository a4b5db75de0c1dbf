/*
 * Checks the Grid container and the GridMath helpers on small hand-made grids. Make builds the
 * cells that most position tests ask about, and the same question is put to both Grid and GridMath
 * so that their answers can't drift apart. A position may be on the grid without being on the
 * board, which also needs an active cell.
 */
namespace Gemvault.Board.Tests;

public class GridTests
{
    /// <summary>
    /// The array is indexed by row and then column, while the finished grid is read by x and then
    /// y. Column 1 is inactive in every row, and the top row holds the spawners.
    /// </summary>
    private static Grid Make(int columns, int rows)
    {
        var cells = new Slot[rows, columns];
        for (int y = 0; y < rows; y++)
        for (int x = 0; x < columns; x++)
        {
            cells[y, x] = new Slot();
            cells[y, x].InitializeSlot(new GridPosition(x, y), isActive: x != 1, isSpawner: y == 0);
        }
        var grid = new Grid();
        grid.SetGrid(cells);
        return grid;
    }

    [Fact]
    public void Cells_are_walked_row_by_row_from_the_top()
    {
        using var grid = Make(3, 2);
        Assert.Equal(["(0, 0)", "(1, 0)", "(2, 0)", "(0, 1)", "(1, 1)", "(2, 1)"], grid.Positions.Select(position => position.ToString()));
        Assert.Equal((3, 2), (grid.XMax, grid.YMax));
        Assert.Same(grid[2, 1], grid[new GridPosition(2, 1)]);
    }

    [Theory]
    [InlineData(0, 1, true, true)]
    [InlineData(1, 1, true, false)]
    [InlineData(2, 2, false, false)]
    [InlineData(3, 0, false, false)]
    [InlineData(-1, 0, false, false)]
    [InlineData(0, -1, false, false)]
    public void Only_active_cells_are_on_the_board(int x, int y, bool onGrid, bool onBoard)
    {
        // With 3 columns and 2 rows, (1, 1) lies on the grid but in the inactive column, and (2,
        // 2) is one row too low.
        using var grid = Make(3, 2);
        var position = new GridPosition(x, y);
        Assert.Equal((onGrid, onBoard), (grid.IsPositionOnGrid(position), grid.IsPositionOnBoard(position)));
        Assert.Equal(
            (onGrid, onBoard),
            (GridMath.IsPositionOnGrid(grid, position, out var slot), GridMath.IsPositionOnBoard(grid, position, out var same))
        );
        // The slot is handed out for an inactive cell too, so a caller can't take a slot that is
        // not null as a sign of an active cell.
        Assert.Equal((onGrid, onGrid), (slot is not null, same is not null));
        Assert.Equal(onBoard, grid.CheckPosActive(x, y));
    }

    [Fact]
    public void A_grid_is_filled_once_and_useless_before()
    {
        var grid = new Grid();
        Assert.False(grid.CheckPosActive(0, 0));
        Assert.Throws<InvalidOperationException>(() => grid.IsPositionOnGrid(GridPosition.Zero));
        Assert.Throws<InvalidOperationException>(() => grid.ToList());
        grid.SetGrid(new Slot[1, 1]);
        // The array was set without any Slot in it, and an empty entry counts as inactive instead
        // of throwing.
        Assert.False(grid.CheckPosActive(0, 0));
        Assert.Throws<InvalidOperationException>(() => grid.SetGrid(new Slot[1, 1]));
        grid.Dispose();
        Assert.Equal(0, grid.XMax);
    }

    [Theory]
    [InlineData(0, 0, 2, 1, "(0, 0)(1, 0)")]
    [InlineData(2, 1, -2, -1, "(0, 0)(1, 0)")]
    [InlineData(1, 1, 0, 3, "")]
    public void An_area_reaches_from_its_corner_to_either_side(int x, int y, int width, int height, string expected)
    {
        // A negative size reaches back from the corner and leaves the corner out: from (2, 1) with
        // -2 and -1 it covers x 0 and 1 at y 0. A width of 0 covers nothing, whatever the height.
        var inside =
            from row in Enumerable.Range(-3, 7)
            from column in Enumerable.Range(-3, 7)
            let position = new GridPosition(column, row)
            where GridMath.IsPositionWithinArea(new GridArea(x, y, width, height), position)
            select position;
        Assert.Equal(expected, string.Concat(inside));
    }

    [Fact]
    public void Neighbours_share_an_edge()
    {
        var middle = new GridPosition(3, 3);
        // Despite its name, the method is true for the cell straight above and false for a
        // diagonal step or the cell itself.
        Assert.True(GridMath.IsPositionDiagonal(middle, middle + GridPosition.Up));
        Assert.False(GridMath.IsPositionDiagonal(middle, middle + GridPosition.DownRight));
        Assert.False(GridMath.IsPositionDiagonal(middle, middle));
    }
}
