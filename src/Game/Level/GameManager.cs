using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Level;

public enum LevelProgress { Initializing, Playing, Rewarding, Finished }

/// <summary>The prop that the player holds.</summary>
public enum UsingProp { None, Hammer, Gun, Cannon, Dice }

/// <summary>Leads one level: its moves, goals and score, and whether the player may touch the board.</summary>
public sealed class GameManager
{
    private int muteInput;

    public GameManager() => Stage.Current.Set(this);

    public static GameManager instance => Stage.Current.Find<GameManager>()!;

    public static LevelProgress LevelProgress { get => instance.levelProgress; set => instance.levelProgress = value; }
    public static UsingProp CurrentProp { get => instance.currentProp; set => instance.currentProp = value; }
    public static LevelTarget LevelTarget { get => instance.levelTarget!; set => instance.levelTarget = value; }
    public static LevelSpawnerRule LevelSpawnerRule { get => instance.levelSpawnerRule!; set => instance.levelSpawnerRule = value; }
    public static int Moves { get => instance.moves; set => instance.moves = value; }
    public static int Combo { get => instance.combo; set => instance.combo = value; }
    public static int CurrentScore { get => instance.currentScore; set => instance.currentScore = value; }
    public static int ThisMoveNewScore { get => instance.thisMoveNewScore; set => instance.thisMoveNewScore = value; }

    private LevelProgress levelProgress;
    private UsingProp currentProp;
    private LevelTarget? levelTarget;
    private LevelSpawnerRule? levelSpawnerRule;
    private int moves, combo, currentScore, thisMoveNewScore;

    /// <summary>Start powerups on their way to the board.</summary>
    public List<Flow> AssigningPowerupTasks { get; } = [];

    /// <summary>Cancelled when the level is left.</summary>
    public CancellationTokenSource GameCancellation { get; private set; } = new();

    /// <summary>The plain colours that the payout at the end may bring.</summary>
    public List<int> basicPieceIDList { get; } = [1, 2, 3, 4];

    /// <summary>True while somebody keeps the player's hands off the board.</summary>
    public bool IsInputMuted => muteInput > 0;

    public event Action<int>? OnMoveConsumed;

    public void MutePlayerInputOnGameBoard() => muteInput++;
    public void ReceivePlayerInputOnGameBoard() => muteInput = Math.Max(0, muteInput - 1);

    /// <summary>Adds to the score. What counts as a combo is worth more each time within a move.</summary>
    public void AddScore(int score, bool countCombo)
    {
        if (countCombo) score *= ++combo;
        thisMoveNewScore += score;
        currentScore += score;
    }

    public void ConsumeMove()
    {
        moves = Math.Max(0, moves - 1);
        (combo, thisMoveNewScore) = (0, 0);
        OnMoveConsumed?.Invoke(moves);
    }

    /// <summary>What follows when the consumed move has been carried out.</summary>
    public void LateConsumeMove() { }

    public async Flow OnAllLevelTargetsCompleted() => await Flow.Done;

    public static void OnBoardStill() { }
    public static void OnClickPowerup() { }
    public static void OnSwapPowerup() { }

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
