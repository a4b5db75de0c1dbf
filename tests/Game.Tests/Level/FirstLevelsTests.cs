/*
 * Plays the first levels under many seeds, since the board's random gems could spoil a lesson in
 * some games only. One test follows the tutorial's move and counts what it leaves behind; the
 * other lets a simulated beginner play level 1 to its end.
 */
using Gemvault.Board;
using Gemvault.Powerups;

namespace Gemvault.Level.Tests;

public class FirstLevelsTests
{
    private static GameBoardManager Board => GameBoardManager.instance;

    [Theory]
    [InlineData(1, null, 3)]
    [InlineData(2, typeof(Rocket), 3)]
    [InlineData(3, typeof(FlyBomb), 3)]
    [InlineData(4, typeof(Bomb), 4)]
    [InlineData(5, typeof(Rainbow), 4)]
    public void The_guided_move_makes_only_what_it_teaches(int level, Type? taught, int newGems)
    {
        for (ulong seed = 1; seed <= 12; seed++)
        {
            var game = new Driver(seed);
            var player = LevelPlayer.Enter(game, level, withTutorial: true);
            game.Until(() => GuideManagerInGame.IsGuiding);
            // A piece is remembered together with its generation, so an object that is used again
            // for a new gem counts as new.
            var gems = Board.slotGrid.Select(slot => slot.currentPiece).OfType<Piece>().Select(gem => (gem, gem.Generation)).ToArray();
            player.FollowTutorial();
            game.Seconds(3);

            var pieces = Board.slotGrid.Select(slot => slot.currentPiece).OfType<Piece>().ToArray();
            Assert.Equal(taught is null ? [] : [taught], pieces.OfType<Powerup>().Select(powerup => powerup.GetType()));
            Assert.Equal(newGems, pieces.Count(piece => piece is not Powerup && !gems.Contains((piece, piece.Generation))));
        }
    }

    [Fact]
    public void The_first_level_is_mostly_won_by_a_beginner_who_never_fires_a_powerup()
    {
        const int games = 40;
        // At least 40 * 8 / 10 = 32 of the 40 games must be won.
        Assert.InRange(Enumerable.Range(1, games).Count(seed => IsWonByBeginner((ulong)seed)), games * 8 / 10, games);
    }

    private static bool IsWonByBeginner(ulong seed)
    {
        var game = new Driver(seed, hasDisplay: false);
        var player = new LevelPlayer(game, seed) { IsBeginner = true };
        // The player returned here is not used, because the one above, set to play as a beginner,
        // drives the same game.
        LevelPlayer.Enter(game, 1, withTutorial: true);
        return player.PlayToEnd();
    }
}
