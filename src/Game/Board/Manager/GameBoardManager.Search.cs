using Gemvault.Foundation;

namespace Gemvault.Board;

// Which moves the player has. The search swaps pieces of the live board for the length of a test, and puts them back.
public partial class GameBoardManager
{
    private const int PlainLinePriority = 3;

    private static readonly int[] plainLinesOnly = [-1];
    private static readonly GridPosition[] upAndRight = [GridPosition.Up, GridPosition.Right];

    /// <summary>Adds every possible move to the list; humble moves only when there is nothing better.</summary>
    public void FindAllPossibleMatch()
    {
        AddPowerupPairs();
        AddMatches(possibleMatchCheckOrder);
        if (PossibleSwaps.Count == 0)
            AddMatches(plainLinesOnly);
        if (PossibleSwaps.Count == 0)
            AddRainbowSwaps();
    }

    /// <summary>Whether any swap makes a match on a trial board, which holds the board's own cells with their pieces rearranged.</summary>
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

    private void AddPair(Slot slot, Slot partner, GridPosition direction, int priority, bool isSynthesize) =>
        AddMove(
            priority,
            new PossibleSwap
            {
                IsSynthesize = isSynthesize,
                StartPosition = slot.GridPosition,
                SwapDirection = direction,
                ContainPosition = [slot.GridPosition, partner.GridPosition],
                HintAnimation = hintAnimations[1],
                AnimationWorldPosition =
                    (GetGridPositionWorldPosition(slot.GridPosition) + GetGridPositionWorldPosition(partner.GridPosition)) / 2,
                AnimationRotation = direction.Y == 0 ? 0 : 90,
            }
        );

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

    /// <summary>Adds the move from one cell to another once for everything that the piece which it brings there would make.</summary>
    private void AddMatchesOf(Slot from, Slot to, GridPosition direction, int[] checkOrder)
    {
        if (!HasGroupAround(slotGrid, to))
            return;
        foreach (int index in checkOrder)
            AddMatch(from, to, direction, index);
    }

    private void AddMatch(Slot from, Slot to, GridPosition direction, int index)
    {
        if (!CheckMatchAt(slotGrid, to.GridPosition, index, out string? animation, out var place, out int rotation, out var cells))
            return;
        int priority =
            index < 0 ? PlainLinePriority : gameBoardHintEntity.CalculatePriority(powerupSetting.registeredPowerups[index].pieceId);
        AddMove(
            priority,
            new PossibleSwap
            {
                StartPosition = from.GridPosition,
                SwapDirection = direction,
                ContainPosition = cells,
                HintAnimation = animation,
                AnimationWorldPosition = place,
                AnimationRotation = rotation,
            }
        );
    }

    private void AddMove(int priority, PossibleSwap move) => PossibleSwaps.Enqueue(move, -priority);

    /// <summary>The neighbour that a cell's piece could be swapped with.</summary>
    private Slot? PartnerOf(Slot slot, GridPosition direction) =>
        IsSlotSwappable(slot.GridPosition)
        && GridMath.IsPositionOnBoard(slotGrid, slot.GridPosition + direction, out var partner)
        && IsSlotSwappable(partner.GridPosition)
            ? partner
            : null;

    private static void ExchangePieces(Slot a, Slot b) => (a.nextPiece, b.nextPiece) = (b.nextPiece, a.nextPiece);

    /// <summary>Spares the real tests for the many pieces that stand alone or in pairs.</summary>
    private bool HasGroupAround(Grid grid, Slot slot)
    {
        if (!CanStartMatch(grid, slot.GridPosition))
            return false;
        group.Gather(grid, slot.GridPosition, hasLanded);
        return group.Cells.Count > 2;
    }
}
