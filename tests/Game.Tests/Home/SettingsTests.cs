/*
 * Opens the settings and rating popups on the home screen, taps through them and checks three
 * kinds of result: the player's stored choices, the analytics log and the addresses handed to the
 * device. External links and the answers of the native kit are set by each test that needs them,
 * before the popup opens, since the popup shows its buttons according to them.
 */
using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>The settings, language and rating popups.</summary>
public sealed class SettingsTests : HomePageFixture
{
    /// <summary>
    /// Reads only the newest entry, so it must be checked before another tap is logged; null if
    /// there is none.
    /// </summary>
    private string? LastClick => Analytics.Log.Last("popup_module_click")?["popup_module_name"] as string;

    [Fact]
    public void Switches_work_at_once_and_are_kept()
    {
        AudioManager.PlayBGM("BGM_common");
        Open("SettingPopup");
        var switches = driver.Shown().OfType<SettingSlider>().ToArray();
        foreach (var one in switches)
        {
            driver.Tap(one);
            // Quick taps count as one even on different buttons, so each switch waits until the
            // shared cooldown is over.
            driver.Seconds(0.2f);
        }
        Assert.Equal(
            (false, false, false, false),
            (UserDataManager.MusicOn, UserDataManager.SoundOn, UserDataManager.VibrationOn, UserDataManager.HintOn)
        );
        Assert.Equal((true, true), (AudioManager.MuteBGM, AudioManager.MuteSE));
        // The newest entry belongs to the switch tapped last, so the hint switch must be the last
        // one shown.
        Assert.Equal("putoff_hint", Analytics.Log.Last("screen_module_click")!["screen_module_name"]);

        driver.Press(Key.Back);
        driver.Await(PopupManager.ShowPopPageAsync("SettingPopup"));
        // These are the objects found before the popup was closed, so the check relies on the
        // popup keeping its switches between two openings.
        Assert.All(switches, one => Assert.False(one.isOn));
    }

    [Fact]
    public void A_language_is_spoken_at_once_and_kept()
    {
        Open("SettingPopup");
        // The button carries the name of the current language, hence "English" before the change
        // and "Deutsch" after it.
        Tap("English");
        Tap("Deutsch");
        // Both texts must be there before anything is closed: a change of language reaches the
        // open popups without reopening them.
        Assert.Contains("Sprache", driver.Texts);
        Assert.Contains("Einstellungen", driver.Texts);
        Assert.Equal("de", UserDataManager.LanguageName);
        driver.Press(Key.Back);
        driver.Seconds(0.3f);
        Assert.Contains("Deutsch", driver.Texts);
    }

    [Fact]
    public void What_has_no_address_is_not_shown()
    {
        Open("SettingPopup");
        Assert.Empty(driver.Texts.Intersect(["Write to us", "Privacy", "Terms"]));
    }

    [Fact]
    public void A_mail_to_the_makers_has_no_plus_for_a_space()
    {
        Configs.Set(new Constants.ExternalLinks { SupportEmail = "help@example.org" });
        Open("SettingPopup");
        Tap("Write to us");
        string address = Assert.Single(driver.Stage.Platform.Device.OpenedUrls);
        // A space has to be written as %20, because a mail address does not turn a plus back into
        // a space as a web form does.
        Assert.StartsWith("mailto:help@example.org?subject=Match3%20Feedback&body=", address);
        Assert.DoesNotContain('+', address);
        Assert.Contains("Version:1.0", Uri.UnescapeDataString(address));
    }

    /// <summary>
    /// An answer after 0.2 seconds leaves the dog on screen, and 1.1 seconds later it is gone. An
    /// answer after 1.5 seconds removes it within one step, as it has been seen long enough.
    /// </summary>
    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(1.5f, false)]
    public void The_wait_for_consent_does_not_only_flash(float answerAfter, bool isStillWaiting)
    {
        var kit = driver.AttachKit();
        kit.Answers["isGDPRCountry"] = true;
        kit.Answers["updateGDPR"] = null;
        driver.Clock.Set(new(2031, 1, 1, 0, 0, 0, TimeSpan.Zero));
        Open("SettingPopup");
        // Sets the same moment again, so that the time spent opening the popup does not count.
        driver.Clock.Set(new(2031, 1, 1, 0, 0, 0, TimeSpan.Zero));
        driver.Tap("Ad choices");
        driver.Seconds(answerAfter);
        kit.Send("OnCMPFinished", "True|0");
        driver.Step();
        Assert.Equal(isStillWaiting, driver.Find<WaitingDog>() is not null);
        driver.Seconds(1.1f);
        Assert.Null(driver.Find<WaitingDog>());
    }

    /// <summary>
    /// Less than five stars leads to a question about the reason. Leaving it with Back counts as
    /// "cancel" and keeps HasRate false, so the popup can be opened and answered again.
    /// </summary>
    [Fact]
    public void Who_gives_few_stars_is_asked_why()
    {
        Open("RateUsPopup");
        Tap("Star 4");
        Tap("Rate");
        Assert.Equal(("rate_4star", "popup_badrate_reason"), (LastClick, UserDataManager.LevelLog.Popup_name));
        Tap("More story");
        driver.Press(Key.Back);
        Assert.Equal(("cancel", false), (LastClick, UserDataManager.HasRate));

        Open("RateUsPopup");
        Tap("Star 1");
        Tap("Rate");
        Tap("Continue");
        Assert.Equal("submit", LastClick);
        Tap("Continue");
        Assert.Equal("Home", Top);
    }

    /// <summary>
    /// With an empty store address no page is opened, but the player still counts as having rated.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/store")]
    [InlineData("")]
    public void Who_gives_all_stars_is_led_to_the_store_and_not_asked_again(string store)
    {
        Configs.Set(new Constants.ExternalLinks { GooglePlayUrl = store });
        Open("RateUsPopup");
        Tap("Star 5");
        Tap("Rate");
        Assert.Equal(("Home", true), (Top, UserDataManager.HasRate));
        Assert.Equal(store.Length > 0 ? [store] : [], driver.Stage.Platform.Device.OpenedUrls);
    }
}
