using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Board;

/// <summary>What falls in from the spawners of a level file.</summary>
public sealed class LevelSpawns(GameLevel level, PieceConfigSO config)
{
    private readonly Dictionary<GridPosition, Queue<SpawnerRule>> rules = new LevelSpawnerRule(
        level.spawnerRuleInfo,
        level.spawnerRuleAllocation
    ).SpawnerRuleDic;

    public IEnumerable<RegisteredPiece> Kinds =>
        rules.Values.SelectMany(queue => KindsOf(queue.Peek())).Concat(rules.Keys.SelectMany(LastingKindsOf)).Distinct();

    public bool HasRule(GridPosition cell) => rules.ContainsKey(cell);

    /// <summary>
    /// The kinds that a spawner drops to the end of the level. A special rule makes way for the default one when it has nothing left.
    /// </summary>
    public RegisteredPiece[] LastingKindsOf(GridPosition spawner)
    {
        var rule = rules[spawner].Peek();
        RegisteredPiece[] lasting = [.. KindsOf(rule).Where(kind => rule.index == 0 || !StopsWhenEnough(kind))];
        return lasting.Length > 0 ? lasting : KindsOf(rules[spawner].Last());
    }

    /// <summary>While a drawing is read, its goals are not known yet.</summary>
    private bool StopsWhenEnough(RegisteredPiece kind) =>
        GameBoardManager.StopsWhenEnough(kind.pieceId)
        && level.targetInfo?.Any(goal => goal[0] == kind.pieceTargetReference.collectId) != false;

    /// <summary>A rule that can't be used, and a kind that is not registered, are replaced in play.</summary>
    private RegisteredPiece[] KindsOf(SpawnerRule rule)
    {
        var fallback = config.allRegisteredPieces[GameManager.FallbackPiece];
        var pairs = rule.rule.Count % 2 == 0 ? rule.rule.Chunk(2) : [];
        var kinds = pairs.Where(pair => pair[1] > 0).Select(pair => config.allRegisteredPieces.GetValueOrDefault(pair[0], fallback));
        return [.. kinds.DefaultIfEmpty(fallback).Distinct()];
    }
}
