/*
 * Checks the timing, counting and aiming rules of a log four cells long that a saw cuts from its
 * far end. Open builds a board holding nothing but the log; hits are queued at once and the clock
 * then carries out the cuts, so what Rows shows lags behind the hits. Three hits clear the log,
 * the third freeing the last two cells.
 */
using Gemvault.Board;
using Gemvault.Level;
using static Gemvault.Obstacles.Tests.ObstacleAssert;

namespace Gemvault.Obstacles.Tests;

public class TimbersawTests
{
    private const int SawId = 124;

    [Theory]
    [InlineData("ssss", false, 0.4f, "sss.")]
    [InlineData("ssss", true, 0.4f, ".sss")]
    [InlineData("s\ns\ns\ns", false, 0.35f, "s\ns\ns\n.")]
    [InlineData("s\ns\ns\ns", true, 0.35f, ".\ns\ns\ns")]
    public void One_blast_over_the_whole_log_frees_its_far_cell(string rows, bool pointsBack, float seconds, string after)
    {
        var board = Open(rows, pointsBack);
        // The area covers all four cells of the log but must count as one hit, so a single cell
        // comes free.
        board.Board.DamageArea(new(0, 0, 4, 4), default);
        // Looks just before and just after the cut ends: for 0.4 seconds, at 0.37 and at 0.42.
        board.Seconds(seconds - 0.03f);
        Assert.Equal(rows, board.Rows);
        board.Seconds(0.05f);
        Assert.Equal(after, board.Rows);
        board.Settle();
        Assert.Equal((after, 10), (board.Rows, GameManager.CurrentScore));
    }

    [Fact]
    public void Hits_queue_up_and_the_saw_counts_when_all_is_cut()
    {
        var board = Open("ssss");
        for (int hits = 0; hits < 4; hits++)
            board.Board.AnnihilateSlot(NewDamage('P'), new(1, 0));
        board.Seconds(1.35f);
        // Two cells are free after 1.35 seconds, yet the goal still stands at 2, because the saw
        // counts when the whole log is gone.
        Assert.Equal(("ss..", 2), (board.Rows, GameManager.LevelTarget.TargetDic[SawId]));
        Assert.False(board.Board.GameBoardInactivity);
        board.Seconds(0.1f);
        Assert.Equal(("....", 1), (board.Rows, GameManager.LevelTarget.TargetDic[SawId]));
        Assert.Equal(
            ["b_WOOD_break2", "b_WOOD_break2", "b_WOOD_break2", "b_WOOD_break1"],
            board.Driver.Speaker.Played.Where(sound => sound.StartsWith("b_WOOD"))
        );
    }

    [Fact]
    public void A_long_step_frees_every_cell_that_the_log_has_passed()
    {
        var board = Open("ssss");
        for (int hits = 0; hits < 3; hits++)
            board.Board.DamageSlot(NewDamage('P'), default);
        // At 120 times the speed one step spans several cuts, so cells must be freed by the
        // distance passed and not one per step.
        board.Stage.Clock.Scale = 120;
        board.Step(2);
        Assert.Equal(("....", 1), (board.Rows, GameManager.LevelTarget.TargetDic[SawId]));
    }

    [Fact]
    public void Fly_bombs_avoid_log_that_is_about_to_go()
    {
        var board = Open("ssss");
        var saw = board[0, 0].nextPiece!;
        int[] Scores(Func<bool, GridPosition, int> score) => [.. saw.Cells.Select(cell => score(true, cell))];
        Assert.Equal([797, 1, 1, 1], Scores(saw.FlyBombScore_H));
        Assert.Equal([800, 800, 800, 800], Scores(saw.FlyBombScore_V));
        board.Board.DamageSlot(NewDamage('P'), default);
        saw.OnSelectedByFlyBomb(null);
        // The hit has claimed the last cell and the bomb on its way the third, so both score
        // -10001 before anything is cut. One more bomb claims the rest.
        Assert.Equal([900, 900, -10001, -10001], Scores(saw.FlyBombScore));
        saw.OnSelectedByFlyBomb(null);
        Assert.Equal([-10001, -10001, -10001, -10001], Scores(saw.FlyBombScore));
        Assert.Equal([-10001, -10001, -10001, -10001], Scores((_, cell) => saw.FlyBombScore2(cell, out SlotFlyBombPriority _)));
    }

    /// <summary>
    /// Text with a line break gives a log one wide and four high, otherwise four wide and one high.
    /// The goal of 2 leaves 1 after the single saw, so it is not reached.
    /// </summary>
    private static BoardFixture Open(string rows, bool pointsBack = false) =>
        new(
            rows,
            goals:
            [
                [SawId, 2],
            ],
            legend: new()
            {
                ['s'] = new(SawId) { Size = rows.Contains('\n') ? (1, 4) : (4, 1), PointsBack = pointsBack },
            }
        );
}
