using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level.Tests;

/// <summary>The words of the level's pages have room in every language.</summary>
public class PageTextTests
{
    private const float Smallest = 0.62f;

    [Theory]
    [InlineData(2, 24)]
    [InlineData(2, 40)]
    public void Every_text_fits_in_every_language(int file, int level)
    {
        var game = new Driver();
        LevelPlayer.Enter(game, file, record => record.level = level).Wait();
        UserDataManager.CurrentLevelID = level;
        (UserDataManager.Instance.userData.nextLevel, UserDataManager.Instance.userData.winStreak) = (level, 3);
        List<string> tooLong = [];
        foreach (string id in PopupPages.Instance.Ids.Where(id => PopupPages.Instance.Make(id).GetType().Namespace == typeof(GameManager).Namespace).ToArray())
        {
            game.Await(PopupManager.ShowPopPageAsync(id, jumpTo: true));
            game.Seconds(1.5f);
            foreach (string language in game.Stage.Texts.Languages)
            {
                game.Stage.Texts.Language = language;
                game.Step(2);
                tooLong.AddRange(game.Shown().OfType<Label>()
                    .Where(label => label.ShownSize < label.FontSize * Smallest || label.MaxWidth > 0 && label.TextWidth > label.MaxWidth + 1)
                    .Select(label => $"{id} {language}: {label.Text}"));
            }
        }
        Assert.Empty(tooLong.Distinct());
        Assert.Empty(game.Errors);
    }
}
