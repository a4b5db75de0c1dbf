namespace Gemvault.Board;

// How a piece moves from cell to cell.
public partial class Piece
{
    private const int MaxPauseTicks = 4;

    /// <summary>Puts <see cref="NextMoveTime"/> far into the future until <see cref="MoveCheck"/> starts the real delay.</summary>
    private const double NoSlideDelay = 3600;

    /// <summary>
    /// Starts moving to a cell and claims it if it is free. Takes the speed of <paramref name="nextPiece"/>, which falls ahead.
    /// </summary>
    public virtual void StartMove(Slot moveToSlot, Piece? nextPiece = null)
    {
        if (CurrentState != State.Moving)
        {
            MoveTime = 0;
            Order = DefaultOrder + OrderOfFalling;
        }
        if (moveToSlot.nextPiece is null)
        {
            MovingToSlot = moveToSlot;
            moveToSlot.nextPiece = this;
        }
        if (nextPiece is not null)
            MoveTime = nextPiece.MoveTime;
        PauseTicks = 0;
        StopShockCheck();
        CurrentState = State.Moving;
    }

    /// <summary>Ends the fall and starts the landing bounce.</summary>
    public virtual void StopMove()
    {
        MoveTime = 0;
        PauseTicks = 0;
        CurrentState = State.Bouncing;
        Order = DefaultOrder;
    }

    public void StopBouncing()
    {
        MoveTime = 0;
        NextMoveTime = Stage.Current.Clock.Time + NoSlideDelay;
        CurrentState = State.Still;
    }

    public void StartDestroy() => CurrentState = State.Disappering;

    /// <summary>Releases the claimed cell and claims the next one of the fall.</summary>
    public void ContinueFallTo(Slot slot)
    {
        MovingToSlot!.nextPiece = null;
        MovingToSlot = slot;
        slot.nextPiece = this;
        PauseTicks = 0;
    }

    public void TickMove(float deltaTime) => MoveTime += deltaTime;

    public void TickBounce(float deltaTime) => MoveTime += deltaTime;

    /// <summary>Counts a blocked frame. After several in a row the piece loses its speed.</summary>
    public void PauseCheck()
    {
        PauseTicks++;
        if (PauseTicks > MaxPauseTicks)
            MoveTime = 0;
    }

    /// <summary>Whether it may slide now. The first call starts the delay.</summary>
    public bool MoveCheck(float delayTime)
    {
        double now = Stage.Current.Clock.Time;
        NextMoveTime = Math.Min(NextMoveTime, now + delayTime);
        return NextMoveTime < now;
    }

    /// <summary>Becomes the <see cref="Board.Slot.currentPiece"/> of another cell.</summary>
    public void ReachSlot(Slot slot)
    {
        if (Slot == slot)
            return;
        if (Slot is not null)
            Slot.currentPiece = null;
        Slot = slot;
        slot.currentPiece = this;
    }

    /// <summary>Like <see cref="ReachSlot"/>, but logs an error when another piece is still there.</summary>
    public void ReachGridPosition(GridPosition position)
    {
        if (Slot?.GridPosition == position)
            return;
        if (boardManager.slotGrid[position].currentPiece is { } other && other != this)
            Stage.Current.Log.Error($"{position} has incoming piece {this} and contains piece {other}");
        ReachSlot(boardManager.slotGrid[position]);
    }

    /// <summary>Occupies a cell immediately, overwriting its references to any other piece.</summary>
    public void ForceSetSlot(Slot slot)
    {
        Slot = slot;
        MovingToSlot = slot;
        slot.SetMiddlePiece(this);
    }

    public virtual void SetSlot(Slot? slot) => Slot = slot;

    /// <summary>Continues the fall of the piece that it replaces.</summary>
    public void CopyMovingStats(Piece from)
    {
        MovingToSlot = from.MovingToSlot;
        Slot = from.Slot;
        FinalSlot = from.FinalSlot;
        CurrentState = from.CurrentState;
        MoveTime = from.MoveTime;
    }
}
