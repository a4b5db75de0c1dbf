namespace Gemvault.Board;

/// <summary>A queue of rules for each spawner of the level: the first rule applies, and the default rule comes last.</summary>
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
            {
                queue = new();
                SpawnerRuleDic[cell] = queue;
            }
            if (row[2] != 0)
                queue.Enqueue(SpawnerRule.CopyFrom(Find(row[2]) ?? throw new NullReferenceException("Spawn rule is null")));
            queue.Enqueue(defaultRule);
        }

        SpawnerRule? Find(int index) => ruleInfo.FirstOrDefault(rule => rule.index == index);
    }

    public Dictionary<GridPosition, Queue<SpawnerRule>> SpawnerRuleDic { get; } = [];

    /// <summary>The queues whose current rule is not the default one.</summary>
    private IEnumerable<Queue<SpawnerRule>> SpecialQueues =>
        SpawnerRuleDic.Values.Where(queue => queue.Count > 1 && queue.Peek().index != 0);

    /// <summary>Removes a special rule from every spawner that currently uses it.</summary>
    public void DiscardSpawnerRule(int spawnerRuleIndex)
    {
        if (spawnerRuleIndex == 0)
            throw new InvalidOperationException("Cannot discard default spawner rule");
        foreach (var queue in SpecialQueues)
            if (queue.Peek().index == spawnerRuleIndex)
                queue.Dequeue();
    }

    /// <summary>Stops the special rules from spawning a kind, and removes those that have nothing left to spawn.</summary>
    public void DiscardSpawnerRuleByPieceID(int pieceID)
    {
        foreach (var queue in SpecialQueues)
        {
            queue.Peek().Stop(pieceID);
            if (GameBoardManager.SpawnerRuleCheck(queue.Peek()))
                queue.Dequeue();
        }
    }
}
