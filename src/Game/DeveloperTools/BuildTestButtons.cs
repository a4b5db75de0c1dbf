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
            Button("Reset", ResetButton),
            Button("Build all", BuildAll),
            Button("Save", SaveButton),
            Button("Previous", PrevButton),
            Button("Next", NextButton),
            Button("Last", LastButton),
        ]);
    }

    private static BuildManager manager => BuildManager.Instance;

    private static void ResetButton() => manager.ResetAll();

    private static void BuildAll() => manager.BuildAllButton();

    private static void SaveButton() => manager.SaveBuildScene();

    private static void PrevButton() => manager.PrevButton();

    private static void NextButton() => manager.NextScene(false);

    private static void LastButton() => manager.LastScene();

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
