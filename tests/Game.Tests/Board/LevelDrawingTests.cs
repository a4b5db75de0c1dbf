/*
 * Checks the text drawings from which levels are built, and the rules a built level has to pass.
 * Build turns a one-line drawing into a GameLevel through LevelBuilder, and Text flattens its
 * number rows for comparison. Faults in a drawing are expected as exceptions with a message and,
 * for DrawingException, a line. The last tests put a built level to LevelLayout and
 * LevelValidator.
 */
using Gemvault.Foundation;
using Gemvault.LevelDrawing;
using Gemvault.Pieces;

namespace Gemvault.Board.Tests;

/// <summary>Drawings here have a semicolon for each line break.</summary>
public class LevelDrawingTests
{
    /// <summary>
    /// The parts lie on a board of 4 by 3 cells: ice at (0, 0) and (1, 0), cups at (2, 0) and (3,
    /// 0), the drill at (0, 1) and (1, 1), the timbersaw at (3, 1) and (3, 2).
    /// </summary>
    private const string Linked =
        "moves 9;goals ice, cup;i = ice 3;j = ice 1 with i;c = cup;d = drill 5 red left;s = timbersaw down;" + "pieces;ijcc;dd.s;...s";

    /// <summary>
    /// Made anew for each test before its body runs, also where the body only needs Configs.
    /// </summary>
    private readonly Driver driver = new();

    private static PieceConfigSO Pieces => Configs.Get<PieceConfigSO>();

    [Fact]
    public void Every_level_file_is_built_from_its_drawing()
    {
        var assets = driver.Stage.Platform.Assets;
        var folder = new LevelFolder(assets);
        // The stored files must equal the builder's output to the letter, apart from white space
        // at the end. A change to a drawing, the builder or the JSON format therefore needs the
        // files written again. A missing file gives null and fails the comparison.
        Assert.All(
            folder.Numbers,
            number => Assert.Equal(Json.Write(folder.Read(number)), assets.ReadText($"levels/u_level{number}.json")?.TrimEnd())
        );
    }

    [Fact]
    public void Links_follow_from_the_letters()
    {
        var level = Build(Linked);
        // A row starts with its own cell, and its fourth and fifth numbers name the cell it
        // belongs to. So 3,0,0,2,0,0,0 ties the cup at (3, 0) to its core at (2, 0), and the 1 in
        // the core's sixth place links it to the right.
        Assert.Equal("1,1,0,0,1 3,1,0,3,2 0,0,0,0,0,1,0 1,0,0,0,0,0,0 2,0,0,2,0,1,0 3,0,0,2,0,0,0", Text(level.pieceLinkInfo!));
        Assert.Equal("1,1,0,0", Text(level.pieceOrderInfo!));
        // Goals without a number are counted from the board, here two ice and two cups. Unused
        // places are filled with 0,0.
        Assert.Equal("130,2 127,2 0,0 0,0", Text(level.targetInfo!));
    }

    /// <summary>
    /// What counts is the finished obstacle, not its letters: six s cells make two saws of length
    /// three, and four l cells make one lawn. Grass, which this board doesn't have at the start,
    /// counts 0. A number in the drawing is taken as it stands.
    /// </summary>
    [Theory]
    [InlineData("goals timbersaw;s = timbersaw right;pieces;sss;sss;...", "124,2")]
    [InlineData("goals lawn, grass // spread;l = lawn;pieces;ll. // a bush;// a remark;ll.", "109,1 102,0")]
    [InlineData("goals ball 7;rule 1 ball 5, colours 9;pieces;...;;spawners;010", "105,7")]
    public void Goals_count_what_the_board_yields(string drawing, string goals) =>
        Assert.Equal(goals, Text(Build($"moves 9;{drawing}").targetInfo!.Where(goal => goal[0] != 0)));

    [Theory]
    [InlineData("bombbox red yellow", "1 1 2 2 1 1 2 2")]
    [InlineData("bombbox", "3 3 4 4 5 5 3 3")]
    [InlineData("sodacupboard 5 red yellow", "1 2 1 2 1")]
    [InlineData("sodacupboard", "3 4 5 3 4 5 3 4")]
    public void Colours_repeat_pair_by_pair_in_a_bomb_box_and_bottle_by_bottle_in_a_cupboard(string box, string colors)
    {
        var level = Build($"moves 9;goals blue 5;colours blue green purple;b = {box};pieces;bb.;bb.");
        // The colours start at the seventh number of the piece's row. Without colours of its own,
        // a box takes those of the level, here 3, 4 and 5.
        Assert.Equal(colors, string.Join(' ', level.pieceInfo![0][6..]));
    }

    [Theory]
    [InlineData("goals red 5;colors red blue;pieces;...", 3, "expected a setting")]
    [InlineData("goals red 5;pieces;...;..", 5, "has 2 cells")]
    [InlineData("goals red 5;pieces;...;.c.", 5, "'c' at (1, 1) is not explained")]
    [InlineData("goals red 5;g = grass;pieces;g..", 5, "belongs in the picture \"bottom\"")]
    [InlineData("goals red;pieces;...", 2, "needs a number")]
    [InlineData("goals hat;pieces;...", 2, "cannot be a goal")]
    [InlineData("goals crate 3;c = crate;pieces;cc.", 2, "yields only 2")]
    [InlineData("goals grass;l = lawn;pieces;ll;ll", 2, "must be a goal too")]
    [InlineData("goals red 5;k = curtain;pieces;...", 3, "the one colour")]
    [InlineData("goals red 5;k = curtain red;pieces;...;;upper;kk.", 8, "two rows high")]
    [InlineData("goals red 5;k = curtain red;pieces;..;..;;upper;kk;k.", 9, "no rectangle")]
    [InlineData("goals red 5;b = bombbox red red blue blue green;pieces;bb;bb", 3, "5 colours, but 4")]
    [InlineData("goals red 5;d = drill red right;pieces;ddd.", 5, "2 wide and 1 high")]
    [InlineData("goals red 5;colours red blue;d = drill green up;pieces;d.;d.", 0, "the Drill at (0, 1) collects a colour")]
    [InlineData("goals red 5;pieces;...;;spawners;020", 7, "not the digit of a rule")]
    public void A_mistake_is_reported_with_its_line(string drawing, int line, string message)
    {
        var mistake = Assert.Throws<DrawingException>(() => Build($"moves 9;{drawing}"));
        Assert.Contains(message, mistake.Message);
        Assert.Equal(line, mistake.Line);
    }

    /// <param name="problem">Null for a level that can be played.</param>
    [Theory]
    [InlineData("type reward;pieces;...", null)]
    [InlineData("goals green 6;rule 0 red 1, blue 1;pieces;...;...", null)]
    [InlineData("goals green 7;rule 0 red 1, blue 1;pieces;...;...", "yields only 6")]
    [InlineData("goals green 7;rule 1 red 1, blue 1;pieces;...;...;;spawners;111;...", "yields only 6")]
    [InlineData("goals green 7, bird 1;rule 1 bird 1;pieces;...;...;;spawners;111;...", null)]
    [InlineData("goals red 5;rule 0 red 1, blue 1;d = drill 9 green up;pieces;d.;d.;..", null)]
    [InlineData("goals red 5;rule 1 blue 1;pieces;...;...;...;;spawners;.1.;...;...", "only one colour falls to (1, 0), (1, 1) and (1, 2)")]
    [InlineData("goals red 5;rule 1 blue 1;pieces;...;...;;spawners;010;...", null)]
    [InlineData("goals red 5;rule 1 blue 1;pieces;...;...;;spawners;111;000", "only one colour falls to (0, 0), (1, 0) and (2, 0)")]
    [InlineData("goals red 5;rule 1 blue 1;pieces;...;.#.;...;...;;spawners;010;...;...;...", null)]
    [InlineData("goals red 5;rule 1 blue 1;c = crate;pieces;...;.c.;...;;spawners;010;...;...", "only one colour")]
    [InlineData("goals mail 5;rule 1 blue 1;m = mailbox;pieces;...;...;.m.;...;;spawners;010;...;...;...", null)]
    [InlineData("goals ball 5;rule 1 ball 1, blue 1;pieces;...;...;...;;spawners;010;...;...", "only one colour")]
    [InlineData("goals red 5;rule 1 ball 1, blue 1;pieces;...;...;...;;spawners;010;...;...", null)]
    [InlineData("goals red 5;rule 1 bird 1, helicopter 1;pieces;...;...;;spawners;010;...", "the spawner at (1, 0) has only drop items")]
    [InlineData("goals bird 5;rule 1 bird 1;pieces;...;...;;spawners;010;...", null)]
    [InlineData("goals bird 5;rule 0 bird 1;pieces;...;...", "has only drop items")]
    public void A_level_is_refused_only_if_it_can_not_be_won_or_never_comes_to_rest(string drawing, string? problem)
    {
        // Two kinds of fault matter here. If only red and blue fall, six cells yield at most 6
        // green, so a goal of 7 is refused. If only blue falls into a column of three, it matches
        // again and again and the board never rests, while a column of two is accepted.
        var mistake = Record.Exception(() => Build($"moves 9;{drawing}"));
        if (problem is null)
            Assert.Null(mistake);
        else
            Assert.Contains(problem, mistake?.Message);
    }

    /// <summary>
    /// The reward type lets the drawings do without a goal. A row of four has room for a swap that
    /// lines up three, but a 2 by 2 board has not, nor have two rows of three kept apart by a wall.
    /// A powerup with a neighbour is enough by itself.
    /// </summary>
    [Theory]
    [InlineData("pieces;....", true)]
    [InlineData("pieces;...;#.#", true)]
    [InlineData("pieces;...;###;...", false)]
    [InlineData("pieces;..;..", false)]
    [InlineData("pieces;o.", true)]
    [InlineData("b = butter;pieces;o...;....;;upper;bbbb;b...", false)]
    [InlineData("fill reachable;c = crate;pieces;ccc;...;...", false)]
    public void A_first_move_needs_a_powerup_or_room_for_a_swap(string drawing, bool isPossible) =>
        Assert.Equal(isPossible, new LevelLayout(Build($"moves 9;type reward;{drawing}"), Pieces).HasFirstMove());

    /// <param name="row">Replaces the link row of the same cell, or removes it when it has only the cell.</param>
    [Theory]
    [InlineData(new[] { 2, 0 }, "the Cup_127 at (2, 0) needs a link row")]
    [InlineData(new[] { 2, 0, 0, 2, 0 }, "the Cup_127 at (2, 0) needs a link row")]
    [InlineData(new[] { 2, 0, 0, 0, 0, 0, 0 }, "has no core of its kind at (0, 0)")]
    [InlineData(new[] { 1, 0, 0, 0, 0, 1, 0 }, "the IceWall at (1, 0) is linked to the right")]
    [InlineData(new[] { 1, 1, 0, 0, 2 }, "must be two cells long")]
    [InlineData(new[] { 3, 1, 0, 2, 2 }, "needs a log in its row or column")]
    [InlineData(new[] { 3, 1, 0, 3, 0 }, "shares (3, 0)")]
    [InlineData(new[] { 3, 1, 0, 3, int.MaxValue }, "reaches off the board")]
    public void A_file_with_a_wrong_link_is_refused(int[] row, string message)
    {
        // Start from a valid level and spoil a single link, so the message can only come from that
        // row.
        var level = Build(Linked);
        var others = level.pieceLinkInfo!.Where(link => link[0] != row[0] || link[1] != row[1]);
        // A row of two numbers names just a cell and removes its link. A longer one takes the
        // place of the old link, so the cell never has two. The row with int.MaxValue must be
        // refused as off the board, without an overflow on the way.
        level.pieceLinkInfo = row.Length > 2 ? [.. others, row] : [.. others];
        Assert.Contains(message, Assert.Throws<InvalidOperationException>(() => LevelValidator.EnsurePlayable(level, Pieces)).Message);
    }

    /// <summary>
    /// The level number is always 1, as no test here depends on it.
    /// </summary>
    private static GameLevel Build(string drawing) => new LevelBuilder(drawing.Replace(';', '\n'), Pieces).Build(1);

    private static string Text(IEnumerable<int[]> rows) => string.Join(' ', rows.Select(row => string.Join(',', row)));
}
