using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Board;

// What lies on the board right now.
public partial class GameBoardManager
{
    /// <summary>Pieces of a kind that are free to be matched or moved.</summary>
    public int GetGameBoardFreePieceCountByPieceId(int pieceId)
    {
        int count = 0;
        foreach (var slot in slotGrid)
            if (
                slot is { IsActive: true, upperPiece: null, HasMoveConstrain: false, nextPiece: { CurrentMatch: null } piece }
                && piece.id == pieceId
            )
                count++;
        return count;
    }

    /// <summary>How many unlocked pieces of some plain colours lie open, by their id.</summary>
    public int[] GetGameBoardBasicPieceCount(List<int> pieceIDList)
    {
        int[] counts = new int[Constants.BasicPieceIds.Count + 1];
        foreach (var slot in slotGrid)
            if (slot is { IsActive: true, upperPiece: null, HasMoveConstrain: false, nextPiece.id: var id } && pieceIDList.Contains(id))
                counts[id]++;
        return counts;
    }

    /// <summary>True when all that is still wanted lies in one row or one column and needs only one hit.</summary>
    public bool CanTargetBeCompletedWithOneProp()
    {
        var wanted = GameManager.LevelTarget.GetRemainTargetPiecesId();
        List<GridPosition> cells = [];
        foreach (var slot in slotGrid)
        {
            if ((slot.upperPiece ?? slot.nextPiece ?? slot.bottomPiece) is not { } piece || !wanted.Contains(piece.id))
                continue;
            if (piece.ClearNum > 1)
                return false;
            cells.Add(slot.GridPosition);
        }
        return IsPositionsVertical(cells) || IsPositionsHorizontal(cells);
    }

    public static bool IsPositionsVertical(List<GridPosition> positions) => positions.TrueForAll(position => position.X == positions[0].X);

    public static bool IsPositionsHorizontal(List<GridPosition> positions) =>
        positions.TrueForAll(position => position.Y == positions[0].Y);

    /// <summary>How many free pieces the most frequent allowed colour has.</summary>
    public int GetMostFreeBasicPieceCount() => AllowedBasicPieceIds.Select(GetGameBoardFreePieceCountByPieceId).DefaultIfEmpty().Max();

    /// <summary>How many powerups of each kind lie open and have not fired; none at all unless asked to leave out those that have.</summary>
    public Dictionary<int, int> GetGameBoardPowerupCountDic(bool ignoreUsed) =>
        CountById(slot => ignoreUsed && slot is { IsActive: true, upperPiece: null, nextPiece: { CanUse: true, Used: false } });

    /// <summary>How many powerups of each kind lie open and have not been paid.</summary>
    public Dictionary<int, int> GetGameBoardUnclaimedPowerupCountDic() =>
        CountById(slot => slot is { IsActive: true, upperPiece: null, nextPiece: { CanUse: true, Used: false, ClaimedReward: false } });

    /// <summary>How many pieces of each plain colour there are, also under covers.</summary>
    public Dictionary<int, int> GetGameBoardBasicPieceCountDic() =>
        CountById(slot => slot is { IsActive: true, nextPiece: { } piece } && Constants.BasicPieceIds.Contains(piece.id));

    /// <summary>How many plain colours lie open.</summary>
    public int GetGameBoardBasicPieceTypecCount() =>
        CountById(slot =>
            slot is { IsActive: true, upperPiece: null, nextPiece: { } piece } && Constants.BasicPieceIds.Contains(piece.id)
        ).Count;

    private Dictionary<int, int> CountById(Predicate<Slot> counts)
    {
        var found = new Dictionary<int, int>();
        foreach (var slot in slotGrid)
            if (counts(slot))
                found[slot.nextPiece!.id] = found.GetValueOrDefault(slot.nextPiece.id) + 1;
        return found;
    }

    /// <summary>A cell whose plain piece may become a powerup; it is not chosen a second time.</summary>
    public Slot? GetRandomSlotToReplace()
    {
        Slot[] free =
        [
            .. slotGrid.Where(slot =>
                slot is { IsActive: true, upperPiece: null, nextPiece.SelectedToReplace: false } && IsAllowed(slot.nextPiece)
            ),
        ];
        if (free.Length == 0)
            return null;
        var chosen = Stage!.Random.Pick(free);
        chosen.nextPiece!.OnRewardSelect();
        return chosen;
    }
}
