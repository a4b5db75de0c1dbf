using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Level;

// What comes out of the spawners.
public sealed partial class GameManager
{
    /// <summary>The plain colours that the payout at the end may bring.</summary>
    public List<int> basicPieceIDList { get; } = [1, 2, 3, 4];

    private void SpawnerInit() { }

    private void CalibrateDisappointmentWhenConsumeMove() => (combo, thisMoveNewScore) = (0, 0);

    /// <summary>The next piece that falls out of a spawner.</summary>
    public int GetPieceIdFromSpawner(GridPosition spawnerPosition)
    {
        var rule = RuleOf(spawnerPosition);
        return rule.PieceIdAt(Stage.Current.Random.Int(rule.totalWeights));
    }

    /// <summary>Draws whether a spawner gives a coin during the payout.</summary>
    public bool CoinWeightCheck(GridPosition spawnerPosition)
    {
        var rule = RuleOf(spawnerPosition);
        int coin = rule.rule.IndexOf(Constants.PieceCoinId);
        return coin >= 0 && Stage.Current.Random.Int(rule.totalWeights) < rule.rule[coin + 1];
    }

    private SpawnerRule RuleOf(GridPosition spawner) =>
        levelSpawnerRule!.SpawnerRuleDic.TryGetValue(spawner, out var queue)
            ? queue.Peek()
            : throw new InvalidOperationException($"Spawner at {spawner} does not have any SpawnerRule");
}
