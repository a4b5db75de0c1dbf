/*
 * Checks that the translations match the English texts, that the player's language is chosen and
 * kept correctly, and that numbers and times follow it. The texts are the game's real assets, read
 * through the driver's platform, so a faulty translation file fails here.
 */
using System.Text.RegularExpressions;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Foundation.Tests;

public partial class TextTests
{
    private readonly Driver game = new();

    [Fact]
    public void Every_language_has_every_text_with_the_same_arguments()
    {
        var texts = game.Stage.Platform.Assets;
        var english = Read("en");
        foreach (string language in game.Stage.Texts.Languages)
        {
            var translation = Read(language);
            // Comes before the comparison of arguments, which looks up every key in the English
            // texts and would throw on a missing one.
            Assert.Equal(english.Keys.Order(), translation.Keys.Order());
            Assert.Empty(
                translation
                    .Where(entry => !Arguments(entry.Value).SequenceEqual(Arguments(english[entry.Key])))
                    .Select(entry => $"{language}: {entry.Key}")
            );
        }

        Dictionary<string, string> Read(string language) =>
            Json.Read<Dictionary<string, string>>(texts.ReadText($"texts/{language}.json")!);
        // Reduces a text to its distinct placeholders in sorted order, so a translation may move
        // or repeat them: "{1} of {0}, {1}" gives "{0" and "{1".
        static IEnumerable<string> Arguments(string text) => Argument().Matches(text).Select(match => match.Value).Distinct().Order();
    }

    [Fact]
    public void A_new_player_reads_the_language_of_the_machine_and_keeps_the_one_they_choose()
    {
        var stage = new Stage(new Platform { Assets = game.Stage.Platform.Assets, Device = new Polyglot() }, 1);
        UserDataManager.Instance.InitCheck(false);
        // The machine prefers "tlh", which the game does not have, so the next language on its
        // list is taken.
        Assert.Equal(("fr", "fr"), (UserDataManager.LanguageName, stage.Texts.Language));

        UserDataManager.LanguageName = "de";
        // The choice reaches the stage's texts through this call. A key without a text comes back
        // as itself.
        LocalizationUtil.InitLocalization();
        Assert.Equal("de", stage.Texts.Language);
        Assert.Equal("No_Such_Text", LocalizationUtil.GetTextTableString("No_Such_Text"));
    }

    [Theory]
    [InlineData("en", "12,450", "1d 3h", "1h 30m")]
    [InlineData("de", "12.450", "1T 3h", "1h 30min")]
    [InlineData("fr", "12\u202F450", "1j 3h", "1h 30min")]
    public void Numbers_and_times_are_written_as_the_language_does(string language, string coins, string left, string reward)
    {
        // The counter gets its value before the language changes, so its text has to follow the
        // change by itself.
        var counter = new Counter("ui/coin") { Value = 12450 };
        game.Stage.Root.Children.Add(counter);
        game.Stage.Texts.Language = language;
        Assert.Equal(
            (coins, left, reward),
            (counter.Text.Text, MainClock.GetLeftTimeFormat(TimeSpan.FromHours(27)), Util.GetRewardNumShowStr(RewardType.lifeTime, 90))
        );
    }

    private sealed class Polyglot : Device
    {
        public override IReadOnlyList<string> Languages => ["tlh", "fr", "de"];
    }

    /// <summary>
    /// Leaves out the closing brace, so a placeholder with a format after its digit is matched too.
    /// </summary>
    [GeneratedRegex(@"\{\d")]
    private static partial Regex Argument();
}
