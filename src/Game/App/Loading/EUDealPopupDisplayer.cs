/*
 * Presents the terms and leaves by one of two exits. Accepting stores a flag in the preferences
 * and then hides the page; closing quits the game and stores nothing. The two grey buttons only
 * open a web address and leave the page as it is. All but the accept handler go through the stage,
 * so the page must be on one before they run.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.App;

/// <summary>Asks the player to agree to the terms. Closing it ends the game.</summary>
public sealed class EUDealPopupDisplayer : PopupPage
{
    private const string Accepted = "acceptEUDeal";

    public EUDealPopupDisplayer() =>
        Children.Add([
            new Sprite("ui/panel") { Size = new(920, 800), Y = -20 },
            new Ribbon(Hue.Blue, "EUDealPopup_Title") { Y = 368, Width = 820 },
            new CloseButton { Position = new(428, 350) },
            new Heading("EUDealPopup_Text", 50) { Y = 130 },
            new TextButton(Hue.Grey, "SettingPopup_Terms_Button")
            {
                Size = new(386, 106),
                Position = new(-207, -70),
                clickEvent = OnClickTermsOfUse,
            },
            new TextButton(Hue.Grey, "SettingPopup_Privacy_Button")
            {
                Size = new(386, 106),
                Position = new(207, -70),
                clickEvent = OnClickPrivacyPolicy,
            },
            new TextButton(Hue.Green, "EUDealPopup_Accept_Button")
            {
                Size = TextButton.MainSize,
                Y = -250,
                clickEvent = OnClickAcceptBtn,
            },
        ]);

    public void OnClickTermsOfUse() => Stage!.Platform.Device.OpenUrl(Constants.TermsOfUseUrl);

    public void OnClickPrivacyPolicy() => Stage!.Platform.Device.OpenUrl(Constants.PrivacyPolicyUrl);

    public void OnClickAcceptBtn()
    {
        // Written before hiding starts, so code that runs once the page is gone already finds the
        // flag set.
        Preferences.SetInt(Accepted, 1);
        Flow.Run(HideMe());
    }

    public override void OnClickCloseBtn() => Stage!.Platform.Device.Quit();
}
