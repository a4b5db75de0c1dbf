/*
 * Builds the whole editor screen in its constructor. It creates the LevelEditorManager, takes the
 * board, palette and tool strip from it, and places them with fixed coordinates beside the panels
 * made by the static helpers. Each helper measures from the top left corner of its own panel.
 * Later input goes from the controls straight to the manager or the board, so the scene keeps no
 * editing state.
 */
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>The level editor's screen: places the board and the controls of the managers.</summary>
public sealed class EditorScene : Scene
{
    public const string SceneName = "LevelEditor";

    public EditorScene()
    {
        // Comes first because its constructor makes the board and the controls that are placed
        // below.
        var editor = new LevelEditorManager();
        var board = editor.editorBoardManager;
        // The pause lasts only while the scene is shown, so other scenes do not inherit it.
        WhileShown(() => Stage!.ArePuppetsPaused = true, () => Stage!.ArePuppetsPaused = false);
        board.spawnRuleManager.OpenChanged += editor.palette.SetCompact;
        Children.Add([
            new Sprite("") { Tint = Ground, Fill = Vector2.Zero },
            new Node
            {
                Size = new(Screen.Width, Screen.ReferenceHeight),
                Anchor = new(0.5f, 1),
                Pivot = new(0.5f, 1),
                Children =
                {
                    TopBar(editor).At(0, 0, Screen.Width, 100),
                    new EditorBoardClickArea(editor) { Children = { Background(BoardGround), board } }.At(16, 112, 800, 980),
                    Settings(board).At(828, 112, 236, 332),
                    Goals(board).At(828, 456, 236, 348),
                    Switches(board).At(828, 816, 236, 276),
                    editor.toolStrip.At(16, 1104, 1048, 112),
                    board.spawnRuleManager.CenterAt(540, 1228),
                    editor.palette,
                    new HintBar(editor).LeftAt(24, 1892),
                    new EditorMessage().CenterAt(416, 124),
                },
            },
            editor,
        ]);
    }

    private static Node TopBar(LevelEditorManager editor) =>
        new Sprite("")
        {
            Tint = PanelColor,
            Children =
            {
                Text("Level editor", 38).LeftAt(32, 50),
                Caption("Level").CenterAt(474, 50),
                editor.editorBoardManager.levelInput.At(528, 20, 140, 60),
                new EditorButton("Load", editor.LoadLevel, Icon("load"), Text("Load")).At(684, 20, 182, 60),
                new EditorButton("Save", editor.SaveLevel, Icon("save"), Text("Save")) { Color = SuccessColor }.At(882, 20, 182, 60),
            },
        };

    /// <summary>
    /// Controls 204 wide leave a margin of 16 on both sides of the 236 wide panel, and the two size
    /// inputs together span the same width, from 16 to 220.
    /// </summary>
    private static Node Settings(EditorBoardManager board) =>
        Panel(
            Caption("Moves").LeftAt(16, 28),
            board.stepInput.At(16, 48, 204, 56),
            Caption("Columns, rows").LeftAt(16, 132),
            board.boardXInput.At(16, 152, 84, 56),
            Caption("×").CenterAt(118, 180),
            board.boardYInput.At(136, 152, 84, 56),
            Caption("Type").LeftAt(16, 236),
            board.levelType.At(16, 256, 204, 58)
        );

    /// <summary>
    /// Fills two columns row by row: the slot with index 3 lands at x = 16 + 106 = 122 and y = 50 +
    /// 146 = 196.
    /// </summary>
    private static Node Goals(EditorBoardManager board) =>
        Panel([
            Caption("Goals").LeftAt(16, 28),
            .. board.goalSlots.Select((slot, i) => slot.At(16 + i % 2 * 106, 50 + i / 2 * 146, 98, 136)),
        ]);

    private static Node Switches(EditorBoardManager board)
    {
        return Panel(
            Caption("Show").LeftAt(16, 28),
            Switch(0, "positions", "Positions"),
            Switch(1, "layer_piece", "Pieces"),
            Switch(2, "layer_bottom", "Bottom"),
            Switch(3, "layer_upper", "Upper")
        );

        // The id serves twice, as the argument of ToggleDisplay and as the row of the button: id 2
        // stands at y = 50 + 108 = 158.
        Node Switch(int id, string icon, string text)
        {
            var button = new EditorButton(text, null, Icon(icon, 32), Text(text, 27)) { Indent = 12 };
            // Set after construction because the handler needs the button itself. The opacity
            // follows the state that ToggleDisplay returns, so no second copy of it can drift
            // apart.
            button.clickEvent = () => button.Alpha = AlphaOf(board.ToggleDisplay(id));
            return button.At(16, 50 + id * 54, 204, 48);
        }
    }
}
