/*
 * Builds a dialog whose button restarts the lost level in retry mode, while closing it switches
 * the scene back instead.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Offers another try of a lost level.</summary>
public sealed class RetryPopupDisplayer : PopupPage
{
    public RetryPopupDisplayer()
    {
        Shade = 0.8f;
        Children.Add(new PopupPanel("Retry_LevelFailed")
        {
            Rows = { new Heading("RetryPopup_Text"), new TextButton(Hue.Green, "RetryPopup_Retry_Button") { Size = new(560, 190), clickEvent = Retry } },
        });
    }

    public override void OnClickCloseBtn() => GameManager.instance.SwitchSceneBack();

    private static void Retry()
    {
        // Both changes to the user data come before Restart, so the new try begins with them in
        // place.
        UserDataManager.UseStartItems(false, false, false, true, -1);
        UserDataManager.IsRetryMode = true;
        GameManager.instance.Restart();
    }
}
