using Gemvault.Editor;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.DeveloperTools;

/// <summary>The start popup's tools: a field that changes the level, and unlimited time for each booster.</summary>
internal sealed class StartPopupDebugArea : ToolBar, IStep
{
    private static readonly string[] boosterNames = ["Rocket", "Bomb", "Rainbow"];

    private readonly NumberInput levelField = new("Level field", 0) { Size = new(130, TestButton.StandardHeight) };
    private readonly Row boosterButtons = new() { Spacing = 8 };

    public StartPopupDebugArea(StartPopupDisplayer popup)
    {
        // Not at the end of every edit: closing the popup ends one too, and would show it again.
        levelField.Submitted = () => popup.ChangeLevel(levelField.Text);
        var boosters = popup.SelfAndDescendants().OfType<StartPopupItemSelectButton>();
        boosterButtons.Children.Add(boosters.Zip(boosterNames, (booster, name) => new TestButton($"{name} +3 min", booster.Plus3min, 250)));
        Children.Add([new Node { Size = new(90, 30), Children = { EditorTheme.Caption("Level") } }, levelField, boosterButtons]);
    }

    public void Step()
    {
        if (!levelField.IsFocused)
            levelField.Number = UserDataManager.NextLevelID;
        boosterButtons.IsActive = UserDataManager.NextLevelID >= UserDataManager.GameConfigSO.startItemUnlockLevel;
    }
}
