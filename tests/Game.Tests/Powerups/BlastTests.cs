/*
 * Checks powerups on small drawn boards: a test typically fills one through Field, lays a
 * BlastRecorder over it, sets a powerup off and compares the recorded hits with a map. Scores are
 * read as soon as they appear, hits mostly once the board has settled, and AssertNothingIsLeft
 * then looks for locks, actions, sounds and vibrations that are still held. The recorder must be
 * in place before the blast, or hits go uncounted. Further tests cover chains, interrupted swaps,
 * a change of scene and goal counts.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Powerups.Tests;

/// <summary>Which cells each powerup hits, how often, and what it scores.</summary>
public class BlastTests
{
    /// <summary>
    /// A pair scores twice the sum of its two values: 2 * (80 + 120) = 400 for a rocket and a bomb,
    /// 2 * (120 + 120) = 480 for two bombs.
    /// </summary>
    private const int Rocket = 80;
    private const int Bomb = 120;
    private const int FlyBomb = 60;

    /// <summary>A field of basic pieces without a match, with the given letters drawn into it.</summary>
    private static BoardFixture Field(int width, int height, params (int X, int Y, char Letter)[] pieces)
    {
        // Row 0 reads RYBG, row 1 starts two letters later with BGRY, and row 2 repeats row 0. Two
        // neighbours thus differ both across and down, so the basic pieces form no match before
        // the test acts.
        var rows = Enumerable
            .Range(0, height)
            .Select(y => Enumerable.Range(0, width).Select(x => "RYBG"[(x + 2 * (y % 2)) % 4]).ToArray())
            .ToArray();
        foreach (var (x, y, letter) in pieces)
            rows[y][x] = letter;
        return new BoardFixture(string.Join('\n', rows.Select(row => new string(row))));
    }

    /// <summary>
    /// Strips the indentation and blank lines of the raw strings, which leaves rows joined in the
    /// same way as those of Hits.
    /// </summary>
    private static string Map(string rows) =>
        string.Join('\n', rows.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));

    /// <summary>Effects must release all locks, sounds and vibrations.</summary>
    private static void AssertNothingIsLeft(BoardFixture board)
    {
        Assert.Empty(board.Driver.Errors);
        Assert.Equal((0, 0), (board.Board.MoveLock, board.Board.LateMoveLock));
        Assert.Empty(board.Board.ActivatedActions);
        Assert.False(board.Game.IsInputMuted);
        Assert.Empty(board.Driver.Speaker.Loops);
        Assert.All(board.Board.slotGrid, slot => Assert.Equal((0, 0), (slot.EnterLock, slot.LeaveLock)));
        // A vibration may outlast the settled board, so it gets 0.3 seconds to end before the
        // check.
        board.Seconds(0.3f);
        Assert.False(board.Driver.Vibrator.IsRunning);
    }

    /// <summary>
    /// A bomb reaches two cells each way: from (3, 3) it covers columns and rows 1 to 5, while in
    /// the corner (0, 6) the board cuts this down to 3 by 3. The rockets span their whole row or
    /// column, wherever in it they start.
    /// </summary>
    [Theory]
    [InlineData(
        'x',
        3,
        3,
        Bomb,
        """
            .......
            .11111.
            .11111.
            .11111.
            .11111.
            .11111.
            .......
            """
    )]
    [InlineData(
        'x',
        0,
        6,
        Bomb,
        """
            .......
            .......
            .......
            .......
            111....
            111....
            111....
            """
    )]
    [InlineData(
        '-',
        5,
        2,
        Rocket,
        """
            .......
            .......
            1111111
            .......
            .......
            .......
            .......
            """
    )]
    [InlineData(
        '|',
        0,
        0,
        Rocket,
        """
            1......
            1......
            1......
            1......
            1......
            1......
            1......
            """
    )]
    public void One_alone(char letter, int x, int y, int score, string hits)
    {
        var board = Field(7, 7, (x, y, letter));
        var recorder = new BlastRecorder(board);
        board.Board.QueueClick(new(x, y));
        board.Step();
        // Read after a single step, before falling pieces could add points of their own.
        Assert.Equal(score, Level.GameManager.CurrentScore);
        board.Settle();
        Assert.Equal(Map(hits), recorder.Hits);
        AssertNothingIsLeft(board);
    }

    /// <summary>The blast lies where the dragged one landed, whichever of the two that is.</summary>
    [Theory]
    [InlineData(
        "xx",
        4 * Bomb,
        4,
        """
            111111111.
            111111111.
            111111111.
            111111111.
            111111111.
            111111111.
            111111111.
            """
    )]
    [InlineData(
        "-|",
        4 * Rocket,
        4,
        """
            ....1.....
            ....1.....
            ....1.....
            1111211111
            ....1.....
            ....1.....
            ....1.....
            """
    )]
    [InlineData(
        "-x",
        2 * (Rocket + Bomb),
        4,
        """
            ...111....
            ...111....
            1112221111
            1112221111
            1112221111
            ...111....
            ...111....
            """
    )]
    public void Two_together(string pair, int score, int landing, string hits)
    {
        // Four runs for each case: both orders of the pair, each dragged from either side. The map
        // is the same for all of them because only the landing cell decides where the blast lies.
        foreach (string both in (string[])[pair, $"{pair[1]}{pair[0]}"])
        foreach (int step in (int[])[1, -1])
        {
            // Dragged from the left or from the right, always onto the same cell.
            var board = Field(10, 7, (landing - step, 3, both[0]), (landing, 3, both[1]));
            var recorder = new BlastRecorder(board);
            board.Board.QueueSwap(new(landing - step, 3), new(landing, 3));
            // The swap takes time before anything fires. The first points seen must already be the
            // full score, so the pair is credited in one go and not blast by blast.
            board.Driver.Until(() => Level.GameManager.CurrentScore > 0);
            Assert.Equal(score, Level.GameManager.CurrentScore);
            board.Settle();
            Assert.Equal(Map(hits), recorder.Hits);
            AssertNothingIsLeft(board);
        }
    }

    /// <summary>
    /// The pair lands on (1, 0), so its columns are 0 to 2 and its rows -1 to 1, of which row -1 is
    /// off the board. Cells in both a row and a column count 2. The hole at (3, 0) does not stop
    /// row 0 from reaching columns 4 and 5, nor does the one at (0, 3) shield (0, 4).
    /// </summary>
    [Fact]
    public void Six_rockets_fly_also_from_the_edge_and_over_holes()
    {
        var board = Field(6, 5, (0, 0, '|'), (1, 0, 'x'), (3, 0, '#'), (0, 3, '#'));
        var recorder = new BlastRecorder(board);
        board.Swap(0, 0, GridPosition.Right);
        Assert.Equal(
            Map(
                """
                222#11
                222111
                111...
                #11...
                111...
                """
            ),
            recorder.Hits
        );
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Rockets_that_cross_share_one_event()
    {
        var board = Field(7, 7, (2, 3, '-'), (3, 3, '|'));
        var recorder = new BlastRecorder(board);
        board.Swap(2, 3, GridPosition.Right);
        // Only the landing cell lies on both lines, so it holds one damage from each rocket. A
        // shared majorID ties them to one event, while the differing id keeps the two blasts
        // apart.
        var crossing = recorder.BlastsAt(3, 3).ToArray();
        Assert.Equal(2, crossing.Length);
        Assert.Equal(crossing[0].majorID, crossing[1].majorID);
        Assert.NotEqual(crossing[0].id, crossing[1].id);
    }

    /// <summary>
    /// The last two numbers are the landings and the cells each may hit. Added to the five cells
    /// around the start, a bomb load gives 5 + 25 = 30 at most and 5 + 9 = 14 in a corner; a rocket
    /// load gives 14 anywhere, since rows and columns are both nine long.
    /// </summary>
    [Theory]
    [InlineData('o', 'R', FlyBomb, 1, 1)]
    [InlineData('o', 'o', 4 * FlyBomb, 3, 1)]
    [InlineData('x', 'o', 2 * (FlyBomb + Bomb), 1, 25)]
    [InlineData('o', '|', 2 * (FlyBomb + Rocket), 1, 9)]
    [InlineData('-', 'o', 2 * (FlyBomb + Rocket), 1, 9)]
    public void Fly_bombs_hit_around_their_start_and_where_they_land(char dragged, char other, int score, int flights, int perLanding)
    {
        var board = Field(9, 9, (3, 4, dragged), (4, 4, other));
        var recorder = new BlastRecorder(board);
        board.Board.QueueSwap(new(3, 4), new(4, 4));
        board.Driver.Until(() => Level.GameManager.CurrentScore > 0);
        Assert.Equal(score, Level.GameManager.CurrentScore);
        // Stops at the first hits, while the fly-bombs are still on their way, so the map shows
        // just the cross around the start.
        board.Driver.Until(() => recorder.Total > 0);
        Assert.Equal(
            Map(
                """
                .........
                .........
                .........
                ....1....
                ...111...
                ....1....
                .........
                .........
                .........
                """
            ),
            recorder.Hits
        );
        board.Settle();
        // A blast at the edge reaches fewer cells.
        Assert.InRange(recorder.Total, 5 + flights * (perLanding == 25 ? 9 : perLanding), 5 + flights * perLanding);
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Blasts_that_share_their_cells_hit_each_once()
    {
        var board = Field(8, 5, (2, 2, 'x'), (5, 2, 'x'));
        var recorder = new BlastRecorder(board);
        // Both bombs get the same set and the same damage. They reach columns 0 to 4 and 3 to 7;
        // the set remembers what the other has hit, so columns 3 and 4 count once instead of
        // twice.
        var (cells, damage) = (new HashSet<GridPosition>(), GridDamage.NewDamage(true, true, GridDamageType.Powerup));
        foreach (int x in (int[])[2, 5])
            board.Board.AddAction(((Bomb)board[x, 2].nextPiece!).RainbowActionActivate(cells, damage));
        board.Settle();
        Assert.Equal(
            Map(
                """
                11111111
                11111111
                11111111
                11111111
                11111111
                """
            ),
            recorder.Hits
        );
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void A_bomb_of_a_super_rainbow_blasts_once_and_stays()
    {
        var board = Field(4, 1, (0, 0, 'x'));
        var recorder = new BlastRecorder(board);
        var (bomb, damage) = ((Bomb)board[0, 0].nextPiece!, GridDamage.NewDamage(true, true, GridDamageType.Powerup));
        board.Board.AddAction(bomb.SuperRainbowActionActivate([], damage));
        // This call brings an empty set of its own, so the refusal comes from the bomb, which
        // already has an activation, and not from cells marked as hit.
        Assert.Null(bomb.SuperRainbowActionActivate([], damage));
        board.Seconds(2);
        Assert.Equal("111.", recorder.Hits);
        Assert.Same(bomb, board[0, 0].nextPiece);
    }

    [Fact]
    public void A_powerup_can_fire_at_the_end_of_its_clip()
    {
        var board = Field(4, 1);
        var rocket = (Powerup)board.Board.ReplacePiece(new(0, 0), Constants.PieceHRocketId, SpawnTypeEnum.NormalSpawn);
        // The activation is only handed over here and runs when the clip ends. That is why the
        // rocket must still be unused on the next line, and why three seconds pass before the row
        // is expected to be empty.
        rocket.StandAloneActivateCallback(() => rocket.StandaloneActivate(false));
        Assert.False(rocket.Used);
        board.Seconds(3);
        Assert.Equal("....", board.Rows);
    }

    [Fact]
    public void A_blast_over_the_whole_board_hits_each_cell_once()
    {
        var board = Field(3, 2, (1, 0, '#'));
        var recorder = new BlastRecorder(board);
        board.Board.DoubleRainbowExplode(new(0, 0));
        // Read without a step in between, so the call itself must deal all the damage.
        Assert.Equal("1#1\n111", recorder.Hits);
    }

    /// <summary>
    /// The corner consists of column 0 and row 2, which meet in (0, 2); the cross consists of
    /// column 1 and row 1, which meet in (1, 1).
    /// </summary>
    [Fact]
    public void The_middle_of_a_match_is_where_its_lines_meet()
    {
        GridPosition[] corner = [new(0, 0), new(0, 1), new(0, 2), new(1, 2), new(2, 2)];
        GridPosition[] cross = [new(0, 1), new(1, 0), new(1, 1), new(1, 2), new(2, 1)];
        Assert.Equal(new(0, 2), Powerup.GetMatchCenterPosition(corner));
        Assert.Equal(new(1, 1), Powerup.GetMatchCenterPosition(cross));
    }

    /// <summary>
    /// The row of the first rocket reaches the one at (8, 0), whose column reaches the bomb at (8,
    /// 4), which covers columns 6 to 8 and rows 2 to 4. A 2 marks a cell on two of these blasts:
    /// (8, 0) and the lower three cells of column 8.
    /// </summary>
    [Fact]
    public void Powerups_set_each_other_off()
    {
        var board = Field(9, 5, (0, 0, '-'), (8, 0, '|'), (8, 4, 'x'));
        var recorder = new BlastRecorder(board);
        board.Click(0, 0);
        Assert.Equal(
            Map(
                """
                111111112
                ........1
                ......112
                ......112
                ......112
                """
            ),
            recorder.Hits
        );
        Assert.DoesNotContain(board.Board.slotGrid, slot => slot.nextPiece is Powerup);
        AssertNothingIsLeft(board);
    }

    /// <summary>A rocket hits a pair during its swap: each powerup fires once, and all locks are released.</summary>
    [Fact]
    public void Every_pair_survives_being_hit_on_its_way()
    {
        // All 25 ordered pairs, each at four moments. The rocket at (0, 3) shares the row of the
        // pair, so its blast runs into both pieces 1, 5, 10 or 14 steps after the swap was queued.
        foreach (char main in "-|ox*")
        foreach (char minor in "-|ox*")
        foreach (int delay in (int[])[0, 4, 9, 13])
        {
            var board = Field(7, 6, (0, 3, '-'), (1, 3, main), (2, 3, minor));
            board.Step(3);
            board.Board.QueueSwap(new(1, 3), new(2, 3));
            board.Step(1 + delay);
            board.Board.QueueClick(new(0, 3));
            board.Settle();
            AssertNothingIsLeft(board);
            // A used piece that still sits in a slot would have fired without being removed.
            Assert.DoesNotContain(board.Board.slotGrid, slot => slot.nextPiece is { Used: true });
        }
    }

    [Fact]
    public void A_level_that_is_left_in_the_midst_of_a_blast_falls_silent()
    {
        // Six pairs, each left after 4, 27, 50, 73, 96 or 119 steps, so that the change falls into
        // different phases of the effect.
        foreach (string pair in (string[])["xx", "-x", "oo", "*R", "*x", "**"])
            for (int steps = 4; steps < 120; steps += 23)
            {
                var board = Field(7, 6, (1, 3, pair[0]), (2, 3, pair[1]));
                board.Board.QueueSwap(new(1, 3), new(2, 3));
                board.Step(steps);
                board.Stage.Scenes.Register("Elsewhere", () => new Scene());
                board.Stage.Scenes.Load("Elsewhere");
                // The change of scene gets a few steps to take place. Settling is no option here,
                // as the board goes away with its effects unfinished.
                board.Step(3);
                Assert.Empty(board.Driver.Errors);
                Assert.Empty(board.Driver.Speaker.Loops);
                Assert.False(board.Driver.Vibrator.IsRunning);
            }
    }

    [Fact]
    public void A_powerup_counts_for_its_goal_once()
    {
        var board = new BoardFixture(
            "RYB\n-|G\nYGR",
            goals:
            [
                [Constants.PieceHRocketId, 5],
            ]
        );
        board.Swap(0, 1, GridPosition.Right);
        // The goal drops from 5 to 3: two counts for a pair of two rockets, even though each of
        // them is also reached by a blast.
        Assert.Equal(3, Level.GameManager.LevelTarget.TargetDic[Constants.PieceHRocketId]);
    }
}
