using Gemvault.Obstacles;

namespace Gemvault.Board;

/// <summary>One cell of the board: its kind, the pieces of its three layers, and the locks that keep pieces out or in.</summary>
public sealed partial class Slot(GameBoardManager? board = null)
{
    public GridPosition GridPosition { get; private set; }

    /// <summary>False for a hole in the playing field.</summary>
    public bool IsActive { get; private set; }

    /// <summary>New pieces enter the board here.</summary>
    public bool IsSpawner { get; private set; }

    /// <summary>A column ends here; drop items that rest in it are collected.</summary>
    public bool IsBottomSlot { get; set; }

    /// <summary>From where the cell is refilled: one of <see cref="FillTypes"/>.</summary>
    public int FillType { get; set; }

    /// <summary>How many reasons there are that nothing may come in.</summary>
    public int EnterLock { get; private set; }

    /// <summary>How many reasons there are that nothing may go out.</summary>
    public int LeaveLock { get; private set; }

    public Piece? bottomPiece,
        upperPiece;

    /// <summary>The middle layer's piece that is drawn here.</summary>
    public Piece? currentPiece;

    /// <summary>The middle layer's piece that is here or on its way here; without one the cell is empty.</summary>
    public Piece? nextPiece;

    /// <summary>The piece whose present fall is planned to end here.</summary>
    public Piece? finalPiece;

    /// <summary>For a spawner: the cells that its next pieces will fill, the lowest first.</summary>
    public readonly Queue<Slot> fillQueue = new();

    public Floor? floor;

    /// <summary>What the fly-bombs think of this cell.</summary>
    public Piece? flyBombTarget;
    public int FlyBombScore;
    public SlotFlyBombPriority FlyBombPriority = SlotFlyBombPriority.Unselectable;

    /// <summary>A match is about to put a powerup here.</summary>
    public bool PowerupSpawnFlag;

    /// <summary>A bird from a nest is on its way here.</summary>
    public bool birdTarget;

    /// <summary>When the cell last let a new piece in and last let one go.</summary>
    public double LastSpawnTime,
        LastFireTime;

    public bool IsEmpty => nextPiece is null;
    public bool HasEnterLock => EnterLock > 0;
    public bool HasLeaveLock => LeaveLock > 0;
    public bool HasMoveConstrain => HasEnterLock || HasLeaveLock;
    public bool CanEnter => !HasEnterLock && IsEmpty;
    public bool CanLeave => !HasLeaveLock && nextPiece is null or { CanMove: true, CurrentMatch: null };
    public bool HasUnMovablePiece => nextPiece is { Moveable: false } || upperPiece is Curtain;
    public bool BottomLayerFree => nextPiece is not (Mailbox or MagicHat);

    /// <summary>A locked cell can be chosen only through the cover that lies on it.</summary>
    public bool CanReceiveSelect => IsActive && (!HasMoveConstrain || upperPiece is not null) && IsAtRest(GetTopPiece());

    /// <summary>A powerup that has fired is no longer seen and can't be moved, even while its effect still needs it.</summary>
    public bool CanReceiveSwap =>
        IsActive && !HasMoveConstrain && !HasUnMovablePiece && upperPiece is null && IsAtRest(nextPiece) && nextPiece is not { Used: true };

    /// <summary>The middle of the cell on the stage.</summary>
    public Vector2 WorldPosition => board!.GetGridPositionWorldPosition(GridPosition);

    public void InitializeSlot(GridPosition gridPosition, bool isActive, bool isSpawner) =>
        (GridPosition, IsActive, IsSpawner) = (gridPosition, isActive, isSpawner);

    public void SetActive(bool isActive) => IsActive = isActive;

    public Piece? GetTopPiece() => upperPiece ?? nextPiece ?? bottomPiece;

    public void IncreaseEnterLock(int n = 1) => EnterLock = Raise(EnterLock, n);

    public void DecreaseEnterLock(int n = 1) => EnterLock = Lower(EnterLock, n);

    public void IncreaseLeaveLock(int n = 1) => LeaveLock = Raise(LeaveLock, n);

    public void DecreaseLeaveLock(int n = 1) => LeaveLock = Lower(LeaveLock, n);

    public void IncreaseEnterAndLeaveLock(int enter = 1, int leave = 1)
    {
        IncreaseEnterLock(enter);
        IncreaseLeaveLock(leave);
    }

    public void DecreaseEnterAndLeaveLock(int enter = 1, int leave = 1)
    {
        DecreaseEnterLock(enter);
        DecreaseLeaveLock(leave);
    }

    private int Raise(int held, int n)
    {
        if (held == 0)
            PlanFallsAnew();
        return held + n;
    }

    private int Lower(int held, int n)
    {
        if (held <= n)
            PlanFallsAnew();
        return Math.Max(0, held - n);
    }

    // Pieces may fall another way as soon as a cell opens or closes.
    private void PlanFallsAnew()
    {
        if (board is not null)
            board.moveUpdateFlag = true;
    }

    private static bool IsAtRest(Piece? piece) => piece is null or { CurrentState: Piece.State.Still, CurrentMatch: null };
}
