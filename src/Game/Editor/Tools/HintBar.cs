/*
 * Shows which actions the mouse buttons and keys offer at the moment. The constructor builds the
 * fixed row of hints, and Step reads the editor's selection anew each time, so no other code has
 * to report a change.
 */
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>The line that says what the mouse buttons and keys do with the current selection.</summary>
public sealed class HintBar : Row, IStep
{
    private readonly LevelEditorManager editor;
    private readonly Label primary = Caption("");
    private readonly Row turn = Hint(KeyCap(Text("R", 22)), Caption("Turn"));

    public HintBar(LevelEditorManager editor)
    {
        this.editor = editor;
        Spacing = 40;
        Children.Add([
            Hint(Icon("mouse_left", 38), primary),
            Hint(Icon("mouse_right", 38), Caption("Cancel")),
            turn,
            Hint(Arrow(-90), Arrow(90), Caption("Level number")),
        ]);
    }

    public void Step()
    {
        turn.IsActive = editor.rotateCheckFlag;
        // The first matching arm wins, so the order matters. Deletion stands before the general
        // rule case, since its id is not null either, and a selected rule is handled before the
        // check for a missing piece. The two tools that take two cells precede the edge case, and
        // tmpSlot1 tells whether their first cell has been chosen.
        primary.Text = editor switch
        {
            { currentSpawnRuleID: LevelEditorManager.DeleteRuleID } or { currentPieceID: ToolIds.Clear } => "Remove",
            { currentSpawnRuleID: not null } => "Mark",
            { currentPieceID: null } => "Choose",
            { currentPieceID: ToolIds.Timbersaw or ToolIds.Curtain } => editor.tmpSlot1 is null ? "First cell" : "Last cell",
            { edgeCheckFlag: true } => "Place, or link at an edge",
            _ => "Place",
        };
    }

    private static Row Hint(params Node[] parts) => new() { Spacing = 8, Children = { parts } };

    private static Node KeyCap(Node face) => new() { Size = new(38, 36), Children = { Background(ButtonColor), face } };

    private static Node Arrow(float rotation)
    {
        var arrow = Icon("chevron", 28);
        arrow.Rotation = rotation;
        return KeyCap(arrow);
    }
}
