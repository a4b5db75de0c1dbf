/*
 * Exercises pieces that drop to the bottom to be collected, and the nest that releases birds. Most
 * tests build a board from letters through the shared Legend, act by a click, a swap or a direct
 * damage, let the board run, and compare its rows with the expected picture. Goals count down in
 * the static GameManager.LevelTarget, so a collected piece shows there as a lower number. The test
 * of resting birds instead steps the board by hand and measures time and memory.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using static Gemvault.Obstacles.Tests.ObstacleAssert;

namespace Gemvault.Obstacles.Tests;

/// <summary>Nests, birds and helicopters.</summary>
public class DropItemTests
{
    private const int HelicopterId = 113;

    /// <summary>
    /// Each read builds a new Legend, so no test shares its entries with another board.
    /// </summary>
    private static Legend Legend =>
        new()
        {
            ['h'] = new(nameof(Helicopter)),
            ['b'] = new(nameof(Bird)),
            ['N'] = new(nameof(BirdNest)),
            ['g'] = new(nameof(Grass)),
        };

    [Fact]
    public void Resting_birds_and_chicks_act_now_and_then_without_garbage()
    {
        var board = new BoardFixture(
            "nnbR\nnnRY\nRRYR",
            legend: new()
            {
                ['n'] = new(nameof(BirdNest)) { Hits = 3 },
                ['b'] = new(nameof(Bird)),
            }
        );
        board.Board.gameBoardHintEntity.HintOn = false;
        board.Board.DamageSlot(NewDamage('P'), default);
        Puppet[] birds = [board[2, 0].nextPiece!.Find<Puppet>()!, board[0, 0].nextPiece!.Find<BirdInNest>()!];
        // Long enough for the pictures of every act to have been loaded.
        board.Seconds(120);
        int[] idleSteps = [0, 0];
        // Measuring starts only after the warm-up, and the array of counts already exists by then.
        // The loop itself must stay free of allocations, because a single one in it would show up
        // in the difference.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int step = 0; step < 2000; step++)
        {
            board.Step();
            for (int i = 0; i < birds.Length; i++)
                idleSteps[i] += birds[i].Current!.Name == "idle" ? 1 : 0;
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Of 2000 steps, 1000 to 1990 may be idle. Each bird therefore has to rest at least half
        // of the time and still spend at least 10 steps on some other act.
        Assert.All(idleSteps, steps => Assert.InRange(steps, 1000, 1990));
    }

    [Theory]
    [InlineData("Sss", 4)]
    [InlineData("P+pS", 3)]
    [InlineData("Spp", 2)]
    public void Only_some_damage_counts_for_a_nest(string script, int left) => HitsLeft(new(nameof(BirdNest)) { Hits = 5 }, script, left);

    [Fact]
    public void A_released_nest_frees_its_cells_without_birds()
    {
        var board = new BoardFixture("NN\nNN", legend: Legend);
        // The nest is released by a direct call and not by a hit, so the test takes the board's
        // lock itself before that call.
        GameBoardManager.LockBoardActive();
        ((BirdNest)board[0, 0].nextPiece!).ReleaseMe();
        board.Settle();
        // With no spawns given, four empty cells show both that the nest is gone and that no bird
        // has taken its place.
        Assert.Equal("..\n..", board.Rows);
    }

    [Fact]
    public void The_last_hit_on_a_nest_sends_three_birds()
    {
        var board = new BoardFixture(
            "?????\nNN???\nNN???\n?????\n?????\n?????",
            "RYBGP",
            goals:
            [
                [Constants.PieceBirdId, 9],
            ],
            legend: Legend
        );
        // Capital letters give each blast a major id of its own, so none of the three is taken for
        // a repeat of the one before.
        foreach (char letter in "PPP")
            board.Board.DamageSlot(NewDamage(letter), new(0, 1));
        board.Settle();
        // A bird may already have been collected when the board settles, so birds on the board and
        // birds taken off the goal are added up. Two on the board and a goal down from 9 to 8 give
        // 2 + 9 - 8 = 3.
        Assert.Equal(3, board.Rows.Count(letter => letter == 'b') + 9 - GameManager.LevelTarget.TargetDic[Constants.PieceBirdId]);
        // The cells that the birds flew to must be released as well, with no target mark or move
        // constraint left behind.
        Assert.DoesNotContain(board.Board.slotGrid, slot => slot.birdTarget || slot.HasMoveConstrain);
        Assert.Contains("b_birdhouse_break3", board.Driver.Speaker.Played);
    }

    [Theory]
    [InlineData('b', Constants.PieceBirdId)]
    [InlineData('h', HelicopterId)]
    public void A_blast_passes_through_and_the_bottom_cell_collects(char letter, int goal)
    {
        var board = new BoardFixture(
            $"{letter}\nR\n|",
            bottom: "g\n.\n.",
            goals:
            [
                [goal, 2],
            ],
            legend: Legend
        );
        // The rocket's blast cuts the grass in the top cell from 2 to 1 although a piece stands
        // there. That piece survives, drops through the cleared column and is collected in the
        // bottom cell.
        board.Click(0, 2);
        Assert.Equal(1, board[0, 0].bottomPiece!.ClearNum);
        Assert.Equal(1, GameManager.LevelTarget.TargetDic[goal]);
        Assert.Equal(".\n.\n.", board.Rows);
        Assert.Null(board.Board.PreMoveCheck);
    }

    /// <summary>The move fires the rocket in the last column, or is a refused swap.</summary>
    [Theory]
    [InlineData("Y# R# h# B|", true, "Y# h# R# B.")]
    [InlineData("R# h# h# B|", true, "h# R# h# B.")]
    [InlineData("R# ## h# B|", true, "R# ## h# B.")]
    [InlineData("R# h# Y# B-", true, ".# R# h# Y.")]
    [InlineData("Y# R# h# BG", false, "Y# R# h# BG")]
    public void A_helicopter_climbs_after_a_move_unless_it_falls(string before, bool isMove, string after)
    {
        // Spaces stand for row breaks, so each case is a board of two columns and four rows, with
        // holes marked #. In the first case h changes places with the R above it. A hole above it
        // keeps it where it is, and when the rocket in B- clears the cell below its column, it
        // falls and does not climb.
        var board = new BoardFixture(before.Replace(' ', '\n'), legend: Legend);
        if (isMove)
            board.Click(1, 3);
        else
            board.Swap(0, 3, GridPosition.Right);
        Assert.Equal(after, board.Rows.Replace('\n', ' '));
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void A_helicopter_leaves_a_powerup_alone_that_a_rainbow_is_about_to_fire()
    {
        var board = new BoardFixture("Y#\nR#\nh#\nB|", legend: Legend);
        // The fly bomb takes the place of the R right above the helicopter, where a climb would
        // otherwise swap the two. Spawn type and ClearNum together put it in the state of a piece
        // that a rainbow has made and not yet fired.
        board.Board.ReplacePiece(new(0, 1), Constants.PieceFlyBombId, SpawnTypeEnum.RainbowSpawn).ClearNum = 1;
        board.Board.QueueClick(new(1, 3));
        board.Seconds(3);
        Assert.Equal("Y#\no#\nh#\nB.", board.Rows);
    }
}
