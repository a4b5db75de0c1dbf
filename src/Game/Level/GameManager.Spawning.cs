using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level;

// Chooses the pieces that spawners drop. The level file gives each piece a weight. Dynamic difficulty adjusts the weights for a player who
// is near the end or has made poor moves, and otherwise favours a few colours for the whole attempt.
public sealed partial class GameManager
{
    private const int VeteranLevel = 300;
    private const int MaxWeightBonus = 200;
    private const int EqualWeight = 100;
    private const int PieceBonus = 5;
    private const int DisappointmentThreshold = 30;

    /// <summary>Spawned in place of a piece that does not exist.</summary>
    public const int FallbackPiece = Constants.PieceRedId;

    /// <summary>The basic colours that the level can spawn, the rarest on the board first.</summary>
    private readonly List<int> pieceIdList = [];

    /// <summary>The colours that are favoured in this attempt.</summary>
    private HashSet<int> highWeightPieceIdsDic_Level = [];

    /// <summary>The basic colours that may spawn during the final payout.</summary>
    public List<int> basicPieceIDList { get; } = [1, 2, 3, 4];

    private DynamicDifficultySetting Difficulty => gameContextSettings.dynamicDifficultySetting;

    /// <summary>How many colours are favoured, or count as rare.</summary>
    private int FavouredColourCount =>
        pieceIdList.Count switch
        {
            3 or 4 => 2,
            5 => 3,
            _ => 0,
        };

    private void SpawnerInit()
    {
        foreach (var queue in levelSpawnerRule!.SpawnerRuleDic.Values)
        foreach (int[] pair in queue.Peek().rule.Chunk(2))
            if (pair is [var id, > 0] && Constants.BasicPieceIds.Contains(id) && !pieceIdList.Contains(id))
                pieceIdList.Add(id);
        if (pieceIdList.Contains(Constants.PiecePurpleId))
            basicPieceIDList.Add(Constants.PiecePurpleId);
        List<int> order = [.. pieceIdList];
        Stage!.Random.Shuffle(order);
        highWeightPieceIdsDic_Level = [.. order.Take(FavouredColourCount)];
    }

    /// <summary>Picks the next piece that a spawner drops.</summary>
    public int GetPieceIdFromSpawner(GridPosition spawnerPosition)
    {
        var rule = RuleOf(spawnerPosition).rule;
        if (pieceIdList.Count > 2)
            rule = ApplyDynamicDifficulty(rule);
        int id = PickByWeight(rule);
        if (Pieces.allRegisteredPieces.ContainsKey(id))
            return id;
        Stage.Current.Log.Warning("Try to spawn an invalid piece");
        return FallbackPiece;
    }

    /// <summary>Decides at random whether a spawner drops a coin during the payout.</summary>
    public bool CoinWeightCheck(GridPosition spawnerPosition)
    {
        var rule = RuleOf(spawnerPosition).rule;
        int coins = rule.Chunk(2).LastOrDefault(pair => pair is [Constants.PieceCoinId, _])?[1] ?? 0;
        return GetRandomWeightInt(TotalWeight(rule)) < coins;
    }

    public int GetRandomWeightInt(int maxNum) => Stage.Current.Random.Int(maxNum);

    /// <summary>Adjusts the weights by the first strategy that applies. A weight of zero stays zero.</summary>
    private List<int> ApplyDynamicDifficulty(List<int> rule)
    {
        int[] onBoard = Board.GetGameBoardBasicPieceCount(pieceIdList);
        pieceIdList.Sort((a, b) => onBoard[a].CompareTo(onBoard[b]));
        HashSet<int> rarest = [.. pieceIdList.Take(FavouredColourCount)];
        ref var log = ref UserDataManager.LevelLog;
        int lastMoves = IsFromLevel(Difficulty.closeEndActivateSinceLevel) ? moves : int.MaxValue;

        if (lastMoves <= 3 && IsFromLevel(Difficulty.closeEndLastThreeActivateSinceLevel) && Board.CanTargetBeCompletedWithOneProp())
        {
            CountStrategyUse(ref log.level_strategy21_effect_counts);
            return MapWeights(rule, (id, weight) => Constants.BasicPieceIds.Contains(id) ? EqualWeight : weight);
        }
        if (lastMoves <= 5 && IsFromLevel(Difficulty.closeEndLastFiveActivateSinceLevel) && LevelTarget.TargetProgression <= 0.8f)
        {
            CountStrategyUse(ref log.level_strategy22_effect_counts);
            return MapWeights(rule, (id, weight) => weight + (rarest.Contains(id) ? PieceBonus * onBoard[id] : 0));
        }
        if (IsFromLevel(Difficulty.inGameActivateSinceLevel) && DisappointmentAfter(thisMoveNewScore) >= DisappointmentThreshold)
        {
            CountStrategyUse(ref log.level_strategy1_effect_counts);
            return MapWeights(
                rule,
                (id, weight) => weight + (rarest.Contains(id) ? PieceBonus * Board.GetGameBoardFreePieceCountByPieceId(id) : 0)
            );
        }
        if (!IsFromLevel(Difficulty.basicActivateSinceLevel))
            return rule;
        int bonus = level < VeteranLevel ? MaxWeightBonus : Math.Min(UserDataManager.RecentlyWeight, MaxWeightBonus);
        return MapWeights(rule, (id, weight) => weight + (highWeightPieceIdsDic_Level.Contains(id) ? bonus : 0));
    }

    private bool IsFromLevel(int first) => level >= first;

    /// <summary>Increments a strategy's analytics counter; at most one strategy is counted per move.</summary>
    private static void CountStrategyUse(ref int helpedMoves)
    {
        if (UserDataManager.LevelLog.level_strategy_log_flag)
            helpedMoves++;
        UserDataManager.LevelLog.level_strategy_log_flag = false;
    }

    /// <summary>Maps the non-zero weights of a rule, which is a flat list of (piece id, weight) pairs.</summary>
    private static List<int> MapWeights(List<int> rule, Func<int, int, int> map) =>
        [.. rule.Select((value, i) => i % 2 == 0 || value == 0 ? value : map(rule[i - 1], value))];

    private static int TotalWeight(List<int> rule) => rule.Where((_, i) => i % 2 == 1).Sum();

    /// <summary>Picks a piece id by weight; returns 0 if the rule is malformed or has no weight.</summary>
    private int PickByWeight(List<int> rule)
    {
        if (rule.Count % 2 != 0)
            return 0;
        int left = GetRandomWeightInt(TotalWeight(rule));
        for (int i = 0; i < rule.Count; i += 2)
        {
            left -= rule[i + 1];
            if (left < 0)
                return rule[i];
        }
        return 0;
    }

    private SpawnerRule RuleOf(GridPosition spawner)
    {
        if (!levelSpawnerRule!.SpawnerRuleDic.TryGetValue(spawner, out var queue))
            throw new NullReferenceException($"Spawner at {spawner} does not have any SpawnerRule");
        return queue.TryPeek(out var rule) && rule.rule is not null ? rule : throw new NullReferenceException("Rule is null");
    }

    /// <summary>The <see cref="Disappointment"/> after a move with this score: a low score raises it, a high one lowers it.</summary>
    private int DisappointmentAfter(int score)
    {
        int change = score switch
        {
            < 100 => 10,
            < 400 => 0,
            < 1000 => -20,
            _ => -1000,
        };
        return Math.Max(0, disappointment + change);
    }

    private void CalibrateDisappointmentWhenConsumeMove()
    {
        disappointment = DisappointmentAfter(thisMoveNewScore);
        combo = 0;
        thisMoveNewScore = 0;
        UserDataManager.LevelLog.level_strategy_log_flag = true;
    }
}
