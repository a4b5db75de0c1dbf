using System.Text.Json;
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>
/// A level as it stands in its file. A cell's piece is a row [x, y, id, hits, root x, root y, colours from 1 on …] where the piece has its
/// upper left corner, [x, y, 0, root x, root y] where it only reaches, and [x, y, 0, -1, -1] where there is none.
/// </summary>
public sealed class GameLevel
{
    /// <summary>The types of levels beside the normal one, which is 0.</summary>
    public const int Hard = 1,
        SuperHard = 2,
        Reward = 4;

    public int level { get; set; }
    public int levelType { get; set; }

    /// <summary>The moves that the player has.</summary>
    public int steps { get; set; }
    public int xMax { get; set; }
    public int yMax { get; set; }

    /// <summary>0 leaves those cells empty at the start that no spawner can reach.</summary>
    public int fillType { get; set; }
    public string levelName { get; set; } = "";

    /// <summary>Rows [collect id, count].</summary>
    public int[][]? targetInfo { get; set; }

    /// <summary>Rows [x, y, 1 for a cell of the field, 1 for a spawner].</summary>
    public int[][]? slotInfo { get; set; }
    public int[][]? bottomInfo { get; set; }
    public int[][]? pieceInfo { get; set; }
    public int[][]? upperInfo { get; set; }

    /// <summary>The colours of the first filling: piece id and weight in turn.</summary>
    public int[]? emptyFillRule { get; set; }
    public List<SpawnerRule>? spawnerRuleInfo { get; set; }

    /// <summary>Rows [x, y, index of the rule that the spawner starts with].</summary>
    public int[][]? spawnerRuleAllocation { get; set; }
    public bool newVersionEditor { get; set; }

    /// <summary>Rows [x, y, layer, what the piece makes of it …]; here the middle layer is 0, the bottom 1, the upper 2.</summary>
    public int[][]? pieceLinkInfo { get; set; }

    /// <summary>The pieces that collect others, in their order: rows [x, y, layer, place in the order].</summary>
    public int[][]? pieceOrderInfo { get; set; }

    /// <summary>The first row of each layer that belongs to a cell.</summary>
    public void GetDataByGridPositon(GridPosition position, out int[]? bottom, out int[]? piece, out int[]? upper)
    {
        (bottom, piece, upper) = (Find(bottomInfo), Find(pieceInfo), Find(upperInfo));

        int[]? Find(int[][]? rows) => Array.Find(rows ?? [], row => row[0] == position.X && row[1] == position.Y);
    }

    /// <summary>Reads a level file. One that is broken is reported and replaced by a plain level, so that there is always something to play.</summary>
    public static GameLevel Read(string text, int number, PieceConfigSO pieces)
    {
        try
        {
            var level = Json.Read<GameLevel>(text);
            LevelCheck.EnsurePlayable(level, pieces);
            return level;
        }
        catch (Exception broken) when (broken is JsonException or InvalidOperationException or NullReferenceException)
        {
            Stage.Current.Log.Error($"Level {number} is broken: {broken.Message}");
            return Plain(number);
        }
    }

    /// <summary>A full square of five colours.</summary>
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
            bottomInfo = Nothing(),
            pieceInfo = Nothing(),
            upperInfo = Nothing(),
            emptyFillRule = [.. colors],
            spawnerRuleInfo = [new SpawnerRule(0, colors)],
            spawnerRuleAllocation = [.. Enumerable.Range(0, Side).Select(x => new[] { x, 0, 0 })],
        };

        int[][] Nothing() => [.. cells.Select(cell => new[] { cell.X, cell.Y, 0, -1, -1 })];
    }
}
