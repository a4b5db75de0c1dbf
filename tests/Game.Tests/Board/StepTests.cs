/*
 * Checks the frame-by-frame running of the board: which actions keep it busy, who can hold it
 * awake, how match sounds follow each other and when swaps are ignored. Actions go in through
 * AddAction and are ticked by stepping the fixture; GameBoardInactivity then tells whether the
 * board has come to rest.
 */
using Gemvault.Level;

namespace Gemvault.Board.Tests;

public class StepTests
{
    /// <summary>
    /// Only yellow occurs three times, each in a row and column of its own, so there is no match
    /// and no single swap makes one. Nothing but the test itself sets the board going.
    /// </summary>
    private const string DeadField = "RYB\nGRY\nYBG";

    /// <summary>
    /// Asks to go on until the given tick, then runs the callback and ends: with 3 it returns true,
    /// true, false. With 1 the callback runs on the first tick.
    /// </summary>
    private sealed class Counter(int ticks, Action? then = null) : IGameBoardAction
    {
        public int Ticks { get; private set; }

        public bool Tick()
        {
            Ticks++;
            if (Ticks < ticks)
                return true;
            then?.Invoke();
            return false;
        }
    }

    [Fact]
    public void Actions_keep_the_board_busy_and_trinkets_do_not()
    {
        var board = new BoardFixture(DeadField);
        board.Settle();
        var (trinket, second) = (new Counter(1000), new Counter(10));
        // What joins during the walk is ticked in the same frame.
        var first = new Counter(1, () => board.Board.AddAction(second));
        board.Board.AddAction(trinket, isTrinket: true);
        board.Step(5);
        Assert.True(board.Board.GameBoardInactivity);
        board.Board.AddAction(first);
        board.Step();
        Assert.Equal((5 + 1, 1, 1), (trinket.Ticks, first.Ticks, second.Ticks));
        Assert.False(board.Board.GameBoardInactivity);
        // Eight more ticks bring second to nine of its ten, so it is still listed. The trinket
        // runs on as well but does not appear here.
        board.Step(8);
        Assert.Equal([second], board.Board.ActivatedActions);
        board.Step(3);
        Assert.Empty(board.Board.ActivatedActions);
        board.Step();
        Assert.True(board.Board.GameBoardInactivity);
    }

    [Fact]
    public void Board_rests_only_when_nobody_holds_it()
    {
        var board = new BoardFixture(DeadField);
        GameBoardManager.LockBoardActive();
        board.Seconds(1);
        Assert.False(board.Board.GameBoardInactivity);
        GameBoardManager.UnlockBoardActive();
        board.Step(2);
        Assert.True(board.Board.GameBoardInactivity);
    }

    [Fact]
    public void Cascade_climbs_a_scale_of_five_notes_and_a_move_begins_it_anew()
    {
        var board = new BoardFixture(DeadField);
        board.Settle();
        string[] Notes() => [.. board.Driver.Speaker.Played.Where(sound => sound.StartsWith("g_block_match"))];
        for (int i = 0; i < 6; i++)
        {
            board.Board.AddAction(new Counter(1, board.Board.OnSimpleMatch));
            board.Seconds(0.1f);
        }
        Assert.Equal(["1", "2", "3", "4", "5", "1"], Notes().Select(note => note[^1..]));
        // The override comes after the match but within the same tick, and still keeps the note
        // from sounding, so the count stays at six.
        board.Board.AddAction(
            new Counter(
                1,
                () =>
                {
                    board.Board.OnSimpleMatch();
                    board.Board.OverrideSimpleMatch();
                }
            )
        );
        board.Seconds(0.1f);
        Assert.Equal(6, Notes().Length);
    }

    [Fact]
    public void Lock_that_nobody_holds_is_logged_and_play_goes_on()
    {
        var board = new BoardFixture(DeadField);
        int raised = 0;
        board.Board.MoveCompleteCheck += () => raised++;
        board.Board.DecMoveLock();
        Assert.Contains("MoveLockError", board.Driver.Errors.Single());
        board.Board.IncMoveLock();
        board.Board.IncMoveLock();
        board.Board.DecMoveLock();
        // One stray release, two claims and one proper release raise the event once in all.
        Assert.Equal(1, raised);
    }

    [Theory]
    [InlineData(LevelProgress.Initializing)]
    [InlineData(LevelProgress.Finished)]
    public void Nothing_moves_before_and_after_play(LevelProgress progress)
    {
        var board = new BoardFixture("RRB\nGGR\nYBG");
        GameManager.LevelProgress = progress;
        // This swap would put three reds in the top row, so unchanged rows show that the level's
        // progress held it back.
        board.Board.QueueSwap(new(2, 0), new(2, 1));
        board.Seconds(1);
        Assert.Equal("RRB\nGGR\nYBG", board.Rows);
    }
}
