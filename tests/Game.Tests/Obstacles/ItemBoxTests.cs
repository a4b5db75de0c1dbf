/*
 * Tests the large boxes that hold items and give them up one by one. Entry describes each kind,
 * BoardWith puts it on a board whose only item goal is the box's own piece, and Collected reads
 * how far that goal has gone down. Most tests build the box alone and damage its cells directly.
 * The light box and bomb box also get boards with neighbours, to follow the wanted colour from
 * move to move and the final explosion.
 */
using Gemvault.Board;
using Gemvault.Level;
using static Gemvault.Board.PieceColors;
using static Gemvault.Obstacles.Tests.ObstacleAssert;

namespace Gemvault.Obstacles.Tests;

/// <summary>Refrigerator, soda cupboard, light box and bomb box.</summary>
public class ItemBoxTests
{
    /// <summary>
    /// The goal has to exceed what any box here holds, at most 8, so that it never runs out and
    /// Collected gives the true count.
    /// </summary>
    private const int Wanted = 50;

    private readonly Driver driver = new();

    /// <summary>
    /// The bomb box gets no Hits, and its eight colours make eight items. The refrigerator takes
    /// the last branch, with nothing set beyond its kind.
    /// </summary>
    private static LegendEntry Entry(string kind) =>
        kind switch
        {
            nameof(SodaCupboard) => new(kind) { Hits = 3, Colors = [Red, Red, Green] },
            nameof(LightBox) => new(kind) { Hits = 4, Colors = [Red, Blue] },
            nameof(BombBox) => new(kind) { Colors = [Red, Red, Green, Green, Green, Green, Yellow, Yellow] },
            _ => new(kind),
        };

    private BoardFixture BoardWith(string kind, string rows, string? bottom = null) =>
        new(
            rows,
            bottom: bottom,
            driver: driver,
            goals:
            [
                [Entry(kind).Kind.pieceId, Wanted],
            ],
            legend: new() { ['X'] = Entry(kind), ['g'] = new(nameof(Grass)) }
        );

    /// <summary>
    /// The light box covers 3 x 3 cells and the others 2 x 2. Only the smaller ones get grass
    /// below, so for the light box bottomPiece is null.
    /// </summary>
    private BoardFixture Alone(string kind) =>
        kind == nameof(LightBox) ? BoardWith(kind, "XXX\nXXX\nXXX") : BoardWith(kind, "XX\nXX", "gg\ngg");

    /// <summary>
    /// Single throws when there is more than one goal, so this works only on boards with exactly
    /// one, as BoardWith makes them.
    /// </summary>
    private static int Collected => Wanted - GameManager.LevelTarget.TargetDic.Values.Single();

    [Theory]
    [InlineData(nameof(SodaCupboard), "SssB", 1)]
    [InlineData(nameof(SodaCupboard), "P+p+p+p", 2)]
    [InlineData(nameof(SodaCupboard), "Pmp", 0)]
    [InlineData(nameof(LightBox), "BS+ss", 2)]
    [InlineData(nameof(LightBox), "P+pppp", 0)]
    [InlineData(nameof(BombBox), "BS+sss", 6)]
    [InlineData(nameof(BombBox), "P+pm", 6)]
    public void Only_some_damage_counts(string kind, string script, int left) => HitsLeft(Entry(kind), script, left);

    [Theory]
    [InlineData(nameof(SodaCupboard))]
    [InlineData(nameof(LightBox))]
    [InlineData(nameof(BombBox))]
    public void A_splash_of_another_colour_does_not_use_up_its_id(string kind)
    {
        var board = Alone(kind);
        var blue = NewDamage('B');
        board.Board.DamageSlot(blue, new(0, 0));
        Assert.Equal(0, Collected);
        // This splash keeps the id of the blue one, which the box has already met. It must still
        // collect, so an unwanted colour may not mark the id as used.
        board.Board.DamageSlot(blue.SplashOf(Red), new(0, 0));
        Assert.Equal(1, Collected);
    }

    [Theory]
    [InlineData("PP", 0, 1)]
    [InlineData("PP", 3, 4)]
    [InlineData("Ss", 1, 0)]
    [InlineData("SS", 1, 2)]
    public void The_damage_that_opens_a_refrigerator_takes_no_popsicle(string damages, int repeats, int taken)
    {
        var board = Alone(nameof(Refrigerator));
        // Each letter makes one damage that strikes repeats + 1 cells, in the order (0, 0), (1,
        // 0), (0, 1), (1, 1), so repeats can't exceed 3. With PP and 3, the first P only opens the
        // door, whichever cells it strikes, and the second takes 4.
        foreach (var damage in damages.Select(NewDamage))
            for (int i = 0; i <= repeats; i++)
                board.Board.DamageSlot(damage, new(i % 2, i / 2));
        Assert.Equal(taken, Collected);
    }

    [Fact]
    public void A_closed_door_counts_as_a_hit_for_fly_bombs()
    {
        var fridge = new BoardFixture("XX\nXX", legend: new() { ['X'] = new(nameof(Refrigerator)) { Hits = 1 } })[0, 0].nextPiece!;
        // One hit opens the door and the next can take an item. Two fly bombs may therefore pick
        // this box, at 800 and then 900, before it stops being selectable.
        foreach (int score in new[] { 800, 900, Piece.UnselectableScore })
        {
            Assert.Equal(score, fridge.FlyBombScore(true, default));
            fridge.OnSelectedByFlyBomb(null);
        }
    }

    [Theory]
    [InlineData(nameof(Refrigerator), 6, true)]
    [InlineData(nameof(SodaCupboard), 3, false)]
    [InlineData(nameof(LightBox), 4, false)]
    [InlineData(nameof(BombBox), 8, false)]
    public void Annihilation_collects_every_item(string kind, int items, bool protectsGrass)
    {
        var board = Alone(kind);
        var damage = NewDamage('P');
        board[0, 0].nextPiece!.Annihilated(damage, null);
        // The very damage that removed the box now reaches a cell it stood on. Below the
        // refrigerator the grass stays at 2. Below the soda cupboard and bomb box it is cut, and
        // the light box has none, so both give false.
        board.Board.DamageSlot(damage, new(1, 1));
        Assert.Equal(protectsGrass, board[1, 1].bottomPiece is { ClearNum: 2 });
        board.Settle();
        Assert.Equal(items, Collected);
        Assert.All(board.Board.slotGrid, slot => Assert.True(slot.IsEmpty));
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void A_light_box_goes_round_its_colours_after_a_move_has_splashed_it()
    {
        var board = BoardWith(nameof(LightBox), "XXXG\nXXXY\nXXXG\nRRYR");
        var box = (LightBox)board[0, 0].nextPiece!;
        // This swap makes no match, so the wanted colour must stay red. The next one lines up
        // three reds under the box, which collect one item between them and turn it to blue.
        board.Swap(3, 0, GridPosition.Down);
        Assert.True(box.Wants(Red));
        board.Swap(3, 3, GridPosition.Left);
        Assert.Equal(1, Collected);
        Assert.True(box.Wants(Blue));
        // Calling the check by hand stands for one more completed move. With two colours, blue is
        // followed by red again.
        board.Board.MoveCompleteCheck!();
        Assert.True(box.Wants(Red));
        box.Annihilated(NewDamage('P'), null);
        // The box has to take its handler off the board when it goes, or the board would keep
        // calling a removed piece.
        Assert.Null(board.Board.MoveCompleteCheck);
    }

    [Fact]
    public void The_left_fuse_of_a_pair_lights_first_and_the_hand_moves_an_eighth()
    {
        var board = Alone(nameof(BombBox));
        for (int i = 0; i < 3; i++)
            board.Board.DamageSlot(NewDamage('P'), new(0, 0));
        board.Seconds(0.5f);
        // Fuses are found from the nodes they show, two levels further down. One fuse can show
        // several, hence Distinct. Chunk then pairs neighbours in the order shown, and a pair with
        // only its second fuse lit would be wrong.
        var fuses = board.Driver.Shown().Select(node => node.Parent?.Parent).OfType<BombBoxSub>().Distinct().ToArray();
        Assert.Equal(3, fuses.Count(fuse => fuse.triggered));
        Assert.DoesNotContain(fuses.Chunk(2), pair => pair is [{ triggered: false }, { triggered: true }]);
        // Three of eight items gone turn the hand by 3 x 45 = 135 degrees, to the negative side.
        Assert.Equal(-135, board.Driver.Find("hand")!.Rotation, 0.01f);
    }

    [Theory]
    [InlineData(LevelProgress.Playing)]
    [InlineData(LevelProgress.Rewarding)]
    public void A_bomb_box_keeps_the_board_busy_until_it_has_hit_every_cell_once(LevelProgress progress)
    {
        var board = new BoardFixture(
            "XXccccccc\nXXccccccc",
            legend: new()
            {
                ['X'] = Entry(nameof(BombBox)),
                ['c'] = new(nameof(Crate)) { Hits = 3 },
            }
        );
        GameManager.LevelProgress = progress;
        board.Board.AnnihilateSlot(NewDamage('P'), new(0, 0));
        // A click is queued while the box is still at work. Input must no longer be muted once
        // everything has settled.
        board.Board.QueueClick(new(0, 0));
        board.Settle();
        // The board has 18 cells and the box covers 4, which leaves 14 crates. Each must go from 3
        // to exactly 2: a cell missed or hit twice lowers the count, as would a board that settled
        // before the box was done.
        Assert.Equal(14, board.Board.slotGrid.Count(slot => slot.nextPiece is Crate { ClearNum: 2 }));
        Assert.True(board[1, 1].IsEmpty);
        Assert.False(board.Game.IsInputMuted);
    }
}
