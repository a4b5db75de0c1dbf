using System.Text.Json;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>
/// The contents of a level file. A piece row is [x, y, id, hits, root x, root y, 1-based colours …] for a piece's upper left cell,
/// [x, y, 0, root x, root y] for the other cells that it covers, and [x, y, 0, -1, -1] for an empty cell.
/// </summary>
public sealed class GameLevel
{
    /// <summary>Values of <see cref="levelType"/>; a normal level is 0.</summary>
    public const int Hard = 1;
    public const int SuperHard = 2;
    public const int Reward = 4;

    public int level { get; set; }
    public int levelType { get; set; }

    /// <summary>The move limit.</summary>
    public int steps { get; set; }
    public int xMax { get; set; }
    public int yMax { get; set; }

    /// <summary>0 leaves cells that no spawner can reach empty at the start; any other value fills all cells.</summary>
    public int fillType { get; set; }
    public string? levelName { get; set; } = "";

    /// <summary>Rows [collect id, count].</summary>
    public int[][]? targetInfo { get; set; }

    /// <summary>Rows [x, y, 1 if active, 1 if a spawner].</summary>
    public int[][]? slotInfo { get; set; }
    public int[][]? bottomInfo { get; set; }
    public int[][]? pieceInfo { get; set; }
    public int[][]? upperInfo { get; set; }

    /// <summary>The colours of the initial fill, as alternating piece ids and weights.</summary>
    public int[]? emptyFillRule { get; set; }
    public List<SpawnerRule>? spawnerRuleInfo { get; set; }

    /// <summary>Rows [x, y, index of the rule that the spawner starts with].</summary>
    public int[][]? spawnerRuleAllocation { get; set; }
    public bool newVersionEditor { get; set; }

    /// <summary>Rows [x, y, <see cref="PieceLayer"/>, data …], passed to <see cref="Piece.SetLinkInfo"/>.</summary>
    public int[][]? pieceLinkInfo { get; set; }

    /// <summary>The collector pieces, in their order: rows [x, y, layer, index].</summary>
    public int[][]? pieceOrderInfo { get; set; }

    /// <summary>Finds a cell's row in each of the three layers.</summary>
    public void GetDataByGridPositon(GridPosition position, out int[]? bottom, out int[]? piece, out int[]? upper)
    {
        bottom = Find(bottomInfo);
        piece = Find(pieceInfo);
        upper = Find(upperInfo);

        int[]? Find(int[][]? rows) => Array.Find(rows ?? [], row => row[0] == position.X && row[1] == position.Y);
    }

    /// <summary>
    /// Parses a level file. An invalid one is logged and replaced by <see cref="Plain"/>, so that the game stays playable.
    /// </summary>
    public static GameLevel Read(string text, int number, PieceConfigSO pieces)
    {
        try
        {
            var level = Json.Read<GameLevel>(text);
            LevelValidator.EnsurePlayable(level, pieces);
            return level;
        }
        catch (Exception broken) when (broken is JsonException || LevelValidator.IsRefusal(broken))
        {
            Stage.Current.Log.Error($"Level {number} is broken: {broken.Message}");
            Configs.StopIfFilesAreChanged(broken.Message);
            return Plain(number);
        }
    }

    /// <summary>The fallback level: a full 9 × 9 board with five colours.</summary>
    public static GameLevel Plain(int number)
    {
        const int Side = 9;
        var cells = Enumerable.Range(0, Side * Side).Select(i => new GridPosition(i / Side, i % Side)).ToArray();
        List<int> colors = [1, 100, 2, 100, 3, 100, 4, 100, 5, 100];
        return new GameLevel
        {
            level = number,
            steps = 25,
            xMax = Side,
            yMax = Side,
            fillType = 1,
            newVersionEditor = true,
            targetInfo =
            [
                [1, 25],
                [3, 25],
                [0, 0],
                [0, 0],
            ],
            slotInfo = [.. cells.Select(cell => new[] { cell.X, cell.Y, 1, cell.Y == 0 ? 1 : 0 })],
            bottomInfo = EmptyLayer(),
            pieceInfo = EmptyLayer(),
            upperInfo = EmptyLayer(),
            emptyFillRule = [.. colors],
            spawnerRuleInfo = [new SpawnerRule(0, colors)],
            spawnerRuleAllocation = [.. Enumerable.Range(0, Side).Select(x => new[] { x, 0, 0 })],
        };

        int[][] EmptyLayer() => [.. cells.Select(cell => new[] { cell.X, cell.Y, 0, -1, -1 })];
    }
}
