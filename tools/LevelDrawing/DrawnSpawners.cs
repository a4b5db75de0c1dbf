using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.LevelDrawing;

/// <summary>The spawners of a drawing, and their rules.</summary>
internal sealed class DrawnSpawners(Drawing drawing, int[] colors)
{
    private const int DefaultWeight = 100;

    /// <summary>The weights of the level's colours, as alternating ids and weights.</summary>
    public int[] ColorWeights => [.. Flatten(WeightsOfColors(DefaultWeight))];

    public List<SpawnerRule> ToRules()
    {
        List<SpawnerRule> rules = [.. drawing.Rules.Select(rule => ToRule(rule.Key, ReadWeights(rule.Value)))];
        if (!drawing.Rules.ContainsKey(0))
            rules.Insert(0, ToRule(0, WeightsOfColors(DefaultWeight)));
        foreach (var (index, line) in drawing.Rules)
            line.Require(index == 0 || drawing.Board.Cells.Any(cell => RuleAt(cell) == index), $"the picture \"spawners\" has no {index}");
        return rules;
    }

    /// <summary>The rule that a spawner starts with; null for other cells. Without a picture the top of each column spawns.</summary>
    public int? RuleAt(GridPosition cell)
    {
        if (!drawing.Pictures.TryGetValue("spawners", out var picture))
            return !IsHole(cell) && Enumerable.Range(0, cell.Y).All(y => IsHole(new(cell.X, y))) ? 0 : null;
        if (picture[cell] is Picture.Empty or Picture.Hole)
            return null;
        int rule = picture[cell] - '0';
        picture.Require(cell, rule == 0 || drawing.Rules.ContainsKey(rule), "is not the digit of a rule");
        picture.Require(cell, !IsHole(cell), "lies in a hole");
        return rule;
    }

    private bool IsHole(GridPosition cell) => drawing.Board[cell] == Picture.Hole;

    private Dictionary<int, int> ReadWeights(SourceLine line)
    {
        var weights = WeightsOfColors(0);
        foreach (string[] item in line.ItemsAfter(2))
        {
            line.Require(item.Length == 2, "expected pieces with weights, as in \"ball 10, colours 30\"");
            foreach (int id in item[0] == "colours" ? colors : [PieceNames.IdOf(item[0], line)])
                weights[id] = line.ToNumber(item[1]);
        }
        line.Require(weights.Values.Any(weight => weight > 0), "the rule spawns nothing");
        return weights;
    }

    /// <summary>Every list of weights begins with all basic pieces, ordered by id.</summary>
    private Dictionary<int, int> WeightsOfColors(int weight) =>
        Constants.BasicPieceIds.ToDictionary(id => id, id => colors.Contains(id) ? weight : 0);

    private static SpawnerRule ToRule(int index, Dictionary<int, int> weights) =>
        new(index, Flatten(weights)) { customSpawnPieceInfo = [] };

    private static List<int> Flatten(Dictionary<int, int> weights) => [.. weights.SelectMany(pair => new[] { pair.Key, pair.Value })];
}
