/*
 * Sends pointer events to a 7 x 7 board and compares the actions that it queues, written as text,
 * with the expected ones. The constructor enters a level and waits for it. DragOver then turns a
 * path such as "33 34" into down, move and up events, and TakeQueuedActions reads the result. The
 * tests hold the level at Initializing while they send input, because a running board would carry
 * the actions out before they could be read.
 */
using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Level.Tests;

/// <summary>Pointer input on the board.</summary>
public class BoardInputTests
{
    private readonly Driver game = new();
    private readonly LevelPlayer player;

    public BoardInputTests()
    {
        player = LevelPlayer.Enter(game);
        player.Wait();
    }

    /// <summary>
    /// Read afresh at each use, since the instance belongs to the level that is loaded.
    /// </summary>
    private static GameBoardManager Board => GameBoardManager.instance;

    // The cells of a 7 x 7 board that the pointer passes, and the action that the board should queue.
    [Theory]
    [InlineData("33", "click (3, 3)")]
    [InlineData("33 34", "swap (3, 3) (3, 4)")]
    [InlineData("33 44", "")]
    [InlineData("33 44 35 34", "swap (3, 3) (3, 4)")]
    [InlineData("33 34 33 32", "swap (3, 3) (3, 4)")]
    [InlineData("36 37", "blocked (3, 6) (3, 7)")]
    [InlineData("37", "")]
    [InlineData("37 36 35", "")]
    public void A_tap_is_a_click_and_a_drag_onto_a_neighbour_a_swap(string path, string expected)
    {
        // Cells run from 0 to 6, so "37" lies outside: a press there starts nothing, while a drag
        // from 36 onto it is blocked. In "33 44 35 34" neither 44 nor 35 touches a side of 33, so
        // the drag goes on until 34 makes the swap. In "33 34 33 32" the first neighbour settles
        // it.
        DragOver(path);
        Assert.Equal(expected, TakeQueuedActions());
    }

    [Fact]
    public void A_flick_is_a_swap_however_far_it_goes()
    {
        GameManager.LevelProgress = LevelProgress.Initializing;
        game.Stage.Input.Send(new InputEvent(InputKind.Down, Board.GetGridPositionWorldPosition(new(3, 3))));
        // The pointer jumps three cells along one axis and one along the other. The swap goes a
        // single cell along the longer axis, to (4, 3), and does not wait for a release.
        game.Stage.Input.SendMove(Board.GetGridPositionWorldPosition(new(6, 2)));
        game.Step();
        Assert.Equal("swap (3, 3) (4, 3)", TakeQueuedActions());
    }

    [Fact]
    public void A_press_that_is_taken_away_does_nothing()
    {
        GameManager.LevelProgress = LevelProgress.Initializing;
        var settings = game.Shown().OfType<Game_SettingButton>().Single();
        // One press is on a gem and one on a HUD button, so the cancel has to clear the pointer
        // without queuing an action or opening the settings.
        foreach (var position in new[] { Board.GetGridPositionWorldPosition(new(3, 3)), settings.WorldPosition })
        {
            game.Stage.Input.Send(new InputEvent(InputKind.Down, position));
            game.Stage.Input.Send(new InputEvent(InputKind.Cancel));
            game.Step(10);
            Assert.False(game.Stage.Input.Pointer.IsDown || PopupManager.IsOpen);
            Assert.Equal("", TakeQueuedActions());
        }
    }

    [Theory]
    [InlineData("33", 0.1f, "click (3, 3)")]
    [InlineData("33 34", 0.1f, "swap (3, 3) (3, 4)")]
    [InlineData("43 33", 0.1f, "swap (4, 3) (3, 3)")]
    [InlineData("33 34", 0.5f, "")]
    [InlineData("33 44", 0.1f, "")]
    public void What_is_touched_while_it_lands_obeys_a_moment_later(string path, float landing, string expected)
    {
        // Moving the piece to its own slot and stopping it there starts the landing bounce and
        // leaves the board as it was.
        var piece = Board.slotGrid[3, 3].nextPiece!;
        piece.StartMove(piece.Slot!);
        piece.StopMove();
        DragOver(path);
        Assert.Equal("", TakeQueuedActions());
        // A touch is still obeyed after 0.1 seconds of landing but forgotten after 0.5. The "43
        // 33" case shows that a landing piece at the far end of the swap delays it too.
        game.Seconds(landing);
        piece.StopBouncing();
        game.Step();
        Assert.Equal(expected, TakeQueuedActions());
    }

    [Fact]
    public void A_chosen_prop_turns_every_press_into_a_click()
    {
        GameManager.CurrentProp = UsingProp.Hammer;
        // The hammer stays chosen through the drag and the click, as queued actions are not run; a
        // press outside the board puts it away.
        DragOver("33 34");
        Assert.Equal("", TakeQueuedActions());
        DragOver("33");
        Assert.Equal("click (3, 3)", TakeQueuedActions());
        DragOver("37");
        Assert.Equal(UsingProp.None, GameManager.CurrentProp);
    }

    [Fact]
    public void Input_returns_when_the_last_lock_is_released()
    {
        var level = GameManager.instance;
        level.MutePlayerInputOnGameBoard();
        level.MutePlayerInputOnGameBoard();
        // Two locks need two releases, so this first one changes nothing. The third release below
        // has no lock to match and must do no harm.
        level.ReceivePlayerInputOnGameBoard();
        DragOver("33");
        Assert.Equal("", TakeQueuedActions());
        level.ReceivePlayerInputOnGameBoard();
        level.ReceivePlayerInputOnGameBoard();
        DragOver("33");
        Assert.Equal("click (3, 3)", TakeQueuedActions());
    }

    [Fact]
    public void Only_the_first_swap_of_a_try_logs_its_start()
    {
        for (int i = 0; i < 3; i++)
            player.Move();
        Assert.Single(Analytics.Log.Events, logged => logged.Name == "level_start");
    }

    /// <summary>Presses on the first cell, drags over the others and releases. The board queues the action without running it.</summary>
    private void DragOver(string path)
    {
        GameManager.LevelProgress = LevelProgress.Initializing;
        // Each cell is two digits, its first and second coordinate, so a path can name coordinates
        // from 0 to 9 only.
        var positions = path.Split(' ').Select(cell => Board.GetGridPositionWorldPosition(new(cell[0] - '0', cell[1] - '0'))).ToArray();
        game.Stage.Input.Send(new InputEvent(InputKind.Down, positions[0]));
        foreach (var position in positions[1..])
            game.Stage.Input.Send(new InputEvent(InputKind.Move, position));
        // With a single cell the release falls where the press was, which makes it a click.
        game.Stage.Input.Send(new InputEvent(InputKind.Up, positions[^1]));
        game.Step();
    }

    private static string TakeQueuedActions()
    {
        string[] actions =
        [
            .. Board.QueuedClickPositions.Select(cell => $"click {cell}"),
            .. Board.QueuedSwapPositions.Select(swap => $"swap {swap.From} {swap.To}"),
            .. Board.QueuedDragBlockedPositions.Select(drag => $"blocked {drag.From} {drag.To}"),
        ];
        // Clicks and swaps are removed once read, so a later call in the same test does not see
        // them again.
        Board.QueuedClickPositions.Clear();
        Board.QueuedSwapPositions.Clear();
        return string.Join(", ", actions);
    }
}
