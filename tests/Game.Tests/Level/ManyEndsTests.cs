/*
 * Plays 25 * 23 = 575 games, each with a new driver and its own seed, and accepts a win or a loss
 * as long as the ending finishes without errors.
 */
using Gemvault.Interface;

namespace Gemvault.Level.Tests;

/// <summary>Plays the first levels until they are won or lost.</summary>
public class ManyEndsTests
{
    private const int Levels = 23;

    [Fact, Trait("Speed", "Slow")]
    public void Every_level_comes_to_an_end()
    {
        for (int i = 0; i < 25 * Levels; i++)
        {
            var game = new Driver((ulong)i + 1);
            try
            {
                var player = LevelPlayer.Enter(game, i % Levels + 1);
                player.PlayToEnd();
                game.Until(() => !GameManager.instance.IsEnding && ButtonBase.CanClick(), 60);
                Assert.True(game.Find("SuccessPopup") is not null || game.Find("RevivePopup") is not null);
                Assert.Empty(game.Errors);
            }
            catch (Exception error)
            {
                // Adds what is needed to replay the failure: i = 23, for example, is level 1 with
                // seed 24.
                throw new InvalidOperationException($"Level {i % Levels + 1}, seed {i + 1}: {error.Message}", error);
            }
        }
    }
}
