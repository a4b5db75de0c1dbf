/*
 * Runs the same checks over each registered sample: texts that fit, resistance to random presses
 * and a save that loads cleanly. Show builds a sample on a fresh Driver in a given language and
 * fails at once on any error, so the tests start from a working screen.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Events.Tests;

/// <summary>What must hold for every <see cref="Sample"/>.</summary>
public sealed class SampleTests
{
    /// <summary>
    /// Names are passed instead of samples, so that each test case can be listed and picked by a
    /// plain string.
    /// </summary>
    public static TheoryData<string> Names => [.. Sample.All.Select(sample => sample.Name)];

    [Theory, MemberData(nameof(Names))]
    public void Its_texts_fit_in_every_language(string name)
    {
        List<string> cramped = [];
        foreach (string language in new Driver().Stage.Texts.Languages)
            cramped.AddRange(Show(name, language).CrampedTexts);
        // Collected over all languages first, so one failure names every cramped text once.
        Assert.Empty(cramped.Distinct());
    }

    [Theory, MemberData(nameof(Names))]
    public void Random_presses_neither_fail_nor_lock_the_screen(string name)
    {
        var driver = Show(name, "en");
        // The player may press inside a level, or at home when neither the buttons nor the home
        // screen block clicks.
        var player = new RandomPlayer(
            driver,
            () => IsInLevel() || ButtonBase.CanClick() && HomeSceneUIManager.Instance?.CanClick() == true
        );
        // Stops after 60 rounds, or earlier once a press has entered a level.
        for (int i = 0; i < 60 && !IsInLevel(); i++)
            player.Play(1);

        bool IsInLevel() => driver.Stage.Scenes.ActiveName == GameScene.SceneName;
    }

    [Theory, MemberData(nameof(Names))]
    public void Its_save_is_sound(string name)
    {
        var disk = new MemoryFolder();
        var clock = Show(name, "en", disk).Clock;
        UserDataManager.SaveToFile();
        // A second driver over the same folder and clock stands for the next start of the game;
        // the sample's own clock keeps the save from lying in the future.
        _ = new Driver(data: disk, clock: clock);
        UserDataManager.Instance.InitCheck(false);
        // A notice would mean that loading found something wrong with the save.
        Assert.Null(UserDataManager.Instance.LoadNotice);
    }

    private static Driver Show(string name, string language, MemoryFolder? disk = null)
    {
        var driver = new Driver(data: disk);
        // Set before the sample is built, so that its texts are measured in this language.
        driver.Stage.Texts.Language = language;
        Sample.All.Single(sample => sample.Name == name).Show(driver);
        // A sample that switched the language would make the text check look at the wrong one.
        Assert.Equal(language, driver.Stage.Texts.Language);
        Assert.Empty(driver.Errors);
        return driver;
    }
}
