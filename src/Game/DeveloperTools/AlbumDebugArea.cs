/*
 * Puts a Debug button on the album page that folds a row of test buttons in and out. Step shows or
 * hides the whole bar, while the button switches only the row inside it, so the row keeps its
 * folded state when the bar disappears.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.DeveloperTools;

/// <summary>The album page's tools while a season runs: a pack of each level, and a full album.</summary>
internal sealed class AlbumDebugArea : Node, IStep
{
    private const float PackWidth = 124;

    private readonly ToolBar bar;
    private readonly Row debugArea = new() { Spacing = 8, IsActive = false };

    public AlbumDebugArea()
    {
        Fill = Vector2.Zero;
        debugArea.Children.Add([
            .. Enumerable
                .Range(0, CardInfo.StarLevels)
                .Select(level => new TestButton($"Pack {level + 1}", () => DrawCardTest(level), PackWidth)),
            new TestButton("All cards", CardCollectDataMgr.FullCollectTest),
        ]);
        bar = new ToolBar(debugArea, new TestButton("Debug", ToggleDebugArea))
        {
            Anchor = new(1, 0),
            Pivot = new(1, 0),
            Position = new(-10, 240),
        };
        Children.Add(bar);
    }

    public void Step() => bar.IsActive = CardCollectDataMgr.EventActive;

    /// <summary>
    /// Takes the level counted from 0, while the labels count from 1: "Pack 1" draws level 0. The
    /// cards are drawn before the page opens.
    /// </summary>
    private static void DrawCardTest(int starLevel)
    {
        CardCollectDataMgr.DrawCardTest(starLevel, CardPackReward.CardPackSource.empty);
        PopupManager.Show(CardCollectPages.Pack);
    }

    private void ToggleDebugArea() => debugArea.IsActive = !debugArea.IsActive;
}
