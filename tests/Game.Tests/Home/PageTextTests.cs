using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home.Tests;

/// <summary>Words that have room in one language need it in all of them.</summary>
public sealed class PageTextTests
{
    private const float SmallestPart = 0.66f;

    [Theory]
    [InlineData("BuyLifePopup")]
    [InlineData("GetFreeLifeTimePopup")]
    [InlineData("LanguageChangePopup")]
    [InlineData("NameEditPopup")]
    [InlineData("ProfileEditPopup")]
    [InlineData("ProfilePopup")]
    [InlineData("RateUsPopup")]
    [InlineData("SettingPopup")]
    public void No_word_is_squeezed_in_any_language(string page)
    {
        var driver = new Driver();
        SampleHome.Open(driver);
        UserDataManager.SetUserName("Granny Rose");
        Configs.Set(new Constants.AddressBook { TermsOfUseUrl = "https://a", PrivacyPolicyUrl = "https://b", SupportEmail = "c" }, nameof(Constants));
        driver.Await(PopupManager.ShowPopPageAsync(page));
        driver.Seconds(0.5f);
        foreach (string language in driver.Stage.Texts.Languages)
        {
            driver.Stage.Texts.Language = language;
            driver.Step();
            Assert.Empty(driver.Shown().OfType<Label>()
                .Where(label => label.Text.Length > 0 && (label.ShownSize < SmallestPart * label.FontSize || label.MaxWidth > 0 && label.TextWidth > label.MaxWidth))
                .Select(label => $"{language}: {label.Text} at {label.ShownSize / label.FontSize:0.00}"));
        }
    }
}
