/*
 * Checks single pieces and their cells: damage, reuse through the pool, waiting, moving, locks and
 * covers. Boards of one to three cells are enough, and the tests mostly set state on a piece or
 * slot directly and then call one method. In a slot, nextPiece is the piece that the cell belongs
 * to, even while that piece is still moving.
 */
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Board.Tests;

public class PieceTests
{
    /// <summary>
    /// Damage from beside does nothing. A powerup destroys the piece and goes on, unless the piece
    /// is already chosen for replacement; being chosen by the hat lifts that protection. A match
    /// destroys it too, but returns false.
    /// </summary>
    [Theory]
    [InlineData(GridDamageType.Adjacnet, false, false, false, "R")]
    [InlineData(GridDamageType.Powerup, false, false, true, ".")]
    [InlineData(GridDamageType.Powerup, true, false, false, "R")]
    [InlineData(GridDamageType.Powerup, true, true, true, ".")]
    [InlineData(GridDamageType.Match, false, false, false, ".")]
    public void Plain_piece_takes_damage(GridDamageType type, bool isChosen, bool byHat, bool goesOn, string left)
    {
        var board = new BoardFixture("R");
        var piece = board[0, 0].nextPiece!;
        piece.SelectedToReplace = isChosen;
        piece.SelectedByHat = byHat;
        int destroyed = 0;
        bool result = piece.TakeDamage(
            GridDamage.NewDamage(true, true, type),
            () =>
            {
                // Counts the calls, so that a piece reported as destroyed twice is noticed as
                // well.
                destroyed++;
                board.Board.ReleasePiece(piece, new(0, 0));
            }
        );
        board.Seconds(0.3f);
        Assert.Equal((goesOn, left), (result, board.Rows));
        Assert.Equal(left == "." ? 1 : 0, destroyed);
    }

    [Fact]
    public void Matched_piece_frees_its_cell_while_it_can_still_be_seen()
    {
        var board = new BoardFixture("R");
        var piece = board[0, 0].nextPiece!;
        piece.TakeDamage(GridDamage.NewDamage(true, true, GridDamageType.Match), null);
        // The cell is free at once, so other pieces can move in while this one is still fading;
        // only its picture needs the 0.2 seconds.
        Assert.True(board[0, 0].IsEmpty && piece.IsShown);
        board.Seconds(0.2f);
        Assert.False(piece.IsShown);
    }

    [Fact]
    public void Pool_gives_back_the_same_piece_as_good_as_new_and_counts_it_once()
    {
        var board = new BoardFixture("R");
        List<(int, int)> counted = [];
        // Setting up the pool again puts the recording callback in place before anything is
        // released.
        board.Board.piecePool.InitializePool(board.Board.pieceConfigSO, (id, count) => counted.Add((id, count)));
        var piece = (BasicPiece)board[0, 0].nextPiece!;
        piece.UniformScale = 0.4f;
        piece.ClearNum = 0;
        piece.SelectedToReplace = true;
        piece.OnHatSelect();
        board.Board.piecePool.ReleasePiece(piece);
        // The second release is deliberate: it must not count the piece again.
        board.Board.piecePool.ReleasePiece(piece);
        var next = board.Board.piecePool.NewPieceAt(1, Vector2.Zero, new PieceSpawn(new(0, 0)));
        Assert.Same(piece, next);
        Assert.Equal((1, 1), Assert.Single(counted));
        // All that was changed above must be reset, or a reused piece would start small, already
        // cleared or still chosen.
        Assert.True(next is { ClearNum: 1, SelectedToReplace: false, SelectedByHat: false });
        Assert.True(next is { UniformScale: 1, IsShown: true, CurrentState: Piece.State.Still });
    }

    [Fact]
    public void Slide_waits_its_time_which_is_only_ever_shortened()
    {
        var board = new BoardFixture("R");
        var piece = board[0, 0].nextPiece!;
        // The first call starts a wait of 0.5 seconds, and the longer one must not extend it. The
        // call after 0.3 seconds must not start it anew either: at 0.55 seconds the piece may
        // move, whereas a new start would have lasted until 0.8.
        Assert.False(piece.MoveCheck(0.5f));
        Assert.False(piece.MoveCheck(2));
        board.Seconds(0.3f);
        Assert.False(piece.MoveCheck(0.5f));
        board.Seconds(0.25f);
        Assert.True(piece.MoveCheck(0.5f));
    }

    [Fact]
    public void Claimed_cell_keeps_its_claimant()
    {
        var board = new BoardFixture("RB");
        var (red, blue) = (board[0, 0].nextPiece!, board[1, 0].nextPiece!);
        // The right cell already belongs to the blue piece, so the move is refused: red stays
        // bound to its own cell and blue keeps its claim.
        red.StartMove(board[1, 0]);
        Assert.Equal((board[0, 0], blue), (red.MovingToSlot, board[1, 0].nextPiece));
    }

    [Fact]
    public void Locks_never_fall_below_none_and_falls_are_planned_anew_when_a_cell_opens_or_closes()
    {
        var board = new BoardFixture("R");
        var slot = board[0, 0];
        // Clears the flag first, so the result tells whether this one change raised it.
        bool Replans(Action change)
        {
            board.Board.moveUpdateFlag = false;
            change();
            return board.Board.moveUpdateFlag;
        }
        // The lock goes from 0 to 2, 3, 2 and 0. Only the first and last steps close or open the
        // cell, so only they ask for a new plan; taking 5 from 2 stops at 0.
        Assert.True(Replans(() => slot.IncreaseEnterLock(2)));
        Assert.False(Replans(() => slot.IncreaseEnterLock()));
        Assert.False(Replans(() => slot.DecreaseEnterLock()));
        Assert.True(Replans(() => slot.DecreaseEnterLock(5)));
        Assert.Equal(0, slot.EnterLock);
    }

    [Fact]
    public void Cover_lets_a_locked_cell_be_chosen_but_never_moved()
    {
        // The three cells hold a covered piece, a free piece and a sculpture. With all of them
        // locked, only the covered one can still be chosen; without locks, only the free one can
        // be swapped.
        var board = new BoardFixture("RBt", upper: "C..", legend: new() { ['t'] = new(nameof(Sculpture)), ['C'] = new(nameof(Curtain)) });
        foreach (var slot in board.Board.slotGrid)
            slot.IncreaseLeaveLock();
        Assert.Equal([true, false, false], board.Board.slotGrid.Select(slot => slot.CanReceiveSelect));
        foreach (var slot in board.Board.slotGrid)
            slot.DecreaseLeaveLock();
        Assert.Equal([false, true, false], board.Board.slotGrid.Select(slot => slot.CanReceiveSwap));
        Assert.Equal([true, false, true], board.Board.slotGrid.Select(slot => slot.HasUnMovablePiece));
    }
}
