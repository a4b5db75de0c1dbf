using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Powerups;

namespace Gemvault.Testing;

/// <summary>
/// A stage with a board that is drawn in letters, row by row: . is an empty cell, # a hole in the field, ? a piece that the game chooses.
/// A large piece is drawn by its letter in all its cells.
/// </summary>
public sealed class BoardFixture
{
    /// <summary>What each letter stands for: plain pieces, powerups, obstacles, covers and what lies on the floor.</summary>
    private static readonly Dictionary<char, int> kinds = new()
    {
        ['R'] = 1,
        ['Y'] = 2,
        ['B'] = 3,
        ['G'] = 4,
        ['P'] = 5,
        ['o'] = 1001,
        ['x'] = 1002,
        ['-'] = 1003,
        ['|'] = 1004,
        ['*'] = 1005,
        ['c'] = 101,
        ['1'] = 141,
        ['2'] = 142,
        ['3'] = 143,
        ['4'] = 144,
        ['5'] = 145,
        ['b'] = 105,
        ['v'] = 106,
        ['s'] = 107,
        ['t'] = 108,
        ['j'] = 118,
        ['$'] = 9999,
        ['L'] = 109,
        ['S'] = 110,
        ['C'] = 125,
        ['g'] = 102,
        ['f'] = 123,
    };

    /// <param name="rows">The middle layer.</param>
    /// <param name="spawns">What falls in from above each column; nothing does when it is empty.</param>
    /// <param name="bottom">The layer below the pieces, with . where there is nothing.</param>
    /// <param name="upper">The layer above the pieces, with . where there is nothing.</param>
    /// <param name="spawners">Further cells out of which pieces come, marked with v.</param>
    /// <param name="goals">Rows [collect id, count].</param>
    /// <param name="driver">Plays it on a stage that stands already.</param>
    public BoardFixture(
        string rows,
        string spawns = "",
        string? bottom = null,
        string? upper = null,
        string? spawners = null,
        int[][]? goals = null,
        ulong seed = 1,
        Driver? driver = null
    )
    {
        string[] lines = Lines(rows);
        Driver = driver ?? new Driver(seed);
        var level = ToLevel(lines, spawns, bottom, upper, Lines(spawners ?? ""), goals);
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
        _ = new MainGameUIManager();
        Game = new GameManager();
        UserDataManager.Instance.userData.vibrationOn = true;
        GameManager.LevelTarget = new LevelTarget(level.targetInfo, Board.pieceConfigSO);
        if (level.spawnerRuleAllocation!.Length > 0)
            GameManager.LevelSpawnerRule = new LevelSpawnerRule(level.spawnerRuleInfo, level.spawnerRuleAllocation);
        GameManager.Moves = 100;
        Board.SetGameBoardEssentials(
            Configs.Get<PieceAnimationSetting>(),
            Configs.Get<PowerupSetting>(),
            UserDataManager.Instance.OnReleasePieceRecordData
        );
        Board.SetGridAndTargetGrid(level);
        foreach (var slot in Board.slotGrid)
            if (lines[slot.GridPosition.Y][slot.GridPosition.X] == '.')
                Empty(slot);
        GameManager.LevelProgress = LevelProgress.Playing;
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

    /// <summary>Drags a piece onto a neighbour and waits until all that comes of it is over.</summary>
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

    /// <summary>Begins a piece's life again with another number of hits.</summary>
    public static void SetHits(Piece? piece, int hits) =>
        piece!.InitializePiece(new PieceSpawn(piece.GridPosition, SpawnTypeEnum.BoardInitSpawn, ClearNum: hits));

    private void Empty(Slot slot)
    {
        if (slot.nextPiece is { } piece)
            Board.piecePool.ReleasePiece(piece);
        slot.currentPiece = slot.nextPiece = null;
    }

    /// <summary>The pieces as they lie now, in the letters of the drawing.</summary>
    public string Rows =>
        string.Join(
            '\n',
            Enumerable
                .Range(0, Board.BoardHeight)
                .Select(y => string.Concat(Enumerable.Range(0, Board.BoardWidth).Select(x => Letter(this[x, y]))))
        );

    public override string ToString() => Rows;

    private static char Letter(Slot slot)
    {
        if (!slot.IsActive)
            return '#';
        return slot.nextPiece is { } piece ? kinds.FirstOrDefault(kind => kind.Value == piece.id, new('!', 0)).Key : '.';
    }

    private static string[] Lines(string rows) => rows.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private GameLevel ToLevel(string[] lines, string spawns, string? bottom, string? upper, string[] spawners, int[][]? goals)
    {
        var (width, height) = (lines[0].Length, lines.Length);
        // The level file goes column by column.
        var cells = from x in Enumerable.Range(0, width) from y in Enumerable.Range(0, height) select new GridPosition(x, y);
        bool IsActive(GridPosition cell) => lines[cell.Y][cell.X] != '#';
        bool IsTop(GridPosition cell) => !Enumerable.Range(0, cell.Y).Any(y => IsActive(new(cell.X, y)));
        bool IsSpawner(GridPosition cell) =>
            spawns.Length > 0 && IsActive(cell) && (IsTop(cell) || spawners.Length > 0 && spawners[cell.Y][cell.X] == 'v');
        int[][] Layer(string[] layer)
        {
            var roots = new Dictionary<GridPosition, GridPosition>();
            return [.. cells.Select(cell => ToRow(cell, layer.Length == 0 ? '.' : layer[cell.Y][cell.X], roots))];
        }

        List<int> colors = [.. (spawns.Length > 0 ? spawns : "RYBGP").SelectMany(letter => new[] { kinds[letter], 100 })];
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

    /// <param name="roots">The upper left cells of the large pieces that reach into others.</param>
    private static int[] ToRow(GridPosition cell, char letter, Dictionary<GridPosition, GridPosition> roots)
    {
        if (!kinds.TryGetValue(letter, out int id))
            return [cell.X, cell.Y, 0, -1, -1];
        if (roots.TryGetValue(cell, out var root))
            return [cell.X, cell.Y, 0, root.X, root.Y];
        var kind = Configs.Get<PieceConfigSO>().allRegisteredPieces[id].pieceInsArgs;
        for (int x = 0; x < kind.pieceSize[0]; x++)
        for (int y = 0; y < kind.pieceSize[1]; y++)
            roots[cell + new GridPosition(x, y)] = cell;
        var colors = Enumerable.Range(0, 5).Where(color => kind.pieceColors.HasFlag((PieceColors)(1 << color))).Select(color => color + 1);
        return [cell.X, cell.Y, id, kind.pieceClearNum, cell.X, cell.Y, .. colors];
    }
}
