/*
 * Checks the course of a swap or tap from the queue to the last lock given back. A swap that
 * matches costs one of the 100 moves, one that brings nothing is undone for free, and blasts or
 * changed neighbours in between can turn one into the other. QueueSwap and DamageArea only start
 * things; stepping or settling the board carries them out. Most tests end by checking that
 * MoveLock and LateMoveLock are back at zero, since a lock left over would show an unfinished
 * move.
 */
using Gemvault.Level;
using Gemvault.Obstacles;

namespace Gemvault.Board.Tests;

public class SwapTests
{
    /// <summary>
    /// Holds no match, and the swaps tried on it here make none. Swapping (0, 1) with (1, 1) would,
    /// as it brings three reds into the first column.
    /// </summary>
    private const string Field = """
        RYBG
        YRGB
        RBYG
        """;

    [Fact]
    public void Swap_that_matches_costs_a_move_and_gives_back_all_locks()
    {
        var board = new BoardFixture(
            """
            YRBG
            RYGB
            BYRG
            """
        );
        List<string> raised = [];
        board.Board.PreMoveCheck += () => raised.Add("before");
        board.Board.MoveCompleteCheck += () => raised.Add($"match, {board.Board.LateMoveLock} left");
        board.Board.LateMoveCompleteCheck += () => raised.Add("all gone");
        board.Swap(0, 0, GridPosition.Right);
        Assert.Equal("R.BG\nR.GB\nB.RG", board.Rows);
        Assert.Equal(99, GameManager.Moves);
        // The yellow from (0, 0) completes column 1. MoveLock is given back before LateMoveLock,
        // so one late lock is still held when the match is reported, and the last event follows
        // once that has gone too.
        Assert.Equal(["before", "match, 1 left", "all gone"], raised);
        Assert.Equal(["g_block_slide", "g_block_match1"], board.Driver.Speaker.Played);
        Assert.Equal((0, 0, false), (board.Board.MoveLock, board.Board.LateMoveLock, board.Game.IsInputMuted));
    }

    [Fact]
    public void Swap_that_brings_nothing_goes_back_and_is_free()
    {
        var board = new BoardFixture(Field);
        board.Board.QueueSwap(new(1, 1), new(2, 1));
        board.Seconds(0.2f);
        // Seen before the swap is undone: the piece with the highest Order lies over the target
        // cell, so the moved piece is drawn on top of its partner.
        Assert.Equal(
            new GridPosition(2, 1),
            board.Board.GetGridPositionByWorldPosition(board.Board.Children.OfType<Piece>().MaxBy(piece => piece.Order)!.WorldPosition)
        );
        board.Settle();
        Assert.Equal(Field, board.Rows);
        Assert.Equal(100, GameManager.Moves);
        Assert.Equal(["g_block_slide", "g_block_slideFail"], board.Driver.Speaker.Played);
    }

    /// <summary>The blast hits just before the swap what the match stands on, or during the swap the match itself.</summary>
    [Theory]
    [InlineData(0, 1, 0, "...\n.YB", 99)]
    [InlineData(0, 0, 6, ".YR\nGRB", 100)]
    public void Swap_that_counts_matches_or_is_free_after_all(int x, int y, int delay, string after, int movesLeft)
    {
        var board = new BoardFixture("RYR\nGRB");
        // The swap lifts the red at (1, 1) between two reds. With no delay the blast first removes
        // the green at (0, 1), beneath the match, and the swap still counts. After six frames of
        // swapping it takes the red at (0, 0) instead, so no three are left and the swap goes back
        // for free.
        if (delay > 0)
            board.Board.QueueSwap(new(1, 1), new(1, 0));
        board.Step(delay);
        board.Board.DamageArea(new GridArea(x, y, 1, 1), new(x, y));
        if (delay == 0)
            board.Board.QueueSwap(new(1, 1), new(1, 0));
        board.Settle();
        Assert.Equal(after, board.Rows);
        Assert.Equal(movesLeft, GameManager.Moves);
        Assert.Equal((0, 0, false), (board.Board.MoveLock, board.Board.LateMoveLock, board.Game.IsInputMuted));
        Assert.DoesNotContain(board.Board.slotGrid, slot => slot.HasMoveConstrain);
    }

    [Fact]
    public void Pair_that_a_blast_has_parted_uses_no_move_not_even_the_last()
    {
        var board = new BoardFixture("RYB\n*|Y\nRBG");
        GameManager.Moves = 1;
        board.Board.QueueSwap(new(0, 1), new(1, 1));
        board.Step(2);
        // The blast sets off the vertical rocket two frames into the swap. It clears column 1, the
        // piece drawn as * ends up back at (0, 1), and the last move is kept, so the level does
        // not end.
        board.Board.DamageSlot(GridDamage.NewDamage(true, true, GridDamageType.Powerup), new(1, 1));
        board.Settle();
        Assert.Equal("R.B\n*.Y\nR.G", board.Rows);
        Assert.Equal((1, false, false), (GameManager.Moves, board.Game.IsEnding, board.Game.IsInputMuted));
        Assert.Equal((0, 0), (board.Board.MoveLock, board.Board.LateMoveLock));
    }

    [Fact]
    public void Piece_answers_the_finger_in_the_same_frame()
    {
        var board = new BoardFixture(Field);
        var piece = board[1, 1].nextPiece!;
        board.Board.QueueSwap(new(1, 1), new(2, 1));
        board.Step();
        // One frame is enough for the piece to be more than 10 units to the right of its resting
        // place.
        Assert.True(piece.X > board.Board.GetGridPositionLocalPosition(new(1, 1)).X + 10);
    }

    [Fact]
    public void Refused_swap_that_finds_changed_neighbours_on_its_return_matches_for_free()
    {
        var board = new BoardFixture(
            """
            RYB
            GRY
            RBG
            """
        );
        // The swap gives row 1 as R R Y, which is no match, so the green has to return to (0, 1).
        board.Board.QueueSwap(new(0, 1), new(0, 2));
        board.Seconds(0.2f);
        // Meanwhile two neighbours have turned green.
        board.Board.ReplacePiece(new(1, 1), 4, SpawnTypeEnum.NormalSpawn);
        board.Board.ReplacePiece(new(2, 1), 4, SpawnTypeEnum.NormalSpawn);
        board.Settle();
        // On its return the green finds two more beside it. Row 1 clears, the top row falls into
        // it, and no move is charged because the swap itself had been refused.
        Assert.Equal("...\nRYB\nRBG", board.Rows);
        Assert.Equal(100, GameManager.Moves);
        Assert.Equal((0, 0), (board.Board.MoveLock, board.Board.LateMoveLock));
    }

    [Theory]
    [InlineData("R.R\nGRG", "...\nG.G", 99)]
    [InlineData("R.G\nGRG", "R.G\nGRG", 100)]
    public void Piece_moves_into_an_empty_cell_only_to_match(string before, string after, int movesLeft)
    {
        // Moving the red up gives R R R in the first case and R R G in the second, where it has to
        // come back down.
        var board = new BoardFixture(before);
        board.Swap(1, 1, GridPosition.Up);
        Assert.Equal(after, board.Rows);
        Assert.Equal(movesLeft, GameManager.Moves);
        Assert.Empty(board.Board.SwappingPositions);
    }

    /// <summary>
    /// The second value is not used by the test and only names the case in the test report.
    /// </summary>
    [Theory]
    [InlineData("-", "horizontal rocket")]
    [InlineData("|", "vertical rocket")]
    [InlineData("x", "bomb")]
    [InlineData("o", "fly-bomb")]
    public void Tapped_powerup_costs_a_move(string powerup, string _)
    {
        var board = new BoardFixture($"RYB\nG{powerup}Y\nRBG");
        List<string> raised = [];
        board.Board.PreMoveCheck += () => raised.Add("begins");
        board.Board.MoveCompleteCheck += () => raised.Add("has fired");
        board.Board.LateMoveCompleteCheck += () => raised.Add("is over");
        board.Click(1, 1);
        Assert.Equal(["begins", "has fired", "is over"], raised);
        Assert.Equal(99, GameManager.Moves);
        Assert.DoesNotContain(powerup, board.Rows);
        Assert.Equal((0, 0), (board.Board.MoveLock, board.Board.LateMoveLock));
    }

    [Fact]
    public void Swaps_are_tested_again_when_their_turn_comes()
    {
        var board = new BoardFixture(Field);
        board.Board.QueueSwap(new(0, 0), new(1, 0));
        // Both swaps need cell (1, 0), so the second waits. After one frame there is a single
        // entry, and when its turn comes the second is judged on the field as it then stands.
        board.Board.QueueSwap(new(1, 0), new(2, 0));
        board.Step();
        Assert.Single(board.Board.SwappingPositions);
        board.Settle();
        Assert.Equal(Field, board.Rows);
    }

    [Fact]
    public void Blocked_drag_jerks_the_piece_and_brings_it_back()
    {
        var board = new BoardFixture("RYB\nGtY\nRBG", legend: new() { ['t'] = new(nameof(Sculpture)) });
        var (piece, rest) = (board[0, 1].nextPiece!, board[0, 1].nextPiece!.Position);
        Assert.True(board.Board.IsSlotBlockDrag(new(1, 1)));
        board.Board.OnDragBlocked(new(0, 1), new(1, 1));
        board.Seconds(0.1f);
        // The piece is pulled a little towards the sculpture, 5 to 11 units, and must be exactly
        // at rest again 0.2 seconds later.
        Assert.InRange(piece.X - rest.X, 5, 11);
        board.Seconds(0.2f);
        Assert.Equal(rest, piece.Position);
        Assert.Equal(["g_block_slideBan"], board.Driver.Speaker.Played);
    }

    [Fact]
    public void Selected_prop_keeps_the_pieces_where_they_are()
    {
        var board = new BoardFixture(Field);
        GameManager.CurrentProp = UsingProp.Hammer;
        Assert.False(board.Board.IsSlotSwappable(new(0, 0)));
        board.Seconds(1);
        // The prop also keeps the board from counting as at rest, however long it is left alone.
        Assert.False(board.Board.GameBoardInactivity);
    }
}
