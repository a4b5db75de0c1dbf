namespace Gemvault.Board;

/// <summary>The rules of every spawner of the running level: the first of a queue holds, the default rule is its last.</summary>
public sealed class LevelSpawnerRule
{
    public LevelSpawnerRule(IReadOnlyList<SpawnerRule>? ruleInfo, int[][]? allocationInfo)
    {
        if (ruleInfo is null or [])
            throw new NullReferenceException("Spawn rule is null or empty");
        if (allocationInfo is null or [])
            throw new NullReferenceException("Spawn rule allocation config is invalid");
        var defaultRule = SpawnerRule.CopyFrom(Find(0) ?? throw new NullReferenceException("Default spawn rule is null"));
        foreach (int[] row in allocationInfo)
        {
            var cell = new GridPosition(row[0], row[1]);
            if (!SpawnerRuleDic.TryGetValue(cell, out var queue))
                SpawnerRuleDic[cell] = queue = new();
            if (row[2] != 0)
                queue.Enqueue(SpawnerRule.CopyFrom(Find(row[2]) ?? throw new NullReferenceException("Spawn rule is null")));
            queue.Enqueue(defaultRule);
        }

        SpawnerRule? Find(int index) => ruleInfo.FirstOrDefault(rule => rule.index == index);
    }

    public Dictionary<GridPosition, Queue<SpawnerRule>> SpawnerRuleDic { get; } = [];

    /// <summary>The spawners where a special rule holds.</summary>
    private IEnumerable<Queue<SpawnerRule>> SpecialQueues =>
        SpawnerRuleDic.Values.Where(queue => queue.Count > 1 && queue.Peek().index != 0);

    /// <summary>Ends a special rule wherever it holds.</summary>
    public void DiscardSpawnerRule(int spawnerRuleIndex)
    {
        if (spawnerRuleIndex == 0)
            throw new InvalidOperationException("Cannot discard default spawner rule");
        foreach (var queue in SpecialQueues)
            if (queue.Peek().index == spawnerRuleIndex)
                queue.Dequeue();
    }

    /// <summary>Lets the special rules spawn no more pieces of a kind; a rule with nothing left to spawn ends.</summary>
    public void DiscardSpawnerRuleByPieceID(int pieceID)
    {
        foreach (var queue in SpecialQueues)
        {
            queue.Peek().Stop(pieceID);
            if (queue.Peek().totalWeights == 0)
                queue.Dequeue();
        }
    }
}
