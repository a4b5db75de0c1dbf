namespace Gemvault.Board;

// How a piece travels from cell to cell.
public partial class Piece
{
    /// <summary>Sets out for a cell and claims it when it is free; takes the speed of the piece that falls just ahead.</summary>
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

    /// <summary>Has landed and settles.</summary>
    public virtual void StopMove()
    {
        FallTime = MoveTime;
        MoveTime = 0;
        CurrentState = State.Bouncing;
        Order = DefaultOrder;
    }

    public void StopBouncing()
    {
        MoveTime = 0;
        NextMoveTime = Stage.Current.Clock.Time + 3600;
        CurrentState = State.Still;
    }

    public void StartDestroy() => CurrentState = State.Disappering;

    /// <summary>Falls on into the next cell on its way.</summary>
    public void GoOnTo(Slot slot)
    {
        MovingToSlot!.nextPiece = null;
        MovingToSlot = slot;
        slot.nextPiece = this;
        PauseTicks = 0;
    }

    public void TickMove(float deltaTime) => MoveTime += deltaTime;

    public void TickBounce(float deltaTime) => MoveTime += deltaTime;

    /// <summary>A falling piece that is held up for long begins its fall anew.</summary>
    public void PauseCheck()
    {
        if (++PauseTicks > 4)
            MoveTime = 0;
    }

    /// <summary>Whether it may slide now; the first question sets the wait going.</summary>
    public bool MoveCheck(float delayTime)
    {
        double now = Stage.Current.Clock.Time;
        NextMoveTime = Math.Min(NextMoveTime, now + delayTime);
        return NextMoveTime <= now;
    }

    /// <summary>Is drawn in another cell from now on.</summary>
    public void ReachSlot(Slot slot)
    {
        if (Slot == slot)
            return;
        if (Slot is not null)
            Slot.currentPiece = null;
        Slot = slot;
        slot.currentPiece = this;
    }

    /// <summary>Like <see cref="ReachSlot"/>, and complains when another piece is still there.</summary>
    public void ReachGridPosition(GridPosition position)
    {
        if (Slot?.GridPosition == position)
            return;
        if (boardManager.slotGrid[position].currentPiece is { } other && other != this)
            Stage.Current.Log.Error($"{position} has incoming piece {this} and contains piece {other}");
        ReachSlot(boardManager.slotGrid[position]);
    }

    /// <summary>Belongs to a cell at once, whatever was there.</summary>
    public void ForceSetSlot(Slot slot)
    {
        Slot = MovingToSlot = slot;
        slot.currentPiece = slot.nextPiece = this;
    }

    public virtual void SetSlot(Slot? slot) => Slot = slot;

    /// <summary>Goes on with the fall of the piece that it replaces.</summary>
    public void CopyMovingStats(Piece from) =>
        (MovingToSlot, Slot, FinalSlot, CurrentState, MoveTime) = (
            from.MovingToSlot,
            from.Slot,
            from.FinalSlot,
            from.CurrentState,
            from.MoveTime
        );
}
