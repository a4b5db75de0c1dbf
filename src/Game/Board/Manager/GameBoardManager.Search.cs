using Gemvault.Foundation;

namespace Gemvault.Board;

// The search for possible moves. It swaps pieces on the live board temporarily and restores them.
public partial class GameBoardManager
{
    private const int PlainLinePriority = 3;

    private static readonly int[] plainLinesOnly = [ThreeInALine];
    private static readonly GridPosition[] upAndRight = [GridPosition.Up, GridPosition.Right];

    /// <summary>Every move object made so far. Searches reuse them, so that a board at rest makes no garbage.</summary>
    private readonly List<PossibleSwap> movePool = [];
    private int usedMoves;

    /// <summary>Fills <see cref="PossibleSwaps"/>. Lines of three, then rainbow swaps, are added only if there is nothing better.</summary>
    public void FindAllPossibleMatch()
    {
        if (PossibleSwaps.Count == 0)
            usedMoves = 0;
        AddPowerupPairs();
        AddMatches(possibleMatchCheckOrder);
        if (PossibleSwaps.Count == 0)
            AddMatches(plainLinesOnly);
        if (PossibleSwaps.Count == 0)
            AddRainbowSwaps();
    }

    /// <summary>Whether any swap makes a match. The grid must consist of this board's own slots, possibly with rearranged pieces.</summary>
    public bool CanFindPossibleMatch(Grid newSlotGrid)
    {
        foreach (var slot in newSlotGrid)
        foreach (var direction in upAndRight)
            if (PartnerOf(slot, direction) is { } partner && MatchesWhenSwapped(newSlotGrid, slot, partner))
                return true;
        return false;
    }

    private bool MatchesWhenSwapped(Grid grid, Slot slot, Slot partner)
    {
        ExchangePieces(slot, partner);
        try
        {
            return MatchesAt(grid, partner) || MatchesAt(grid, slot);
        }
        finally
        {
            ExchangePieces(slot, partner);
        }
    }

    private bool MatchesAt(Grid grid, Slot slot) =>
        HasGroupAround(grid, slot)
        && Array.Exists(matchCheckOrder, index => CheckMatchAt(grid, slot.GridPosition, index, out _, out _, out _, out _));

    private void AddPowerupPairs()
    {
        foreach (var slot in slotGrid)
        foreach (var direction in upAndRight)
            if (slot.nextPiece is { CanUse: true } piece && PartnerOf(slot, direction) is { nextPiece: { CanUse: true } other } partner)
                AddPair(slot, partner, direction, gameBoardHintEntity.CalculatePriority(piece.id, other.id), isSynthesize: true);
    }

    private void AddRainbowSwaps()
    {
        foreach (var slot in slotGrid)
        foreach (var direction in adjacentLookupDirections)
            if (
                slot.nextPiece?.id == Constants.PieceRainbowId
                && PartnerOf(slot, direction) is { nextPiece: { } other } partner
                && Constants.BasicPieceIds.Contains(other.id)
            )
                AddPair(slot, partner, direction, GetGameBoardFreePieceCountByPieceId(other.id), isSynthesize: false);
    }

    private void AddPair(Slot slot, Slot partner, GridPosition direction, int priority, bool isSynthesize)
    {
        var move = AddMove(priority, slot, direction, isSynthesize);
        move.ContainPosition.Add(slot.GridPosition);
        move.ContainPosition.Add(partner.GridPosition);
        move.HintAnimation = hintAnimations[1];
        move.AnimationWorldPosition = WorldMidpoint(slot.GridPosition, partner.GridPosition);
        move.AnimationRotation = direction.Y == 0 ? 0 : 90;
    }

    private void AddMatches(int[] checkOrder)
    {
        foreach (var slot in slotGrid)
        foreach (var direction in upAndRight)
        {
            if (PartnerOf(slot, direction) is not { } partner)
                continue;
            ExchangePieces(slot, partner);
            try
            {
                AddMatchesOf(slot, partner, direction, checkOrder);
                AddMatchesOf(partner, slot, -1 * direction, checkOrder);
            }
            finally
            {
                ExchangePieces(slot, partner);
            }
        }
    }

    /// <summary>Adds a move once for each kind of match that the moved piece would make.</summary>
    private void AddMatchesOf(Slot from, Slot to, GridPosition direction, int[] checkOrder)
    {
        if (!HasGroupAround(slotGrid, to))
            return;
        foreach (int index in checkOrder)
            AddMatch(from, to, direction, index);
    }

    private void AddMatch(Slot from, Slot to, GridPosition direction, int index)
    {
        if (!CheckMatchAt(slotGrid, to.GridPosition, index, out string? animation, out var position, out int rotation, out var cells))
            return;
        int priority =
            index == ThreeInALine
                ? PlainLinePriority
                : gameBoardHintEntity.CalculatePriority(powerupSetting.registeredPowerups[index].pieceId);
        var move = AddMove(priority, from, direction, isSynthesize: false);
        move.ContainPosition.AddRange(cells);
        move.HintAnimation = animation;
        move.AnimationWorldPosition = position;
        move.AnimationRotation = rotation;
    }

    /// <summary>Lists a move; the caller fills in how its hint looks.</summary>
    private PossibleSwap AddMove(int priority, Slot from, GridPosition direction, bool isSynthesize)
    {
        if (usedMoves == movePool.Count)
            movePool.Add(new PossibleSwap());
        var move = movePool[usedMoves];
        usedMoves++;
        move.IsSynthesize = isSynthesize;
        move.StartPosition = from.GridPosition;
        move.SwapDirection = direction;
        move.ContainPosition.Clear();
        PossibleSwaps.Enqueue(move, -priority);
        return move;
    }

    /// <summary>The neighbour that a cell's piece could be swapped with.</summary>
    private Slot? PartnerOf(Slot slot, GridPosition direction) =>
        IsSlotSwappable(slot.GridPosition)
        && GridMath.IsPositionOnBoard(slotGrid, slot.GridPosition + direction, out var partner)
        && IsSlotSwappable(partner.GridPosition)
            ? partner
            : null;

    private static void ExchangePieces(Slot a, Slot b) => (a.nextPiece, b.nextPiece) = (b.nextPiece, a.nextPiece);

    /// <summary>A cheap early-out: a match needs a group of at least three pieces.</summary>
    private bool HasGroupAround(Grid grid, Slot slot)
    {
        if (!CanStartMatch(grid, slot.GridPosition))
            return false;
        group.Gather(grid, slot.GridPosition, hasLanded);
        return group.Cells.Count > 2;
    }
}
