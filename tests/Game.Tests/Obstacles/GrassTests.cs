/*
 * Covers grass, which lies in the bottom layer of a slot, and the bush that spreads it. Tests
 * damage slots directly or play a match, then compare the height of the grass, kept in ClearNum,
 * and the count left in the goal for id 102. The two can differ for a while, because grass with
 * growth still pending may stand at 0 without being collected. Several tests therefore check once
 * right after the blow and again after letting time pass.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Obstacles.Tests;

public class GrassTests
{
    private static Legend Legend => new() { ['g'] = new(nameof(Grass)), ['L'] = new(nameof(Lawn)) };

    /// <summary>
    /// A new damage is made on each call, so two blasts in one test are not taken for the same one.
    /// </summary>
    private static GridDamage Blast() => GridDamage.NewDamage(true, true, GridDamageType.Powerup);

    /// <summary>
    /// Draws the bottom layer row by row, with the ClearNum of each grass as a digit and a dot
    /// where there is none. Heights must stay below 10 for the columns to line up.
    /// </summary>
    private static string Heights(BoardFixture board) =>
        string.Join(
            '\n',
            Enumerable
                .Range(0, board.Board.BoardHeight)
                .Select(y =>
                    string.Concat(
                        Enumerable
                            .Range(0, board.Board.BoardWidth)
                            .Select(x => board[x, y].bottomPiece is { } grass ? $"{grass.ClearNum}" : ".")
                    )
                )
        );

    [Fact]
    public void A_bush_takes_each_splash_and_each_blast_once() => ObstacleAssert.HitsLeft(new(nameof(Lawn)) { Hits = 3 }, "Ss+sP+p", 1);

    [Fact]
    public void A_bush_shields_the_grass_below_from_the_blast_that_clears_it() => ObstacleAssert.ShieldsGrass(Constants.PieceLawnId);

    [Fact]
    public void Matches_cut_the_grass_below_them_and_not_that_beside_them()
    {
        var board = new BoardFixture(
            "RRBR\nYGRY\nGYBG",
            bottom: "gggg\ngggg\n....",
            goals:
            [
                [102, 8],
            ],
            legend: Legend
        );
        // The swap brings a red up into row 0 and matches all four cells there. Their grass goes
        // from 2 to 1, while the row below, which only touches the match, stays at 2.
        board.Swap(2, 0, GridPosition.Down);
        Assert.Equal("1111\n2222\n....", Heights(board));
    }

    [Fact]
    public void A_bush_spreads_over_the_cells_that_there_are_and_its_grass_becomes_a_goal()
    {
        var board = new BoardFixture(
            "LLBGR\nLLRYB\nG##BG\nYBGRY",
            bottom: "..g..\n..g..\n.....\n.....",
            goals:
            [
                [102, 2],
                [109, 1],
            ],
            legend: Legend
        );
        // Both pieces are fetched before anything is hit, since the bush is about to vanish and
        // the old grass has to be recognised at the end.
        var (bush, old) = (board[0, 0].nextPiece!, board[2, 0].bottomPiece!);
        board.Board.DamageSlot(Blast(), new(2, 0));
        // With one hit left, the next blast clears the bush and starts the spreading.
        BoardFixture.SetHits(bush, 1);
        board.Board.DamageSlot(Blast(), new(0, 0));
        board.Step(2);
        // The grass reaches one cell beyond the bush, over columns 0 to 2 and rows 0 to 2. Of
        // those 9 cells 2 are holes and 2 already have grass, so 5 new ones join the goal of 2 at
        // once, before the growth has finished.
        Assert.Equal(2 + 5, GameManager.LevelTarget.TargetDic[102]);
        Assert.Equal(0, GameManager.LevelTarget.TargetDic[109]);
        board.Settle();
        board.Seconds(1);
        // What had been cut has grown back, and nothing grows over holes.
        Assert.Equal("222..\n222..\n2....\n.....", Heights(board));
        // The cut grass is raised again in place, so its slot must still hold the same object and
        // not a replacement.
        Assert.Same(old, board[2, 0].bottomPiece);
    }

    [Fact]
    public void Grass_that_is_about_to_grow_back_can_not_be_collected()
    {
        var board = new BoardFixture(
            "RYB\nYBR",
            bottom: "g..\n...",
            goals:
            [
                [102, 1],
            ],
            legend: Legend
        );
        var grass = (Grass)board[0, 0].bottomPiece!;
        BoardFixture.SetHits(grass, 1);
        // Growth is now pending on grass that has one layer left. The blast below takes that
        // layer, but the grass stays in its cell at 0 and the goal stays at 1 until the growth
        // arrives.
        grass.AddSpawnEffect(2, new(1, 0), 3);
        board.Board.DamageSlot(Blast(), new(0, 0));
        Assert.Equal((0, 1), (grass.ClearNum, GameManager.LevelTarget.TargetDic[102]));
        board.Seconds(1);
        Assert.Equal((1, 1), (grass.ClearNum, GameManager.LevelTarget.TargetDic[102]));
        board.Board.DamageSlot(Blast(), new(0, 0));
        // Nothing is pending any more, so this second cut to 0 does collect the grass and empties
        // the bottom slot.
        Assert.Equal(0, GameManager.LevelTarget.TargetDic[102]);
        Assert.Null(board[0, 0].bottomPiece);
    }

    [Fact]
    public void Fly_bombs_leave_grass_that_a_bush_would_only_bring_back()
    {
        var board = new BoardFixture(
            "LLBGR\nLLRYB\nGYRBG",
            bottom: "..g.g\n.....\n.....",
            goals:
            [
                [102, 2],
            ],
            legend: Legend
        );
        // The bush covers columns 0 and 1, so its spread would reach column 2 but not column 4.
        // The near grass therefore scores 790 against 800. FlyBombScore2 gives it the full 800 and
        // expresses the difference through the low priority instead.
        var (beside, far) = (board[2, 0].bottomPiece!, board[4, 0].bottomPiece!);
        Assert.Equal((790, 800), (beside.FlyBombScore(true, default), far.FlyBombScore(true, default)));
        Assert.Equal(800, beside.FlyBombScore2(default, out var priority));
        Assert.Equal(SlotFlyBombPriority.Low, priority);
        far.FlyBombScore2(default, out priority);
        Assert.Equal(SlotFlyBombPriority.Normal, priority);
    }
}
