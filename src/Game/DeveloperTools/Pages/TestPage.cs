using Gemvault.Interface;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.DeveloperTools;

/// <summary>A developer's popup: a title, a column of controls and a close button on a plain plate.</summary>
public abstract class TestPage : PopupPage
{
    protected const float RowWidth = 800;

    private const float Gap = 16;

    protected void Build(string title, params Node[] rows) =>
        Children.Add(
            new Column
            {
                Spacing = 24,
                Padding = new(40),
                Children = { Background(PanelColor), Text(title, 44), rows, new TestButton("Close", OnClickCloseBtn, 260) },
            }
        );

    /// <summary>A row whose controls share its width.</summary>
    protected static Row RowOf(params Node[] controls)
    {
        foreach (var control in controls)
            control.Size = new((RowWidth + Gap) / controls.Length - Gap, TestButton.StandardHeight);
        return new Row { Spacing = Gap, Children = { controls } };
    }
}
