/*
 * Checks how MatchShape finds a shape in a group of cells: around a given centre, anywhere in the
 * group, and by its bounds. Group turns a small text picture into the set of cells and the centre
 * that the shape methods take. The first test uses the shipped powerup setting and the check order
 * of GameBoardManager, so a change to either can change its results.
 */
using Gemvault.Powerups;

namespace Gemvault.Board.Tests;

public class MatchShapeTests
{
    private static readonly PowerupSetting Setting = Json.Read<PowerupSetting>(Assets.Open().ReadText("config/PowerupSetting.json")!);

    /// <summary>The cells of a picture whose rows are parted by blanks; a capital letter marks the tested one.</summary>
    private static HashSet<GridPosition> Group(string picture, out GridPosition center)
    {
        string[] rows = picture.Split(' ');
        var cells = new HashSet<GridPosition>();
        // Stays (0, 0) for a picture without a capital X; the test that passes such pictures
        // discards it.
        center = default;
        for (int y = 0; y < rows.Length; y++)
        for (int x = 0; x < rows[y].Length; x++)
        {
            if (rows[y][x] != '.')
                cells.Add(new(x, y));
            if (rows[y][x] == 'X')
                center = new(x, y);
        }
        return cells;
    }

    /// <summary>
    /// A 0 means that no powerup is made. The place of the tested cell counts: xxXxx gives 1005,
    /// but xXxxx only 1003 with four of its five cells, and Xxxx nothing.
    /// </summary>
    [Theory]
    [InlineData("xxXxx", 1005, 5)]
    [InlineData("x x X x x", 1005, 5)]
    [InlineData("xXxxx", 1003, 4)]
    [InlineData("xxXx", 1003, 4)]
    [InlineData("Xxxx", 0, 0)]
    [InlineData("x X x x", 1004, 4)]
    [InlineData("xxX ..x ..x", 1002, 5)]
    [InlineData("x.. x.. Xxx", 1002, 5)]
    [InlineData(".x. .x. xXx", 1002, 5)]
    [InlineData("x.. Xxx x..", 1002, 5)]
    [InlineData(".x. xXx .x.", 1002, 5)]
    [InlineData("Xx xx", 1001, 4)]
    [InlineData("xx xX", 1001, 4)]
    [InlineData("Xxx xx.", 1001, 5)]
    [InlineData("xx. xXx", 1001, 5)]
    [InlineData("xXx x..", 0, 0)]
    public void A_group_makes_the_powerup_of_its_shape(string picture, int pieceId, int cells)
    {
        var group = Group(picture, out var center);
        // One list serves all attempts, so a shape that does not fit must leave nothing in it;
        // otherwise the count below would be too high.
        var covered = new List<GridPosition>();
        // Negative entries are skipped, the others are indexes into the registered powerups. The
        // first that fits wins, so order matters: xxXxx also contains the four cells of xxXx, yet
        // must give 1005.
        var made = GameBoardManager
            .matchCheckOrder.Where(index => index >= 0)
            .Select(index => Setting.registeredPowerups[index])
            .FirstOrDefault(powerup => powerup.shapes.Any(shape => shape.FitInCenter(center, group, covered)));
        Assert.Equal((pieceId, cells), (made?.pieceId ?? 0, covered.Count));
        Assert.Subset(group, covered.ToHashSet());
    }

    [Fact]
    public void Shapes_are_drawn_with_their_rows_upwards()
    {
        // In the shape y grows upwards, on the board downwards. So (0, 1) belongs at (5, 4), above
        // the centre (5, 5), and the group that has (5, 6) instead must not fit.
        var shape = new MatchShape { positionList = [new(0, 0), new(0, 1), new(1, 1)] };
        var covered = new List<GridPosition>();
        Assert.False(shape.FitInCenter(new(5, 5), [new(5, 5), new(5, 6), new(6, 6)], covered));
        Assert.Empty(covered);
        Assert.True(shape.FitInCenter(new(5, 5), [new(5, 5), new(5, 4), new(6, 4)], covered));
        Assert.Equal([new(5, 5), new(5, 4), new(6, 4)], covered);
    }

    [Theory]
    [InlineData("..xx .xx. ....", 0)]
    [InlineData("x. xx .x", 90)]
    [InlineData("xx.. .xx.", -1)]
    public void A_shape_is_found_anywhere_in_a_group_however_it_is_turned(string picture, int expected)
    {
        // Read with y downwards, these cells are .xx above xx. and so the first picture without
        // any turn.
        var shape = new MatchShape { positionList = [new(1, 0), new(2, 0), new(0, 1), new(1, 1)], canMirror = true };
        var (group, covered) = (Group(picture, out _), new List<GridPosition>());
        bool fits = shape.FitInCore(group, covered, out int rotation);
        Assert.Equal(expected, fits ? rotation : -1);
        Assert.Equal(fits ? group : [], covered.ToHashSet());
        // FitInCore turns the shape but does not mirror it, while FitIn does the reverse. The
        // upright second picture therefore fits only the former, and the mirrored third one only
        // the latter.
        Assert.Equal(expected != 90, shape.FitIn(group, []));
    }

    [Fact]
    public void The_bounds_of_one_cell_have_no_size()
    {
        Assert.Equal(new GridArea(2, 3, 0, 0), MatchShape.GetBoundOf([new(2, 3)]));
        // The size is the difference between the outermost cells, not their number: x runs from 0
        // to 2 and y from 3 to 5, which gives 2 and 2.
        Assert.Equal(new GridArea(0, 3, 2, 2), MatchShape.GetBoundOf([new(2, 3), new(0, 5)]));
    }
}
