namespace Gemvault.Board;

// Falling. A plan says where each fall will end; the pieces then follow it cell by cell.
public partial class GameBoardManager
{
    /// <summary>Within this distance of a cell's centre a falling piece has arrived.</summary>
    private const float approximateDistance = 2.5f;

    private readonly Queue<Slot> openCells = new();

    /// <summary>
    /// Plans all straight falls. In each column the lowest empty cell gets the lowest piece above it; the spawner fills the rest.
    /// </summary>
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

    /// <summary>Assigns a cell's piece to the first open cell. A piece that can't leave blocks all pieces above it.</summary>
    private bool WillBeEmpty(Slot slot, Queue<Slot> open)
    {
        if (slot.nextPiece is not { } piece)
            return true;
        bool leaves = slot.CanLeave && open.Count > 0;
        SetGoal(piece, leaves ? open.Dequeue() : slot);
        if (!leaves)
            open.Clear();
        else if (piece.CurrentState != Piece.State.Moving)
            StartFall(piece, slot);
        return leaves;
    }

    private static void SetGoal(Piece piece, Slot goal)
    {
        piece.FinalSlot = goal;
        goal.finalPiece = piece;
    }

    private static void StartFall(Piece piece, Slot slot)
    {
        slot.nextPiece = null;
        piece.StartMove(slot);
    }

    /// <summary>The next active cell below, skipping holes.</summary>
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

    /// <summary>Slides pieces diagonally into the cells that can't be filled from straight above.</summary>
    public void DoSideDropCheck()
    {
        if (moveDirUpdateFlag)
            SimpleUpdateAllSlotsFillType();
        moveDirUpdateFlag = false;

        bool anySlid = false;
        for (int y = BoardHeight - 1; y >= 0; y--)
        for (int x = BoardWidth - 1; x >= 0; x--)
            if (slotGrid[x, y] is { FillType: FillTypes.Diagonal, CanEnter: true } target)
                anySlid |= FillDiagonally(target);
        if (!anySlid)
            return;
        PlayNext("g_block_diagFall", ref diagFallAudioStage);
    }

    private bool FillDiagonally(Slot target)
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
        piece.StartMove(target);
        moveUpdateFlag = true;
        return true;
    }

    private Piece? SliderAt(GridPosition position) =>
        GridMath.IsPositionOnBoard(slotGrid, position, out var slot)
        && slot.CanLeave
        && slot.nextPiece is { CurrentState: not Piece.State.Moving } piece
            ? piece
            : null;

    /// <summary>Advances all falling and bouncing pieces; returns true when none moved.</summary>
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
            Bounce(piece, slot);
        else
            return false;
        return true;
    }

    private void Fall(Piece piece, Slot slot)
    {
        var setting = pieceAnimationSetting;
        float seconds = Stage!.Clock.Delta;
        piece.TickMove(seconds);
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
                slot = ContinueFall(piece, slot);
        }
        MoveTowards(piece, slot, step);
    }

    /// <summary>True once a piece is halfway to the next cell or, coming from a spawner, within half a cell of it.</summary>
    private bool HasLeftItsCell(Piece piece, Slot next, float step)
    {
        var offset = Vector2.Abs(piece.Position - GetGridPositionLocalPosition((piece.Slot ?? next).GridPosition));
        float half = slotOriginalInterval / 2;
        return piece.Slot is null ? offset.Y <= half + step : MathF.Max(offset.X, offset.Y) >= half - step;
    }

    /// <summary>Claims the cell below for a piece that falls further, or makes it wait. Returns the cell that it now moves to.</summary>
    private Slot ContinueFall(Piece piece, Slot slot)
    {
        if (slot.IsBottomSlot || Below(slot) is not { CanEnter: true } below)
        {
            piece.PauseCheck();
            // Its destination is already occupied, so the fall must be replanned.
            if (piece.FinalSlot?.nextPiece is { CurrentState: not Piece.State.Moving })
                moveUpdateFlag = true;
            return slot;
        }
        piece.ContinueFallTo(below);
        SpawnNext(slot);
        return below;
    }

    private void MoveTowards(Piece piece, Slot slot, float step)
    {
        var from = piece.Position;
        var goal = GetGridPositionLocalPosition(slot.GridPosition);
        float distance = Vector2.Distance(from, goal);
        var position = distance <= step ? goal : Vector2.Lerp(from, goal, step / distance);

        // Keeps one cell's distance to the piece that falls ahead.
        var ahead = slot.currentPiece is { } leaving && leaving != piece ? leaving : Below(slot)?.nextPiece;
        if (ahead is { CurrentState: Piece.State.Moving } && position.Y < ahead.Y + slotOriginalInterval && position.Y < from.Y)
            position = Vector2.Lerp(from, position, Math.Clamp((from.Y - ahead.Y - slotOriginalInterval) / (from.Y - position.Y), 0, 1));
        piece.Position = position;
        if (ActiveGrids < BoardWidth * BoardHeight)
            piece.SetShareOnField(ShareOnField(slot.GridPosition.X, position.Y));
        if (piece.ClippedBy is { } entrance && position.Y <= entrance.Y)
            EnterBoard(piece);
        // The fall may have started while the piece was still squashed from its last landing.
        if (piece.Scale != Vector2.One)
            piece.Scale = Vector2.Lerp(piece.Scale, Vector2.One, 0.4f);
    }

    /// <summary>The share of a piece that is over active cells.</summary>
    private float ShareOnField(int column, float height)
    {
        float row = (BoardHeight - 1) / 2f - height / slotOriginalInterval;
        int upper = (int)MathF.Floor(row);
        return Math2D.Lerp(AlphaOfRow(upper), AlphaOfRow(upper + 1), row - upper);

        float AlphaOfRow(int y) => GridMath.IsPositionOnGrid(slotGrid, new(column, y), out var slot) && !slot.IsActive ? 0 : 1;
    }

    private void Bounce(Piece piece, Slot slot)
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

    /// <summary>Starts the bounce of pieces that have arrived, and stops those whose bounce is over.</summary>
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
        piece.SetShareOnField(1);
        if (AllowedBasicPieceIds.Contains(piece.id))
            PositionsToCheckMatch.Add(cell);
        if (slotGrid[cell].IsBottomSlot)
            piece.OnBottomCollect();
        if (piece.CurrentState == Piece.State.Bouncing && !NewTickingPositions.Contains(cell))
            NewTickingPositions.Add(cell);
    }
}
