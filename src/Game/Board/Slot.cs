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

    /// <summary>The number of locks that keep pieces from entering.</summary>
    public int EnterLock { get; private set; }

    /// <summary>The number of locks that keep a piece from leaving.</summary>
    public int LeaveLock { get; private set; }

    public Piece? bottomPiece;
    public Piece? upperPiece;

    /// <summary>The middle layer's piece that is drawn here.</summary>
    public Piece? currentPiece;

    /// <summary>The middle layer's piece that is here or on its way here; without one the cell is empty.</summary>
    public Piece? nextPiece;

    /// <summary>The piece whose current fall is planned to end here.</summary>
    public Piece? finalPiece;

    /// <summary>For a spawner: the cells that its next pieces will fill, the lowest first.</summary>
    public readonly Queue<Slot> fillQueue = new();

    public Floor? floor;

    /// <summary>The piece that a fly-bomb would target here. Computed together with the score and priority below.</summary>
    public Piece? flyBombTarget;
    public int FlyBombScore;
    public SlotFlyBombPriority FlyBombPriority = SlotFlyBombPriority.Unselectable;

    /// <summary>A match is about to put a powerup here.</summary>
    public bool PowerupSpawnFlag;

    /// <summary>A bird from a nest is flying here.</summary>
    public bool birdTarget;

    /// <summary>Times for <see cref="GameBoardManager.ExceedMoveInterval"/>, set by whoever paces pieces with it.</summary>
    public double LastSpawnTime;
    public double LastFireTime;

    public bool IsEmpty => nextPiece is null;
    public bool HasEnterLock => EnterLock > 0;
    public bool HasLeaveLock => LeaveLock > 0;
    public bool HasMoveConstrain => HasEnterLock || HasLeaveLock;
    public bool CanEnter => !HasEnterLock && IsEmpty;
    public bool CanLeave => !HasLeaveLock && nextPiece is null or { CanMove: true, CurrentMatch: null };
    public bool HasUnMovablePiece => nextPiece is { Moveable: false } || upperPiece is Curtain;
    public bool BottomLayerFree => nextPiece is not (Mailbox or MagicHat);

    /// <summary>Whether the player can select the cell. A locked cell is selectable only if it has an upper piece.</summary>
    public bool CanReceiveSelect => IsActive && (!HasMoveConstrain || upperPiece is not null) && IsAtRest(GetTopPiece());

    /// <summary>Whether the cell can be swapped. A fired powerup can't, although it stays in its cell during its effect.</summary>
    public bool CanReceiveSwap =>
        IsActive && !HasMoveConstrain && !HasUnMovablePiece && upperPiece is null && IsAtRest(nextPiece) && nextPiece is not { Used: true };

    /// <summary>The world position of the cell's centre.</summary>
    public Vector2 WorldPosition => board!.GetGridPositionWorldPosition(GridPosition);

    public void InitializeSlot(GridPosition gridPosition, bool isActive, bool isSpawner)
    {
        GridPosition = gridPosition;
        IsActive = isActive;
        IsSpawner = isSpawner;
    }

    public void SetActive(bool isActive) => IsActive = isActive;

    /// <summary>Sets both <see cref="currentPiece"/> and <see cref="nextPiece"/>.</summary>
    public void SetMiddlePiece(Piece? piece)
    {
        currentPiece = piece;
        nextPiece = piece;
    }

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
            RequestFallReplan();
        return held + n;
    }

    private int Lower(int held, int n)
    {
        if (held <= n)
            RequestFallReplan();
        return Math.Max(0, held - n);
    }

    // Locking or unlocking a cell can change where pieces fall.
    private void RequestFallReplan()
    {
        if (board is not null)
            board.moveUpdateFlag = true;
    }

    private static bool IsAtRest(Piece? piece) => piece is null or { CurrentState: Piece.State.Still, CurrentMatch: null };
}
