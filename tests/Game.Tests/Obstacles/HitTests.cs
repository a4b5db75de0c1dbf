/*
 * Strikes obstacles of many kinds with scripted blows and checks the hits left, the score, and the
 * cells once the board has settled. NewBlow turns a letter into a GridDamage, and the tests pass
 * it straight to DamageSlot, so no match has to be arranged for it. Other tests play a swap or a
 * click where the path from a real move to the obstacle matters. Score, goals and coins are read
 * from static game state, which the blows change as they land.
 */
using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Obstacles.Tests;

/// <summary>Which blows each kind feels, and what becomes of the last one.</summary>
public class HitTests
{
    /// <summary>
    /// Blows one after the other: s for the splash of a red match, b of a blue one, p for a blast, m for a match.
    /// A small letter belongs to the same step of play as the one before it, a + before it makes it the very same blow.
    /// </summary>
    [Theory]
    [InlineData('c', 4, "Sss", 3)]
    [InlineData('c', 4, "SpSm", 0)]
    [InlineData('c', 3, "Pp", 1)]
    [InlineData('1', 2, "Bs", 1)]
    [InlineData('1', 2, "Sb", 1)]
    [InlineData('1', 2, "BbPp", 0)]
    [InlineData('v', 3, "SssS", 1)]
    [InlineData('v', 3, "Spp", 0)]
    [InlineData('s', 3, "SSS", 2)]
    [InlineData('s', 3, "Sps", 0)]
    [InlineData('t', 3, "SMBp+p", 1)]
    [InlineData('j', 1, "SMB", 1)]
    [InlineData('j', 1, "P", 0)]
    [InlineData('b', 3, "Ss+s", 0)]
    [InlineData('S', 4, "SMP+p+p+p", 3)]
    [InlineData('S', 4, "Ppp", 1)]
    [InlineData('L', 3, "Ss+sP+p", 1)]
    public void Only_some_blows_count(char kind, int hits, string blows, int left)
    {
        // The two large kinds fill 2 x 2 cells, so their letter is written four times and the
        // board gets a third row and column of gems around it.
        bool isLarge = kind is 'S' or 'L';
        var board = new BoardFixture(isLarge ? $"{kind}{kind}Y\n{kind}{kind}B\nYBG" : $"{kind}YB\nYBG");
        var piece = board[0, 0].nextPiece!;
        BoardFixture.SetHits(piece, hits);
        GridDamage? last = null;
        for (int i = 0; i < blows.Length; i++)
        {
            // A script has to open with a letter, because a + passes on the blow held in last,
            // which is null at first. In P+p+p the letters after each + are skipped, and the one P
            // lands three times.
            if (blows[i] == '+')
                i++;
            else
                last = NewBlow(blows[i]);
            board.Board.DamageSlot(last!, new(0, 0));
        }
        Assert.Equal(left, piece.ClearNum);
        // Only hits that took a layer pay: 4 hits with 3 left give 10 points, however many blows
        // were struck.
        Assert.Equal((hits - left) * 10, GameManager.CurrentScore);
        board.Settle();
        Assert.Equal(left > 0, board[0, 0].nextPiece == piece);
        // For a small kind this cell holds a B throughout. For a large one it is part of the
        // obstacle, and as nothing spawns or can fall in from above, it must be empty after the
        // last hit.
        Assert.Equal(left > 0 || !isLarge, board[1, 1].nextPiece is not null);
        Assert.Empty(board.Driver.Errors);
    }

    /// <summary>
    /// Letters other than p and m become splashes, and those other than s become blue. A mistyped
    /// letter thus gives a blue splash and not an error.
    /// </summary>
    private static GridDamage NewBlow(char letter) =>
        GridDamage.NewDamage(
            char.IsUpper(letter),
            true,
            char.ToLowerInvariant(letter) switch
            {
                'p' => GridDamageType.Powerup,
                'm' => GridDamageType.Match,
                _ => GridDamageType.Adjacnet,
            },
            char.ToLowerInvariant(letter) == 's' ? PieceColors.Red : PieceColors.Blue
        );

    [Fact]
    public void A_match_takes_one_layer_of_a_crate_that_lies_beside_several_of_its_pieces()
    {
        var board = new BoardFixture("RBYG\nRcGB\nYRRG\nRYBY");
        BoardFixture.SetHits(board[1, 1].nextPiece, 3);
        board.Swap(0, 3, GridPosition.Up);
        Assert.Equal(2, board[1, 1].nextPiece!.ClearNum);
    }

    [Fact]
    public void A_cleared_obstacle_counts_once_and_pieces_fall_where_it_stood()
    {
        var board = new BoardFixture(
            "GYGY\nYGYG\nBRcR\nBGRB",
            spawns: "YGB",
            goals:
            [
                [101, 3],
            ]
        );
        board.Board.DamageSlot(NewBlow('P'), new(2, 2));
        board.Settle();
        Assert.Equal(2, GameManager.LevelTarget.TargetDic[101]);
        // Each slot must hold a plain gem again, so both the crate's cell and the gaps that opened
        // above it have been filled.
        Assert.All(board.Board.slotGrid, slot => Assert.InRange(slot.nextPiece!.id, 1, 5));
    }

    [Fact]
    public void A_coin_is_earned_and_is_no_goal()
    {
        var board = new BoardFixture(
            "RRBR\nYGRY\nGY$G",
            goals:
            [
                [9999, 5],
                [1, 3],
            ]
        );
        // Coins belong to the player's data and not to the board, so the test compares with the
        // count from before and does not expect a fixed number.
        int before = UserDataManager.Instance.gameData.newCoins;
        // The four reds match in row 0, which does not touch the coin in row 2. The coin is hit by
        // the splash that follows.
        board.Swap(2, 0, GridPosition.Down);
        board.Board.DamageSlot(NewBlow('S'), new(2, 2));
        Assert.Equal(before + 1, UserDataManager.Instance.gameData.newCoins);
        // The goal for id 9999 keeps its 5, although the coin was paid out.
        Assert.Equal(5, GameManager.LevelTarget.TargetDic[9999]);
    }

    [Theory]
    [InlineData('S', 110)]
    [InlineData('L', 109)]
    public void A_large_one_shields_the_grass_below_from_the_blast_that_clears_it(char kind, int id)
    {
        var board = new BoardFixture(
            $"RYBGR\nY{kind}{kind}BG\nG{kind}{kind}YR\nRYxGB\nBGYRG",
            bottom: ".....\n.gg..\n.gg..\n.....\n.....",
            goals:
            [
                [id, 1],
                [102, 4],
            ]
        );
        // One hit is left, so the bomb's blast clears the obstacle at once. All four cells of
        // grass under it must still be at 2 afterwards.
        BoardFixture.SetHits(board[1, 1].nextPiece, 1);
        board.Click(2, 3);
        Assert.Equal(0, GameManager.LevelTarget.TargetDic[id]);
        Assert.All(new[] { board[1, 1], board[2, 1], board[1, 2], board[2, 2] }, slot => Assert.Equal(2, slot.bottomPiece!.ClearNum));
        Assert.NotEqual(id, board[1, 1].nextPiece?.id);
        Assert.Empty(board.Driver.Errors);
    }
}
