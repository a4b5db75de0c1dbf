using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>
/// Target selection for a fly-bomb without a load: the best priority, and within it preferably high scores and distant cells.
/// </summary>
public sealed class SelectRandom(GameBoardManager board) : FlyBombSelectStrategy(board)
{
    private readonly List<Slot> all = [];
    private readonly List<Slot> far = [];

    public void UpdateScore() => UpdateSlotScore(FlyBombScoreMode.Single);

    /// <summary>The cell with the highest score, whatever its priority; null when there is none.</summary>
    public Slot? SelectTargetTest(GridPosition startPosition, int lowPriorityRange)
    {
        UpdateScore();
        return PickBest(startPosition, lowPriorityRange, slot => slot.FlyBombScore);
    }

    /// <summary>The cell for a fly-bomb that starts here; null when there is none.</summary>
    public Slot? SelectTargetTest2(GridPosition startPosition, int lowPriorityRange)
    {
        UpdateSlotScore2();
        var priority = CollectCandidates(startPosition, lowPriorityRange);
        if (far.Count == 0)
            far.AddRange(all);
        return priority switch
        {
            null => null,
            SlotFlyBombPriority.Normal => PickByWeight(),
            _ => PickOne(Best()),
        };
    }

    /// <summary>Collects the cells of the best priority on the board.</summary>
    private SlotFlyBombPriority? CollectCandidates(GridPosition start, int lowPriorityRange)
    {
        SlotFlyBombPriority? best = null;
        foreach (var slot in Board.slotGrid)
        {
            if (slot.FlyBombPriority == SlotFlyBombPriority.Ignore)
                Stage.Current.Log.Error($"Slot {slot.GridPosition} FlybombPriority ERROR!");
            int rank = RankOf(slot.FlyBombPriority);
            if (rank == 0 || best is { } known && rank < RankOf(known))
                continue;
            if (best != slot.FlyBombPriority)
            {
                all.Clear();
                far.Clear();
                best = slot.FlyBombPriority;
            }
            all.Add(slot);
            if (best == SlotFlyBombPriority.Low || IsFar(slot, start, lowPriorityRange))
                far.Add(slot);
        }
        return best;
    }

    private static int RankOf(SlotFlyBombPriority priority) =>
        priority switch
        {
            SlotFlyBombPriority.High => 3,
            SlotFlyBombPriority.Normal => 2,
            SlotFlyBombPriority.Low => 1,
            _ => 0,
        };

    private Slot[] Best()
    {
        int best = far.Max(slot => slot.FlyBombScore);
        return best > Worthless ? [.. far.Where(slot => slot.FlyBombScore == best)] : [];
    }

    /// <summary>A cell of twice the score is drawn twice as often.</summary>
    private Slot? PickByWeight()
    {
        foreach (var slot in far.Where(slot => slot.FlyBombScore < 1))
            Stage.Current.Log.Error($"Slot {slot.GridPosition} FlyBombScore ERROR!");
        int left = Stage.Current.Random.Int(far.Sum(slot => Math.Max(0, slot.FlyBombScore)));
        foreach (var slot in far)
        {
            left -= Math.Max(0, slot.FlyBombScore);
            if (left < 0)
                return slot;
        }
        Stage.Current.Log.Error("Normal Priority Weight ERROR!");
        return null;
    }
}
