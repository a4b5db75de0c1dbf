using Gemvault.Foundation;

namespace Gemvault.Board;

// Falling. A plan says where each fall will end; the pieces then follow it cell by cell.
public partial class GameBoardManager
{
    /// <summary>So near to a cell's middle a falling piece counts as there.</summary>
    private const float approximateDistance = 2.5f;

    private readonly Queue<Slot> openCells = new();

    /// <summary>Plans all straight falls: in each column the lowest empty cell goes to the lowest piece above it, and so on up to the spawner, which fills the rest.</summary>
    public void DoDropCheck()
    {
        moveUpdateFlag = false;
        for (int x = 0; x < BoardWidth; x++)
        {
            openCells.Clear();
            for (int y = BoardHeight - 1; y >= 0; y--)
                PlanFall(slotGrid[x, y]);
        }
    }

    private void PlanFall(Slot slot)
    {
        if (slot.HasUnMovablePiece)
        {
            openCells.Clear();
            slot.fillQueue.Clear();
            return;
        }
        if (WillBeEmpty(slot, openCells) && slot.IsActive)
            openCells.Enqueue(slot);
        if (slot.IsSpawner)
        {
            slot.fillQueue.Clear();
            while (openCells.TryDequeue(out var cell))
                slot.fillQueue.Enqueue(cell);
        }
        else if (slot.HasEnterLock)
            openCells.Clear();
    }

    /// <summary>Sends a cell's piece to the first of the open cells. A piece that stays closes the way for all above it.</summary>
    private bool WillBeEmpty(Slot slot, Queue<Slot> open)
    {
        if (slot.nextPiece is not { } piece)
            return true;
        bool leaves = slot.CanLeave && open.Count > 0;
        SetGoal(piece, leaves ? open.Dequeue() : slot);
        if (!leaves)
            open.Clear();
        else if (piece.CurrentState != Piece.State.Moving)
            SetOut(piece, slot);
        return leaves;
    }

    private static void SetGoal(Piece piece, Slot goal)
    {
        piece.FinalSlot = goal;
        goal.finalPiece = piece;
    }

    /// <summary>A resting piece begins to fall, a moment after the one that it rests on.</summary>
    private void SetOut(Piece piece, Slot slot)
    {
        slot.nextPiece = null;
        piece.StartMove(slot);
        if (Below(slot)?.nextPiece is { CurrentState: Piece.State.Moving } ahead)
            piece.MoveTime = MathF.Min(0, ahead.MoveTime) - pieceAnimationSetting.pieceMoveInterval;
    }

    /// <summary>The next cell on the way down; a fall goes on behind holes.</summary>
    private Slot? Below(Slot slot)
    {
        var position = slot.GridPosition + GridPosition.Down;
        while (GridMath.IsPositionOnGrid(slotGrid, position, out var below))
        {
            if (below.IsActive)
                return below;
            position += GridPosition.Down;
        }
        return null;
    }

    /// <summary>Lets pieces slide into the cells that nothing can fill from straight above.</summary>
    public void DoSideDropCheck()
    {
        if (moveDirUpdateFlag)
            SimpleUpdateAllSlotsFillType();
        moveDirUpdateFlag = false;

        bool anySlid = false;
        for (int y = BoardHeight - 1; y >= 0; y--)
        for (int x = BoardWidth - 1; x >= 0; x--)
            if (slotGrid[x, y] is { FillType: FillTypes.Diagonal, CanEnter: true } target)
                anySlid |= FillFromBeside(target);
        if (!anySlid)
            return;
        AudioManager.PlayAudio($"g_block_diagFall{++diagFallAudioStage}");
        diagFallAudioStage %= 5;
    }

    private bool FillFromBeside(Slot target)
    {
        var piece = SliderAt(target.GridPosition + GridPosition.UpLeft) ?? SliderAt(target.GridPosition + GridPosition.UpRight);
        if (piece is null)
            return false;
        var source = piece.MovingToSlot!;
        if (piece.CurrentState == Piece.State.Bouncing)
            TickingPositions.Remove(source.GridPosition);
        CompleteMovePieces.Remove(piece);
        source.nextPiece = null;
        SetGoal(piece, target);
        // One that has only just landed slides on at the speed of its fall.
        float speedTime = piece is { CurrentState: Piece.State.Bouncing, MoveTime: < 0.05f } ? piece.FallTime : 0;
        piece.StartMove(target);
        piece.MoveTime = speedTime;
        moveUpdateFlag = true;
        return true;
    }

    private Piece? SliderAt(GridPosition position) =>
        GridMath.IsPositionOnBoard(slotGrid, position, out var slot)
        && slot.CanLeave
        && slot.nextPiece is { CurrentState: not Piece.State.Moving } piece
            ? piece
            : null;

    /// <summary>Moves everything that moves; true when nothing did.</summary>
    public bool DoMoveAllPieces()
    {
        bool atRest = true;
        // From the bottom up, so that each column follows its lowest piece.
        for (int y = BoardHeight - 1; y >= 0; y--)
        for (int x = 0; x < BoardWidth; x++)
            if (Advance(slotGrid[x, y]))
                atRest = false;
        return atRest;
    }

    private bool Advance(Slot slot)
    {
        if (slot.nextPiece is not { } piece)
            return SpawnNext(slot);
        if (piece.CurrentState == Piece.State.Moving)
            Fall(piece, slot);
        else if (piece.CurrentState == Piece.State.Bouncing)
            Settle(piece, slot);
        else
            return false;
        return true;
    }

    private void Fall(Piece piece, Slot slot)
    {
        var setting = pieceAnimationSetting;
        float seconds = Stage!.Clock.Delta;
        piece.TickMove(seconds);
        if (piece.MoveTime <= 0)
            return;

        float step = setting.pieceMoveSpeedCurve.At(piece.MoveTime) * setting.pieceMoveSpeed * WorldUnit * seconds;
        if (piece.Slot != slot && HasLeftItsCell(piece, slot, step))
        {
            if (slot.currentPiece is not null)
                return;
            piece.ReachSlot(slot);
        }
        if (Vector2.Distance(piece.Position, GetGridPositionLocalPosition(slot.GridPosition)) <= step + approximateDistance)
        {
            if (slot == piece.FinalSlot)
                CompleteMovePieces.Add(piece);
            else
                slot = GoOn(piece, slot);
        }
        MoveTowards(piece, slot, step);
    }

    /// <summary>True from the middle of the way to the next cell on, or half a cell before it on the way in from a spawner.</summary>
    private bool HasLeftItsCell(Piece piece, Slot next, float step)
    {
        var way = Vector2.Abs(piece.Position - GetGridPositionLocalPosition((piece.Slot ?? next).GridPosition));
        float half = slotOriginalInterval / 2;
        return piece.Slot is null ? way.Y <= half + step : MathF.Max(way.X, way.Y) >= half - step;
    }

    /// <summary>Claims the cell below for a piece that has further to go. Where it can't, it waits.</summary>
    private Slot GoOn(Piece piece, Slot slot)
    {
        if (slot.IsBottomSlot || Below(slot) is not { CanEnter: true } below)
        {
            piece.PauseCheck();
            // Another piece lies in its goal already: it needs a new one.
            if (piece.FinalSlot?.nextPiece is { CurrentState: not Piece.State.Moving })
                moveUpdateFlag = true;
            return slot;
        }
        piece.GoOnTo(below);
        SpawnNext(slot);
        return below;
    }

    private void MoveTowards(Piece piece, Slot slot, float step)
    {
        var (from, goal) = (piece.Position, GetGridPositionLocalPosition(slot.GridPosition));
        float distance = Vector2.Distance(from, goal);
        var place = distance <= step ? goal : Vector2.Lerp(from, goal, step / distance);

        // It never runs into the piece that falls ahead of it, but takes over its speed.
        var ahead = slot.currentPiece is { } leaving && leaving != piece ? leaving : Below(slot)?.nextPiece;
        if (ahead is { CurrentState: Piece.State.Moving } && place.Y < ahead.Y + slotOriginalInterval && place.Y < from.Y)
        {
            place = Vector2.Lerp(from, place, Math.Clamp((from.Y - ahead.Y - slotOriginalInterval) / (from.Y - place.Y), 0, 1));
            piece.MoveTime = MathF.Min(piece.MoveTime, ahead.MoveTime);
        }
        piece.Position = place;
        if (ActiveGrids < BoardWidth * BoardHeight)
            piece.SetAlpha(ShareOnField(slot.GridPosition.X, place.Y));
        if (piece.ClippedBy is { } entrance && place.Y <= entrance.Y)
            EnterBoard(piece);
        // It may have set out while it was still squashed from its last landing.
        if (piece.Scale != Vector2.One)
            piece.Scale = Vector2.Lerp(piece.Scale, Vector2.One, 0.4f);
    }

    /// <summary>How much of a piece lies on the field: it passes unseen behind a hole.</summary>
    private float ShareOnField(int column, float height)
    {
        float row = (BoardHeight - 1) / 2f - height / slotOriginalInterval;
        int upper = (int)MathF.Floor(row);
        return Math2D.Lerp(Shows(upper), Shows(upper + 1), row - upper);

        float Shows(int y) => GridMath.IsPositionOnGrid(slotGrid, new(column, y), out var slot) && !slot.IsActive ? 0 : 1;
    }

    private void Settle(Piece piece, Slot slot)
    {
        var setting = pieceAnimationSetting;
        piece.TickBounce(Stage!.Clock.Delta);
        float time = piece.MoveTime;
        bool isOver = time >= setting.pieceBouncePositionCurve.End;
        float height = isOver ? 0 : setting.pieceBouncePositionCurve.At(time) * WorldUnit;
        piece.Position = GetGridPositionLocalPosition(slot.GridPosition) + new Vector2(0, height);
        piece.Scale = isOver ? Vector2.One : new(setting.pieceBounceSquishXCurve.At(time), setting.pieceBounceSquishYCurve.At(time));
        if (isOver)
            CompleteMovePieces.Add(piece);
    }

    /// <summary>Lets arrived pieces land, and landed ones lie still.</summary>
    public void DoStopPieces()
    {
        foreach (var piece in CompleteMovePieces)
        {
            if (piece.CurrentState == Piece.State.Moving)
                Land(piece);
            else if (piece.CurrentState == Piece.State.Bouncing)
                piece.StopBouncing();
        }
        CompleteMovePieces.Clear();
    }

    private void Land(Piece piece)
    {
        var cell = piece.GridPosition;
        piece.StopMove();
        if (!piece.EnteredBoard)
            EnterBoard(piece);
        piece.SetAlpha(1);
        if (AllowedBasicPieceIds.Contains(piece.id))
            PositionsToCheckMatch.Add(cell);
        if (slotGrid[cell].IsBottomSlot)
            piece.OnBottomCollect();
        if (piece.CurrentState == Piece.State.Bouncing && !NewTickingPositions.Contains(cell))
            NewTickingPositions.Add(cell);
    }
}
