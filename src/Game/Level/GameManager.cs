using Gemvault.Board;
using Gemvault.Pieces;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Where a level stands: being built, in play, paying out what is left, or over.</summary>
public enum LevelProgress
{
    Initializing,
    Playing,
    Rewarding,
    Finished,
}

/// <summary>The prop that the player holds.</summary>
public enum UsingProp
{
    None,
    Hammer,
    Gun,
    Cannon,
    Dice,
}

/// <summary>Leads one level: its moves, goals and score, and whether the player may touch the board.</summary>
public sealed partial class GameManager : Node
{
    private const int MovesThatWorry = 5;

    private LevelProgress levelProgress;
    private UsingProp currentProp;
    private LevelTarget? levelTarget;
    private LevelSpawnerRule? levelSpawnerRule;
    private int level,
        levelType,
        moves,
        combo,
        currentScore,
        thisMoveNewScore,
        disappointment;

    public GameManager()
    {
        if (Stage.Current.Find<GameManager>() is { } before)
            before.Destroy();
        Stage.Current.Set(this);
    }

    /// <summary>The controller of the level that was entered last.</summary>
    public static GameManager instance => Stage.Current.Find<GameManager>()!;

    /// <summary>The number of the level's file.</summary>
    public static int Level
    {
        get => instance.level;
        set => instance.level = value;
    }

    public static int LevelType
    {
        get => instance.levelType;
        set => instance.levelType = value;
    }
    public static LevelProgress LevelProgress
    {
        get => instance.levelProgress;
        set => instance.levelProgress = value;
    }
    public static UsingProp CurrentProp
    {
        get => instance.currentProp;
        set => instance.currentProp = value;
    }
    public static LevelTarget LevelTarget
    {
        get => instance.levelTarget!;
        set => instance.levelTarget = value;
    }
    public static LevelSpawnerRule LevelSpawnerRule
    {
        get => instance.levelSpawnerRule!;
        set => instance.levelSpawnerRule = value;
    }
    public static int Moves
    {
        get => instance.moves;
        set => instance.moves = value;
    }
    public static int Combo
    {
        get => instance.combo;
        set => instance.combo = value;
    }
    public static int CurrentScore
    {
        get => instance.currentScore;
        set => instance.currentScore = value;
    }

    /// <summary>The score since the last move was spent.</summary>
    public static int ThisMoveNewScore
    {
        get => instance.thisMoveNewScore;
        set => instance.thisMoveNewScore = value;
    }

    /// <summary>Grows with poor moves; above a measure the spawners help.</summary>
    public static int Disappointment
    {
        get => instance.disappointment;
        set => instance.disappointment = value;
    }

    /// <summary>Ends what the level does by itself: it is cancelled when the payout is skipped, and when a lost reward level is left.</summary>
    public CancellationTokenSource GameCancellation { get; private set; } = new();

    /// <summary>Ends whatever belongs to the scene: it is cancelled when the level is left or begun anew.</summary>
    public CancellationTokenSource GameSceneCancellation { get; private set; } = new();

    /// <summary>Hears the moves left whenever they change.</summary>
    public event Action<int>? OnMoveConsumed;

    private static GameBoardManager Board => GameBoardManager.instance;
    private static PieceConfigSO Pieces => Board.pieceConfigSO;

    /// <summary>Adds to the score. What counts as a combo is worth more each time within a move.</summary>
    public void AddScore(int score, bool countCombo)
    {
        if (countCombo)
            score *= ++combo;
        thisMoveNewScore += score;
        currentScore += score;
    }

    /// <summary>Spends a move. Its score is told only when the next one is spent, and so includes all that it has set going.</summary>
    public void ConsumeMove()
    {
        moves = Math.Max(moves - 1, 0);
        UserDataManager.LevelLog.level_goal_steps_used++;
        if (moves == MovesThatWorry && levelType != GameLevel.Reward)
            MainGameUIManager.SwitchExpression();
        OnMoveConsumed?.Invoke(moves);
        CalibrateDisappointmentWhenConsumeMove();
    }

    /// <summary>What follows when the spent move has been carried out.</summary>
    public void LateConsumeMove()
    {
        if (moves <= 0)
            Flow.Run(OnAllMovesConsumed());
        else if (PendingAssignPowerups)
            Flow.Run(OnMoveConsumedAssignPendingPowerups());
    }
}
