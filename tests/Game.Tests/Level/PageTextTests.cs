/*
 * Opens each popup of the level's namespace in one running game, switches through the languages
 * while it is open, and collects the texts the driver reports as cramped. The list is checked only
 * at the end, so one run names all of them.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>The texts of the level's popups fit in every language.</summary>
public class PageTextTests
{
    [Theory]
    [InlineData(2, 24)]
    [InlineData(2, 40)]
    public void Every_text_fits_in_every_language(int file, int level)
    {
        var game = new Driver();
        LevelPlayer.Enter(game, file, record => record.level = level).Wait();
        UserDataManager.CurrentLevelID = level;
        UserDataManager.Instance.userData.nextLevel = level;
        UserDataManager.Instance.userData.winStreak = 3;
        List<string> tooLong = [];
        var pages = PopupPages.Instance;
        // Makes each page once just to learn its type, and keeps those that share a namespace with
        // GameManager.
        string[] ids = [.. pages.Ids.Where(id => pages.Make(id).GetType().Namespace == typeof(GameManager).Namespace)];
        foreach (string id in ids)
        {
            game.Await(PopupManager.ShowPopPageAsync(id, jumpTo: true));
            game.Seconds(1.5f);
            foreach (string language in game.Stage.Texts.Languages)
            {
                game.Stage.Texts.Language = language;
                // Lets the new language reach the page before the texts are measured.
                game.Step(2);
                tooLong.AddRange(game.CrampedTexts.Select(text => $"{id} {text}"));
            }
        }
        Assert.Empty(tooLong.Distinct());
        Assert.Empty(game.Errors);
    }
}
