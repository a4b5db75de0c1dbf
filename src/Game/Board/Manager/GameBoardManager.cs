using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

/// <summary>
/// The board of the current level: its cells, and the queues that the phases of <see cref="Step"/> pass on to each other.
/// </summary>
public sealed partial class GameBoardManager : Node, IStep
{
    /// <summary>Interface units per world unit, in which configuration files give lengths and speeds.</summary>
    public const float WorldUnit = 100;

    /// <summary>The side of a cell that the pictures of the pieces are drawn for.</summary>
    public const float CellSide = 116;

    /// <summary>The kind of a swap: a counted move, one that will be reverted, or a helicopter's move.</summary>
    public enum PieceSwapType
    {
        full,
        semi,
        helicopter,
    }

    /// <summary>Whether a swap is moving forward or, after being refused, back.</summary>
    public enum SwapStage
    {
        Forward,
        Revert,
    }

    public GameBoardManager()
    {
        Stage.Current.Set(this);
        piecePool = new PiecePool(this);
        selectRandom = new SelectRandom(this);
        selectMost = new SelectMost(this);
        Children.Add([floors, frame, damageVFXPool, explodeVFXPool, gameBoardHintEntity, new Glint(), new BlastWarmUp()]);
    }

    public static GameBoardManager instance => Stage.Current.Find<GameBoardManager>()!;

    // Components and configuration

    public readonly PiecePool piecePool;
    public readonly VFXPool damageVFXPool = new(BoardSettings.Current.DamageVFXPool);
    public readonly VFXPool explodeVFXPool = new(BoardSettings.Current.ExplodeVFXPool);
    public readonly GameBoardHintEntity gameBoardHintEntity = new();
    public PieceConfigSO pieceConfigSO = Configs.Get<PieceConfigSO>();
    public FloorConfigSO floorConfigSO = Configs.Get<FloorConfigSO>();
    public PieceAnimationSetting pieceAnimationSetting = new();
    public PowerupSetting powerupSetting = new();

    /// <summary>Frames between two <see cref="SubUpdateCallbacks"/>.</summary>
    public int subUpdateIntervalFrame = BoardSettings.Current.GameBoardManager.subUpdateIntervalFrame;

    /// <summary>Retries of the automatic shuffle after its first attempt.</summary>
    public int autoShuffleMaxAttempt = BoardSettings.Current.GameBoardManager.autoShuffleMaxAttempt;

    /// <summary>The effect between two cells that change places.</summary>
    private const string swapVFXAnimation = "fx/swap";

    /// <summary>Hint clips by move: 1 powerup swap, 2 and 5 bomb, 3 rocket, 4 rainbow, 6 fly-bomb.</summary>
    public string[] hintAnimations = ["swap", "swap", "bomb", "rocket", "rainbow", "bomb", "flybomb"];

    /// <summary>When true, pieces may match while they still bounce.</summary>
    public bool dropStyleAlter;

    // The cells

    private readonly Node floors = new() { Layer = Engine.Layer.FloorAndFrame };
    private readonly BoardFrame frame = new();
    public readonly Grid slotGrid = new();
    public int ActiveGrids;
    public int BoardWidth => slotGrid.XMax;
    public int BoardHeight => slotGrid.YMax;

    /// <summary>Distance between the centres of two neighbouring cells, in interface units.</summary>
    public float slotOriginalInterval = 116;
    public bool boardInitialized;

    /// <summary>Neighbours in the order in which they are visited.</summary>
    public static readonly GridPosition[] adjacentLookupDirections =
    [
        GridPosition.Up,
        GridPosition.Right,
        GridPosition.Down,
        GridPosition.Left,
    ];

    // Queued input

    public readonly Queue<GridPosition> QueuedClickPositions = [];
    public readonly Queue<(GridPosition From, GridPosition To)> QueuedSwapPositions = [];
    public readonly Queue<(GridPosition From, GridPosition To)> QueuedDragBlockedPositions = [];
    public readonly Dictionary<(GridPosition From, GridPosition To), SwapStage> SwappingPositions = [];

    // Matches

    /// <summary>Stands for a match without a powerup wherever a powerup index is expected.</summary>
    public const int ThreeInALine = -1;

    /// <summary>Indices into <see cref="PowerupSetting.registeredPowerups"/>, in the order in which matches are tested.</summary>
    public static readonly int[] matchCheckOrder = [4, 1, 2, 3, 0, ThreeInALine];
    public static readonly int[] possibleMatchCheckOrder = [4, 1, 2, 0];

    /// <summary>Newly uncovered pieces, with the time from which they may match.</summary>
    public readonly Queue<(Piece Piece, double Time)> NewPiecesToCheckMatch = [];
    public readonly HashSet<GridPosition> PositionsToCheckMatch = [];

    /// <summary>Matches that were found but not yet executed.</summary>
    public readonly List<Match> MatchesToExecute = [];

    /// <summary>Executed matches whose pieces are still disappearing or merging.</summary>
    public readonly List<Match> MatchesAndDamage = [];

    /// <summary>Colours reserved by active rainbows.</summary>
    public readonly HashSet<int> RainbowSelectBasicPieceIds = [];

    /// <summary>Colours that are not reserved and can be matched.</summary>
    public readonly HashSet<int> AllowedBasicPieceIds = [.. Constants.BasicPieceIds];

    /// <summary>Powerups created since the last counted move.</summary>
    public readonly List<Piece> newPowerupList = [];

    /// <summary>Possible moves, the best first: priorities are stored negated.</summary>
    public readonly PriorityQueue<PossibleSwap, int> PossibleSwaps = new();

    // Falling

    /// <summary>Set when falls must be replanned.</summary>
    public bool moveUpdateFlag;

    /// <summary>Set when the fill types must be recomputed.</summary>
    public bool moveDirUpdateFlag;

    /// <summary>Cells whose piece bounces after its landing.</summary>
    public readonly List<GridPosition> TickingPositions = [];
    public readonly List<GridPosition> NewTickingPositions = [];

    /// <summary>Cells that wait to be filled.</summary>
    public readonly List<GridPosition> EmptyPositions = [];

    /// <summary>Emptied cells that are still locked by <see cref="AddToEmptyPositionsWithDelay"/>.</summary>
    public readonly HashSet<GridPosition> NewEmptyPositions = [];
    public readonly HashSet<Piece> CompleteMovePieces = [];

    // Idle state

    /// <summary>The board has been still for long enough.</summary>
    public bool GameBoardInactivity;

    /// <summary>While it is above 0 the board never counts as still.</summary>
    public int boardActiveLock;
    public bool shuffling;
    public float InactivityDuration;
    public float HintCoolDown;
    public int InactivityTicks;

    // Moves and actions

    /// <summary>Called before a counted move.</summary>
    public Action? PreMoveCheck;

    /// <summary>Called when <see cref="MoveLock"/> reaches 0: the direct consequences of a move are over.</summary>
    public Action? MoveCompleteCheck;

    /// <summary>Called when <see cref="LateMoveLock"/> reaches 0: all consequences of a move are over.</summary>
    public Action? LateMoveCompleteCheck;
    public int MoveLock;
    public int LateMoveLock;

    /// <summary>Running effects; they keep the board from being idle.</summary>
    public readonly List<IGameBoardAction> ActivatedActions = [];

    /// <summary>Actions of waiting pieces; they are ticked while the board is idle too.</summary>
    public readonly List<IGameBoardAction> TrinketActions = [];

    // Collectors

    /// <summary>The collectors, in the order in which they receive pieces.</summary>
    public readonly List<Piece> CollectList = [];

    /// <summary>How many collectors need each colour, by colour index.</summary>
    public readonly int[] CollectIDList = new int[5];

    // Sounds of the frame

    public int simpleMatchAudioStage;
    public int powerupAudioStage;
    public int diagFallAudioStage;
    public bool simpleMatchFlag;
    public bool simpleMatchOverride;
    public bool powerupSpawnFlag;
    public bool rainbowSpawnFlag;

    /// <summary>False while a piece falls; one that settles counts as still.</summary>
    public bool IsAllPiecesOnGameBoardStill
    {
        get
        {
            foreach (var slot in slotGrid)
                if (slot.nextPiece is { CurrentState: Piece.State.Moving })
                    return false;
            return true;
        }
    }
}
