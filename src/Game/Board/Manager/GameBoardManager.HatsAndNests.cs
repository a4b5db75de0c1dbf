using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Board;

// Choosing the cells for a magic hat's gems and a nest's birds.
public partial class GameBoardManager
{
    private const int GemsAtOnce = 3;

    /// <summary>Reserves three basic pieces for a hat's gems, purple ones last; false when there are fewer than three.</summary>
    public bool TrySpawnGems(MagicHat hat)
    {
        var others = new List<Slot>();
        var purple = new List<Slot>();
        foreach (var slot in slotGrid)
            if (slot is { IsActive: true, HasMoveConstrain: false } && HoldsFreePiece(slot))
                (slot.nextPiece!.id == Constants.PiecePurpleId ? purple : others).Add(slot);
        if (others.Count + purple.Count < GemsAtOnce)
            return false;
        for (int i = 0; i < GemsAtOnce; i++)
        {
            var slot = TakeRandom(others.Count > 0 ? others : purple);
            hat.SetTargetPosition(slot.GridPosition);
            slot.IncreaseEnterAndLeaveLock();
            slot.nextPiece!.OnHatSelect();
        }
        return true;
    }

    /// <summary>Sends the birds of an emptied nest to cells from which they can fall all the way down.</summary>
    public void SpawnBirds(BirdNest nest)
    {
        Stage!.Log.Info("Spawn");
        foreach (var slot in ChooseBirdCells(nest.GridPosition))
        {
            slot.birdTarget = true;
            slot.IncreaseEnterAndLeaveLock();
            slot.nextPiece?.OnNestSelect();
            var bird = new BirdNestSpawnAction();
            Children.Add(bird);
            bird.WorldPosition = nest.birdSpawnPosition;
            bird.Initialize(slot.GridPosition);
            AddAction(bird);
        }
    }

    private List<Slot> ChooseBirdCells(GridPosition nest)
    {
        List<Slot> columns = [];
        List<Slot> pieces = [];
        List<Slot> others = [];
        List<Slot> chosen = [];
        foreach (var bottom in slotGrid)
        {
            if (bottom is not { IsActive: true, IsBottomSlot: true })
                continue;
            var top = TopOfColumn(bottom.GridPosition.X);
            if (top is { IsSpawner: true, IsBottomSlot: false })
            {
                columns.Add(top);
                AddCandidateBelow(top.GridPosition);
            }
            else
                others.Add(top);
        }
        while (chosen.Count < BirdNest.BirdCount && pieces.Count + columns.Count > 0)
        {
            if (pieces.Count > 0)
            {
                var slot = TakeRandom(pieces);
                chosen.Add(slot);
                slot.nextPiece!.OnHatSelect();
                AddCandidateBelow(slot.GridPosition + GridPosition.Down);
            }
            else
                ChooseBelow(columns, slot => slot is { IsBottomSlot: false, FillType: FillTypes.Straight }, IsVacant);
        }
        if (chosen.Count < BirdNest.BirdCount)
            Stage!.Log.Info("Extra Check");
        while (chosen.Count < BirdNest.BirdCount && others.Count > 0)
            ChooseBelow(others, _ => true, slot => HoldsFreePiece(slot) || IsVacant(slot));
        if (chosen.Count == BirdNest.BirdCount)
            return chosen;
        // A crowded board is no error: the birds stay where their nest was.
        Stage!.Log.Warning("Can't Fine Bird Spawn Position");
        foreach (var piece in chosen.Select(slot => slot.nextPiece).OfType<Piece>())
        {
            piece.SelectedToReplace = false;
            piece.SelectedByHat = false;
        }
        return [slotGrid[nest], slotGrid[nest + GridPosition.Right], slotGrid[nest + GridPosition.Down]];

        // Adds the next free piece down a straight-filled column as a candidate. Any other kind of cell ends the search as a fallback.
        void AddCandidateBelow(GridPosition from)
        {
            foreach (var slot in Below(from).TakeWhile(slot => !slot.IsBottomSlot))
            {
                if (slot.FillType == FillTypes.Straight && !HoldsFreePiece(slot))
                    continue;
                (slot.FillType == FillTypes.Straight ? pieces : others).Add(slot);
                return;
            }
        }

        // Chooses the first suitable cell below a random top cell, or drops that top if it has none.
        void ChooseBelow(List<Slot> tops, Func<Slot, bool> canContinue, Func<Slot, bool> isGood)
        {
            var top = Stage!.Random.Pick(tops);
            if (Below(top.GridPosition).TakeWhile(canContinue).FirstOrDefault(slot => isGood(slot) && !chosen.Contains(slot)) is { } slot)
                chosen.Add(slot);
            else
                tops.Remove(top);
        }
    }

    private static bool IsVacant(Slot slot) => slot is { nextPiece: null, upperPiece: null, birdTarget: false };

    private static bool HoldsFreePiece(Slot slot) =>
        slot.upperPiece is null
        && slot.nextPiece is BasicPiece { SelectedToReplace: false, CurrentState: not Piece.State.Disposed, CurrentMatch: null };

    private Slot TopOfColumn(int x) => Enumerable.Range(0, BoardHeight).Select(y => slotGrid[x, y]).First(slot => slot.IsActive);

    /// <summary>A cell and those below it, down to the next hole.</summary>
    private IEnumerable<Slot> Below(GridPosition cell)
    {
        for (; GridMath.IsPositionOnBoard(slotGrid, cell, out var slot); cell += GridPosition.Down)
            yield return slot;
    }

    /// <summary>Draws a cell and removes all its entries: a column with two bottom cells lists its candidate twice.</summary>
    private Slot TakeRandom(List<Slot> slots)
    {
        var slot = Stage!.Random.Pick(slots);
        slots.RemoveAll(listed => listed == slot);
        return slot;
    }
}
