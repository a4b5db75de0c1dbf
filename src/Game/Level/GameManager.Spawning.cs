using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level;

// What comes out of the spawners. The level file gives each kind its weight; then the game leans towards a player who is
// close to the end or has had poor moves, and otherwise towards a few colours that it favours for this try.
public sealed partial class GameManager
{
    private const int Veteran = 300,
        GreatestBonus = 200,
        SureWeight = 100,
        PieceBonus = 5,
        TooDisappointed = 30,
        FallbackPiece = Constants.PieceRedId;

    /// <summary>The plain colours that the level can bring, the rarest on the board first.</summary>
    private readonly List<int> pieceIdList = [];

    /// <summary>The colours that are favoured in this try.</summary>
    private HashSet<int> highWeightPieceIdsDic_Level = [];

    /// <summary>The plain colours that the payout at the end may bring.</summary>
    public List<int> basicPieceIDList { get; } = [1, 2, 3, 4];

    private DynamicDifficultySetting Difficulty => gameContextSettings.dynamicDifficultySetting;

    /// <summary>How many colours are favoured, or count as rare.</summary>
    private int Few =>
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
        highWeightPieceIdsDic_Level = [.. order.Take(Few)];
    }

    /// <summary>The next piece that falls out of a spawner.</summary>
    public int GetPieceIdFromSpawner(GridPosition spawnerPosition)
    {
        var rule = RuleOf(spawnerPosition).rule;
        if (pieceIdList.Count > 2)
            rule = Lean(rule);
        int id = Draw(rule);
        if (Pieces.allRegisteredPieces.ContainsKey(id))
            return id;
        Stage.Current.Log.Warning("Try to spawn an invalid piece");
        return FallbackPiece;
    }

    /// <summary>Draws whether a spawner gives a coin during the payout.</summary>
    public bool CoinWeightCheck(GridPosition spawnerPosition)
    {
        var rule = RuleOf(spawnerPosition).rule;
        int coins = rule.Chunk(2).LastOrDefault(pair => pair[0] == Constants.PieceCoinId)?[1] ?? 0;
        return GetRandomWeightInt(WeightOf(rule)) < coins;
    }

    public int GetRandomWeightInt(int maxNum) => Stage.Current.Random.Int(maxNum);

    /// <summary>Weighs the pieces anew, by the first reason that there is. What must not come still never does.</summary>
    private List<int> Lean(List<int> rule)
    {
        int[] onBoard = Board.GetGameBoardBasicPieceCount(pieceIdList);
        pieceIdList.Sort((a, b) => onBoard[a].CompareTo(onBoard[b]));
        HashSet<int> rarest = [.. pieceIdList.Take(Few)];
        ref var log = ref UserDataManager.LevelLog;
        int lastMoves = IsFromLevel(Difficulty.closeEndActivateSinceLevel) ? moves : int.MaxValue;

        if (lastMoves <= 3 && IsFromLevel(Difficulty.closeEndLastThreeActivateSinceLevel) && Board.CanTargetBeCompletedWithOneProp())
        {
            Count(ref log.level_strategy21_effect_counts);
            return Weigh(rule, (id, weight) => Constants.BasicPieceIds.Contains(id) ? SureWeight : weight);
        }
        if (lastMoves <= 5 && IsFromLevel(Difficulty.closeEndLastFiveActivateSinceLevel) && LevelTarget.TargetProgression <= 0.8f)
        {
            Count(ref log.level_strategy22_effect_counts);
            return Weigh(rule, (id, weight) => weight + (rarest.Contains(id) ? PieceBonus * onBoard[id] : 0));
        }
        if (IsFromLevel(Difficulty.inGameActivateSinceLevel) && DisappointmentAfter(thisMoveNewScore) >= TooDisappointed)
        {
            Count(ref log.level_strategy1_effect_counts);
            return Weigh(
                rule,
                (id, weight) => weight + (rarest.Contains(id) ? PieceBonus * Board.GetGameBoardFreePieceCountByPieceId(id) : 0)
            );
        }
        if (!IsFromLevel(Difficulty.basicActivateSinceLevel))
            return rule;
        int bonus = level < Veteran ? GreatestBonus : Math.Min(UserDataManager.RecentlyWeight, GreatestBonus);
        return Weigh(rule, (id, weight) => weight + (highWeightPieceIdsDic_Level.Contains(id) ? bonus : 0));
    }

    private bool IsFromLevel(int first) => level >= first;

    /// <summary>Counts a way of helping, at most one in a move.</summary>
    private static void Count(ref int helpedMoves)
    {
        if (UserDataManager.LevelLog.level_strategy_log_flag)
            helpedMoves++;
        UserDataManager.LevelLog.level_strategy_log_flag = false;
    }

    /// <summary>Rules are pairs of a piece and its weight, one after the other.</summary>
    private static List<int> Weigh(List<int> rule, Func<int, int, int> weigh) =>
        [.. rule.Select((value, i) => i % 2 == 0 || value == 0 ? value : weigh(rule[i - 1], value))];

    private static int WeightOf(List<int> rule) => rule.Where((_, i) => i % 2 == 1).Sum();

    /// <summary>0 when nothing can be drawn.</summary>
    private int Draw(List<int> rule)
    {
        if (rule.Count % 2 != 0)
            return 0;
        int left = GetRandomWeightInt(WeightOf(rule));
        return rule.Chunk(2).FirstOrDefault(pair => (left -= pair[1]) < 0)?[0] ?? 0;
    }

    private SpawnerRule RuleOf(GridPosition spawner)
    {
        if (!levelSpawnerRule!.SpawnerRuleDic.TryGetValue(spawner, out var queue))
            throw new NullReferenceException($"Spawner at {spawner} does not have any SpawnerRule");
        return queue.TryPeek(out var rule) && rule.rule is not null ? rule : throw new NullReferenceException("Rule is null");
    }

    /// <summary>A poor move disappoints, a good one comforts, and a great one makes up for everything.</summary>
    private int DisappointmentAfter(int score) =>
        Math.Max(
            0,
            disappointment
                + score switch
                {
                    < 100 => 10,
                    < 400 => 0,
                    < 1000 => -20,
                    _ => -1000,
                }
        );

    private void CalibrateDisappointmentWhenConsumeMove()
    {
        disappointment = DisappointmentAfter(thisMoveNewScore);
        (combo, thisMoveNewScore) = (0, 0);
        UserDataManager.LevelLog.level_strategy_log_flag = true;
    }
}
