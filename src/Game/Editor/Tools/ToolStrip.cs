/*
 * Displays the current selection as picture, title and subtitle, beside optional inputs for count
 * and colours. Each public Show method for a selection first calls the private Show, which resets
 * the strip to a bare state, and then turns on what that selection needs. ShowColors is separate
 * and only matches the number, values and tints of the colour inputs to a list. Edits in the
 * inputs go back to the editor through their EditEnded callbacks.
 */
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>Shows the selected tool or spawn rule, and holds the inputs for a piece's count and colours.</summary>
public sealed class ToolStrip : Node
{
    private const float NarrowTitle = 158;

    /// <summary>
    /// Indexed by colour index, 0 to 4.
    /// </summary>
    private static readonly Color[] colorTints =
    [
        Color.Hex("#c8173f"),
        Color.Hex("#b97d0a"),
        Color.Hex("#1f66d0"),
        Color.Hex("#23902f"),
        Color.Hex("#7f35c4"),
    ];

    private readonly Sprite outline = Outline(ToolColor);
    private readonly PieceIcon icon = new(70);
    private readonly SpawnMarker spawnRuleDisplayer = new(0, 62);
    private readonly Label title = Text("", 34);
    private readonly Label subtitle = Caption("");
    private readonly Row colorFields = new() { Spacing = 6 };
    private readonly Node clearNumArea;
    private readonly Node colorArea;

    public ToolStrip(LevelEditorManager editor)
    {
        title.Align = Align.Left;
        clearNumInput.EditEnded = editor.CheckClearNumChange;
        clearNumArea = new Node
        {
            Fill = Vector2.Zero,
            Children = { Caption("Count").LeftAt(284, 24), clearNumInput.At(284, 44, 100, 56) },
        };
        colorArea = new Node
        {
            Fill = Vector2.Zero,
            Children =
            {
                Caption("Colours").LeftAt(412, 24),
                new Row
                {
                    Spacing = 6,
                    Children =
                    {
                        new EditorButton("Remove colour", editor.RemoveColor, Icon("minus")) { Size = new(52, 56) },
                        colorFields,
                        new EditorButton("Add colour", editor.AddColor, Icon("plus")) { Size = new(52, 56) },
                    },
                }.LeftAt(412, 72),
            },
        };
        Children.Add([
            Background(PanelColor),
            new Node { Children = { Background(FieldColor), outline, icon, spawnRuleDisplayer } }.At(12, 12, 88, 88),
            title.LeftAt(116, 39),
            subtitle.LeftAt(116, 77),
            clearNumArea,
            colorArea,
        ]);
        ShowNothing();
    }

    public NumberInput clearNumInput { get; } = new("Count", 1);
    public IEnumerable<NumberInput> colorInputs => colorFields.Children.Cast<NumberInput>();

    public void ShowNothing() => Show("No tool", "Choose one below, or a spawn rule", ButtonColor);

    public void ShowTool(int id, PieceExtraInfo info)
    {
        bool hasInputs = info.clearNumChangeable || info.colorChangeable;
        // Inputs start at x 284 and leave no room for a long hint, so the usage text appears only
        // for a tool without them. Otherwise the subtitle is the id: the timbersaw, which has no
        // usage text, shows 124.
        Show(info.title, UsageOf(id) is { } usage && !hasInputs ? usage : $"{id}", ToolColor);
        // Comes after Show, which sets the width back to 0. A title that starts at 116 and is 158
        // wide ends at 274, before the count input.
        title.MaxWidth = hasInputs ? NarrowTitle : 0;
        // Show has cleared the picture and hidden both input areas, so these lines must follow it.
        icon.Show(id);
        clearNumArea.IsActive = info.clearNumChangeable;
        colorArea.IsActive = info.colorChangeable;
    }

    public void ShowSpawnRule(int ruleID)
    {
        Show($"Spawn rule {ruleID}", "Click a cell to give it this rule", RuleColor);
        // The marker lies in the same frame as the tool icon, which Show has emptied, so the two
        // do not overlap.
        spawnRuleDisplayer.IsActive = true;
        spawnRuleDisplayer.SetNum(ruleID);
    }

    public void ShowSpawnRuleDeletion()
    {
        Show("Delete", "Click a cell to remove its marker, or a rule to delete it", RuleColor);
        spawnRuleDisplayer.IsActive = true;
        spawnRuleDisplayer.ShowDelete();
    }

    /// <summary>Shows one input for each colour index, keeping those that exist.</summary>
    public void ShowColors(IReadOnlyList<int> colors)
    {
        // Surplus fields go from the end. The loop relies on Destroy taking the field out of
        // Children, as the count would not fall otherwise.
        while (colorFields.Children.Count > colors.Count)
            colorFields.Children[^1].Destroy();
        while (colorFields.Children.Count < colors.Count)
            colorFields.Children.Add(
                new NumberInput("Colour", 1) { Size = new(48, 56), EditEnded = LevelEditorManager.instance.CheckColorChange }
            );
        // Indices from 0 are shown as numbers from 1: [0, 2] gives fields with 1 and 3, tinted
        // with the first and third colour. An index outside 0 to 4 throws at the tint.
        foreach (var (input, color) in colorInputs.Zip(colors))
        {
            input.Number = color + 1;
            input.SetTint(colorTints[color]);
        }
    }

    private static string? UsageOf(int id) =>
        id switch
        {
            ToolIds.Clear => "Click a cell, a goal or a piece of a spawn rule",
            ToolIds.Floor => "Click a cell to make or to close a hole",
            ToolIds.Order => "Click a curtain or a drill to make it collect first",
            _ => null,
        };

    /// <summary>
    /// Common reset for all selections. What a caller wants visible has to be switched on after
    /// this call.
    /// </summary>
    private void Show(string name, string detail, Color color)
    {
        title.MaxWidth = 0;
        title.Text = name;
        subtitle.Text = detail;
        outline.Tint = color;
        icon.Picture = null;
        spawnRuleDisplayer.IsActive = false;
        clearNumArea.IsActive = false;
        colorArea.IsActive = false;
    }
}
