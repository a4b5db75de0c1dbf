/*
 * Adds a folded column of test buttons to the album page, which the Debug button opens and closes.
 * The other buttons call the card model's test methods directly, and a drawn pack is then shown on
 * the pack page.
 */
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The album page's buttons for developers: a pack of each level, and a full album.</summary>
internal sealed class AlbumDebugArea : Column
{
    private readonly Column buttons = new() { IsActive = false };

    public AlbumDebugArea()
    {
        Anchor = new(1, 0);
        Pivot = new(1, 0);
        Position = new(-10, 260);
        // Levels count from 0 in the model and from 1 on the buttons, so "Pack 1" draws level 0.
        // Each lambda keeps its own level.
        buttons.Children.Add(
            Enumerable.Range(0, CardInfo.StarLevels).Select(level => Button($"Pack {level + 1}", () => DrawCardTest(level)))
        );
        buttons.Children.Add(Button("All cards", CardCollectDataMgr.FullCollectTest));
        Children.Add([buttons, Button("Debug", ToggleDebugArea)]);
    }

    private static TextButton Button(string text, Action click) =>
        new(Hue.Grey)
        {
            Text = text,
            Size = new(240, 90),
            clickEvent = click,
        };

    private static void DrawCardTest(int starLevel)
    {
        CardCollectDataMgr.DrawCardTest(starLevel, CardPackReward.CardPackSource.empty);
        PopupManager.Show(CardCollectPages.Pack);
    }

    private void ToggleDebugArea() => buttons.IsActive = !buttons.IsActive;
}
