/*
 * Hands a seed, a starting level and a number of presses to HomePresser, whose Press has to throw
 * for a short run to fail.
 */
namespace Gemvault.Level.Tests;

/// <summary>Random presses through the whole game, from home into levels and back.</summary>
public class LevelPressTests
{
    [Theory]
    [InlineData(1, 1, 600)]
    [InlineData(2, 6, 600)]
    public void No_press_ever_stops_the_game(ulong seed, int level, int presses) => new HomePresser(seed, level).Press(presses);

    [Theory, Trait("Speed", "Slow")]
    [InlineData(3, 1, 10_000)]
    [InlineData(4, 6, 10_000)]
    public void No_press_ever_stops_a_long_game(ulong seed, int level, int presses)
    {
        var player = new HomePresser(seed, level);
        player.Press(presses);
        // Guards against a long run that presses on but gets nowhere.
        Assert.True(player is { HomeVisits: > 5, LevelsWon: > 1 }, $"{player.HomeVisits} times home, {player.LevelsWon} levels won");
    }
}
