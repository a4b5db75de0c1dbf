/*
 * Maps pointer positions to cells, queues the player's taps and drags, and executes them in
 * HandleInput. A swap runs on as a flow: Swap decides through IsMove whether it costs a move,
 * locks the cells, and lets Exchange or CombinePowerups move the pieces. If nothing comes of an
 * exchange, the pieces slide back. SwappingPositions lists the swaps under way and keeps their
 * cells from being swapped again. Locks outlive single methods here, so every early return matters
 * for who releases them.
 */
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Player input: which cells accept it, and how taps and swaps are executed.
public partial class GameBoardManager
{
    private const float HelicopterSwapSeconds = 0.5f;

    public GridPosition GetGridPositionByWorldPosition(Vector2 worldPoint)
    {
        var local = ToLocal(worldPoint) / slotOriginalInterval;
        // The board's centre is the local origin and rows count downwards, hence the reversed Y.
        // On a 9 by 9 board, a point 1.2 intervals right and 2 up gives 5.2 and 2, so column 5 and
        // row 2. Dividing by 2f keeps the half that an even size needs: 8 columns have their
        // centre at 3.5. The result can lie off the board.
        return new GridPosition((int)MathF.Round(local.X + (BoardWidth - 1) / 2f), (int)MathF.Round((BoardHeight - 1) / 2f - local.Y));
    }

    public bool IsPointerOnBoard(Vector2 worldPoint, out GridPosition cell)
    {
        cell = GetGridPositionByWorldPosition(worldPoint);
        return GridMath.IsPositionOnBoard(slotGrid, cell);
    }

    /// <summary>
    /// Expects a cell on the board, as do the tests below that index slotGrid directly;
    /// IsPointerOnBoard checks that.
    /// </summary>
    public bool IsSlotSelectable(GridPosition cell) => slotGrid[cell].CanReceiveSelect;

    public bool IsSlotSwappable(GridPosition cell) =>
        slotGrid[cell].CanReceiveSwap && !IsSlotSwapping(cell) && GameManager.CurrentProp == UsingProp.None;

    /// <summary>
    /// A drag has to start on a piece, but its target may be empty, which is why IsSlotSwappable
    /// does not ask for one.
    /// </summary>
    public bool IsSlotDragable(GridPosition cell) => IsSlotSwappable(cell) && !slotGrid[cell].IsEmpty;

    /// <summary>True while the cell's piece bounces after landing and will soon be swappable.</summary>
    public bool IsSlotLanding(GridPosition cell) =>
        GameManager.CurrentProp == UsingProp.None
        && slotGrid[cell] is { HasMoveConstrain: false, upperPiece: null }
        && slotGrid[cell].nextPiece is { CurrentState: Piece.State.Bouncing, CanMove: true, CurrentMatch: null };

    public bool IsSlotBlockDrag(GridPosition cell) => slotGrid[cell] is { HasUnMovablePiece: true } or { upperPiece: not null };

    public bool IsSlotSwapping(GridPosition cell)
    {
        // An entry stays until a failed swap has slid back, so its two cells count as swapping on
        // the way back too.
        foreach (var (from, to) in SwappingPositions.Keys)
            if (from == cell || to == cell)
                return true;
        return false;
    }

    public static bool IsSlotSame(GridPosition a, GridPosition b) => a == b;

    public static bool IsSlotAdjacent(GridPosition a, GridPosition b) => GridMath.IsPositionDiagonal(a, b);

    public static bool IsSlotDiagonal(GridPosition a, GridPosition b) => !IsSlotAdjacent(a, b);

    /// <summary>True when no uncovered powerup is next to a cell.</summary>
    public bool AdjacentSlotsDonotIncludePowerups(GridPosition cell)
    {
        foreach (var direction in adjacentLookupDirections)
        {
            if (!GridMath.IsPositionOnBoard(slotGrid, cell + direction, out var slot))
                continue;
            // An empty slot does not match, as the nested pattern fails on a null nextPiece.
            if (slot is { upperPiece: null, nextPiece.CanUse: true })
                return false;
        }
        return true;
    }

    public void QueueClick(GridPosition cell) => QueuedClickPositions.Enqueue(cell);

    public void QueueSwap(GridPosition from, GridPosition to) => QueuedSwapPositions.Enqueue((from, to));

    public void OnDragBlocked(GridPosition from, GridPosition to) => QueuedDragBlockedPositions.Enqueue((from, to));

    /// <summary>Executes the queued taps and swaps; returns true when there were any.</summary>
    private bool HandleInput()
    {
        if (QueuedClickPositions.Count + QueuedSwapPositions.Count + QueuedDragBlockedPositions.Count == 0)
            return false;
        // The hint must restore its pieces before they start to move.
        gameBoardHintEntity.ShutDownHint();
        // Taps go before swaps, and swaps before blocked drags. CurrentProp is read again for each
        // tap, since the one before may have changed it.
        while (QueuedClickPositions.TryDequeue(out var cell))
            if (GameManager.CurrentProp == UsingProp.None)
                ClickPiece(cell);
            else
                UsingPropClickPiece(cell, GameManager.CurrentProp);
        // The board may have changed since the swap was queued.
        while (QueuedSwapPositions.TryDequeue(out var swap))
            if (IsSlotSwappable(swap.From) && IsSlotSwappable(swap.To))
                SwapPiece(swap.From, swap.To);
        // Rows count downwards but world Y points up, so Y is subtracted the other way round: from
        // row 4 to row 5 gives -1, a push downwards.
        while (QueuedDragBlockedPositions.TryDequeue(out var drag))
            slotGrid[drag.From].nextPiece?.Shock(new Vector2(drag.To.X - drag.From.X, drag.From.Y - drag.To.Y));
        return true;
    }

    public void ClickPiece(GridPosition cell)
    {
        if (!GridMath.IsPositionOnBoard(slotGrid, cell, out var slot))
            return;
        // The topmost piece takes the tap, so a covered powerup cannot be fired through its cover.
        var piece = slot.upperPiece ?? slot.currentPiece ?? slot.bottomPiece;
        if (piece is null)
            return;
        if (!piece.CanUse)
        {
            piece.PlayClickAnimation();
            if (piece is not Pieces.BasicPiece)
                Vibrate();
            return;
        }
        if (piece is not Powerup { CanFire: true } powerup)
            return;
        if (!powerup.CanBeTapped)
        {
            powerup.PlayClickAnimation();
            return;
        }
        // The taps refused above cost nothing; from here on the tap costs a move. The move lock is
        // taken before the powerup fires and is still held when this method returns.
        PreMoveCheck?.Invoke();
        IncMoveLock();
        HandlePowerupStandaloneActivate(powerup, true);
        var game = GameManager.instance;
        game.ConsumeMove();
        game.LateConsumeMove();
        GameManager.OnClickPowerup();
    }

    public void SwapPiece(GridPosition from, GridPosition to)
    {
        if (CanSwap(slotGrid[from].nextPiece, slotGrid[to].nextPiece))
            Flow.Run(Swap(from, to));
    }

    /// <summary>
    /// One side may be empty, but not both. A piece that is moving or already in a match must not
    /// be pulled out of it.
    /// </summary>
    private static bool CanSwap(Piece? a, Piece? b) =>
        (a ?? b) is not null
        && a is null or { CurrentState: not Piece.State.Moving, CurrentMatch: null }
        && b is null or { CurrentState: not Piece.State.Moving, CurrentMatch: null };

    /// <summary>
    /// Both pieces are read once at the start, because the slots change while the flow waits. The
    /// locks on the two cells are released on both ways out, after the entry in SwappingPositions
    /// is removed.
    /// </summary>
    private async Flow Swap(GridPosition from, GridPosition to)
    {
        var game = GameManager.instance;
        var pieceFrom = slotGrid[from].nextPiece;
        var pieceTo = slotGrid[to].nextPiece;
        SwappingPositions[(from, to)] = SwapStage.Forward;
        _ = explodeVFXPool.Play(WorldMidpoint(from, to), swapVFXAnimation, 10, from.X == to.X ? 90 : 0);
        AudioManager.PlayAudio("g_block_slide");

        // Must run before the partners are copied: it refills matchCells, which another swap may
        // overwrite while this one waits. A powerup move leaves that list empty, so no partner is
        // locked.
        bool isMove = IsMove(from, to, pieceFrom, pieceTo);
        // What it will match must not fall away before it arrives.
        Slot[] partners = isMove ? [.. matchCells.Select(cell => slotGrid[cell])] : [];
        if (isMove)
        {
            game.ConsumeMove();
            ResetAudioFlagStage();
            // Powerups from before this move are no longer new, so PowerupClickGuideCheck stops
            // pointing at them.
            newPowerupList.Clear();
            PreMoveCheck?.Invoke();
        }
        LockSwapCells(from, to);
        foreach (var partner in partners)
            partner.IncreaseLeaveLock();
        if (pieceFrom is Powerup { CanUse: true } main && pieceTo is Powerup { CanUse: true } minor)
            await CombinePowerups(main, minor, to);
        else
        {
            // With full, the pieces match or fire on arrival; with semi they only change places.
            // The move was charged above on the strength of IsMove, so it is handed back if
            // nothing happened, and the swap then takes the way back below.
            bool hasActed = await Exchange(from, to, pieceFrom, pieceTo, isMove ? PieceSwapType.full : PieceSwapType.semi);
            // Another match or a blast can still have taken a partner.
            if (isMove && !hasActed)
                game.ReturnMove();
            isMove &= hasActed;
        }
        foreach (var partner in partners)
            partner.DecreaseLeaveLock();

        if (isMove)
        {
            SwappingPositions.Remove((from, to));
            UnlockSwapCells(from, to);
            game.LateConsumeMove();
            return;
        }
        SwappingPositions[(from, to)] = SwapStage.Revert;
        AudioManager.PlayAudio("g_block_slideFail");
        Vibrate();
        // The cells are exchanged but the pieces are not, so each piece returns to where it began.
        await Exchange(to, from, pieceFrom, pieceTo, PieceSwapType.semi);
        SwappingPositions.Remove((from, to));
        UnlockSwapCells(from, to);
        // The neighbours may have changed during the swap.
        if (pieceFrom is Pieces.BasicPiece)
            PositionsToCheckMatch.Add(from);
        if (pieceTo is Pieces.BasicPiece)
            PositionsToCheckMatch.Add(to);
    }

    private void LockSwapCells(GridPosition from, GridPosition to)
    {
        slotGrid[from].IncreaseEnterAndLeaveLock();
        slotGrid[to].IncreaseEnterAndLeaveLock();
    }

    private void UnlockSwapCells(GridPosition from, GridPosition to)
    {
        foreach (var cell in (ReadOnlySpan<GridPosition>)[from, to])
        {
            slotGrid[cell].DecreaseEnterAndLeaveLock();
            // A cell that was emptied during the swap is reported only now, once its lock is
            // released.
            if (slotGrid[cell].IsEmpty)
                AddToEmptyPositions(cell);
        }
    }

    /// <summary>Whether a swap counts as a move: it activates a powerup or makes a match, whose <see cref="matchCells"/> it finds.</summary>
    private bool IsMove(GridPosition from, GridPosition to, Piece? pieceFrom, Piece? pieceTo)
    {
        matchCells.Clear();
        // A usable powerup that is dragged decides alone, and the other piece is looked at only if
        // the first is not usable. A rainbow also needs a partner that it can act on.
        if (pieceFrom is { CanUse: true })
            return pieceFrom is not Rainbow || CheckCanRainbowActivate(pieceFrom, pieceTo);
        if (pieceTo is { CanUse: true })
            return pieceTo is not Rainbow || CheckCanRainbowActivate(pieceTo, pieceFrom);
        // The pieces are exchanged in the slots for a trial, so that CheckMatchAt sees the board
        // as it would be. The finally block puts them back on each return and on an exception.
        // Nothing is awaited in between, so no other flow runs against the trial state.
        var fromSlot = slotGrid[from];
        var toSlot = slotGrid[to];
        (fromSlot.nextPiece, toSlot.nextPiece) = (pieceTo, pieceFrom);
        try
        {
            // Both cells are tried for one entry before the next entry, so an earlier one wins at
            // either cell. The arguments differ from those in CreatesMatch, which makes the match
            // instead of only finding it.
            foreach (int index in matchCheckOrder)
                if (
                    IsAllowed(pieceFrom) && CheckMatchAt(to, index, false, false)
                    || IsAllowed(pieceTo) && CheckMatchAt(from, index, false, false)
                )
                    return true;
            return false;
        }
        finally
        {
            (fromSlot.nextPiece, toSlot.nextPiece) = (pieceFrom, pieceTo);
        }
    }

    private bool IsAllowed(Piece? piece) => piece is not null && AllowedBasicPieceIds.Contains(piece.id);

    /// <summary>Moves the dragged powerup onto the other one and fires both. A blast may destroy either meanwhile.</summary>
    private async Flow CombinePowerups(Powerup main, Powerup minor, GridPosition to)
    {
        // The reference alone cannot show that a piece was released and used again during the
        // slide, so the generation is noted before the first wait and compared after it.
        var mainGeneration = main.Generation;
        var minorGeneration = minor.Generation;
        GameManager.OnSwapPowerup();
        GameManager.instance.MutePlayerInputOnGameBoard();
        IncMoveLock();
        main.DrawInFrontOf(minor);
        await main.MoveTo(minor.Position, pieceAnimationSetting.pieceSwapDuration).Ease(pieceAnimationSetting.pieceSwapEase).StartNow();
        // A blast can have taken either of them.
        if (!HandlePowerupSwapActivate(IfAlive(main, mainGeneration), IfAlive(minor, minorGeneration), to))
            GameManager.instance.ReturnMove();
        // If the dragged powerup is still there and was not used, it slides back to its own cell.
        // Only its position was moved here, not its slot.
        if (IfAlive(main, mainGeneration) is { Used: false })
            await main.MoveTo(GetGridPositionLocalPosition(main.GridPosition), pieceAnimationSetting.pieceSwapDuration)
                .Ease(pieceAnimationSetting.pieceSwapEase);
        // Only now: the next move may be the last, and this one would end the level before it is done.
        GameManager.instance.ReceivePlayerInputOnGameBoard();
    }

    /// <summary>Returns the piece, or null if it has been released since it had this <see cref="Piece.Generation"/>.</summary>
    private static Powerup? IfAlive(Powerup piece, int generation) =>
        piece.Generation == generation && piece.CurrentState != Piece.State.Disposed ? piece : null;

    /// <summary>
    /// Swaps two pieces; true if one of them matched, fired or was collected. A single powerup lands last, so that the other piece's match
    /// is found before it fires.
    /// </summary>
    private async Flow<bool> Exchange(GridPosition from, GridPosition to, Piece? pieceFrom, Piece? pieceTo, PieceSwapType type)
    {
        if (pieceFrom is not null && pieceTo is not null)
            pieceFrom.DrawInFrontOf(pieceTo);
        // Only the dragged piece needs this test, since the other piece lands last by default.
        // With a rocket dragged onto a basic piece, the basic piece settles first and the rocket
        // waits for it.
        bool isPowerupLast = pieceFrom is { CanUse: true } && pieceTo is not null;
        // Started but not awaited, so that both pieces slide together; the second call receives
        // this flow and waits for it before it settles.
        var first = isPowerupLast ? SwapPieceSub(pieceTo, pieceFrom, from, null, type) : SwapPieceSub(pieceFrom, pieceTo, to, null, type);
        await (isPowerupLast ? SwapPieceSub(pieceFrom, pieceTo, to, first, type) : SwapPieceSub(pieceTo, pieceFrom, from, first, type));
        return HasActed(pieceFrom) || HasActed(pieceTo);

        static bool HasActed(Piece? piece) =>
            piece is { CurrentMatch: not null } or { Used: true } or { CurrentState: Piece.State.Disposed };
    }

    /// <summary>One piece's half of a swap.</summary>
    public async Flow SwapPieceSub(Piece? pieceFrom, Piece? pieceTo, GridPosition toPosition, Flow? taskToWait, PieceSwapType type)
    {
        var slot = slotGrid[toPosition];
        // The old occupant is leaving, so the slot is cleared at once and filled again by
        // ForceSetSlot on arrival. The cell locks cover the time between.
        slot.SetMiddlePiece(null);
        if (pieceFrom is null)
        {
            // An empty side has nothing to move but must still wait, or Exchange would read the
            // result before the other piece has landed.
            if (taskToWait is not null)
                await taskToWait;
            return;
        }
        pieceFrom.StopShockCheck();
        // Taken once for each piece, so a full swap of two pieces mutes input twice and takes two
        // move locks.
        if (type == PieceSwapType.full)
        {
            GameManager.instance.MutePlayerInputOnGameBoard();
            IncMoveLock();
        }
        // Swap locks its own cells, but it does not use this type, so the target is locked here
        // and released after landing.
        if (type == PieceSwapType.helicopter)
            slot.IncreaseEnterAndLeaveLock();
        float seconds = type == PieceSwapType.helicopter ? HelicopterSwapSeconds : pieceAnimationSetting.pieceSwapDuration;
        // The piece in front swells to 1.13 and the other shrinks to 0.87. Each way takes half the
        // time, so both are back to size on arrival.
        if (pieceTo is not null)
            _ = pieceFrom
                .ScaleTo(pieceFrom.Order > pieceTo.Order ? 1.13f : 0.87f, seconds / 2)
                .Ease(Ease.OutSine)
                .Loop(2, backAndForth: true)
                .StartNow();
        await pieceFrom.MoveTo(GetGridPositionLocalPosition(toPosition), seconds).Ease(pieceAnimationSetting.pieceSwapEase).StartNow();
        // Waiting comes after the slide, so only the settling is put in order, not the movement.
        if (taskToWait is not null)
            await taskToWait;

        if (type == PieceSwapType.full)
            GameManager.instance.ReceivePlayerInputOnGameBoard();
        pieceFrom.ForceSetSlot(slot);
        pieceFrom.ResetOrder();
        // A semi swap took no locks here and ends without a match or a blast; Swap decides what
        // follows.
        if (type == PieceSwapType.semi)
            return;
        if (type == PieceSwapType.helicopter)
            slot.DecreaseEnterAndLeaveLock();
        else if (pieceFrom is Powerup powerup)
        {
            // Returns with the move lock still held, as the activation goes on from here.
            HandlePowerupSwapActivate(powerup, pieceTo, toPosition);
            return;
        }
        if (IsAllowed(pieceFrom))
        {
            if (type == PieceSwapType.helicopter)
                PositionsToCheckMatch.Add(toPosition);
            else if (CreatesMatch(toPosition))
                return;
        }
        else if (slot.IsBottomSlot)
            pieceFrom.OnBottomCollect();
        if (type != PieceSwapType.full)
            return;
        // Reached in a full swap when the piece is no powerup and made no match, so nothing else
        // takes over the lock from above. A piece collected at the bottom passes here too.
        DecMoveLock();
        DecLateMoveLock();
    }

    /// <summary>Creates the match at a swapped cell, if any. The match takes over the move locks taken for its piece.</summary>
    private bool CreatesMatch(GridPosition cell)
    {
        // Uses the same order as IsMove and stops at the first match, so a cell gets one match at
        // most.
        foreach (int index in matchCheckOrder)
            if (CheckMatchAt(cell, index, false, true, fromSwap: true))
                return true;
        return false;
    }
}
