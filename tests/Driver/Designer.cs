/*
 * Drives the level editor through simulated input, so that a test acts as a designer would. The
 * constructor starts the editor and waits until it is shown. Nearly all methods return the
 * designer itself, so calls can be chained, and they end in taps, pointer moves or keys sent
 * through `Driver`. `Save` ends a chain, as it returns the level read back from the written file.
 */
using Gemvault.App;
using Gemvault.Board;
using Gemvault.Editor;

namespace Gemvault.Testing;

/// <summary>Works in the level editor with the mouse and the keyboard.</summary>
public sealed class Designer
{
    /// <summary>Longer than a double click and the buttons' cooldown.</summary>
    private const float PauseSeconds = 0.42f;

    public Designer(Driver driver)
    {
        Driver = driver;
        Boot.StartEditor(driver.Stage);
        driver.WaitFor("Level editor");
        driver.Seconds(PauseSeconds);
    }

    public Driver Driver { get; }
    public LevelEditorManager Editor => LevelEditorManager.instance;
    public EditorBoardManager Board => Editor.editorBoardManager;
    public string? Message => Driver.Find<EditorMessage>()?.Find<Label>()?.Text;

    public Designer Press(params string[] namesOrTexts)
    {
        // Each name is looked up only after the press before it, so a later name may belong to
        // something that an earlier press has opened.
        foreach (string name in namesOrTexts)
            Press(Driver.Find(name) ?? throw new ArgumentException($"\"{name}\" is not on the screen."));
        return this;
    }

    public Designer Press(Node node)
    {
        Driver.Tap(node);
        Driver.Seconds(PauseSeconds);
        return this;
    }

    public Designer Tool(int id) => Press($"Tool {id}");

    /// <summary>Clicks the board. Whole coordinates are the centres of cells.</summary>
    public Designer Click(params (float X, float Y)[] points)
    {
        // No pause follows these taps, unlike those of `Press`.
        foreach (var (x, y) in points)
            Driver.Tap(PositionOf(x, y));
        return this;
    }

    public Designer PointAt(float x, float y)
    {
        Driver.Stage.Input.SendMove(PositionOf(x, y));
        Driver.Step(2);
        return this;
    }

    public Designer Type(string inputName, string text) => Type(Driver.Find(inputName)!, text);

    public Designer Type(Node input, string text)
    {
        Write(input, text);
        Driver.Press(Key.Enter);
        return this;
    }

    /// <summary>Types without <see cref="Key.Enter"/>, so that the next press ends the edit.</summary>
    public Designer Write(Node input, string text)
    {
        // The press gives the input the focus, without which the characters would not reach it.
        Press(input);
        foreach (char character in text)
            Driver.Stage.Input.Send(new InputEvent(InputKind.Text, Character: character));
        return this;
    }

    public Designer TypeLevel(string number) => Type(Board.levelInput, number);

    public Designer Load(int level) => TypeLevel($"{level}").Press("Load");

    /// <summary>Presses Save and reads the file.</summary>
    public GameLevel Save()
    {
        Press("Save");
        // The file name comes from the level input, so that must hold the number of the level
        // being saved.
        return Json.Read<GameLevel>(Driver.Stage.Platform.Data.Read($"u_level{Board.levelInput.Text}.json")!);
    }

    /// <summary>
    /// The y axis is flipped: (2, 1) lies two cell sides along x and minus one along y from the
    /// centre of cell zero.
    /// </summary>
    private Vector2 PositionOf(float x, float y) =>
        Board.WorldCenterOf(GridPosition.Zero) + new Vector2(x, -y) * EditorBoardManager.ShownCellSide;
}
