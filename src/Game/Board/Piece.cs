using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

/// <summary>Everything that lies in a cell: plain pieces, powerups, obstacles and drop items. Board, effects and props talk to all kinds through it.</summary>
public abstract partial class Piece : Node, IDisposable
{
    /// <summary>How a piece moves: still, on its way, settling after its landing, vanishing, or back in its pool.</summary>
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

    /// <summary>What the registry says about its kind.</summary>
    public RegisteredPiece Registered { get; private set; } = null!;

    public GameBoardManager boardManager { get; private set; } = null!;

    /// <summary>Columns and rows that it covers.</summary>
    public (int Width, int Height) CellSize { get; private set; } = (1, 1);
    public PieceLayer PieceLayer { get; private set; }
    public PieceTags PieceTags { get; private set; }
    public PieceColors PieceColors { get; protected set; }

    /// <summary>The colour indices that a kind of several colours works with.</summary>
    public List<int> pieceColorsList { get; } = [];

    /// <summary>Hits left.</summary>
    public int ClearNum { get; set; }

    /// <summary>Counts how often this object has come out of its pool: who remembers a piece for a while compares it.</summary>
    public int Generation { get; private set; }

    /// <summary>The kind can fall and be swapped.</summary>
    public bool Moveable { get; set; }

    /// <summary>A tap sets it off.</summary>
    public bool CanUse { get; set; }

    /// <summary>A drop item, collected when it rests in a bottom cell.</summary>
    public bool BottomCollect { get; protected set; }

    /// <summary>A powerup that has fired.</summary>
    public bool Used { get; set; }
    public bool ClaimedReward { get; private set; }
    public bool CanMove => Moveable && !Used;

    /// <summary>The cell that it is in now; its current piece is this one.</summary>
    public Slot? Slot { get; protected set; }

    /// <summary>The cell that it belongs to: the next one on its way. That cell's next piece is this one.</summary>
    public Slot? MovingToSlot { get; set; }

    /// <summary>Where its present fall is planned to end.</summary>
    public Slot? FinalSlot { get; set; }

    public State CurrentState { get; private set; }

    /// <summary>It has come out of its spawner.</summary>
    public bool EnteredBoard { get; set; }

    /// <summary>Seconds that it has been falling or settling.</summary>
    public float MoveTime { get; set; }

    /// <summary>How long its last fall has taken.</summary>
    public float FallTime { get; private set; }

    /// <summary>Frames in a row in which it wanted to move and could not.</summary>
    public int PauseTicks { get; private set; }

    /// <summary>When a still piece may slide sideways.</summary>
    public double NextMoveTime { get; private set; }

    public Match? CurrentMatch { get; set; }

    /// <summary>Fly-bombs on their way to it.</summary>
    public int SelectedByFlyBomb { get; protected set; }

    /// <summary>An effect has chosen it to be replaced or removed.</summary>
    public bool SelectedToReplace { get; set; }
    public bool SelectedByHat { get; set; }

    public Action? OnSpawnCallback { get; set; }
    public Action? OnDamageCallback { get; set; }

    public GridPosition GridPosition => Slot?.GridPosition ?? startPosition;
    public GridPosition LogicPosition => MovingToSlot?.GridPosition ?? startPosition;
    public virtual GridPosition OrderIconPosition => GridPosition;

    private GridPosition startPosition;

    /// <summary>Happens once in its life: it learns its kind and puts on its looks.</summary>
    internal virtual void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        (boardManager, this.id, Registered, Name) = (board, id, kind, kind.piecePrefab);
        Children.Add(Look = new Puppet(LookFile));
    }

    /// <summary>Makes it ready for its life on the board. Whoever asked for it links it to its cell.</summary>
    public virtual void InitializePiece(PieceSpawn spawn)
    {
        Generation++;
        var args = Registered.pieceInsArgs;
        CellSize = (args.pieceSize[0], args.pieceSize[1]);
        (Rotation, Scale) = (args.pieceRotation[2], Vector2.One);
        (PieceLayer, PieceTags) = (args.pieceLayer, args.pieceTags);
        PieceColors = spawn.Colors ?? args.pieceColors;
        ClearNum = spawn.ClearNum ?? args.pieceClearNum;
        (Moveable, CanUse) = (args.pieceCanMove, args.pieceCanUse);
        (Used, ClaimedReward, IsInLight, startPosition) = (false, false, false, spawn.GridPosition);
        (Layer, Order) = (DefaultLayer, DefaultOrder);
        if (spawn.Reason != SpawnTypeEnum.LevelEditorSpawn)
        {
            var cell = GridMath.IsPositionOnBoard(boardManager.slotGrid, spawn.GridPosition, out var slot) ? slot : null;
            // A piece that is still outside the board has no cell, and is seen only through that of its spawner.
            Slot = spawn.WithinBoard ? cell : null;
            ShowInside(spawn.WithinBoard ? null : cell?.floor);
        }
        MovingToSlot = Slot;
        (CurrentState, EnteredBoard, MoveTime, PauseTicks, CurrentMatch) = (State.Still, spawn.WithinBoard, 0, 0, null);
        NextMoveTime = Stage.Current.Clock.Time + 3600;
        (SelectedByFlyBomb, SelectedToReplace, SelectedByHat) = (0, false, false);
    }

    /// <summary>Called just before it goes back to its pool.</summary>
    public virtual void Dispose()
    {
        StopShockCheck();
        Look.Stop();
        SetAlpha(1);
        (CurrentMatch, CurrentState, EnteredBoard, MoveTime) = (null, State.Disposed, false, 0);
        (SelectedByFlyBomb, SelectedToReplace, OnSpawnCallback, OnDamageCallback) = (0, false, null, null);
    }

    // Blows

    /// <summary>The board hits it only when this holds.</summary>
    public virtual bool CanReceiveDamage => ClearNum > 0;

    /// <summary>Takes one blow and calls back when it is destroyed; true when the bottom piece of the cell takes the same blow too.</summary>
    public abstract bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback);

    /// <summary>Is destroyed by one blow, however many hits were left.</summary>
    public virtual bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        ClearNum = 1;
        return TakeDamage(damage, pieceDestroyCallback);
    }

    /// <summary>Shields a bottom piece from a blow that already hit what lay above it.</summary>
    public virtual void SetDamageProtect(int damageID, int damageMajorID) { }

    // What the level file tells it

    public virtual void SetColors(IEnumerable<int> colors)
    {
        pieceColorsList.Clear();
        pieceColorsList.AddRange(colors);
    }

    /// <summary>Receives its row of the level's link table.</summary>
    public virtual void SetLinkInfo(int[] linkInfo, Grid board) { }

    public virtual int[]? GetLinkInfo() => null;

    public virtual void ToggleLink(int posX, int posY, int dir) => Stage.Current.Log.Warning("Unexpected Piece");

    // Chosen by an effect

    public virtual void OnRainbowSelect() => SelectedToReplace = true;

    public virtual void OnRewardSelect() => SelectedToReplace = true;

    public virtual void OnHatSelect() => SelectedToReplace = SelectedByHat = true;

    public virtual void OnNestSelect() => SelectedToReplace = true;

    public virtual void ClaimReward() => ClaimedReward = true;

    // Fly-bombs

    /// <summary>The fly-bomb score of a piece or cell that must not be chosen as a target.</summary>
    public const int UnselectableScore = -10001;

    /// <summary>Enough fly-bombs are already on their way.</summary>
    public virtual bool PreDestroy => SelectedByFlyBomb >= ClearNum;

    /// <summary>A kind of many hits that fly-bombs like to finish off.</summary>
    protected virtual bool IsWorthFinishing => false;
    private bool IsOneHitLeft => IsWorthFinishing && ClearNum - SelectedByFlyBomb == 1;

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

    /// <summary>A collector says whether it takes a cleared plain piece, in two rounds.</summary>
    public virtual bool CollectCheck(int pieceID) => false;

    public virtual bool CollectCheck2(int pieceID) => false;

    /// <summary>A collector that needs nothing more.</summary>
    public virtual bool CollectFinishCheck() => false;

    /// <summary>Where flights to a collector end.</summary>
    public virtual Vector2 CollectPosition => WorldPosition;

    public virtual void Collect() { }

    /// <summary>A drop item that rests in a bottom cell leaves the board.</summary>
    public virtual void OnBottomCollect()
    {
        if (!BottomCollect)
            return;
        boardManager.CollectPiece(id, WorldPosition, 0);
        boardManager.ReleasePiece(this, GridPosition);
    }

    public int GetCollectId() => Registered.pieceTargetReference.collectId;
}
