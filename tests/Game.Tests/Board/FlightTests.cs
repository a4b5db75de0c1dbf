/*
 * Runs flights of icons and pieces across a board step by step and checks their path, their end
 * and what they leave behind. The tests build a BoardFixture from rows of letters, start a flight,
 * step the board and then look at positions, locks and the driver's error list. World Y grows
 * upwards, so a dip shows as a smaller Y.
 */
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Board.Tests;

public class FlightTests
{
    [Theory]
    [InlineData("obstacles/ball")]
    [InlineData("obstacles/mail")]
    public void An_icon_dips_and_then_rises_to_its_counter(string picture)
    {
        var board = new BoardFixture("RYB\nYBR");
        var icon = Collectable.At(new Vector2(100, -300), picture, 105);
        icon.StartMoveToLevelTargetDisplay();
        var display = MainGameUIManager.Instance;
        var counter = display.GetLevelTargetDisplayWorldPosition(105);
        // Wait until the display knows of the flight, otherwise the loop below would end before
        // its first step.
        board.Driver.Until(() => !display.IsAllExecutingCollectablesDestroyed);
        float lowest = icon.WorldPosition.Y;
        float start = lowest;
        float longest = 0;
        var last = icon.WorldPosition;
        while (!display.IsAllExecutingCollectablesDestroyed)
        {
            board.Step();
            // A letter jumps up first.
            if (lowest >= -300)
                start = MathF.Max(start, icon.WorldPosition.Y);
            // Lowered only after start was raised, so start stands still once the icon has sunk
            // below -300. A jump to -280 and a low of -400 give a dip of 120.
            lowest = MathF.Min(lowest, icon.WorldPosition.Y);
            longest = MathF.Max(longest, Vector2.Distance(last, icon.WorldPosition));
            last = icon.WorldPosition;
        }
        Assert.InRange(start - lowest, 90, 180);
        Assert.InRange(Vector2.Distance(counter, icon.WorldPosition), 0, 1);
        Assert.InRange(longest, 10, 40);
        board.Seconds(1);
        Assert.True(icon.IsDestroyed);
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void A_piece_that_flies_into_a_collector_is_counted_there_once()
    {
        var board = new BoardFixture("RYB\ntBR", legend: new() { ['t'] = new(nameof(Sculpture)) });
        var collector = board[0, 1].nextPiece!;
        board.Board.PieceCollectToPiece(1, board[2, 0].WorldPosition, collector, 0);
        var flight = board.Board.Children.OfType<PieceToPieceAction>().Single();
        Assert.Equal(board[2, 0].WorldPosition, flight.WorldPosition);
        float lowest = 0;
        while (!flight.IsDestroyed)
        {
            // Measured from the collector and begun at 0, so a flight that never passes below its
            // target fails the range.
            lowest = MathF.Min(lowest, flight.WorldPosition.Y - collector.WorldPosition.Y);
            board.Step();
        }
        Assert.InRange(lowest, -150, -10);
        Assert.Empty(board.Board.ActivatedActions);
    }

    [Theory]
    [InlineData(typeof(BirdNestSpawnAction), 'b')]
    [InlineData(typeof(MagicHatSpawnAction), 'P')]
    public void A_piece_that_lands_just_when_a_swap_matches_there_leaves_nothing_behind(Type kind, char letter)
    {
        HashSet<string> ends = [];
        // In one of these frames both arrive together.
        for (int steps = 30; steps < 50; steps++)
        {
            var board = new BoardFixture("RYR\nGRB\nYGY", legend: new() { ['b'] = new(nameof(Bird)) });
            var flight = (ArcFlight)Activator.CreateInstance(kind)!;
            board.Board.Children.Add(flight);
            board[0, 0].IncreaseEnterAndLeaveLock();
            flight.Initialize(new(0, 0));
            board.Board.AddAction(flight);
            board.Step(steps);
            board.Swap(1, 1, GridPosition.Up);
            Assert.Empty(board.Driver.Errors);
            Assert.Equal((0, 0), (board.Board.MoveLock, board.Board.LateMoveLock));
            // A piece that stayed active without a cell of its own would make the second count
            // larger.
            Assert.Equal(board.Rows.Count(char.IsLetter), board.Board.Children.OfType<Piece>().Count(piece => piece.IsActive));
            ends.Add($"{board.Rows} {GameManager.Moves}");
        }
        // Landing first replaces the R at (0, 0), so the swap matches nothing and all 100 moves
        // remain. Matching first clears R R R from the top row, then the piece lands in the empty
        // corner and 99 moves are left. The 20 delays must give both ends and no third.
        Assert.Equal(new HashSet<string> { $"{letter}..\nGYB\nYGY 99", $"{letter}YR\nGRB\nYGY 100" }, ends);
    }

    [Fact]
    public void Leaving_the_level_ends_every_flight_in_silence()
    {
        var board = new BoardFixture("RYBG\nBGRY\nRYBG\nBGRY");
        // No swap of these colours makes a match, so the board starts to shuffle.
        board.Driver.Until(() => board.Board.shuffling);
        board.Board.CollectCoin(Vector2.Zero);
        board.Board.AddToEmptyPositionsWithDelay(new(0, 0), 0.2f);
        board.Step(5);
        board.Stage.Scenes.Register("Elsewhere", () => new Scene());
        board.Stage.Scenes.Load("Elsewhere");
        board.Seconds(3);
        Assert.Empty(board.Driver.Errors);
        Assert.False(board.Game.IsInputMuted);
    }
}
