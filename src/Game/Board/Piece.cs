using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

/// <summary>Base class of everything in a cell: basic pieces, powerups, obstacles and drop items.</summary>
public abstract partial class Piece : Node, IDisposable
{
    /// <summary>At rest, falling, bouncing after a landing, being destroyed, or back in the pool.</summary>
    public enum State
    {
        Still,
        Moving,
        Bouncing,
        Disappering,
        Disposed,
    }

    /// <summary>The registry id of its kind.</summary>
    public int id { get; protected set; }

    /// <summary>The registry entry of its kind.</summary>
    public RegisteredPiece Registered { get; private set; } = null!;

    public GameBoardManager boardManager { get; private set; } = null!;

    /// <summary>Columns and rows of its kind. A piece whose size the level states has them in <see cref="Cells"/>.</summary>
    public (int Width, int Height) CellSize { get; private set; } = (1, 1);
    public PieceLayer PieceLayer { get; private set; }
    public PieceTags PieceTags { get; private set; }
    public PieceColors PieceColors { get; protected set; }

    /// <summary>The colour indices of a multi-coloured piece.</summary>
    public List<int> pieceColorsList { get; } = [];

    /// <summary>Hits left.</summary>
    public int ClearNum { get; set; }

    /// <summary>Incremented each time the object leaves the pool. Compare it to detect a stale reference.</summary>
    public int Generation { get; private set; }

    /// <summary>The kind can fall and be swapped.</summary>
    public bool Moveable { get; set; }

    /// <summary>A tap activates it.</summary>
    public bool CanUse { get; set; }

    /// <summary>A drop item, collected when it rests in a bottom cell.</summary>
    public bool BottomCollect { get; protected set; }

    /// <summary>A powerup that has fired.</summary>
    public bool Used { get; set; }
    public bool ClaimedReward { get; private set; }
    public bool CanMove => Moveable && !Used;

    /// <summary>The cell that it is drawn in, whose <see cref="Board.Slot.currentPiece"/> it is.</summary>
    public Slot? Slot { get; protected set; }

    /// <summary>The cell that it occupies or is moving into, whose <see cref="Board.Slot.nextPiece"/> it is.</summary>
    public Slot? MovingToSlot { get; set; }

    /// <summary>Where its current fall is planned to end.</summary>
    public Slot? FinalSlot { get; set; }

    public State CurrentState { get; private set; }

    /// <summary>True once it has fully left its spawner.</summary>
    public bool EnteredBoard { get; set; }

    /// <summary>Seconds that it has been falling or bouncing.</summary>
    public float MoveTime { get; set; }

    /// <summary>Consecutive frames in which its fall was blocked.</summary>
    public int PauseTicks { get; private set; }

    /// <summary>The time from which a still piece may slide sideways.</summary>
    public double NextMoveTime { get; private set; }

    public Match? CurrentMatch { get; set; }

    /// <summary>The number of fly-bombs that target it.</summary>
    public int SelectedByFlyBomb { get; protected set; }

    /// <summary>An effect has chosen it to be replaced or removed.</summary>
    public bool SelectedToReplace { get; set; }
    public bool SelectedByHat { get; set; }

    public Action? OnSpawnCallback { get; set; }
    public Action? OnDamageCallback { get; set; }

    public GridPosition GridPosition => Slot?.GridPosition ?? startPosition;
    public GridPosition LogicPosition => MovingToSlot?.GridPosition ?? startPosition;
    public virtual GridPosition OrderIconPosition => GridPosition;

    /// <summary>The cell at the other end from <see cref="GridPosition"/>; the same one for a piece of one cell.</summary>
    public virtual GridPosition LastCell => GridPosition + new GridPosition(CellSize.Width - 1, CellSize.Height - 1);

    /// <summary>All cells that it covers, column by column from its own.</summary>
    public IEnumerable<GridPosition> Cells => GridMath.CellsBetween(GridPosition, LastCell);

    /// <summary>True for a piece of the level editor, which takes no part in play.</summary>
    protected bool IsInEditor { get; private set; }

    private GridPosition startPosition;

    /// <summary>Called once per object, before its first <see cref="InitializePiece"/>: sets the kind and creates the visual.</summary>
    internal virtual void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        boardManager = board;
        this.id = id;
        Registered = kind;
        Name = kind.piecePrefab;
        Visual = new Puppet(VisualFile);
        Children.Add(Visual);
    }

    /// <summary>Resets the piece each time it leaves the pool. The caller stores it in its cell.</summary>
    public virtual void InitializePiece(PieceSpawn spawn)
    {
        Generation++;
        var args = Registered.pieceInsArgs;
        CellSize = (args.pieceSize[0], args.pieceSize[1]);
        Rotation = args.pieceRotation[2];
        Scale = Vector2.One;
        PieceLayer = args.pieceLayer;
        PieceTags = args.pieceTags;
        PieceColors = spawn.Colors ?? args.pieceColors;
        ClearNum = spawn.ClearNum ?? args.pieceClearNum;
        Moveable = args.pieceCanMove;
        CanUse = args.pieceCanUse;
        Used = false;
        ClaimedReward = false;
        IsAboveShade = false;
        startPosition = spawn.GridPosition;
        Layer = DefaultLayer;
        Order = DefaultOrder;
        IsInEditor = spawn.Reason == SpawnTypeEnum.LevelEditorSpawn;
        if (!IsInEditor)
        {
            var cell = GridMath.IsPositionOnBoard(boardManager.slotGrid, spawn.GridPosition, out var slot) ? slot : null;
            // A piece outside the board has no cell yet and is clipped to its spawner's.
            Slot = spawn.WithinBoard ? cell : null;
            ClipToSpawner(spawn.WithinBoard ? null : cell?.floor);
        }
        MovingToSlot = Slot;
        CurrentState = State.Still;
        EnteredBoard = spawn.WithinBoard;
        MoveTime = 0;
        PauseTicks = 0;
        CurrentMatch = null;
        NextMoveTime = Stage.Current.Clock.Time + NoSlideDelay;
        SelectedByFlyBomb = 0;
        SelectedToReplace = false;
        SelectedByHat = false;
    }

    /// <summary>Called just before it goes back to its pool.</summary>
    public virtual void Dispose()
    {
        StopShockCheck();
        Visual.Stop();
        SetAlpha(1);
        SetShareOnField(1);
        CurrentMatch = null;
        CurrentState = State.Disposed;
        EnteredBoard = false;
        MoveTime = 0;
        SelectedByFlyBomb = 0;
        SelectedToReplace = false;
        OnSpawnCallback = null;
        OnDamageCallback = null;
    }

    // Damage

    public virtual bool CanReceiveDamage => ClearNum > 0;

    /// <summary>Whether a blast takes a hit from it or from its cell's bottom piece, rather than only shaking it.</summary>
    public virtual bool CanBeHit(Piece? bottom) => CanReceiveDamage || bottom is { CanReceiveDamage: true };

    /// <summary>Takes one hit and calls back when destroyed. Returns true if the damage passes on to the cell's bottom piece.</summary>
    public abstract bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback);

    /// <summary>Destroys the piece however many hits are left.</summary>
    public virtual bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        ClearNum = 1;
        return TakeDamage(damage, pieceDestroyCallback);
    }

    /// <summary>Makes a bottom piece ignore damage that has already hit the piece above it.</summary>
    public virtual void SetDamageProtect(int damageID, int damageMajorID) { }

    // Data from the level file

    public virtual void SetColors(IEnumerable<int> colors)
    {
        pieceColorsList.Clear();
        pieceColorsList.AddRange(colors);
    }

    /// <summary>Receives its row of <see cref="GameLevel.pieceLinkInfo"/>.</summary>
    public virtual void SetLinkInfo(int[] linkInfo, Grid board) { }

    public virtual int[]? GetLinkInfo() => null;

    public virtual void ToggleLink(int posX, int posY, int dir) => Stage.Current.Log.Warning("Unexpected Piece");

    /// <summary>Called before the level editor removes it.</summary>
    public virtual void OnEditorDestroy() { }

    // Selection by effects

    public virtual void OnRainbowSelect() => SelectedToReplace = true;

    public virtual void OnRewardSelect() => SelectedToReplace = true;

    public virtual void OnHatSelect()
    {
        SelectedToReplace = true;
        SelectedByHat = true;
    }

    public virtual void OnNestSelect() => SelectedToReplace = true;

    public virtual void ClaimReward() => ClaimedReward = true;

    // Fly-bombs

    /// <summary>The fly-bomb score of a piece or cell that must not be chosen as a target.</summary>
    public const int UnselectableScore = -10001;

    /// <summary>True when the fly-bombs that target it suffice to destroy it.</summary>
    public virtual bool PreDestroy => SelectedByFlyBomb >= HitsToClear;

    /// <summary>The hits that it takes to destroy it.</summary>
    protected virtual int HitsToClear => ClearNum;

    /// <summary>True for multi-hit kinds that fly-bombs prefer when one hit is left.</summary>
    protected virtual bool IsWorthFinishing => false;
    private bool IsOneHitLeft => IsWorthFinishing && HitsToClear - SelectedByFlyBomb == 1;

    public virtual int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        PreDestroy ? UnselectableScore
        : IsOneHitLeft ? 900
        : 800;

    public virtual int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority =
            PreDestroy ? SlotFlyBombPriority.Unselectable
            : IsOneHitLeft ? SlotFlyBombPriority.High
            : SlotFlyBombPriority.Normal;
        return PreDestroy ? UnselectableScore : 800;
    }

    public virtual int FlyBombScore_V(bool isLevelTarget, GridPosition targetPosition) => FlyBombScore(isLevelTarget, targetPosition);

    public virtual int FlyBombScore_H(bool isLevelTarget, GridPosition targetPosition) => FlyBombScore(isLevelTarget, targetPosition);

    public virtual void OnSelectedByFlyBomb(FlyBomb? flybomb) => SelectedByFlyBomb++;

    public virtual void OnUnselectedByFlyBomb() => SelectedByFlyBomb = Math.Max(0, SelectedByFlyBomb - 1);

    // Collectors

    /// <summary>Whether this collector accepts a cleared basic piece. <see cref="CollectCheck2"/> is asked only if none does.</summary>
    public virtual bool CollectCheck(int pieceID) => false;

    public virtual bool CollectCheck2(int pieceID) => false;

    /// <summary>True when this collector needs no more pieces.</summary>
    public virtual bool CollectFinishCheck() => false;

    /// <summary>The world position that collected pieces fly to.</summary>
    public virtual Vector2 CollectPosition => WorldPosition;

    public virtual void Collect() { }

    /// <summary>Called when the piece rests in a bottom cell; collects a drop item.</summary>
    public virtual void OnBottomCollect()
    {
        if (!BottomCollect)
            return;
        boardManager.CollectPiece(id, WorldPosition, 0);
        boardManager.ReleasePiece(this, GridPosition);
    }

    public int GetCollectId() => Registered.pieceTargetReference.collectId;
}
