/*
 * Hooks the developer tools into the stage and registers their popup pages, provided that debug
 * mode is on.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.DeveloperTools;

/// <summary>Switches the developer tools on in debug mode. Otherwise nothing of them exists.</summary>
public static class DeveloperToolsPages
{
    public const string Vibration = "VibrateTest";
    public const string Advertisements = "TestADPopup";

    public static void Register()
    {
        var stage = Stage.Current;
        // The overlay also marks that registration is done. Without this test a second call would
        // subscribe AddTools again, and screens would get their tools twice.
        if (!UserDataManager.DebugMode || stage.Find<DebugCanvasOverlay>() is not null)
            return;
        stage.Root.Children.Add(new DebugCanvasOverlay());
        stage.NodeStarted += DebugDisplayer.AddTools;
        PopupPages.Instance.Register(Vibration, () => new VibrateTest());
        PopupPages.Instance.Register(Advertisements, () => new TestADPopupDisplayer());
    }
}
