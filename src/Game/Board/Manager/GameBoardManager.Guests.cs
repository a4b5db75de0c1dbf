using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Board;

// Which pieces turn into the gems of a magic hat, and where the birds of a nest fly to.
public partial class GameBoardManager
{
    private const int GemsAtOnce = 3,
        BirdsOfANest = 3;

    /// <summary>Names three plain pieces to a hat, purple ones last; false when there are not so many.</summary>
    public bool TrySpawnGems(MagicHat hat)
    {
        var (others, purple) = (new List<Slot>(), new List<Slot>());
        foreach (var slot in slotGrid)
            if (slot is { IsActive: true, HasMoveConstrain: false } && HoldsFreePiece(slot))
                (slot.nextPiece!.id == Constants.PiecePurpleId ? purple : others).Add(slot);
        if (others.Count + purple.Count < GemsAtOnce)
            return false;
        for (int i = 0; i < GemsAtOnce; i++)
        {
            var slot = TakeOne(others.Count > 0 ? others : purple);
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
        List<Slot> columns = [],
            pieces = [],
            others = [],
            chosen = [];
        foreach (var bottom in slotGrid)
        {
            if (bottom is not { IsActive: true, IsBottomSlot: true })
                continue;
            var top = TopOfColumn(bottom.GridPosition.X);
            if (top is { IsSpawner: true, IsBottomSlot: false })
            {
                columns.Add(top);
                LookDown(top.GridPosition);
            }
            else
                others.Add(top);
        }
        while (chosen.Count < BirdsOfANest && pieces.Count + columns.Count > 0)
        {
            if (pieces.Count > 0)
            {
                var slot = TakeOne(pieces);
                chosen.Add(slot);
                slot.nextPiece!.OnHatSelect();
                LookDown(slot.GridPosition + GridPosition.Down);
            }
            else
                DrawFrom(columns, slot => slot is { IsBottomSlot: false, FillType: FillTypes.Straight }, IsFreeOfAll);
        }
        if (chosen.Count < BirdsOfANest)
            Stage!.Log.Info("Extra Check");
        while (chosen.Count < BirdsOfANest && others.Count > 0)
            DrawFrom(others, _ => true, slot => HoldsFreePiece(slot) || IsFreeOfAll(slot));
        if (chosen.Count == BirdsOfANest)
            return chosen;
        Stage!.Log.Error("Can't Fine Bird Spawn Position");
        return [slotGrid[nest], slotGrid[nest + GridPosition.Right], slotGrid[nest + GridPosition.Down]];

        // The next free piece down a column that is filled from straight above. Below a bend only the last resort looks.
        void LookDown(GridPosition from)
        {
            foreach (var slot in Below(from).TakeWhile(slot => !slot.IsBottomSlot))
            {
                if (slot.FillType == FillTypes.Straight && !HoldsFreePiece(slot))
                    continue;
                (slot.FillType == FillTypes.Straight ? pieces : others).Add(slot);
                return;
            }
        }

        // Chooses the first good cell below one of the tops. A top without any is not asked again.
        void DrawFrom(List<Slot> tops, Func<Slot, bool> goesOn, Func<Slot, bool> isGood)
        {
            var top = Stage!.Random.Pick(tops);
            if (Below(top.GridPosition).TakeWhile(goesOn).FirstOrDefault(slot => isGood(slot) && !chosen.Contains(slot)) is { } slot)
                chosen.Add(slot);
            else
                tops.Remove(top);
        }
    }

    private static bool IsFreeOfAll(Slot slot) => slot is { nextPiece: null, upperPiece: null, birdTarget: false };

    private static bool HoldsFreePiece(Slot slot) =>
        slot
            is {
                upperPiece: null,
                nextPiece: BasicPiece { SelectedToReplace: false, CurrentState: not Piece.State.Disposed, CurrentMatch: null }
            };

    private Slot TopOfColumn(int x) => Enumerable.Range(0, BoardHeight).Select(y => slotGrid[x, y]).First(slot => slot.IsActive);

    /// <summary>A cell and those below it, down to the next hole.</summary>
    private IEnumerable<Slot> Below(GridPosition cell)
    {
        for (; GridMath.IsPositionOnBoard(slotGrid, cell, out var slot); cell += GridPosition.Down)
            yield return slot;
    }

    private Slot TakeOne(List<Slot> slots)
    {
        var slot = Stage!.Random.Pick(slots);
        slots.Remove(slot);
        return slot;
    }
}
