/*
 * Plays butter, cups on trays and ice walls on tiny boards drawn as text, and checks pictures,
 * sounds, goal counts and fly-bomb scores. Open has to come first in each test, because it fills
 * the board field that Hit, Sounds and Score read. Hit queues damage on one cell, Step or Settle
 * lets time pass, and Collected reads the goals from the static GameManager.
 */
using Gemvault.Board;
using Gemvault.Level;
using static Gemvault.Obstacles.Tests.ObstacleAssert;

namespace Gemvault.Obstacles.Tests;

public class TileTests
{
    private const int ButterId = 104;
    private const int CupId = 127;
    private const int IceId = 130;

    private BoardFixture board = null!;

    [Fact]
    public void Butter_shields_its_cell_and_its_neighbours_close_their_edges()
    {
        // Three butter tiles form a corner, and the one at (1, 1), written t, takes two hits. The
        // first hit costs it a layer without counting; the second removes it and leaves the gem
        // below in place.
        Open("RYB\nGPR\nYBG", upper: "bb.\nbt.\n...");
        Assert.Equal(["butter_9"], Pictures(board[0, 0].upperPiece));
        Hit(1, 1);
        Assert.Equal((1, 0), (board[1, 1].upperPiece!.ClearNum, Collected(ButterId)));
        Assert.Empty(Sounds("b_BUTTER"));
        Hit(1, 1);
        board.Settle();
        Assert.Equal(("RYB\nGPR\nYBG", 1), (board.Rows, Collected(ButterId)));
        Assert.Equal(["b_BUTTER_break"], Sounds("b_BUTTER"));
        // With the diagonal tile gone, (0, 0) keeps its right and lower neighbours and so gains an
        // inner corner at the right bottom.
        Assert.Equal(["butter_9", "butter_inner_rb"], Pictures(board[0, 0].upperPiece));
        Assert.Equal(["butter_7"], Pictures(board[1, 0].upperPiece));
    }

    [Fact]
    public void One_tile_can_be_redrawn_alone()
    {
        Open("RYB", upper: "bb.");
        var butter = (Butter)board[0, 0].upperPiece!;
        string[] joined = [.. Pictures(butter)];
        // The callback answers that no neighbour is joined, so the tile must look different from
        // its joined picture.
        butter.SelfAndDescendants().OfType<TileView>().Single().Show(butter.GridPosition, (_, _) => false);
        Assert.NotEqual(joined, Pictures(butter));

        // Cell (2, 0) holds no butter and must be passed over; the call for (0, 0) then brings the
        // joined picture back.
        Butter.CheckAndUpdatePos(new(2, 0));
        Butter.CheckAndUpdatePos(new(0, 0));
        Assert.Equal(joined, Pictures(butter));
    }

    [Fact]
    public void Each_cup_counts_at_once_but_the_tray_stays_until_the_last()
    {
        // The letters c and C stand for the same piece but make separate trays, which is why (2,
        // 0) gets the picture of a lone tile. In Rows both appear as c.
        Open("ccC\nc##", bottom: "g..\n...");
        Assert.Equal(["tray_9", "tray_inner_rb"], Pictures(board[0, 0].nextPiece));
        Assert.Equal(["tray_15"], Pictures(board[2, 0].nextPiece));
        Hit(0, 0);
        // A second hit on a cup that is already taken must not count: three hits so far give 2
        // cups.
        Hit(0, 0);
        Hit(1, 0, 's');
        Assert.Equal(("ccc\nc##", 2), (board.Rows, Collected(CupId)));
        Hit(0, 1);
        Assert.Equal(("..c\n.##", 3), (board.Rows, Collected(CupId)));
        Assert.Equal(2, board[0, 0].bottomPiece!.ClearNum);
        Assert.Contains("b_CUP_break1", Sounds("b_CUP"));
    }

    [Theory]
    [InlineData(1, 800, SlotFlyBombPriority.Normal)]
    [InlineData(2, 1067, SlotFlyBombPriority.Normal)]
    [InlineData(3, 800, SlotFlyBombPriority.High)]
    public void Fly_bombs_prefer_a_tray_that_is_nearly_cleared(int taken, int score, SlotFlyBombPriority priority)
    {
        Open("cccc");
        board[0, 0].nextPiece!.OnSelectedByFlyBomb(null);
        // The bomb's choice of cell 0 already counts as one cup taken, so the loop starts at 1.
        // With taken = 3 it hits cells 1 and 2, which leaves cell 3 as the last cup and raises its
        // priority to High.
        for (int x = 1; x < taken; x++)
            Hit(x, 0);
        Assert.Equal((score, priority), Score(3));
        Assert.Equal(SlotFlyBombPriority.Unselectable, Score(0).Priority);
    }

    [Theory]
    [InlineData("122", 0, new[] { 2, 6, 10 })]
    [InlineData("212", 1, new[] { 2, 6, 6 })]
    [InlineData("122\n2##\n2##", 0, new[] { 2, 6, 6, 10, 10 })]
    [InlineData("1", 0, new[] { 2 })]
    public void Ice_shatters_in_waves_four_steps_apart(string rows, int x, int[] collectedInStep)
    {
        Open(rows);
        Hit(x, 0);
        List<int> steps = [];
        for (int step = 1; step < 20; step++)
        {
            board.Step();
            // Adds the step once for each block collected since the last look, so a wave of two is
            // listed twice. "212" hit in the middle gives 2, 6, 6: the centre breaks at step 2 and
            // both neighbours follow at step 6, although neither was hit.
            steps.AddRange(Enumerable.Repeat(step, Collected(IceId) - steps.Count));
        }
        Assert.Equal(collectedInStep, steps);
        // One sound per wave, not per block, and the last wave has its own: steps 2, 6, 6, 10, 10
        // are three waves and give two plain sounds and one last.
        Assert.Equal([.. Enumerable.Repeat("b_ice_break1", steps.Distinct().Count() - 1), "b_ice_break1_last"], Sounds("b_ice"));
        board.Settle();
        Assert.All(board.Board.slotGrid, slot => Assert.Null(slot.nextPiece));
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void Two_blocks_broken_together_count_once_each()
    {
        Open("112");
        Hit(0, 0);
        Hit(1, 0);
        board.Step(2);
        Assert.Equal(2, Collected(IceId));
        // The wave from its broken neighbour would reach the third block at step 6. Breaking it
        // directly at step 2 must still leave the count at 3.
        board.Board.AnnihilateSlot(NewDamage('P'), new(2, 0));
        board.Settle();
        Assert.Equal((3, 20), (Collected(IceId), GameManager.CurrentScore));
    }

    [Fact]
    public void The_greedy_player_can_judge_ice_that_shatters()
    {
        Open("1-");
        Hit(0, 0);
        board.Step(3);
        // The block has counted at step 2, but its piece is still in the slot at step 3, so the
        // judge meets a block that is half gone.
        Assert.IsType<IceWall>(board[0, 0].nextPiece);
        Assert.Equal(new LevelMove(new(1, 0), new(1, 0)), MoveJudge.Best(new RandomSource(1)));
    }

    [Fact]
    public void Fly_bombs_aim_at_the_weakest_block_that_is_known()
    {
        Open("212");
        Assert.Equal((800, SlotFlyBombPriority.Normal), Score(2));
        Assert.Equal((800, SlotFlyBombPriority.High), Score(1));
        Hit(0, 0);
        // Cell 2 was not hit itself; its score falls because scores depend on the state of the
        // other blocks in the group.
        Assert.Equal((-200, SlotFlyBombPriority.Low), Score(2));
    }

    [Fact]
    public void Cracks_lie_only_on_straight_edges_of_two_blocks_or_more()
    {
        Open("22#2\n##2#");
        // The pair at the left has two straight edges of two blocks, above and below. The block at
        // (3, 0) touches (2, 1) just at a corner, so its edges are one block long and get no
        // crack.
        Assert.Equal(2, ((IceWall)board[0, 0].nextPiece!).crackList.Count);
        Assert.Empty(((IceWall)board[3, 0].nextPiece!).crackList);
    }

    [Fact]
    public void Editing_links_regroups_the_tiles()
    {
        Open("cC\nCc");
        var cup = board[1, 1].nextPiece!;
        // The four cups start as four trays. The toggles join (1, 1) to its left and upper
        // neighbours, and ReCalcCore regroups them; (0, 0) stays outside, hence the inner corner
        // at the left top.
        cup.ToggleLink(0, 1, 0);
        cup.ToggleLink(1, 0, 1);
        Cup_127.ReCalcCore();
        Assert.Equal([0, 1, 0, 1, 0, 1, 0], board[0, 1].nextPiece!.GetLinkInfo()!);
        Assert.Equal([0, 0, 0, 0, 0, 0, 0], board[0, 0].nextPiece!.GetLinkInfo()!);
        Assert.Equal(["tray_6", "tray_inner_lt"], Pictures(cup));
        // Removing the cup must also cut its links, so that it stands alone when it is put back
        // into the same slot.
        cup.OnEditorDestroy();
        cup.SetSlot(board[1, 1]);
        Assert.Equal(["tray_15"], Pictures(cup));
    }

    private void Open(string rows, string? upper = null, string? bottom = null) =>
        board = new BoardFixture(
            rows,
            upper: upper,
            bottom: bottom,
            goals: [.. new[] { ButterId, CupId, IceId }.Select(id => new[] { id, 100 })],
            legend: new()
            {
                ['b'] = new(ButterId),
                ['t'] = new(ButterId) { Hits = 2 },
                ['c'] = new(CupId),
                ['C'] = new(CupId),
                ['1'] = new(IceId) { Hits = 1, Group = 'i' },
                ['2'] = new(IceId) { Hits = 2, Group = 'i' },
                ['g'] = new(nameof(Grass)),
            }
        );

    private void Hit(int x, int y, char damage = 'P') => board.Board.DamageSlot(NewDamage(damage), new(x, y));

    /// <summary>
    /// Open sets each goal to 100, so 97 left means 3 collected. The high number also keeps the
    /// goals from being reached during a test.
    /// </summary>
    private static int Collected(int goal) => 100 - GameManager.LevelTarget.TargetDic[goal];

    private string[] Sounds(string prefix) => [.. board.Driver.Speaker.Played.Where(sound => sound.StartsWith(prefix))];

    /// <summary>
    /// Tuple elements are evaluated from left to right, so priority has been set by the call before
    /// it is read.
    /// </summary>
    private (int Score, SlotFlyBombPriority Priority) Score(int x) =>
        (board[x, 0].nextPiece!.FlyBombScore2(new(x, 0), out var priority), priority);

    /// <summary>
    /// Cup pictures lie under the same "tiles/" path and are left out, so that what remains is the
    /// shape of the joined tile.
    /// </summary>
    private static string[] Pictures(Piece? tile) =>
        [
            .. tile!
                .SelfAndDescendants()
                .OfType<Sprite>()
                .Where(sprite => sprite.Picture?.StartsWith("tiles/") == true && !sprite.Picture.Contains("cup"))
                .Select(sprite => sprite.Picture!["tiles/".Length..]),
        ];
}
