/*
 * Checks which pieces a rainbow clears when tapped, swapped or hit, alone or with another powerup,
 * and that it gives back what it held. Most boards come from Field or Make, which also switches
 * super rainbows on or off. A rainbow claims its colour in RainbowSelectBasicPieceIds while it
 * works, and several tests fill that list first to see what happens when a colour is taken.
 * AssertTakes compares counts of letters before and after the effect; AssertNothingIsLeft ends
 * with locks, actions, claims and sounds.
 */
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Powerups.Tests;

/// <summary>What rainbows clear, and that they release all locks.</summary>
public class RainbowTests
{
    private const string Field = """
        RYBRYB
        YBRYBG
        RY*RYR
        YRYBRB
        RYBRYR
        """;

    private static void AssertNothingIsLeft(BoardFixture board)
    {
        Assert.Empty(board.Driver.Errors);
        Assert.Equal((0, 0), (board.Board.MoveLock, board.Board.LateMoveLock));
        Assert.Empty(board.Board.ActivatedActions);
        // A colour that stayed claimed would be denied to later rainbows.
        Assert.Empty(board.Board.RainbowSelectBasicPieceIds);
        Assert.False(board.Game.IsInputMuted);
        Assert.Empty(board.Driver.Speaker.Loops);
        Assert.All(board.Board.slotGrid, slot => Assert.Equal((0, 0), (slot.EnterLock, slot.LeaveLock)));
    }

    private static int Count(BoardFixture board, char letter) => board.Rows.Count(other => other == letter);

    /// <summary>A board that plays a super rainbow or not.</summary>
    private static BoardFixture Make(string rows, bool isSuper)
    {
        var driver = new Driver();
        // The state lives in a singleton, so it is set for both cases and not only for the super
        // rainbow. It has to be in place before the board is played.
        SuperRainbowDataMgr.Instance.activityState = isSuper ? ESuperRainbowState.Effective : ESuperRainbowState.Locked;
        return new BoardFixture(rows, driver: driver);
    }

    /// <summary>
    /// Field holds 11 R, 10 Y, 7 B and 1 G, so R comes first and Y is the second colour of a super
    /// rainbow.
    /// </summary>
    [Theory]
    [InlineData(false, "R")]
    [InlineData(true, "RY")]
    public void Tapped_it_takes_the_most_frequent_colour_and_a_super_rainbow_two(bool isSuper, string taken)
    {
        var board = Make(Field, isSuper);
        board.Board.QueueClick(new(2, 2));
        board.Step();
        AssertTakes(board, taken);
    }

    [Theory]
    [InlineData(2, 2, 1, 0)]
    [InlineData(3, 2, -1, 0)]
    [InlineData(2, 1, 0, 1)]
    public void Swapped_it_takes_the_colour_of_the_other_piece(int x, int y, int stepX, int stepY)
    {
        var board = new BoardFixture(Field);
        var (from, to) = (new GridPosition(x, y), new GridPosition(x + stepX, y + stepY));
        string[] rows = board.Rows.Split('\n');
        // Either end of the swap may hold the rainbow; the colour is read from whichever does not.
        char other = rows[y][x] == '*' ? rows[to.Y][to.X] : rows[y][x];
        board.Board.QueueSwap(from, to);
        board.Driver.Until(() => board.Board.ActivatedActions.Count > 0);
        AssertTakes(board, $"{other}");
    }

    /// <summary>Exactly these colours go, and the rainbow with them.</summary>
    private static void AssertTakes(BoardFixture board, string colors)
    {
        // Counted when the effect has begun but its pieces are still on the board.
        var before = "RYBG".ToDictionary(color => color, color => Count(board, color));
        board.Driver.Until(() => board.Board.ActivatedActions.Count == 0);
        // Compared before the board settles, because pieces that fall could form matches and take
        // other colours along.
        Assert.All(before, color => Assert.Equal(colors.Contains(color.Key) ? 0 : color.Value, Count(board, color.Key)));
        // One of the 100 moves is spent, whether the rainbow was tapped or swapped.
        Assert.Equal((0, 99), (Count(board, '*'), GameManager.Moves));
        board.Settle();
        AssertNothingIsLeft(board);
    }

    [Theory]
    [InlineData('x', false, 1)]
    [InlineData('x', true, 2)]
    [InlineData('*', false, 1)]
    [InlineData('*', true, 2)]
    public void Blasts_of_a_pair_hit_every_cell_they_reach_once_and_those_of_a_super_rainbow_twice(char other, bool isSuper, int times)
    {
        // The rainbow in column 2 is dragged onto its neighbour, then the neighbour onto it; the
        // result must not depend on which one moved.
        foreach (bool isDragged in (bool[])[true, false])
        {
            var board = Make(
                $"""
                RYBRYB
                YBRYBG
                RY*{other}YR
                YRYBRB
                RYBRYR
                """,
                isSuper
            );
            var recorder = new BlastRecorder(board);
            board.Swap(isDragged ? 2 : 3, 2, isDragged ? GridPosition.Right : GridPosition.Left);
            Assert.Equal(string.Join('\n', Enumerable.Repeat(new string((char)('0' + times), 6), 5)), recorder.Hits);
            AssertNothingIsLeft(board);
        }
    }

    [Theory]
    [InlineData('-')]
    [InlineData('|')]
    [InlineData('o')]
    public void Its_colour_becomes_rockets_or_fly_bombs_that_all_go_off(char other)
    {
        foreach (bool isDragged in (bool[])[true, false])
        {
            // "*R" occurs once in Field, so this puts the powerup just to the right of the rainbow
            // and takes away one of the 11 R.
            var board = new BoardFixture(Field.Replace("*R", $"*{other}"));
            board.Board.QueueSwap(new(isDragged ? 2 : 3, 2), new(isDragged ? 3 : 2, 2));
            // Ten pieces were red; the rainbow itself becomes one more.
            board.Driver.Until(() => board.Board.slotGrid.Count(slot => slot.nextPiece is Rocket or FlyBomb) == 11);
            board.Settle();
            Assert.DoesNotContain(board.Board.slotGrid, slot => slot.nextPiece is Powerup);
            AssertNothingIsLeft(board);
        }
    }

    [Fact]
    public void Two_at_a_time_take_different_colours_and_a_third_finds_none()
    {
        var board = new BoardFixture(
            """
            RYRYR
            *RYR*
            YRYRY
            -.*..
            """
        );
        var rainbows = new[] { new GridPosition(0, 1), new(4, 1), new(2, 3) };
        // All three are hit without a step between them. The first two must claim their colours
        // within the call, or the next one would choose the same; with only R and Y on the board,
        // the third is left with none.
        foreach (var cell in rainbows)
            ((Rainbow)board.Board.slotGrid[cell].nextPiece!).TakeDamage(GridDamage.NewDamage(true, true, GridDamageType.Powerup), null);
        Assert.Equal([1, 2], board.Board.RainbowSelectBasicPieceIds.Order());
        board.Settle();
        Assert.Equal((0, 0, 0), (Count(board, 'R'), Count(board, 'Y'), Count(board, '*')));
        // The closing sound comes three times, so the rainbow without a colour also ends in the
        // regular way.
        Assert.Equal(3, board.Driver.Speaker.Played.Count(sound => sound == "g_RAINBOW_over"));
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void It_ends_in_silence_when_the_colour_of_the_swapped_piece_is_taken()
    {
        var board = new BoardFixture("RYR\n*Y.");
        // Red is claimed beforehand, although the swapped piece is red. The rainbow turns to Y
        // instead: both Y go, and the R above the rainbow and the one in column 2 fall to the
        // bottom row.
        board.Board.OnSelectMostBasicPieceId(Constants.PieceRedId);
        // The action is added directly and not through a swap, so the test raises the lock itself.
        board.Board.IncMoveLock();
        board.Board.AddAction(((Rainbow)board[0, 1].nextPiece!).BasicPieceActivate(board[0, 0].nextPiece!));
        board.Settle();
        Assert.Equal("...\nR.R", board.Rows);
        Assert.DoesNotContain("g_RAINBOW_over", board.Driver.Speaker.Played);
    }

    [Fact]
    public void Two_show_no_event_token()
    {
        var board = new BoardFixture("**RR\nRYBG");
        UserDataManager.Instance.eventGameData = new() { collectActive = true, collectPropId = Constants.PieceRedId };
        board.Board.QueueSwap(new(0, 0), new(1, 0));
        board.Driver.Until(() => Count(board, 'R') == 0);
        // The condition is also the check: it looks for a token each time it is evaluated, until
        // the board is at rest.
        board.Driver.Until(() =>
        {
            Assert.Null(board.Board.Find<CollectEventVFX>());
            return board.Board.GameBoardInactivity;
        });
    }

    /// <summary>The rainbow becomes one more piece of its colour, which is collected unless it is purple.</summary>
    [Theory]
    [InlineData('R', 4)]
    [InlineData('P', 3)]
    public void Its_own_cell_counts_for_a_goal(char color, int found)
    {
        var board = new BoardFixture(
            $"{color}*{color}\n#{color}#",
            goals:
            [
                [color == 'R' ? 1 : 5, 9],
            ]
        );
        board.Click(1, 0);
        // Three R and the converted rainbow leave 9 - 4 = 5; with purple only the three pieces
        // count, which leaves 6.
        Assert.Equal(9 - found, GameManager.LevelTarget.TargetDic[color == 'R' ? 1 : 5]);
        AssertNothingIsLeft(board);
    }

    /// <summary>Other effects may hold the locks too, and their shares must stay.</summary>
    [Fact]
    public void Refused_it_gives_back_its_own_locks_only()
    {
        var board = new BoardFixture("*.R\n#.#");
        var raised = 0;
        // R is the only colour on the board, so claiming it leaves the rainbow nothing to take.
        board.Board.OnSelectMostBasicPieceId(Constants.PieceRedId);
        // Two different numbers above zero, so that a lock released too often, or the wrong one,
        // shows up. The three events must stay quiet as well, since no move takes place.
        board.Board.MoveLock = 2;
        board.Board.LateMoveLock = 3;
        board.Board.PreMoveCheck += () => raised++;
        board.Board.MoveCompleteCheck += () => raised++;
        board.Board.LateMoveCompleteCheck += () => raised++;
        board.Board.QueueClick(new(0, 0));
        board.Step(2);
        Assert.Equal((2, 3, 0, 100), (board.Board.MoveLock, board.Board.LateMoveLock, raised, GameManager.Moves));
        // The swap goes to an empty cell. Refused too, it must cost no move and leave the rainbow
        // in its corner.
        board.Board.QueueSwap(new(0, 0), new(1, 0));
        board.Seconds(1);
        Assert.Equal((2, 3, 0, 100), (board.Board.MoveLock, board.Board.LateMoveLock, raised, GameManager.Moves));
        Assert.Equal('*', board.Rows[0]);
        Assert.False(board.Game.IsInputMuted);
    }

    [Fact]
    public void Beams_leave_at_a_steady_beat_and_their_melody_rises()
    {
        var board = new BoardFixture(Field);
        board.Board.QueueClick(new(2, 2));
        board.Step();
        var beams = new List<long>();
        int audible = 0;
        int inFlight = 0;
        for (int seen = 0; board.Board.ActivatedActions.Count > 0; board.Step())
        {
            int chosen = board.Board.slotGrid.Count(slot => slot.nextPiece is { SelectedToReplace: true });
            // More marked pieces than before means that a new beam has left. The maximum is kept
            // because the number drops again once marked pieces are replaced.
            if (chosen > seen)
                beams.Add(board.Stage.Clock.Frame);
            // At this point inFlight still holds the count from the previous step. A beam is heard
            // only if that count was even, which thins out the sound while beams overlap.
            if (chosen > seen && inFlight % 2 == 0)
                audible++;
            inFlight = board.Board.ActivatedActions.OfType<RainbowLineAction>().Count();
            seen = Math.Max(seen, chosen);
        }
        Assert.Equal(11, beams.Count);
        // There is one beam for each of the 11 R, exactly five frames apart.
        Assert.All(beams.Zip(beams.Skip(1)), pair => Assert.Equal(5, pair.Second - pair.First));
        Assert.Equal(audible, board.Driver.Speaker.Played.Count(sound => sound == "g_RAINBOW_ray"));
    }

    [Fact]
    public void The_board_refills_behind_the_wave()
    {
        var board = new BoardFixture("**?????\n???????\n???????\n???????\n???????\n???????\n???????", spawns: "RYBGP");
        board.Board.QueueSwap(new(0, 0), new(1, 0));
        board.Driver.Until(() => board.Driver.Speaker.Played.Contains("g_RAINBOW_wave"));
        // The wave has only just been heard, and the corner farthest from the rainbows must
        // already let pieces in. Cells locked until the whole wave is over would hold up the
        // refill.
        Assert.False(board[6, 6].HasEnterLock);
        board.Settle();
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void In_a_duel_every_cell_that_it_reaches_counts()
    {
        var board = new BoardFixture(Field);
        UserDataManager.Instance.eventGameData = new() { oneToOneActive = true };
        board.Click(2, 2);
        // The 11 R and the cell of the rainbow itself make 12.
        Assert.Equal(12, UserDataManager.Instance.gameData!.clearedPiecesDic[Constants.PieceLightningId]);
    }
}
