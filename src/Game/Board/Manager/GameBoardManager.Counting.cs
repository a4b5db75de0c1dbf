using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Board;

// Queries on the pieces now on the board.
public partial class GameBoardManager
{
    /// <summary>Counts the uncovered, unlocked and unmatched pieces of a kind.</summary>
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

    /// <summary>Counts the uncovered, unlocked pieces of the given colours, indexed by piece id.</summary>
    public int[] GetGameBoardBasicPieceCount(List<int> pieceIDList)
    {
        int[] counts = new int[Constants.BasicPieceIds.Count + 1];
        foreach (var slot in slotGrid)
            if (slot is { IsActive: true, upperPiece: null, HasMoveConstrain: false, nextPiece.id: var id } && pieceIDList.Contains(id))
                counts[id]++;
        return counts;
    }

    /// <summary>True when all goal pieces on the board are in one row or column and need only one hit.</summary>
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
    public int GetMostFreeBasicPieceCount()
    {
        int most = 0;
        foreach (int id in AllowedBasicPieceIds)
            most = Math.Max(most, GetGameBoardFreePieceCountByPieceId(id));
        return most;
    }

    /// <summary>Counts uncovered, unfired powerups by id. Always empty when <paramref name="ignoreUsed"/> is false.</summary>
    public Dictionary<int, int> GetGameBoardPowerupCountDic(bool ignoreUsed) =>
        CountById(slot => ignoreUsed && slot is { IsActive: true, upperPiece: null, nextPiece: { CanUse: true, Used: false } });

    /// <summary>Counts uncovered, unfired powerups whose coins are unclaimed, by id.</summary>
    public Dictionary<int, int> GetGameBoardUnclaimedPowerupCountDic() =>
        CountById(slot => slot is { IsActive: true, upperPiece: null, nextPiece: { CanUse: true, Used: false, ClaimedReward: false } });

    /// <summary>Counts basic pieces by id, including covered ones.</summary>
    public Dictionary<int, int> GetGameBoardBasicPieceCountDic() =>
        CountById(slot => slot is { IsActive: true, nextPiece: { } piece } && Constants.BasicPieceIds.Contains(piece.id));

    /// <summary>The number of different colours among the uncovered basic pieces.</summary>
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

    /// <summary>Picks a basic piece to replace with a powerup, and marks it so that it is not picked again.</summary>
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
