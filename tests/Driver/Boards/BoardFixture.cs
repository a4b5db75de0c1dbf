using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.LevelDrawing;
using Gemvault.Player;
using Gemvault.Powerups;

namespace Gemvault.Testing;

/// <summary>
/// A stage with a board that is drawn row by row in the letters of a <see cref="Legend"/>: . is an empty cell, # a hole, ? a basic piece
/// that the game chooses. A large piece is drawn with its letter in all its cells.
/// </summary>
public sealed class BoardFixture
{
    private const int SpawnWeight = 100;

    private readonly Legend legend = new();
    private readonly List<DrawnPiece> drawn = [];

    /// <summary>A level that is complete, such as a shipped one.</summary>
    public BoardFixture(GameLevel level, Driver driver)
    {
        Driver = driver;
        Game = Start(level);
    }

    /// <param name="rows">The middle layer.</param>
    /// <param name="spawns">What falls in from above each column; nothing does when it is empty.</param>
    /// <param name="bottom">The layer below the pieces, with . where there is nothing.</param>
    /// <param name="upper">The layer above the pieces, with . where there is nothing.</param>
    /// <param name="spawners">Spawners besides the top of each column, marked with v.</param>
    /// <param name="goals">Rows [collect id, count].</param>
    /// <param name="driver">An existing driver to play it on.</param>
    /// <param name="legend">The letters of the obstacles.</param>
    /// <param name="links">The rows of <see cref="GameLevel.pieceLinkInfo"/>, in place of those that follow from the drawing.</param>
    /// <param name="orders">The rows of <see cref="GameLevel.pieceOrderInfo"/>, likewise.</param>
    public BoardFixture(
        string rows,
        string spawns = "",
        string? bottom = null,
        string? upper = null,
        string? spawners = null,
        int[][]? goals = null,
        ulong seed = 1,
        Driver? driver = null,
        Legend? legend = null,
        int[][]? links = null,
        int[][]? orders = null
    )
    {
        this.legend = legend ?? this.legend;
        string[] lines = Lines(rows);
        Driver = driver ?? new Driver(seed);
        var level = ToLevel(lines, spawns, bottom, upper, Lines(spawners ?? ""), goals);
        level.pieceLinkInfo = links ?? LinkRows.LinksOf(drawn);
        level.pieceOrderInfo = orders ?? LinkRows.OrdersOf(drawn);
        Game = Start(level);
        foreach (var slot in Board.slotGrid)
            if (lines[slot.GridPosition.Y][slot.GridPosition.X] == Legend.Empty)
                Empty(slot);
    }

    public Driver Driver { get; }
    public Stage Stage => Driver.Stage;
    public GameBoardManager Board => GameBoardManager.instance;
    public GameManager Game { get; }
    public Slot this[int x, int y] => Board.slotGrid[x, y];

    public void Step(int count = 1) => Driver.Step(count);

    public void Seconds(float seconds) => Driver.Seconds(seconds);

    /// <summary>Steps until the board has come to rest.</summary>
    public void Settle(float seconds = 60)
    {
        Step(2);
        Driver.Until(() => Board.GameBoardInactivity && Board.SwappingPositions.Count == 0, seconds);
    }

    /// <summary>Drags a piece onto a neighbour and waits until the board is at rest again.</summary>
    public void Swap(int x, int y, GridPosition direction)
    {
        Board.QueueSwap(new(x, y), new GridPosition(x, y) + direction);
        Settle();
    }

    public void Click(int x, int y)
    {
        Board.QueueClick(new(x, y));
        Settle();
    }

    /// <summary>Reinitialises a piece with another number of hits. To start with them, use <see cref="LegendEntry.Hits"/>.</summary>
    public static void SetHits(Piece? piece, int hits) =>
        piece!.InitializePiece(new PieceSpawn(piece.GridPosition, SpawnTypeEnum.BoardInitSpawn, ClearNum: hits));

    private GameManager Start(GameLevel level)
    {
        Driver.Stage.Scenes.Register(
            "Board",
            () =>
                new Scene
                {
                    Children =
                    {
                        new Sprite("levels/level_bg_1"),
                        new GameBoardManager { Y = -40 },
                    },
                }
        );
        Driver.Stage.Scenes.Load("Board");
        Driver.Step();
        // The board updates the goal counters of a HUD, which is not shown here.
        var hud = new MainGameUIManager();
        var game = new GameManager();
        UserDataManager.Instance.userData.vibrationOn = true;
        GameManager.LevelTarget = new LevelTarget(level.targetInfo, Board.pieceConfigSO);
        hud.InitializeLevelTargetDisplay(GameManager.LevelTarget);
        if (level.spawnerRuleAllocation!.Length > 0)
            GameManager.LevelSpawnerRule = new LevelSpawnerRule(level.spawnerRuleInfo, level.spawnerRuleAllocation);
        GameManager.Moves = 100;
        Board.SetGameBoardEssentials(
            Configs.Get<PieceAnimationSetting>(),
            Configs.Get<PowerupSetting>(),
            UserDataManager.Instance.OnReleasePieceRecordData
        );
        Board.SetGridAndTargetGrid(level);
        GameManager.LevelProgress = LevelProgress.Playing;
        return game;
    }

    private void Empty(Slot slot)
    {
        if (slot.nextPiece is { } piece)
            Board.piecePool.ReleasePiece(piece);
        slot.currentPiece = slot.nextPiece = null;
    }

    /// <summary>The middle layer as it is now, in the letters of the legend.</summary>
    public string Rows =>
        string.Join(
            '\n',
            Enumerable
                .Range(0, Board.BoardHeight)
                .Select(y => string.Concat(Enumerable.Range(0, Board.BoardWidth).Select(x => Letter(this[x, y]))))
        );

    public override string ToString() => Rows;

    private char Letter(Slot slot)
    {
        if (!slot.IsActive)
            return Legend.Hole;
        return slot.nextPiece is { } piece ? legend.LetterOf(piece) : Legend.Empty;
    }

    private static string[] Lines(string rows) => rows.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private GameLevel ToLevel(string[] lines, string spawns, string? bottom, string? upper, string[] spawners, int[][]? goals)
    {
        var (width, height) = (lines[0].Length, lines.Length);
        // The level file goes column by column.
        var cells = from x in Enumerable.Range(0, width) from y in Enumerable.Range(0, height) select new GridPosition(x, y);
        bool IsActive(GridPosition cell) => lines[cell.Y][cell.X] != Legend.Hole;
        bool IsTop(GridPosition cell) => !Enumerable.Range(0, cell.Y).Any(y => IsActive(new(cell.X, y)));
        bool IsSpawner(GridPosition cell) =>
            spawns.Length > 0 && IsActive(cell) && (IsTop(cell) || spawners.Length > 0 && spawners[cell.Y][cell.X] == 'v');
        int[][] Layer(string[] layer)
        {
            var rows = new Dictionary<GridPosition, int[]>();
            foreach (var cell in cells)
                if (layer.Length > 0 && !rows.ContainsKey(cell))
                    AddPiece(layer, cell, rows);
            return [.. cells.Select(cell => rows.GetValueOrDefault(cell) ?? [cell.X, cell.Y, 0, -1, -1])];
        }

        List<int> colors =
        [
            .. (spawns.Length > 0 ? spawns : "RYBGP").SelectMany(letter => new[] { legend[letter].Kind.pieceId, SpawnWeight }),
        ];
        return new GameLevel
        {
            xMax = width,
            yMax = height,
            fillType = 1,
            targetInfo = goals,
            slotInfo = [.. cells.Select(cell => new[] { cell.X, cell.Y, IsActive(cell) ? 1 : 0, IsSpawner(cell) ? 1 : 0 })],
            pieceInfo = Layer(lines),
            bottomInfo = Layer(Lines(bottom ?? "")),
            upperInfo = Layer(Lines(upper ?? "")),
            emptyFillRule = [.. colors],
            spawnerRuleInfo = [new SpawnerRule(0, colors)],
            spawnerRuleAllocation = [.. cells.Where(IsSpawner).Select(cell => new[] { cell.X, cell.Y, 0 })],
        };
    }

    /// <summary>Adds the level file's rows for all cells of the piece whose upper left cell is <paramref name="corner"/>.</summary>
    private void AddPiece(string[] layer, GridPosition corner, Dictionary<GridPosition, int[]> rows)
    {
        char letter = layer[corner.Y][corner.X];
        if (letter is Legend.Empty or Legend.Hole or Legend.AnyPiece)
            return;
        var entry = legend[letter];
        var (width, height) = entry.CellSize;
        var opposite = corner + new GridPosition(width - 1, height - 1);
        var (root, last) = entry.PointsBack ? (opposite, corner) : (corner, opposite);
        drawn.Add(new DrawnPiece(entry.Kind, root, last, entry.Group ?? letter));
        for (int x = corner.X; x < corner.X + width; x++)
        for (int y = corner.Y; y < corner.Y + height; y++)
        {
            if (layer.ElementAtOrDefault(y)?.ElementAtOrDefault(x) != letter)
                throw new ArgumentException($"The piece '{letter}' at {corner} must be drawn {width} x {height} cells large.");
            rows[new(x, y)] = [x, y, 0, root.X, root.Y];
        }
        rows[root] = entry.ToRow(root);
    }
}
