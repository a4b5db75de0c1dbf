/*
 * Builds a dialog with a single leave button, which closes the page and then reports the level as
 * failed through quitting.
 */
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Asks whether to give up the running level.</summary>
public sealed class QuitPopupDisplayer : PopupPage
{
    public QuitPopupDisplayer()
    {
        Shade = 0.8f;
        Children.Add(new PopupPanel("Quit_Title")
        {
            Rows = { new Heading("QuitPopup_Text"), new TextButton(Hue.Red, "QuitPopup_Leave_Button") { Size = new(480, 136), clickEvent = () => Flow.Run(Quit()) } },
        });
    }

    private static async Flow Quit()
    {
        // Awaited, so that the failure is handled only after the page has closed.
        await PopupManager.CloseCurrentPageAsync();
        MainGameUIManager.OnLevelFailed(quitEvent: true);
    }
}
