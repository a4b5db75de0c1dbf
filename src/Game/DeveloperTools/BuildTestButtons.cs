using Gemvault.Interface;
using Gemvault.Restoration;

namespace Gemvault.DeveloperTools;

/// <summary>The build screen's tools: building for free, and moving between areas.</summary>
internal sealed class BuildTestButtons : ToolBar
{
    private readonly BuildUIManager screen;

    public BuildTestButtons(BuildUIManager screen)
    {
        this.screen = screen;
        Children.Add([
            Button("Reset", () => manager.ResetAll()),
            Button("Build all", () => manager.BuildAllButton()),
            Button("Save", () => manager.SaveBuildScene()),
            Button("Previous", () => manager.PrevButton()),
            Button("Next", () => manager.NextScene(false)),
            Button("Last", () => manager.LastScene()),
        ]);
    }

    private static BuildManager manager => BuildManager.Instance;

    private TestButton Button(string text, Action operation) => new(text, () => Flow.Run(Run(operation)));

    /// <summary>The screen follows only purchases, so it is shown afresh. One that is under way must not be disturbed.</summary>
    private async Flow Run(Action operation)
    {
        if (BuildUIManager.BuildingCount > 0)
            return;
        operation();
        // The buttons are locked while an area loads.
        await Flow.Until(ButtonBase.CanClick);
        screen.Refresh();
    }
}
