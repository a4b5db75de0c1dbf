using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Restoration;

namespace Gemvault.DeveloperTools;

/// <summary>Says which screen gets which tools, and where. The screens themselves know nothing of them.</summary>
internal static class DebugDisplayer
{
    public static void AddTools(Node node)
    {
        switch (node)
        {
            case MainGameUIManager hud:
                hud.Children.Add(new LevelTools(hud.Find<LifeDisplayer>()!));
                break;
            case StartPopupDisplayer popup:
                popup.Children.Add(new StartPopupDebugArea(popup).AtTop(70));
                break;
            case LevelButton levelButton:
                levelButton.Parent!.Children.Add(HomeButtons().AtTop(330));
                break;
            case BuildUIManager screen:
                screen.Children.Add(new BuildTestButtons(screen).AtTop(170));
                break;
            case BattlePassAdvanceDetailPopup offer:
                offer.Children.Add(new ToolBar(new TestButton("Buy for free", offer.DebugBuy, 260)).AtTop(280));
                break;
            case CardCollectPageManager album:
                album.Children.Add(new AlbumDebugArea());
                break;
        }
    }

    private static ToolBar HomeButtons() =>
        new(
            new TestButton("Vibration", () => PopupManager.Show(DeveloperToolsPages.Vibration)),
            new TestButton("Ads", () => PopupManager.Show(DeveloperToolsPages.Advertisements))
        );
}
