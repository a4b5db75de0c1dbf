/*
 * Checks curtains and drills, the obstacles that swallow pieces of a colour until they are full
 * and then open or take off. Open builds the board from text with a shared legend, and Feed hands
 * over red pieces without a match, so most tests can fill a collector at an exact moment. The
 * tests then step through time and look at the locks of the cells, the pieces left and the sounds,
 * because a collector holds its cells for a while after it is full.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using static Gemvault.Obstacles.Tests.ObstacleAssert;

namespace Gemvault.Obstacles.Tests;

/// <summary>
/// Curtain and drill, each filled by three red pieces.
/// </summary>
public class CollectorTests
{
    private const int Red = Constants.PieceRedId;

    /// <summary>
    /// Assigned by Open, which each test has to call first.
    /// </summary>
    private BoardFixture board = null!;

    [Fact]
    public void A_curtain_takes_the_whole_match_and_opens_after_the_last_piece()
    {
        Open("RRYRR\nBGRBG\nGYBGY", upper: ".....\nkk...\nkk...");
        var curtain = (Curtain)board[0, 1].upperPiece!;
        // Hits a cell under the closed curtain; the check of the third row at the end shows that
        // the pieces beneath were spared.
        board.Board.DamageSlot(NewDamage('P'), new(1, 2));
        // Brings five reds together in the top row, two more than the curtain wants.
        board.Board.QueueSwap(new(2, 1), new(2, 0));
        board.Driver.Until(() => board.Driver.Speaker.Played.Contains("b_curtain_chain"));
        Assert.Empty(board.Board.Children.OfType<PieceToPieceAction>());
        Assert.Empty(board.Board.CollectList);
        // The goal still stands at 100: all five pieces went to the curtain, including the two
        // beyond its need.
        Assert.Equal(100, GameManager.LevelTarget.TargetDic[Red]);
        // Brackets the opening: 0.55 seconds after the sound the cells are still locked, and at
        // 0.62 the curtain is gone and they are free.
        board.Seconds(0.55f);
        Assert.True(board[1, 2] is { HasEnterLock: true, HasLeaveLock: true } && board[1, 2].upperPiece == curtain);
        board.Seconds(0.07f);
        Assert.All(board.Board.slotGrid, slot => Assert.True(slot is { upperPiece: null, HasLeaveLock: false }));
        Assert.StartsWith("GY", board.Rows.Split('\n')[2]);
        Assert.Empty(board.Driver.Speaker.Loops);
    }

    [Fact]
    public void A_level_that_is_left_while_a_curtain_rises_falls_silent()
    {
        Open("YB\nGY", upper: "kk\nkk");
        Feed(3);
        // The scene may only change while the looping sound is running, or the test would prove
        // nothing.
        board.Driver.Until(() => board.Driver.Speaker.Loops.Any());
        board.Stage.Scenes.Register("Elsewhere", () => new Scene());
        board.Stage.Scenes.Load("Elsewhere");
        board.Step(3);
        Assert.Empty(board.Driver.Speaker.Loops);
    }

    [Fact]
    public void Collectors_of_one_colour_are_served_in_their_order()
    {
        Open("YBGY\nGYBG", upper: "kkkk\nkkkk");
        // The first curtain takes three pieces and opens, and the fourth goes to the second one,
        // which then wants 3 - 1 = 2.
        Feed(4);
        board.Settle();
        Assert.Null(board[0, 0].upperPiece);
        Assert.Equal(2, ((Curtain)board[2, 0].upperPiece!).displayClearNum);
    }

    [Fact]
    public void A_drill_that_fills_up_during_the_payout_takes_off_once()
    {
        Open("rrRYR");
        // Puts the level into the payout by hand, before the drill is filled.
        GameManager.LevelProgress = LevelProgress.Rewarding;
        Feed(3);
        board.Settle();
        Assert.Single(board.Driver.Speaker.Played, "b_drill_break1");
        Assert.All(board.Board.slotGrid, slot => Assert.Equal(0, slot.EnterLock));
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void Damage_passes_through_a_drill()
    {
        Open("rr", bottom: "gg");
        board.Board.DamageSlot(NewDamage('P'), new(1, 0));
        board.Board.AnnihilateSlot(NewDamage('P'), new(0, 0));
        // Neither the hit nor the annihilation counts for the drill: it keeps its place and still
        // wants three reds.
        Assert.Equal(("rr", 3), (board.Rows, board[0, 0].nextPiece!.ClearNum));
        Assert.Equal(1, board[1, 0].bottomPiece!.ClearNum);
    }

    /// <param name="lockedAtTheEnd">For each cell, 1 if it is still closed just before the drill completes.</param>
    [Theory]
    [InlineData("rrc#c", "", "01101")]
    [InlineData("c#cll", "", "10110")]
    [InlineData("d\nd\nc\nc", "", "0000")]
    [InlineData("c\nc\nu\nu", "", "1111")]
    [InlineData("c\nc\nu\nu", "YB", "0000")]
    public void A_drill_destroys_its_line_and_holds_it_for_two_seconds(string rows, string spawns, string lockedAtTheEnd)
    {
        Open(rows, spawns);
        var drill = (Drill)board.Board.CollectList[0];
        Feed(3);
        // The crates have 4 hits each, yet one pass of the drill removes them. The two seconds are
        // measured from the moment the last one is gone.
        board.Driver.Until(() => !board.Rows.Contains('c'));
        board.Seconds(2);
        // One digit per cell, in the order of the grid. In "rrc#c" the hole in the line is never
        // locked, and the first cell of the drill is already open.
        Assert.Equal(lockedAtTheEnd, string.Concat(board.Board.slotGrid.Select(slot => slot.EnterLock)));
        Assert.Equal(Drill.DrillState.flying, drill.drillState);
        // A quarter of a second later the drill is gone and must have released all its locks.
        board.Seconds(0.25f);
        Assert.True(drill.IsDestroyed);
        Assert.All(board.Board.slotGrid, slot => Assert.Equal(0, slot.EnterLock));
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void A_drill_whose_tip_is_behind_and_beside_its_line_only_goes_forward()
    {
        Open("cccc\ncrrc");
        var drill = (Drill)board.Board.CollectList[0];
        Feed(3);
        board.Driver.Until(() => drill.drillState == Drill.DrillState.flying);
        // Moves the flying drill three cells to the left and one up, so that it passes over crates
        // it must not touch. Only the crate in front of it, at the right end of its row, may go.
        drill.Position += new Vector2(-3, 1) * GameBoardManager.CellSide;
        board.Settle();
        Assert.Equal("cccc\nc...", board.Rows);
    }

    /// <summary>
    /// Offers red pieces straight to the waiting collectors, as if a match had released them. Three
    /// fill one collector.
    /// </summary>
    private void Feed(int pieces)
    {
        for (int i = 0; i < pieces; i++)
            board.Board.CollectPiece(Red, default, 0);
    }

    /// <summary>
    /// The goal of 100 reds is far more than the tests feed, so the level is not won in between.
    /// </summary>
    private void Open(string rows, string spawns = "", string? upper = null, string? bottom = null) =>
        board = new BoardFixture(
            rows,
            spawns,
            bottom,
            upper,
            goals:
            [
                [Red, 100],
            ],
            legend: new()
            {
                ['k'] = Wanting3Red(nameof(Curtain), 2, 2),
                ['r'] = Wanting3Red(nameof(Drill), 2, 1),
                ['l'] = Wanting3Red(nameof(Drill), 2, 1, pointsBack: true),
                ['d'] = Wanting3Red(nameof(Drill), 1, 2),
                ['u'] = Wanting3Red(nameof(Drill), 1, 2, pointsBack: true),
                ['c'] = new(nameof(Crate)) { Hits = 4 },
                ['g'] = new(nameof(Grass)),
            }
        );

    /// <summary>
    /// The three hits are the red pieces still wanted. A drill points right or down according to
    /// its size, and pointsBack turns it to the left or up.
    /// </summary>
    private static LegendEntry Wanting3Red(string kind, int width, int height, bool pointsBack = false) =>
        new(kind)
        {
            Hits = 3,
            Colors = [PieceColors.Red],
            Size = (width, height),
            PointsBack = pointsBack,
        };
}
