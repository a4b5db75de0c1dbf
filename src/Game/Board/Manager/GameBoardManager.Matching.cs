/*
 * Finds matches on the board and records them as Match objects in MatchesToExecute.
 * DoPreMatchCheck moves due pieces into PositionsToCheckMatch; DoMatchCheck widens those cells to
 * whole groups and runs CheckMatchAt on each cell, which gathers the group again, looks for a
 * shape or a line and has CreateLineMatch or CreatePowerupMatch record it. The other CheckMatchAt
 * answers the same question for a trial grid and creates nothing. Results pass between the methods
 * through shared lists and one PieceGroup that is refilled by each gather, so one check must be
 * finished with before the next begins.
 */
using System.Runtime.InteropServices;
using Gemvault.Foundation;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Board;

// Finding matches.
public partial class GameBoardManager
{
    /// <summary>The offsets of every three-in-a-line through a cell, the middle cell first.</summary>
    internal static readonly GridPosition[][] basicMatchPositions =
    [
        [new(0, 0), new(-1, 0), new(1, 0)],
        [new(0, 0), new(0, -1), new(0, 1)],
        [new(-1, 0), new(0, 0), new(-2, 0)],
        [new(1, 0), new(0, 0), new(2, 0)],
        [new(0, -1), new(0, 0), new(0, -2)],
        [new(0, 1), new(0, 0), new(0, 2)],
    ];

    /// <summary>
    /// Leaves out a piece that already belongs to a match, so that no second match can claim it.
    /// </summary>
    private static readonly Predicate<Piece> isStill = piece => piece is { CurrentState: Piece.State.Still, CurrentMatch: null };
    private static readonly Predicate<Piece> hasLanded = piece =>
        piece is { CurrentState: Piece.State.Still or Piece.State.Bouncing, CurrentMatch: null };
    /// <summary>
    /// Lets through pieces that already have a match, unlike the two filters above; CanStartMatch
    /// turns those away later.
    /// </summary>
    private static readonly Predicate<Piece> isCandidate = piece =>
        piece is { CurrentState: Piece.State.Still or Piece.State.Bouncing, SelectedToReplace: false };

    /// <summary>
    /// Holds only the latest gathered group, which HasBouncingPiece and FindLine read.
    /// GatherCandidates therefore copies the cells out before CheckMatchAt gathers anew.
    /// </summary>
    private readonly PieceGroup group = new();
    private readonly HashSet<GridPosition> reached = [];
    private readonly List<GridPosition> queued = [];
    private readonly List<GridPosition> candidates = [];
    private readonly List<GridPosition> matchCells = [];
    private readonly List<GridPosition> trialCells = [];

    /// <summary>Queues the pieces of <see cref="NewPiecesToCheckMatch"/> whose delay is over for a match test.</summary>
    public void DoPreMatchCheck()
    {
        double now = Stage!.Clock.Time;
        // Stops at the first entry that isn't due, so entries behind it wait too. A due piece that
        // isn't still leaves the queue without being tested.
        while (NewPiecesToCheckMatch.TryPeek(out var next) && next.Time < now)
        {
            NewPiecesToCheckMatch.Dequeue();
            if (next.Piece.CurrentState == Piece.State.Still)
                PositionsToCheckMatch.Add(next.Piece.GridPosition);
        }
    }

    /// <summary>Tests all queued cells and their neighbours: for the best powerup everywhere first, for three in a line last.</summary>
    public void DoMatchCheck()
    {
        GatherCandidates();
        foreach (int powerupIndex in matchCheckOrder)
            for (int i = 0; i < candidates.Count; )
            {
                // After a removal the next cell slides into index i, so i advances only when
                // nothing matched.
                if (CheckMatchAt(candidates[i], powerupIndex, fromCascading: true, createMatch: true))
                    candidates.RemoveAt(i);
                else
                    i++;
            }
        // These cells started no match at any index, so they need no further test. Groups that
        // wait for a bounce never became candidates and stay queued for the next call.
        foreach (var cell in candidates)
            PositionsToCheckMatch.Remove(cell);
    }

    private void GatherCandidates()
    {
        candidates.Clear();
        reached.Clear();
        queued.Clear();
        // The loop runs over a copy because its body removes cells from PositionsToCheckMatch.
        queued.AddRange(PositionsToCheckMatch);
        foreach (var cell in queued)
        {
            if (slotGrid[cell].nextPiece is null or { CurrentState: Piece.State.Moving })
                PositionsToCheckMatch.Remove(cell);
            else if (!reached.Contains(cell))
            {
                // One gather covers the whole group, so its other queued cells are skipped through
                // the reached set.
                group.Gather(slotGrid, cell, isCandidate);
                foreach (var member in group.InOrder)
                    reached.Add(member);
                // A group waits for its bouncing pieces, so that they join the match.
                if (dropStyleAlter || !HasBouncingPiece())
                    candidates.AddRange(group.InOrder);
            }
        }
    }

    private bool HasBouncingPiece()
    {
        foreach (var cell in group.InOrder)
            if (slotGrid[cell].nextPiece!.CurrentState == Piece.State.Bouncing)
                return true;
        return false;
    }

    /// <summary>Whether a cell is the centre of a powerup's shape or, with <see cref="ThreeInALine"/>, part of a line.</summary>
    public bool CheckMatchAt(GridPosition startPosition, int checkPowerupIndex, bool fromCascading, bool createMatch, bool fromSwap = false)
    {
        if (!CanStartMatch(slotGrid, startPosition))
            return false;
        // Bouncing pieces count only with dropStyleAlter, the same setting that keeps
        // GatherCandidates from waiting for them.
        group.Gather(slotGrid, startPosition, dropStyleAlter ? hasLanded : isStill);
        if (group.Cells.Count < basicMatchPositions[0].Length)
            return false;
        matchCells.Clear();
        if (checkPowerupIndex == ThreeInALine)
        {
            if (!FindLine(startPosition, matchCells))
                return false;
            // The first cell of a line is its middle. If a cascade tests (4,5) and finds (3,5),
            // (4,5), (2,5), the centre is (3,5); otherwise it stays at the tested cell (4,5).
            if (createMatch)
                CreateLineMatch(fromCascading ? matchCells[0] : startPosition, fromSwap);
            return true;
        }
        var powerup = powerupSetting.registeredPowerups[checkPowerupIndex];
        // The first shape that fits wins, so the order of the list decides between several.
        foreach (var shape in fromCascading ? powerup.shapes_cascading : powerup.shapes)
        {
            if (!shape.FitInCenter(startPosition, group.Cells, matchCells))
                continue;
            if (createMatch)
                CreatePowerupMatch(startPosition, powerup, fromSwap);
            return true;
        }
        return false;
    }

    /// <summary>Tests for a match on a trial board, and returns what a hint needs to show it. The next call reuses the list.</summary>
    public bool CheckMatchAt(
        Grid checkSlotGrid,
        GridPosition startPosition,
        int checkPowerupIndex,
        out string? hintAnimation,
        out Vector2 animationWorldPosition,
        out int animationRotation,
        out List<GridPosition> matchedShapePositions
    )
    {
        hintAnimation = null;
        animationWorldPosition = default;
        animationRotation = 0;
        // Filled in place of matchCells, so a trial leaves the cells of a real match alone.
        matchedShapePositions = trialCells;
        trialCells.Clear();
        if (!CanStartMatch(checkSlotGrid, startPosition))
            return false;
        group.Gather(checkSlotGrid, startPosition, hasLanded);
        if (checkPowerupIndex == ThreeInALine)
        {
            if (!FindLine(startPosition, matchedShapePositions))
                return false;
        }
        else
        {
            var powerup = powerupSetting.registeredPowerups[checkPowerupIndex];
            int shape = 0;
            // Keeps the index of the first core shape that fits, since a bomb picks its animation
            // by it: index 0 gives entry 2, a later one entry 5. An index equal to Count means
            // that none fitted.
            while (
                shape < powerup.coreShapes.Count
                && !powerup.coreShapes[shape].FitInCore(group.Cells, matchedShapePositions, out animationRotation)
            )
                shape++;
            if (shape == powerup.coreShapes.Count)
                return false;
            hintAnimation = hintAnimations[
                powerup.pieceId switch
                {
                    Constants.PieceRainbowId => 4,
                    Constants.PieceBombId => shape == 0 ? 2 : 5,
                    Constants.PieceFlyBombId => 6,
                    _ => 3,
                }
            ];
        }
        var (x, y, width, height) = MatchShape.GetBoundOf(CollectionsMarshal.AsSpan(matchedShapePositions));
        animationWorldPosition = WorldMidpoint(new(x, y), new(x + width, y + height));
        return true;
    }

    /// <summary>
    /// Judges nextPiece, not currentPiece. Pieces with CanUse set are refused, as are ids missing
    /// from AllowedBasicPieceIds.
    /// </summary>
    private bool CanStartMatch(Grid grid, GridPosition position) =>
        GridMath.IsPositionOnBoard(grid, position, out var slot)
        && slot.nextPiece is { CanUse: false, CurrentMatch: null } piece
        && AllowedBasicPieceIds.Contains(piece.id);

    /// <summary>
    /// Appends three cells at most, so the caller passes an empty list. Lines with the start in the
    /// middle are tried first: in a row from x = 2 to 5, a start at 3 yields 3, 2, 4 and leaves 5
    /// out.
    /// </summary>
    private bool FindLine(GridPosition start, List<GridPosition> cells)
    {
        foreach (var line in basicMatchPositions)
        {
            if (!group.Cells.Contains(start + line[0]) || !group.Cells.Contains(start + line[1]) || !group.Cells.Contains(start + line[2]))
                continue;
            foreach (var offset in line)
                cells.Add(start + offset);
            return true;
        }
        return false;
    }

    public Match CreateMatch(GridPosition centerPosition)
    {
        // CenterPiece is read from the cell here, so this must run before the cell is emptied. It
        // is null if the cell holds no BasicPiece.
        var match = new Match { CenterPosition = centerPosition, CenterPiece = slotGrid[centerPosition].nextPiece as BasicPiece };
        MatchesToExecute.Add(match);
        return match;
    }

    private void CreateLineMatch(GridPosition center, bool fromSwap)
    {
        var match = CreateMatch(center);
        match.fromSwap = fromSwap;
        foreach (var cell in matchCells)
            match.AddPiece(slotGrid[cell].nextPiece!);
    }

    /// <summary>Removes the pieces from their cells, which stay locked until <see cref="SpawnPowerup"/>.</summary>
    private void CreatePowerupMatch(GridPosition center, PowerupTemplate powerup, bool fromSwap)
    {
        var match = CreateMatch(center);
        match.fromSwap = fromSwap;
        match.SpawnedPowerup = powerup;
        foreach (var cell in matchCells)
        {
            // The piece is handed to the match and to the centre piece before its cell is emptied,
            // because nextPiece is read from the slot both times.
            var slot = slotGrid[cell];
            match.AddPiece(slot.nextPiece!);
            match.CenterPiece!.AddMergePiece(slot.nextPiece!);
            slot.SetMiddlePiece(null);
            slot.IncreaseEnterAndLeaveLock();
        }
    }
}
