/*
 * Sets up small letter boards and checks how many layers a crate loses, which picture it shows
 * while idle, and what happens to its cell and its goal once it is gone. The theory on damage
 * hands its script to ObstacleAssert.HitsLeft, which also checks the score. The other tests build
 * a BoardFixture, play a swap or damage a slot, and then read ClearNum, the remaining goal or the
 * shown sprites.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Obstacles.Tests;

public class CrateTests
{
    [Theory]
    [InlineData(nameof(Crate), 4, "Sss", 3)]
    [InlineData(nameof(Crate), 4, "SpSm", 0)]
    [InlineData(nameof(Crate), 3, "Pp", 1)]
    [InlineData(nameof(Crate_Colorful), 2, "B", 2)]
    [InlineData(nameof(Crate_Colorful), 2, "Bs", 1)]
    [InlineData(nameof(Crate_Colorful), 2, "Sb", 1)]
    [InlineData(nameof(Crate_Colorful), 2, "BbPp", 0)]
    public void Only_some_damage_counts(string kind, int hits, string script, int left) =>
        ObstacleAssert.HitsLeft(new(kind) { Hits = hits }, script, left);

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void The_idle_picture_is_the_one_that_it_shows(int hits)
    {
        var board = new BoardFixture("c", legend: new() { ['c'] = new(nameof(Crate)) { Hits = hits } });
        var crate = (Crate)board[0, 0].nextPiece!;
        Assert.Contains(board.Driver.Shown().OfType<Sprite>(), sprite => sprite.Picture == crate.GetIdleAnimation());
    }

    [Fact]
    public void A_match_takes_one_layer_of_a_crate_that_lies_beside_several_of_its_pieces()
    {
        var board = new BoardFixture("RBYG\nRcGB\nYRRG\nRYBY", legend: new() { ['c'] = new(nameof(Crate)) { Hits = 3 } });
        // The R from the bottom row makes row 2 and column 0 red at once. Two of those reds, at
        // (0, 1) and (1, 2), touch the crate, yet it goes only from 3 to 2.
        board.Swap(0, 3, GridPosition.Up);
        Assert.Equal(2, board[1, 1].nextPiece!.ClearNum);
    }

    [Fact]
    public void Gems_without_a_colour_in_the_level_file_hit_a_crate_of_their_colour()
    {
        Legend legend = new()
        {
            ['r'] = new(Constants.PieceRedId) { Colors = [] },
            ['c'] = new(nameof(Crate_Colorful)) { Hits = 2 },
        };
        // Moving the last r left lines up three in row 0, and the first of them lies right above
        // the crate at (0, 1).
        var board = new BoardFixture("rrYr\ncGBY", legend: legend);
        board.Swap(3, 0, GridPosition.Left);
        Assert.Equal(1, board[0, 1].nextPiece!.ClearNum);
    }

    [Fact]
    public void A_cleared_obstacle_counts_once_and_pieces_fall_into_its_cell()
    {
        var board = new BoardFixture(
            "GYGY\nYGYG\nBRcR\nBGRB",
            spawns: "YGB",
            goals:
            [
                [101, 3],
            ],
            legend: new() { ['c'] = new(nameof(Crate)) }
        );
        board.Board.DamageSlot(ObstacleAssert.NewDamage('P'), new(2, 2));
        board.Settle();
        Assert.Equal(2, GameManager.LevelTarget.TargetDic[101]);
        // An id from 1 to 5 in each slot rules out a leftover crate, and an empty slot would fail
        // on the null piece.
        Assert.All(board.Board.slotGrid, slot => Assert.InRange(slot.nextPiece!.id, 1, 5));
    }
}
