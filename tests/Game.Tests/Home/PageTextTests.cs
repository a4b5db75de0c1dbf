/*
 * Opens the sample home scene, shows each popup of SampleHome.Pages in turn and switches through
 * the stage's languages while it is open. Texts that the driver reports as cramped are gathered
 * with their page, so one failing run lists them together.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>The texts of every home popup must fit in every language.</summary>
public sealed class PageTextTests
{
    [Fact]
    public void No_text_is_squeezed_in_any_language()
    {
        var driver = new Driver();
        SampleHome.Open(driver);
        UserDataManager.SetUserName("Granny Rose");
        // Without addresses the settings popup leaves out its mail and legal buttons, and their
        // texts would go unchecked.
        Configs.Set(
            new Constants.ExternalLinks
            {
                TermsOfUseUrl = "https://a",
                PrivacyPolicyUrl = "https://b",
                SupportEmail = "c",
            }
        );
        List<string> cramped = [];
        foreach (string page in SampleHome.Pages)
        {
            driver.Await(PopupManager.ShowPopPageAsync(page, jumpTo: true));
            driver.Seconds(0.5f);
            foreach (string language in driver.Stage.Texts.Languages)
            {
                driver.Stage.Texts.Language = language;
                driver.Step();
                cramped.AddRange(driver.CrampedTexts.Select(text => $"{page} {text}"));
            }
        }
        // One text can be cramped in several languages; Distinct names it once.
        Assert.Empty(cramped.Distinct());
        Assert.Empty(driver.Errors);
    }
}
