using Gemvault.Foundation;

namespace Gemvault.Level.Tests;

/// <summary>The way from the first start through won and lost levels.</summary>
public class LevelRoadTests
{
    private readonly Driver game = new();

    [Fact]
    public void A_new_player_wins_the_first_level_and_comes_to_the_second()
    {
        Boot.Start(game.Stage);
        var player = new LevelPlayer(game);
        player.PlayToEnd();
        Assert.True(GameManager.LevelTarget.IsAllTargetsCompleted);
        game.Until(() => UserDataManager.NextLevelID == 2 && GameManager.LevelProgress == LevelProgress.Playing);
        Assert.Empty(game.Errors);
    }
}
