/*
 * Wins a level, taps three times during the celebration and checks whether the success popup has
 * come early. Level 1 ignores the taps after 2 seconds; level 2 ignores them at 0.2 and obeys at
 * 1.2.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>Skipping the celebration of a won level.</summary>
public class CongratsTests
{
    private readonly Driver game = new();

    [Theory]
    [InlineData(1, 2, false)]
    [InlineData(2, 0.2f, false)]
    [InlineData(2, 1.2f, true)]
    [InlineData(2, 4, true)]
    public void It_can_be_tapped_away_once_it_has_been_seen(int level, float seconds, bool isSkipped)
    {
        LevelPlayer.Enter(game, level).Win(movesLeft: 15);
        game.Until(() => game.Find<CongratsDisplayer>() is not null);
        game.Seconds(seconds);
        for (int i = 0; i < 3; i++)
            game.Tap(new Vector2(0, 100));
        game.Seconds(0.5f);
        Assert.Equal(isSkipped, game.Find("SuccessPopup") is not null);
        // An unskipped celebration must still end by itself, and three taps may not open two
        // popups.
        game.WaitFor("SuccessPopup", 60);
        game.Seconds(3);
        Assert.Contains($"+{UserDataManager.NewCoinToAdd}", game.Texts);
        Assert.Single(game.Shown().OfType<SuccessGamePopupDisplayer>());
        Assert.True(ButtonBase.CanClick());
        Assert.Empty(game.Errors);
    }
}
