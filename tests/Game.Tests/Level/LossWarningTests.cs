/*
 * Checks the warning that comes between refusing to go on and losing the level. LevelStakes sets
 * what the player has at stake, Refuse opens a popup and turns it down, and the shown
 * ReviveRatainCom then tells by its text key and its counts what would be lost. If nothing is at
 * stake, RetryPopup follows directly.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>What the revive and the quit popup say would be lost with the level.</summary>
public class LossWarningTests
{
    private readonly Driver game = new();

    public LossWarningTests() => LevelPlayer.Enter(game, 22).Wait();

    // The stakes, the end of the text's key, and the numbers on the icons. Only the first two stakes are named.
    [Theory]
    [InlineData("rainbow streak", "SuperRainbow", "")]
    [InlineData("rainbow streak cave lightning red", "SuperRainbow_CaveVenture", "4/7")]
    [InlineData("rainbow streak lightning red", "SuperRainbow_Light", "24")]
    [InlineData("rainbow streak red", "SuperRainbow_Hat", "137")]
    [InlineData("rainbow streak flybomb", "SuperRainbow_FlyBomb", "137")]
    [InlineData("streak", "Progress_Box", "")]
    [InlineData("streak cave lightning flybomb", "Box_CaveVenture", "4/7")]
    [InlineData("streak lightning flybomb", "Progress_Box_Light", "24")]
    [InlineData("streak red", "Progress_Box_Hat", "137")]
    [InlineData("streak flybomb", "Progress_Box_FlyBomb", "137")]
    [InlineData("cave", "CaveVenture", "4/7")]
    [InlineData("cave lightning red", "CaveVenture_Light", "4/7 24")]
    [InlineData("cave red", "CaveVenture_Hat", "4/7 137")]
    [InlineData("cave flybomb", "CaveVenture_FlyBoom", "4/7 137")]
    [InlineData("lightning", "Progress_Lightball", "24")]
    [InlineData("lightning red", "Progress_Hat_Light", "24 137")]
    [InlineData("lightning flybomb", "Progress_FlyBomb_Light", "24 137")]
    [InlineData("red", "Progress_Hat", "137")]
    [InlineData("flybomb", "Progress_FlyBomb", "137")]
    public void Both_popups_warn_before_the_level_is_lost(string stakes, string key, string numbers)
    {
        LevelStakes.Set(stakes);
        // Both popups run against the same stakes in one game, so the first must leave lives and
        // stakes untouched for the second.
        foreach (string page in new[] { "RevivePopup", "QuitPopup" })
        {
            Refuse(page);
            Assert.NotNull(game.Find($"Revive_Lose_{key}"));
            var counts = game.Shown().OfType<ReviveRatainCom>().Single().SelfAndDescendants().OfType<LightText>();
            // Joins the counts in the order of the node tree, so the order of the icons matters:
            // cave, lightning and red give "4/7 24", and the red count is left out.
            Assert.Equal(numbers, string.Join(' ', counts.Select(count => count.Text)).Trim());
            // The warning is up, but no life has been taken yet.
            Assert.Equal(5, UserDataManager.Life);
            game.Await(PopupManager.CloseCurrentPageAsync());
        }
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("RevivePopup")]
    [InlineData("QuitPopup")]
    public void Events_that_the_level_has_earned_nothing_for_give_no_warning(string page)
    {
        LevelStakes.Set("");
        Refuse(page);
        game.WaitFor("RetryPopup");
    }

    [Fact]
    public void The_warning_still_offers_the_free_revive()
    {
        LevelStakes.Set("streak");
        // The stock of moves is not run down here, so the revive shows as five more than before.
        int moves = GameManager.Moves;
        Refuse("RevivePopup");
        // The ad has to be loaded before the free offer is tapped.
        game.AttachKit().LoadAds();
        game.Tap("Free");
        game.Until(() => GameManager.Moves == moves + 5);
    }

    [Fact]
    public void Each_stake_has_a_name_of_its_own()
    {
        var names = Enum.GetValues<ReviveRatainCom.ERatainSource>().Select(ReviveRatainCom.GetRetainName);
        // Two stakes sharing a name would make it 3. A new stake with its own name needs this
        // number raised.
        Assert.Equal(4, names.Distinct().Count());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Turns a popup down in its own way: the quit popup by confirming with Leave, the revive popup
    /// by the back key. The pauses let the page open and the answer take effect.
    /// </summary>
    private void Refuse(string page)
    {
        game.Await(PopupManager.ShowPopPageAsync(page));
        game.Seconds(0.5f);
        if (page == "QuitPopup")
            game.Tap("QuitPopup_Leave_Button");
        else
            game.Press(Key.Back);
        game.Seconds(0.6f);
    }
}
