/*
 * Opens each shared popup in each language and collects the texts that the driver reports as
 * cramped. The home page is opened anew for each pair, and the language is set before the popup
 * opens, so that its labels are made in that language. The findings are gathered over the whole
 * run and asserted once, so one failure lists them together.
 */
using Gemvault.Foundation;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Interface.Tests;

/// <summary>The texts of the shared popups fit in every language.</summary>
public sealed class TextTests
{
    /// <summary>
    /// The texts are looked up inside the lambdas, when a page opens; looked up earlier, they would
    /// miss the change of language.
    /// </summary>
    private static readonly (string Name, Action Open)[] pages =
    [
        ("Offline", () => PopupManager.Show("NoNetConnectionPopup")),
        ("No video", () => PopupManager.Show("NoADPopup")),
        ("Quit", () => MainClock.Instance!.OnClickReturnBtn()),
        ("Unsaved", () => PopupManager.ShowConfirmPopup(new() { content = LocalizationUtil.GetTextTableString("Profile_Quit_Edit_Text") })),
        ("Rewards", () => Show(RewardUIType.Custom)),
        ("Thousand levels", () => Show(RewardUIType.LevelReward)),
        ("Bought", () => Show(RewardUIType.PurchaseComplete)),
        ("Toast", () => PopupManager.PopupText(LocalizationUtil.GetTextTableString("ComingSoon"))),
    ];

    [Fact]
    public void Every_text_fits_in_every_language()
    {
        var driver = new Driver();
        List<string> tooLong = [];
        foreach (string language in driver.Stage.Texts.Languages)
        foreach (var (name, open) in pages)
        {
            SampleHome.Open(driver);
            driver.Stage.Texts.Language = language;
            open();
            // A toast goes away by itself, so it is examined early.
            driver.Seconds(name == "Toast" ? 0.5f : 4);
            tooLong.AddRange(driver.CrampedTexts.Select(text => $"{name} {text}"));
        }
        Assert.Empty(tooLong.Distinct());
        Assert.Empty(driver.Errors);
    }

    private static void Show(RewardUIType type) =>
        PopupManager.ShowCommonRewardPopup(new() { type = type, rewards = [new(RewardType.coin, 100), new(RewardType.lifeTime, 90)] });
}
