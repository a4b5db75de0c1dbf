/*
 * Moves a drop item up by swapping it with the piece above once a move is over. PreMoveCheck arms
 * it by going from idle to checking, then LateMoveCompleteCheck sets a deadline and starts the
 * ticking that runs Act. Act leads it from checking through waiting to swapping, and Land returns
 * it to idle; a failed check or the deadline ends the attempt sooner. CancelClimb also drops an
 * attempt that has not reached the swap when the piece starts or stops moving.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Powerups;

namespace Gemvault.Obstacles;

/// <summary>A drop item that climbs one cell after every move that has not made room below it.</summary>
public sealed class Helicopter : DropItem
{
    /// <summary>At rest; looking for room below after a move; waiting for the piece above; changing places with it.</summary>
    public enum HelicopterState
    {
        idle,
        checking,
        waiting,
        swapping,
    }

    private const int checkDelayFrame = 5;
    private const float ProtectSeconds = 15;

    /// <summary>
    /// Act calls left before CheckBelow looks down: set to 5, it reaches 0 on the fifth call, which
    /// decides.
    /// </summary>
    private int checkFrameCountDown;

    /// <summary>The time at which it gives up climbing for this move.</summary>
    private double protectTime;
    private Flow? swapTask;
    /// <summary>
    /// Remembers the choice made at spawning, so that Dispose unsubscribes just what
    /// InitializePiece subscribed.
    /// </summary>
    private bool listensToMoves;

    public HelicopterState pieceState { get; private set; }

    protected override string VisualFile => "obstacles/helicopter";
    protected override string FlinchClip => "click";
    protected override string ClickSound => "b_helicopter_click";
    protected override string CollectSound => "b_helicopter_break";
    protected override string CollectDebris => "dust";
    protected override bool CanPlayTapFeedback => CurrentState == State.Still && pieceState == HelicopterState.idle;

    private Slot? Above => GridMath.IsPositionOnBoard(boardManager.slotGrid, LogicPosition + GridPosition.Up, out var slot) ? slot : null;

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        pieceState = HelicopterState.idle;
        listensToMoves = spawn.Reason != SpawnTypeEnum.LevelEditorSpawn;
        if (!listensToMoves)
            return;
        boardManager.PreMoveCheck += PreMoveCheck;
        boardManager.LateMoveCompleteCheck += LateMoveCompleteCheck;
    }

    public override void Dispose()
    {
        if (listensToMoves)
        {
            boardManager.PreMoveCheck -= PreMoveCheck;
            boardManager.LateMoveCompleteCheck -= LateMoveCompleteCheck;
        }
        base.Dispose();
    }

    public override void StartMove(Slot moveToSlot, Piece? nextPiece = null)
    {
        CancelClimb();
        base.StartMove(moveToSlot, nextPiece);
        PlayFlight();
    }

    public override void StopMove()
    {
        CancelClimb();
        base.StopMove();
    }

    private void CancelClimb()
    {
        // A running swap keeps its state here, or Act would not reach Land, which ends the looping
        // flight clip.
        if (pieceState != HelicopterState.swapping)
            pieceState = HelicopterState.idle;
    }

    private void PlayFlight()
    {
        Visual.Play("start");
        Visual.Queue("fly", loop: true);
    }

    private void PreMoveCheck()
    {
        // Only an idle helicopter is armed, so a climb still in progress is not started over.
        if (pieceState == HelicopterState.idle)
            pieceState = HelicopterState.checking;
    }

    private void LateMoveCompleteCheck()
    {
        if (pieceState != HelicopterState.checking)
            return;
        // In a stack only the top one climbs.
        if (Above?.nextPiece is Helicopter)
        {
            pieceState = HelicopterState.idle;
            return;
        }
        checkFrameCountDown = checkDelayFrame;
        protectTime = Stage.Current.Clock.Time + ProtectSeconds;
        StartTicking(isTrinket: false);
    }

    protected override bool Act()
    {
        // Tested before the branches below, so once the time is up none of them runs and the
        // method returns false.
        if (Stage.Current.Clock.Time > protectTime)
            pieceState = HelicopterState.idle;
        if (pieceState == HelicopterState.checking)
            CheckBelow();
        else if (pieceState == HelicopterState.waiting && CurrentState == State.Still)
            TryClimb();
        else if (pieceState == HelicopterState.swapping && CurrentState == State.Still && swapTask is null or { IsDone: true })
        {
            // The board stays busy for one more frame.
            Land();
            // The state is already idle, so it is the next Act that returns false.
            return true;
        }
        return pieceState != HelicopterState.idle;
    }

    private void CheckBelow()
    {
        checkFrameCountDown--;
        if (checkFrameCountDown <= 0)
            pieceState = HasRoomBelow() ? HelicopterState.idle : HelicopterState.waiting;
    }

    private bool HasRoomBelow()
    {
        // Scans down the column to the board's edge, past inactive cells. An unmovable piece ends
        // the search without room. A piece about to be destroyed counts as room, and so does an
        // empty cell unless its PowerupSpawnFlag is set.
        for (int y = LogicPosition.Y + 1; y < boardManager.BoardHeight; y++)
        {
            var slot = boardManager.slotGrid[LogicPosition.X, y];
            if (!slot.IsActive)
                continue;
            if (slot.HasUnMovablePiece)
                return false;
            if (slot.nextPiece?.PreDestroy ?? !slot.PowerupSpawnFlag)
                return true;
        }
        return false;
    }

    private void TryClimb()
    {
        var above = Above;
        // Setting idle gives up for this move; leaving the state alone tries again on the next
        // Act. An empty cell with another fill type than None, or a piece that is being destroyed
        // or still moving, is therefore waited for until protectTime.
        if (above is null or { IsEmpty: true, FillType: FillTypes.None } or { nextPiece: Helicopter })
            pieceState = HelicopterState.idle;
        else if (above.nextPiece is { PreDestroy: true })
            return;
        else if (above.HasUnMovablePiece || above.upperPiece is not null || Slot!.upperPiece is not null)
            pieceState = HelicopterState.idle;
        else if (IsFreeToSwap(above) && IsFreeToSwap(Slot))
            Climb(Slot, above);
    }

    /// <summary>False while a cell is empty, or while the player or an effect is about to do something with its piece.</summary>
    private static bool IsFreeToSwap(Slot slot) =>
        slot is { CanLeave: true, nextPiece: { CurrentState: State.Still, SelectedToReplace: false } piece }
        // A rainbow fires what it has made.
        && piece is not Powerup { SpawnType: SpawnTypeEnum.RainbowSpawn or SpawnTypeEnum.RainbowCenterSpawn };

    private void Climb(Slot from, Slot to)
    {
        PlayFlight();
        AudioManager.PlayAudio("b_helicopter_fly");
        // Not null here, because IsFreeToSwap has just matched a piece in this cell.
        var other = to.nextPiece!;
        DrawInFrontOf(other);
        // The other piece's way down is handed to this piece's own flow, and only that second flow
        // is run here and watched by Act.
        var descent = boardManager.SwapPieceSub(other, this, from.GridPosition, null, GameBoardManager.PieceSwapType.helicopter);
        swapTask = boardManager.SwapPieceSub(this, other, to.GridPosition, descent, GameBoardManager.PieceSwapType.helicopter);
        Flow.Run(swapTask);
        pieceState = HelicopterState.swapping;
    }

    private void Land()
    {
        PlayOnce(StopClip);
        pieceState = HelicopterState.idle;
    }
}
