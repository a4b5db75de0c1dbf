using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;

namespace Gemvault.Events.Tests;

/// <summary>What must hold for every <see cref="Sample"/>.</summary>
public sealed class SampleTests
{
    public static TheoryData<string> Names => [.. Sample.All.Select(sample => sample.Name)];

    [Theory, MemberData(nameof(Names))]
    public void Its_texts_fit_in_every_language(string name)
    {
        List<string> cramped = [];
        foreach (string language in new Driver().Stage.Texts.Languages)
            cramped.AddRange(Show(name, language).CrampedTexts);
        Assert.Empty(cramped.Distinct());
    }

    [Theory, MemberData(nameof(Names))]
    public void Random_presses_neither_fail_nor_lock_the_screen(string name)
    {
        var driver = Show(name, "en");
        var player = new RandomPlayer(
            driver,
            () => IsInLevel() || ButtonBase.CanClick() && HomeSceneUIManager.Instance?.CanClick() == true
        );
        for (int i = 0; i < 60 && !IsInLevel(); i++)
            player.Play(1);

        bool IsInLevel() => driver.Stage.Scenes.ActiveName == GameScene.SceneName;
    }

    private static Driver Show(string name, string language)
    {
        var driver = new Driver();
        driver.Stage.Texts.Language = language;
        Sample.All.Single(sample => sample.Name == name).Show(driver);
        Assert.Equal(language, driver.Stage.Texts.Language);
        Assert.Empty(driver.Errors);
        return driver;
    }
}
