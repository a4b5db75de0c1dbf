/*
 * Checks what counts as a hit for obstacles that break in steps. ObstacleAssert plays a script of
 * damage against a single obstacle and compares the hits left, while the coin test builds its own
 * board to look at purse and goals.
 */
using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Obstacles.Tests;

/// <summary>Ball, coin, coin jar, vase, shell, sculpture and safe.</summary>
public class BreakableTests
{
    private const int SafetyBoxId = 110;

    /// <summary>
    /// The letters stand for the damage in its order, and the last value is what remains. A vase
    /// with 3 hits keeps 1 after "SssS", so only two of the four counted; after "Spp" all three did
    /// and nothing is left.
    /// </summary>
    [Theory]
    [InlineData(nameof(Vase), 3, "SssS", 1)]
    [InlineData(nameof(Vase), 3, "Spp", 0)]
    [InlineData(nameof(Shell), 3, "SSS", 2)]
    [InlineData(nameof(Shell), 3, "Sps", 0)]
    [InlineData(nameof(Sculpture), 3, "SMBp+p", 1)]
    [InlineData(nameof(Coinjar), 1, "SMB", 1)]
    [InlineData(nameof(Coinjar), 1, "P", 0)]
    [InlineData(nameof(Ball), 3, "Ss+s", 0)]
    [InlineData(nameof(SafetyBox), 4, "SMP+p+p+p", 3)]
    [InlineData(nameof(SafetyBox), 4, "Ppp", 1)]
    public void Only_some_damage_counts(string kind, int hits, string script, int left) =>
        ObstacleAssert.HitsLeft(new(kind) { Hits = hits }, script, left);

    [Fact]
    public void A_coin_is_earned_and_is_no_goal()
    {
        var board = new BoardFixture(
            "RRBR\nYGRY\nGY$G",
            goals:
            [
                [9999, 5],
                [1, 3],
            ],
            legend: new() { ['$'] = new(nameof(Coin)) }
        );
        // Compared as a difference, so coins that were earned before do not matter.
        int before = UserDataManager.Instance.gameData.newCoins;
        // Completes a row of four reds at the top; the damage after it then strikes the cell of
        // the coin itself. Together they must earn one coin.
        board.Swap(2, 0, GridPosition.Down);
        board.Board.DamageSlot(ObstacleAssert.NewDamage('S'), new(2, 2));
        Assert.Equal(before + 1, UserDataManager.Instance.gameData.newCoins);
        Assert.Equal(5, GameManager.LevelTarget.TargetDic[9999]);
    }

    [Fact]
    public void A_safe_shields_the_grass_below_from_the_blast_that_clears_it() => ObstacleAssert.ShieldsGrass(SafetyBoxId);
}
