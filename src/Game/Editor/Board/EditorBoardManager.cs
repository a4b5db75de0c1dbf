using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;

namespace Gemvault.Editor;

/// <summary>The editor's board: its cells, pieces, markers and goals. It is centred on this node whatever its size.</summary>
public sealed partial class EditorBoardManager : Node
{
    public const int MaxColumns = 9;
    public const int MaxRows = 11;

    /// <summary>The side of a cell on the editor's screen.</summary>
    public const float ShownCellSide = 84;
    public const float BoardScale = ShownCellSide / GameBoardManager.CellSide;

    private readonly LevelEditorManager levelEditorManager;
    private readonly FloorConfigSO floorConfig = Configs.Get<FloorConfigSO>();

    /// <summary>Lies at the centre of cell (0, 0), and carries all that follows the cells when they snap to whole pixels.</summary>
    private readonly Node gridOrigin = new();
    private readonly Node floorRoot = new() { Layer = Engine.Layer.FloorAndFrame };
    private readonly Node bottomPieceRoot = new();
    private readonly Node pieceRoot = new();
    private readonly Node upperPieceRoot = new();
    private readonly Node spawnRuleRoot = new() { Layer = Engine.Layer.VFX, Order = 1 };
    private readonly BoardFrame frameRoot = new();
    private readonly Label[,] positionLabels = new Label[MaxColumns, MaxRows];
    private bool showSlotPosition = true;

    public EditorBoardManager(LevelEditorManager levelEditorManager)
    {
        this.levelEditorManager = levelEditorManager;
        spawnRuleManager = new EditorSpawnRuleManager(this);
        goalSlots = [.. Enumerable.Range(0, GoalCount).Select(pos => new EditorGoalSlot(this, pos))];
        boardXInput.EditEnded = ReSizeCheck;
        boardYInput.EditEnded = ReSizeCheck;
        UniformScale = BoardScale;
        gridOrigin.Children.Add([floorRoot, bottomPieceRoot, pieceRoot, upperPieceRoot, spawnRuleRoot, frameRoot]);
        Children.Add(gridOrigin);
    }

    public EditorSpawnRuleManager spawnRuleManager { get; }
    public NumberInput levelInput { get; } = new("Number of the level", 1);
    public NumberInput stepInput { get; } = new("Move count", 25);
    public NumberInput boardXInput { get; } = new("Columns", MaxColumns);
    public NumberInput boardYInput { get; } = new("Rows", MaxRows);
    public EditorDropdown levelType { get; } = new("Normal", "Hard", "Super hard", "Reward");

    public Grid slotGrid { get; } = new() { isEditorGrid = true };
    public int boardX { get; private set; }
    public int boardY { get; private set; }

    /// <summary>The distance between the centres of two cells, before <see cref="BoardScale"/>.</summary>
    public float SlotOriginalInterval => floorConfig.spritePixels;

    /// <summary>The cells of the current size in the order of a level file: column by column.</summary>
    private IEnumerable<Slot> Slots => SlotsBetween(GridPosition.Zero, new(boardX - 1, boardY - 1));

    public void BoardInit()
    {
        // A corner near the middle, so that snapping to whole pixels moves all edges alike.
        gridOrigin.Tiling = new(SlotOriginalInterval, CenterOf(new(MaxColumns / 2, MaxRows / 2)) + new Vector2(SlotOriginalInterval / 2));
        slotGrid.SetGrid(new Slot[MaxRows, MaxColumns]);
        Grass.SetBoardSize(MaxColumns, MaxRows);
        Butter.SetBoardSize(MaxColumns, MaxRows);
        Cup_127.SetBoardSize(MaxColumns, MaxRows);
        IceWall.SetBoardSize(MaxColumns, MaxRows);
        foreach (var cell in GridMath.CellsBetween(GridPosition.Zero, new(MaxColumns - 1, MaxRows - 1)))
            slotGrid[cell] = MakeSlot(cell);
    }

    public void ReSize(int x, int y)
    {
        boardX = x;
        boardY = y;
        foreach (var slot in slotGrid)
        {
            slot.SetActive(PositionOnBoard(slot.GridPosition));
            UpdateSlot(slot);
        }
        UpdateFrame();
        frameRoot.Position = CenterOf(new(x - 1, y - 1)) / 2;
        gridOrigin.Position = -frameRoot.Position;
    }

    public void ReSizeCheck()
    {
        int x = ReadSize(boardXInput, MaxColumns);
        int y = ReadSize(boardYInput, MaxRows);
        // Resizing closes all holes, which merely clicking into an input must not do.
        if (x != boardX || y != boardY)
            ReSize(x, y);
    }

    public void ToggleFloor(Slot slot)
    {
        slot.SetActive(!slot.IsActive);
        UpdateSlot(slot);
        UpdateFrame();
    }

    /// <summary>Shows or hides the position labels (0), or the middle (1), bottom (2) or upper (3) layer. True if now shown.</summary>
    public bool ToggleDisplay(int id)
    {
        if (id > 0)
        {
            var root = RootOf((PieceLayer)(id - 1));
            root.IsActive = !root.IsActive;
            return root.IsActive;
        }
        showSlotPosition = !showSlotPosition;
        foreach (var label in positionLabels)
            label.IsActive = showSlotPosition;
        return showSlotPosition;
    }

    public bool PositionOnBoard(GridPosition cell) => GridMath.IsPositionOnGrid(cell, boardX, boardY);

    public bool SlotActive(GridPosition cell) => PositionOnBoard(cell) && slotGrid[cell].IsActive;

    public Vector2 WorldCenterOf(GridPosition cell) => gridOrigin.ToWorld(CenterOf(cell));

    private Vector2 CenterOf(GridPosition cell) => new Vector2(cell.X, -cell.Y) * SlotOriginalInterval;

    private IEnumerable<Slot> SlotsBetween(GridPosition first, GridPosition last) =>
        GridMath.CellsBetween(first, last).Select(cell => slotGrid[cell]);

    private Slot MakeSlot(GridPosition cell)
    {
        var label = new Label($"{cell}")
        {
            FontSize = 21 / BoardScale,
            Style = new(Color.Hex("#7f9fd8")),
            Y = -28,
        };
        positionLabels[cell.X, cell.Y] = label;
        var floor = new Floor { Position = CenterOf(cell), Children = { label } };
        floor.InitializeFloor((cell.X + cell.Y) % 2 == 0 ? floorConfig.floorPrefab : floorConfig.floorPrefabAlternate, 1, cell);
        floorRoot.Children.Add(floor);
        var slot = new Slot { floor = floor };
        slot.InitializeSlot(cell, isActive: true, isSpawner: false);
        return slot;
    }

    /// <summary>Whatever is no size becomes the largest, which removes no piece.</summary>
    private static int ReadSize(NumberInput input, int most) =>
        input.Correct(input.Number is { } size && size >= 1 && size <= most ? size : most, $" from 1 to {most}");

    private void UpdateSlot(Slot slot)
    {
        slot.floor!.IsActive = slot.IsActive;
        if (!slot.IsActive)
            ClearSlot(slot);
    }

    private void UpdateFrame() => frameRoot.Build(boardX, boardY, SlotOriginalInterval, SlotActive);
}
