using Gemvault.Board;
using Gemvault.Pieces;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The phase of a level: being built, in play, paying out, or over.</summary>
public enum LevelProgress
{
    Initializing,
    Playing,
    Rewarding,
    Finished,
}

/// <summary>The prop that the player has selected.</summary>
public enum UsingProp
{
    None,
    Hammer,
    Gun,
    Cannon,
    Dice,
}

/// <summary>Receives the number of moves left.</summary>
public delegate void MoveConsumeHandler(int movesLeft);

/// <summary>Controls one level: its moves, goals, score and board input.</summary>
public sealed partial class GameManager : Node
{
    private const int FewMoves = 5;

    private LevelProgress levelProgress;
    private UsingProp currentProp;
    private LevelTarget? levelTarget;
    private LevelSpawnerRule? levelSpawnerRule;
    private int level;
    private int levelType;
    private int moves;
    private int combo;
    private int currentScore;
    private int thisMoveNewScore;
    private int disappointment;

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

    /// <summary>Grows with low-scoring moves; from <see cref="DisappointmentThreshold"/> on, the spawners help the player.</summary>
    public static int Disappointment
    {
        get => instance.disappointment;
        set => instance.disappointment = value;
    }

    /// <summary>Stops the level's automatic actions. Cancelled when the payout is skipped or a lost reward level is left.</summary>
    public CancellationTokenSource GameCancellation { get; private set; } = new();

    /// <summary>Stops work that belongs to the scene. Cancelled when the level is left or restarted.</summary>
    public CancellationTokenSource GameSceneCancellation { get; private set; } = new();

    /// <summary>Raised with the number of moves left whenever it changes.</summary>
    public event MoveConsumeHandler? OnMoveConsumed;

    private static GameBoardManager Board => GameBoardManager.instance;
    private static PieceConfigSO Pieces => Board.pieceConfigSO;

    /// <summary>Adds to the score. Combo scores are multiplied by the number of combos so far in this move.</summary>
    public void AddScore(int score, bool countCombo)
    {
        if (countCombo)
        {
            combo++;
            score *= combo;
        }
        thisMoveNewScore += score;
        currentScore += score;
    }

    /// <summary>Spends a move and evaluates the score of the previous one, which by now includes all its cascades.</summary>
    public void ConsumeMove()
    {
        moves = Math.Max(moves - 1, 0);
        UserDataManager.LevelLog.level_goal_steps_used++;
        if (moves == FewMoves && levelType != GameLevel.Reward)
            MainGameUIManager.SwitchExpression();
        OnMoveConsumed?.Invoke(moves);
        CalibrateDisappointmentWhenConsumeMove();
    }

    /// <summary>Gives back the move of a swap that came to nothing.</summary>
    public void ReturnMove()
    {
        moves++;
        UserDataManager.LevelLog.level_goal_steps_used--;
        OnMoveConsumed?.Invoke(moves);
    }

    /// <summary>After a move has been carried out: ends the level if it was the last, or retries postponed powerups.</summary>
    public void LateConsumeMove()
    {
        if (moves <= 0)
            Flow.Run(OnAllMovesConsumed());
        else if (PendingAssignPowerups)
            Flow.Run(OnMoveConsumedAssignPendingPowerups());
    }
}
