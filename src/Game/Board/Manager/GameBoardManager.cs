using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

/// <summary>The board of the running level: its cells, and the work that each frame hands on from stage to stage.</summary>
public sealed partial class GameBoardManager : Node, IStep
{
    /// <summary>Old lengths and speeds are in world units; this many interface units are one of them.</summary>
    public const float WorldUnit = 100;

    /// <summary>How a piece takes part in a swap: a counted move, one that will go back, or the way of a helicopter.</summary>
    public enum PieceSwapType
    {
        full,
        semi,
        helicopter,
    }

    /// <summary>A swap under way, or the way back of a refused one.</summary>
    public enum SwapStage
    {
        Forward,
        Revert,
    }

    public GameBoardManager()
    {
        Stage.Current.Set(this);
        piecePool = new PiecePool(this);
        (selectRandom, selectMost) = (new SelectRandom(this), new SelectMost(this));
        Children.Add([floors, frame, damageVFXPool, explodeVFXPool, gameBoardHintEntity, new Glint(), new FaintBlasts()]);
    }

    public static GameBoardManager instance => Stage.Current.Find<GameBoardManager>()!;

    // What it works with

    public readonly PiecePool piecePool;
    public readonly VFXPool damageVFXPool = new(),
        explodeVFXPool = new();
    public readonly GameBoardHintEntity gameBoardHintEntity = new();
    public PieceConfigSO pieceConfigSO = Configs.Get<PieceConfigSO>();
    public FloorConfigSO floorConfigSO = Configs.Get<FloorConfigSO>();
    public PieceAnimationSetting pieceAnimationSetting = new();
    public PowerupSetting powerupSetting = new();

    /// <summary>Frames between two runs of the callbacks that don't need every frame.</summary>
    public int subUpdateIntervalFrame = BoardSettings.Current.GameBoardManager.subUpdateIntervalFrame;

    /// <summary>The automatic shuffle tries one arrangement more than this.</summary>
    public int autoShuffleMaxAttempt = BoardSettings.Current.GameBoardManager.autoShuffleMaxAttempt;

    /// <summary>The effect between two cells that change places.</summary>
    private const string swapVFXAnimation = "fx/swap";

    /// <summary>Hint animations; the search for possible moves names them by their place.</summary>
    public string[] hintAnimations = ["swap", "swap", "bomb", "rocket", "rainbow", "bomb", "flybomb"];

    /// <summary>Landing pieces may join matches while they still settle.</summary>
    public bool dropStyleAlter;

    // The cells

    private readonly Node floors = new() { Layer = Engine.Layer.FloorAndFrame };
    private readonly BoardFrame frame = new();
    public readonly Grid slotGrid = new();
    public int ActiveGrids;
    public int BoardWidth => slotGrid.XMax;
    public int BoardHeight => slotGrid.YMax;

    /// <summary>Distance between the middles of two neighbouring cells, in interface units.</summary>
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

    // The player's wishes

    public readonly Queue<GridPosition> QueuedClickPositions = [];
    public readonly Queue<(GridPosition From, GridPosition To)> QueuedSwapPositions = [],
        QueuedDragBlockedPositions = [];
    public readonly Dictionary<(GridPosition From, GridPosition To), SwapStage> SwappingPositions = [];

    // Matches

    /// <summary>Powerup shapes in the order in which they are tried, by their place in the setting; -1 is three in a line.</summary>
    public static readonly int[] matchCheckOrder = [4, 1, 2, 3, 0, -1],
        possibleMatchCheckOrder = [4, 1, 2, 0];

    /// <summary>Landed pieces with the time at which they may match.</summary>
    public readonly Queue<(Piece Piece, double Time)> NewPiecesToCheckMatch = [];
    public readonly HashSet<GridPosition> PositionsToCheckMatch = [];

    /// <summary>Matches that were found, and those whose pieces are still on their way out.</summary>
    public readonly List<Match> MatchesToExecute = [],
        MatchesAndDamage = [];

    /// <summary>Plain colours that running rainbows keep for themselves, and those that anyone may use.</summary>
    public readonly HashSet<int> RainbowSelectBasicPieceIds = [],
        AllowedBasicPieceIds = [.. Constants.BasicPieceIds];

    /// <summary>Powerups created since the last counted move.</summary>
    public readonly List<Piece> newPowerupList = [];

    /// <summary>Possible moves, the best first: their rank is stored with the opposite sign.</summary>
    public readonly PriorityQueue<PossibleSwap, int> PossibleSwaps = new();

    // Falling

    /// <summary>A cell has opened or closed: falls are planned anew.</summary>
    public bool moveUpdateFlag;

    /// <summary>An obstacle is gone: from where each cell is filled is found out anew.</summary>
    public bool moveDirUpdateFlag;

    /// <summary>Cells whose piece settles after its landing.</summary>
    public readonly List<GridPosition> TickingPositions = [],
        NewTickingPositions = [];

    /// <summary>Cells that wait to be filled, and those that are still held empty.</summary>
    public readonly List<GridPosition> EmptyPositions = [];
    public readonly HashSet<GridPosition> NewEmptyPositions = [];
    public readonly HashSet<Piece> CompleteMovePieces = [];

    // Rest

    /// <summary>The board has been still for long enough.</summary>
    public bool GameBoardInactivity;

    /// <summary>While it is above 0 the board never counts as still.</summary>
    public int boardActiveLock;
    public bool shuffling;
    public float InactivityDuration,
        HintCoolDown;
    public int InactivityTicks;

    // Moves and actions

    /// <summary>Called before a counted move, when its direct consequences are over, and when all of them are.</summary>
    public Action PreMoveCheck = () => { },
        MoveCompleteCheck = () => { },
        LateMoveCompleteCheck = () => { };
    public int MoveLock,
        LateMoveLock;

    /// <summary>Effects that keep the board busy, and pieces that only wait for something.</summary>
    public readonly List<IGameBoardAction> ActivatedActions = [],
        TrinketActions = [];

    // Collectors

    /// <summary>Collecting pieces in their order, and how many of them want each plain colour.</summary>
    public readonly List<Piece> CollectList = [];
    public readonly int[] CollectIDList = new int[5];

    // Sounds of the frame

    public int simpleMatchAudioStage,
        powerupAudioStage,
        diagFallAudioStage;
    public bool simpleMatchFlag,
        simpleMatchOverride,
        powerupSpawnFlag,
        rainbowSpawnFlag;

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
