using Gemvault.Board;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Level.Tests;

/// <summary>What the mouse does on the board.</summary>
public class BoardInputTests
{
    private readonly Driver game = new();
    private readonly LevelPlayer player;

    public BoardInputTests()
    {
        player = LevelPlayer.Enter(game);
        player.Wait();
    }

    private static GameBoardManager Board => GameBoardManager.instance;

    // Cells of a 7 x 7 board as the pointer passes them, and what the board is asked to do.
    [Theory]
    [InlineData("33", "click (3, 3)")]
    [InlineData("33 34", "swap (3, 3) (3, 4)")]
    [InlineData("33 44", "")]
    [InlineData("33 44 35 34", "swap (3, 3) (3, 4)")]
    [InlineData("33 34 33 32", "swap (3, 3) (3, 4)")]
    [InlineData("36 37", "blocked (3, 6) (3, 7)")]
    [InlineData("37", "")]
    [InlineData("37 36 35", "")]
    public void A_tap_is_a_click_and_a_drag_onto_a_neighbour_a_swap(string way, string expected)
    {
        Pass(way);
        Assert.Equal(expected, Asked());
    }

    [Fact]
    public void A_flick_is_a_swap_however_far_it_goes()
    {
        GameManager.LevelProgress = LevelProgress.Initializing;
        game.Stage.Input.Send(new InputEvent(InputKind.Down, Board.GetGridPositionWorldPosition(new(3, 3))));
        game.Stage.Input.SendMove(Board.GetGridPositionWorldPosition(new(6, 2)));
        game.Step();
        Assert.Equal("swap (3, 3) (4, 3)", Asked());
    }

    [Fact]
    public void A_press_that_is_taken_away_does_nothing()
    {
        GameManager.LevelProgress = LevelProgress.Initializing;
        var settings = game.Shown().OfType<Game_SettingButton>().Single();
        foreach (var place in new[] { Board.GetGridPositionWorldPosition(new(3, 3)), settings.WorldPosition })
        {
            game.Stage.Input.Send(new InputEvent(InputKind.Down, place));
            game.Stage.Input.Send(new InputEvent(InputKind.Cancel));
            game.Step(10);
            Assert.False(game.Stage.Input.Pointer.IsDown || PopupManager.IsOpen);
            Assert.Equal("", Asked());
        }
    }

    [Theory]
    [InlineData("33", 0.1f, "click (3, 3)")]
    [InlineData("33 34", 0.1f, "swap (3, 3) (3, 4)")]
    [InlineData("43 33", 0.1f, "swap (4, 3) (3, 3)")]
    [InlineData("33 34", 0.5f, "")]
    [InlineData("33 44", 0.1f, "")]
    public void What_is_touched_while_it_lands_obeys_a_moment_later(string way, float landing, string expected)
    {
        var piece = Board.slotGrid[3, 3].nextPiece!;
        piece.StartMove(piece.Slot!);
        piece.StopMove();
        Pass(way);
        Assert.Equal("", Asked());
        game.Seconds(landing);
        piece.StopBouncing();
        game.Step();
        Assert.Equal(expected, Asked());
    }

    [Fact]
    public void A_chosen_prop_turns_every_press_into_a_click()
    {
        GameManager.CurrentProp = UsingProp.Hammer;
        Pass("33 34");
        Assert.Equal("", Asked());
        Pass("33");
        Assert.Equal("click (3, 3)", Asked());
        Pass("37");
        Assert.Equal(UsingProp.None, GameManager.CurrentProp);
    }

    [Fact]
    public void Hands_come_back_when_the_last_one_lets_them()
    {
        var level = GameManager.instance;
        level.MutePlayerInputOnGameBoard();
        level.MutePlayerInputOnGameBoard();
        level.ReceivePlayerInputOnGameBoard();
        Pass("33");
        Assert.Equal("", Asked());
        level.ReceivePlayerInputOnGameBoard();
        level.ReceivePlayerInputOnGameBoard();
        Pass("33");
        Assert.Equal("click (3, 3)", Asked());
    }

    [Fact]
    public void Only_the_first_swap_of_a_try_reports_its_start()
    {
        for (int i = 0; i < 3; i++)
            player.Move();
        Assert.Single(Analytics.Log.Events, report => report.Name == "level_start");
    }

    /// <summary>Presses on the first cell, passes the others, and lets go. The board only listens meanwhile.</summary>
    private void Pass(string way)
    {
        GameManager.LevelProgress = LevelProgress.Initializing;
        var places = way.Split(' ').Select(cell => Board.GetGridPositionWorldPosition(new(cell[0] - '0', cell[1] - '0'))).ToArray();
        game.Stage.Input.Send(new InputEvent(InputKind.Down, places[0]));
        foreach (var place in places[1..])
            game.Stage.Input.Send(new InputEvent(InputKind.Move, place));
        game.Stage.Input.Send(new InputEvent(InputKind.Up, places[^1]));
        game.Step();
    }

    private static string Asked()
    {
        string[] asked =
        [
            .. Board.QueuedClickPositions.Select(cell => $"click {cell}"),
            .. Board.QueuedSwapPositions.Select(swap => $"swap {swap.From} {swap.To}"),
            .. Board.QueuedDragBlockedPositions.Select(drag => $"blocked {drag.From} {drag.To}"),
        ];
        Board.QueuedClickPositions.Clear();
        Board.QueuedSwapPositions.Clear();
        return string.Join(", ", asked);
    }
}
