/*
 * Enters level 3 twice with one driver and begins the advice each time: the first time its text
 * shows until the player taps, the second time it does not come at all.
 */
using Gemvault.App;

namespace Gemvault.Level.Tests;

public class AdviceTests
{
    private readonly Driver game = new();

    [Fact]
    public void What_was_begun_on_the_way_is_said_in_the_level_until_the_player_begins_and_only_once()
    {
        Assert.True(IsSaid());
        game.Tap(Vector2.Zero);
        game.Seconds(0.5f);
        Assert.DoesNotContain(Text, game.Texts);
        Assert.False(IsSaid());
        Assert.Empty(game.Errors);
    }

    private string Text => game.Stage.Texts.Get("LoadScenePopup_Tip_3");

    private bool IsSaid()
    {
        LevelPlayer.Enter(game, 3);
        Advice.Begin();
        game.Seconds(1.5f);
        return game.Texts.Contains(Text);
    }
}
