/*
 * Checks what a board does when no move is left: it shuffles itself, lays a move on purpose, or
 * says that it is stuck. Drawn makes the boards, the driver lets time pass, and AssertWhole shows
 * that each piece has properly arrived afterwards. Settings that should affect the first reaction,
 * such as IsEnding or the number of attempts, must be set before time runs.
 */
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Obstacles;

namespace Gemvault.Board.Tests;

public class ShuffleTests
{
    /// <summary>
    /// No swap on this board makes a match. Drawn turns the slashes into line breaks.
    /// </summary>
    private const string Dead = "RYBG/BGRY/RYBG/BGRY";

    [Fact]
    public void A_board_without_a_move_shuffles_itself_into_one_with_a_move()
    {
        // Shuffling is random, so many seeds are tried. Input must be muted while pieces are on
        // their way and free again once a move exists.
        for (ulong seed = 1; seed <= 30; seed++)
        {
            var board = Drawn(Dead, seed);
            board.Seconds(0.8f);
            Assert.True(board.Board.shuffling);
            Assert.True(board.Game.IsInputMuted);
            board.Driver.Until(() => board.Board.PossibleSwaps.Count > 0, 20);
            Assert.False(board.Game.IsInputMuted);
            AssertWhole(board);
        }
    }

    [Fact]
    public void Where_random_shuffling_does_not_help_the_one_possible_move_is_laid()
    {
        // Only the upper row and the cell below it can ever make a line.
        var board = Drawn("RYBR/##R#/Y#B#/B#Y#");
        // Leaves no random attempt, so that only the deliberate laying of a move can help. After
        // 1.2 seconds the upper row is still as drawn; the move comes later.
        board.Board.autoShuffleMaxAttempt = -1;
        board.Seconds(1.2f);
        Assert.Equal("RYBR", board.Rows[..4]);
        Assert.False(board.Board.shuffling);
        board.Driver.Until(() => board.Board.PossibleSwaps.Count > 0, 20);
        AssertWhole(board);
    }

    /// <summary>
    /// In the first board the holes cut the pieces into groups too small for a line. In the second
    /// the rainbow has only sculptures beside it, so there is nothing to swap it with.
    /// </summary>
    [Theory]
    [InlineData("RY#RY/##B##/RY#YR")]
    [InlineData("t*t")]
    public void A_board_that_can_never_have_a_move_says_so_and_stays_as_it_is(string islands)
    {
        var board = Drawn(islands);
        // The message is shown by this popup manager, so it must be in the scene before the board
        // finds out that it is stuck.
        board.Stage.Scenes.Active!.Children.Add(new PopupManager());
        board.Driver.Until(() => board.Driver.Texts.Contains(board.Stage.Texts.Get("Level_NoMatch_Tip")), 2);
        board.Seconds(5);
        Assert.Equal(islands, board.Rows.Replace('\n', '/'));
        Assert.False(board.Board.shuffling);
        Assert.False(board.Game.IsInputMuted);
    }

    [Theory]
    [InlineData(Dead)]
    [InlineData("t*t")]
    public void A_level_that_is_ending_neither_shuffles_nor_says_that_it_is_stuck(string rows)
    {
        var board = Drawn(rows);
        board.Stage.Scenes.Active!.Children.Add(new PopupManager());
        board.Game.IsEnding = true;
        // After the same time, the first test sees a shuffle under way, so its absence here comes
        // from the ending level.
        board.Seconds(0.8f);
        Assert.False(board.Board.shuffling);
        Assert.DoesNotContain(board.Stage.Texts.Get("Level_NoMatch_Tip"), board.Driver.Texts);
    }

    [Fact]
    public void A_powerup_that_can_still_be_tapped_keeps_the_board_as_it_is()
    {
        // Index 5 counts the slash, so the B at the left of the second row becomes a bomb. A tap
        // on it is still possible, which is enough to prevent a shuffle.
        string rows = Dead.Remove(5, 1).Insert(5, "x");
        var board = Drawn(rows);
        board.Seconds(5);
        Assert.Equal(rows, board.Rows.Replace('\n', '/'));
    }

    [Theory]
    [InlineData("too few of a kind: all change places in pairs", "RYBG")]
    [InlineData("with powerups and obstacles", "RYBGRYB/xtGR-Yt/BGRYBGR")]
    public void The_dice_move_what_can_be_moved(string how, string rows)
    {
        var board = Drawn(rows);
        var before = board.Board.slotGrid.Select(slot => slot.nextPiece).ToArray();
        // Nothing may match while the pieces are counted.
        GameManager.LevelProgress = LevelProgress.Finished;
        board.Board.HandleDiceShuffle(25);
        Assert.True(board.Board.shuffling, how);
        board.Driver.Until(() => !board.Board.shuffling);
        var after = board.Board.slotGrid.Select(slot => slot.nextPiece).ToArray();
        // As sets, both must hold the very same pieces: a shuffle moves them but neither makes nor
        // loses any.
        Assert.Equal(before.ToHashSet(), after.ToHashSet());
        // At least half of the movable pieces must lie elsewhere, which is 2 of the 4 in the first
        // case. Neither board has a hole or an empty cell, so no entry is null.
        Assert.True(before.Zip(after).Count(pair => pair.First != pair.Second) >= before.Count(piece => piece!.Moveable) / 2);
        Assert.All(before.Zip(after).Where(pair => !pair.First!.Moveable), pair => Assert.Same(pair.First, pair.Second));
        AssertWhole(board);
    }

    private static BoardFixture Drawn(string rows, ulong seed = 1) =>
        new(rows.Replace('/', '\n'), seed: seed, legend: new() { ['t'] = new(nameof(Sculpture)) });

    /// <summary>
    /// A shuffle moves pieces over others, so it must afterwards put each one back on its normal
    /// layer, exactly on the cell that holds it, with no lock left. Empty cells are allowed if both
    /// references are empty.
    /// </summary>
    private static void AssertWhole(BoardFixture board)
    {
        foreach (var slot in board.Board.slotGrid)
        {
            Assert.Same(slot.nextPiece, slot.currentPiece);
            Assert.False(slot.HasMoveConstrain);
            if (slot.nextPiece is { } piece)
                Assert.Equal((slot, slot.WorldPosition, Layer.CenterPiece), (piece.MovingToSlot, piece.WorldPosition, piece.Layer));
        }
        Assert.Empty(board.Driver.Errors);
    }
}
