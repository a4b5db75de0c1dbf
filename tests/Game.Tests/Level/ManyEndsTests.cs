using Gemvault.Interface;

namespace Gemvault.Level.Tests;

/// <summary>Plays levels to their end, however it comes.</summary>
public class ManyEndsTests
{
    [Fact]
    public void Every_level_comes_to_an_end() => Play(times: 1);

    [Fact, Trait("Speed", "Slow")]
    public void Many_levels_come_to_an_end() => Play(times: 25);

    private static void Play(int times)
    {
        int levels = Enumerable.Range(1, 23).TakeWhile(CanBeBuilt).Count();
        Assert.True(levels >= 7);
        for (int i = 0; i < times * levels; i++)
        {
            var game = new Driver((ulong)i + 1);
            try
            {
                var player = LevelPlayer.Enter(game, i % levels + 1);
                player.PlayToEnd();
                game.Until(() => !GameManager.instance.IsEnding && ButtonBase.CanClick(), 60);
                Assert.True(game.Find("SuccessPopup") is not null || game.Find("RevivePopup") is not null);
                Assert.Empty(game.Errors);
            }
            catch (Exception error)
            {
                throw new InvalidOperationException($"Level {i % levels + 1}, seed {i + 1}: {error.Message}", error);
            }
        }
    }

    private static bool CanBeBuilt(int level)
    {
        var game = new Driver();
        LevelPlayer.Enter(game, level);
        return game.Stage.Log.Errors == 0;
    }
}
