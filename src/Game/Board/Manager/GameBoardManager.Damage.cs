using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Executing matches, dealing damage and releasing pieces.
public partial class GameBoardManager
{
    private const int ScorePerPiece = 10;

    /// <summary>Extra seconds that a cell stays locked after a match, while its piece shrinks.</summary>
    private const float MatchEmptyDelay = 0.08f;

    /// <summary>The share of the distance to the centre that merging pieces travel.</summary>
    private const float MergePart = 0.85f;
    private const float MergeScale = 0.55f;

    /// <summary>Executes all pending matches. They share one <see cref="GridDamage.majorID"/>.</summary>
    public void DoExecuteMatches(bool activateAfterInitialized)
    {
        GridDamage.IncMajorID();
        while (MatchesToExecute.Count > 0)
        {
            // Removed first, so that a match that throws does not throw again every frame.
            var match = MatchesToExecute[0];
            MatchesToExecute.RemoveAt(0);
            Vibrate();
            ExecuteMatch(match, activateAfterInitialized);
        }
    }

    public void ExecuteMatch(Match match, bool isReward)
    {
        EnsureCanBeExecuted(match);
        foreach (var piece in match.MatchingPieces)
            if (piece.CurrentState == Piece.State.Bouncing)
                EndLanding(piece);
        MatchesAndDamage.Add(match);

        var splash = GridDamage.NewDamage(false, true, GridDamageType.Adjacnet, match.CenterPiece?.PieceColors ?? PieceColors.Colorless);
        var damage = GridDamage.NewDamage(false, false, GridDamageType.Match);
        foreach (var cell in match.MatchingPositions)
        {
            DamageSlot(splash, cell + GridPosition.Up);
            DamageSlot(splash, cell + GridPosition.Down);
            DamageSlot(splash, cell + GridPosition.Left);
            DamageSlot(splash, cell + GridPosition.Right);
            DamageBottomPiece(damage, cell);
        }
        if (match.fromSwap)
            DecMoveLock();
        GameManager.instance.AddScore(match.MatchingPositions.Count * ScorePerPiece, true);
        if (match.SpawnedPowerup is null)
            ClearPieces(match, damage);
        else
            MergePieces(match, isReward);
    }

    private void EnsureCanBeExecuted(Match match)
    {
        foreach (var cell in match.MatchingPositions)
        {
            if (!GridMath.IsPositionOnGrid(slotGrid, cell, out var slot))
                throw new InvalidOperationException("Error when executing match: Invalid Match");
            if (match.SpawnedPowerup is null && (slot.nextPiece is not { } piece || !Constants.BasicPieceIds.Contains(piece.id)))
                throw new InvalidOperationException("Try to handle a match that contains null or non-basic pieces");
        }
    }

    /// <summary>Ends a piece's landing bounce immediately.</summary>
    private void EndLanding(Piece piece)
    {
        TickingPositions.Remove(piece.GridPosition);
        NewTickingPositions.Remove(piece.GridPosition);
        piece.Position = GetGridPositionLocalPosition(piece.GridPosition);
        piece.Scale = Vector2.One;
        piece.StopBouncing();
    }

    private void ClearPieces(Match match, GridDamage damage)
    {
        OnSimpleMatch();
        bool isRed = match.CenterPiece?.id == Constants.PieceRedId;
        match.matchPieceCnt = match.MatchingPositions.Count;
        foreach (var cell in match.MatchingPositions)
        {
            var piece = slotGrid[cell].nextPiece!;
            AddToEmptyPositionsWithDelay(cell, pieceAnimationSetting.addToEmptyPositionsDelay + MatchEmptyDelay);
            // The match shows one token for all its red pieces.
            if (isRed && piece is BasicPiece basic)
                basic.collectEventFlag = false;
            piece.TakeDamage(damage, () => OnMatchedPieceGone(match));
        }
        if (isRed)
            ShowCollectEventVFX(match.CenterPosition, match.MatchingPositions.Count, TokenKind.RedPiece);
    }

    private void OnMatchedPieceGone(Match match)
    {
        match.matchPieceCnt--;
        if (match.matchPieceCnt > 0)
            return;
        MatchesAndDamage.Remove(match);
        if (match.fromSwap)
            DecLateMoveLock();
    }

    private void MergePieces(Match match, bool isReward)
    {
        OverrideSimpleMatch();
        slotGrid[match.CenterPosition].PowerupSpawnFlag = true;
        match.isReward = isReward;
        var center = GetGridPositionLocalPosition(match.CenterPosition);
        float seconds = pieceAnimationSetting.pieceMergeMoveDuration;
        var merging = new Sequence(this);
        foreach (var piece in match.MatchingPieces)
        {
            merging.Insert(
                0,
                piece.MoveTo(Vector2.Lerp(piece.Position, center, MergePart), seconds).Ease(pieceAnimationSetting.pieceMergeMoveEase)
            );
            merging.Insert(0, piece.ScaleTo(MergeScale, seconds).Ease(Ease.InQuad));
        }
        merging.OnEnd(() => AddAction(match.CenterPiece));
        if (match.fromSwap)
            DecLateMoveLock();
    }

    /// <summary>Damages the topmost piece of a cell that can receive damage.</summary>
    public void DamageSlot(GridDamage damage, GridPosition cell)
    {
        if (!GridMath.IsPositionOnGrid(slotGrid, cell, out var slot))
            return;
        if (slot.upperPiece is { CanReceiveDamage: true } upper)
            upper.TakeDamage(damage, () => RemoveCover(upper, slot));
        else if (slot.currentPiece is { CanReceiveDamage: true } piece)
        {
            if (piece.TakeDamage(damage, () => ReleasePiece(piece, cell, true)))
                DamageBottomPiece(damage, cell);
        }
        else if (slot.bottomPiece is { CanReceiveDamage: true })
            DamageBottomPiece(damage, cell);
    }

    /// <summary>Destroys all layers of a cell.</summary>
    public void AnnihilateSlot(GridDamage damage, GridPosition cell)
    {
        if (!GridMath.IsPositionOnGrid(slotGrid, cell, out var slot))
            return;
        if (slot.upperPiece is { CanReceiveDamage: true } upper)
            upper.Annihilated(damage, () => RemoveCover(upper, slot));
        if (slot.currentPiece is { CanReceiveDamage: true } piece)
            piece.Annihilated(damage, () => ReleasePiece(piece, cell, true));
        if (slot.bottomPiece is { CanReceiveDamage: true } bottom)
            bottom.Annihilated(damage, () => ReleasePiece(bottom, cell));
    }

    public void DamageBottomPiece(GridDamage damage, GridPosition cell)
    {
        if (slotGrid[cell].bottomPiece is { } bottom)
            bottom.TakeDamage(damage, () => ReleasePiece(bottom, cell));
    }

    private void RemoveCover(Piece cover, Slot slot)
    {
        ReleasePiece(cover, slot.GridPosition, true);
        OnTopPieceDestroy(slot);
    }

    /// <summary>Damages every cell of an area that is not being swapped. Rainbows go last, to choose among the remaining pieces.</summary>
    public void DamageArea(GridArea bound, GridPosition center)
    {
        var damage = GridDamage.NewDamage(true, true, GridDamageType.Powerup, blast: GetGridPositionWorldPosition(center));
        damage.collectEventCount = 0;
        List<GridPosition> rainbows = [];
        for (int x = Math.Min(bound.XMin, bound.XMin + bound.Width); x < Math.Max(bound.XMin, bound.XMin + bound.Width); x++)
        for (int y = Math.Min(bound.YMin, bound.YMin + bound.Height); y < Math.Max(bound.YMin, bound.YMin + bound.Height); y++)
        {
            var cell = new GridPosition(x, y);
            if (!GridMath.IsPositionOnBoard(slotGrid, cell, out var slot) || IsSlotSwapping(cell))
                continue;
            if (slot.nextPiece is Rainbow)
                rainbows.Add(cell);
            else
                DamageSlot(damage, cell);
        }
        foreach (var cell in rainbows)
            DamageSlot(damage, cell);
        if (damage.collectEventCount > 0)
            ShowCollectEventVFX(center, damage.collectEventCount, TokenKind.RedPiece);
    }

    /// <summary>
    /// Removes a destroyed piece from its cell and returns it to the pool. Only a bottom piece ignores
    /// <paramref name="releasePositionOnly"/>.
    /// </summary>
    public void ReleasePiece(Piece piece, GridPosition position, bool realeasePositionDelay = false, bool releasePositionOnly = false)
    {
        var slot = slotGrid[position];
        switch (piece.PieceLayer)
        {
            case PieceLayer.Upper when slot.upperPiece == piece:
                slot.upperPiece = null;
                break;
            case PieceLayer.Bottom when slot.bottomPiece == piece:
                slot.bottomPiece = null;
                break;
            case PieceLayer.Piece when slot.currentPiece == piece:
                slot.currentPiece = null;
                // A falling piece already belongs to the next cell.
                var emptied = piece.CanMove ? piece.LogicPosition : position;
                slotGrid[emptied].nextPiece = null;
                if (realeasePositionDelay)
                    AddToEmptyPositionsWithDelay(emptied, pieceAnimationSetting.addToEmptyPositionsDelay);
                else
                {
                    moveUpdateFlag = true;
                    AddToEmptyPositions(emptied);
                }
                break;
            default:
                return;
        }
        if (!releasePositionOnly || piece.PieceLayer == PieceLayer.Bottom)
            piecePool.ReleasePiece(piece);
    }

    /// <summary>Removes a multi-cell obstacle, protecting the bottom pieces under it from <paramref name="shieldedFrom"/>.</summary>
    public void ReleaseLargePiece(Piece piece, GridDamage? shieldedFrom = null)
    {
        if (shieldedFrom is not null)
            ProtectBottomPieces(piece, shieldedFrom);
        foreach (var cell in CellsOf(piece))
            ReleasePiece(piece, cell, true);
        OnFullyDamageUnMovablePieceUpdateGameBoard();
    }

    /// <summary>Protects the bottom pieces under an obstacle, since the damage that destroys it usually hits its other cells too.</summary>
    public void ProtectBottomPieces(Piece piece, GridDamage damage)
    {
        foreach (var cell in CellsOf(piece))
            ProtectBottomPiece(cell, damage.id, damage.majorID);
    }

    /// <summary>All cells of a piece, from its upper left one row by row.</summary>
    private static GridPosition[] CellsOf(Piece piece) => [.. piece.Cells.OrderBy(cell => cell.Y)];

    /// <summary>Returns a piece to the pool without changing any cell.</summary>
    public void ForceReleasePiece(Piece piece) => piecePool.ReleasePiece(piece);

    /// <summary>Makes a cell's bottom piece ignore damage that has already hit the piece above it.</summary>
    public void ProtectBottomPiece(GridPosition cell, int damageID, int damageMajorID) =>
        slotGrid[cell].bottomPiece?.SetDamageProtect(damageID, damageMajorID);

    /// <summary>Requests new fill types after an immovable piece was destroyed.</summary>
    public void OnFullyDamageUnMovablePieceUpdateGameBoard() => moveDirUpdateFlag = true;
}
