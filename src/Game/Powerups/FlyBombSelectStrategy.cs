using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>Chooses a fly-bomb's target: scores every cell, then picks one of the best at random.</summary>
public abstract class FlyBombSelectStrategy(GameBoardManager board)
{
    /// <summary>What the fly-bomb carries: nothing, a rocket, or a bomb.</summary>
    public enum FlyBombScoreMode
    {
        Single,
        Rocket_H,
        Rocket_V,
        Bomb,
        SingleII,
    }

    /// <summary>The lowest score that is included in sums.</summary>
    protected const int Selectable = -9999;

    /// <summary>A cell with this score or less is never chosen.</summary>
    protected const int Worthless = -5000;

    protected GameBoardManager Board => board;

    /// <summary>Picks a piece by counting the goal pieces in an area, instead of scoring cells.</summary>
    /// <exception cref="NotSupportedException">The strategy has no area to count in; only <see cref="SelectMost"/> has one.</exception>
    public virtual Piece? SelectTarget(Vector2 flyBombActionWorldPosition) =>
        throw new NotSupportedException($"{GetType().Name} has no area in which to count goal pieces.");

    /// <summary>Free basic pieces in random order, padded with nulls; empty when there is none.</summary>
    public List<Piece?> SelectRandomBasicPiece(int selectCount)
    {
        List<Piece?> free = [];
        foreach (var slot in board.slotGrid)
            if (
                slot is { upperPiece: null, nextPiece: { SelectedToReplace: false, SelectedByFlyBomb: 0 } piece }
                && board.AllowedBasicPieceIds.Contains(piece.id)
            )
                free.Add(piece);
        Stage.Current.Random.Shuffle(free);
        return free.Count == 0 ? [] : [.. Enumerable.Range(0, selectCount).Select(i => free.ElementAtOrDefault(i))];
    }

    /// <summary>One of the active cells with the highest value, preferably a distant one; null when all are worthless.</summary>
    protected Slot? PickBest(GridPosition startPosition, int lowPriorityRange, Func<Slot, int> valueOf)
    {
        List<Slot> best = [];
        int highest = Worthless;
        for (int x = 0; x < board.BoardWidth; x++)
        for (int y = 0; y < board.BoardHeight; y++)
        {
            var slot = board.slotGrid[x, y];
            int value = slot.IsActive ? valueOf(slot) : Piece.UnselectableScore;
            if (value > highest)
            {
                best.Clear();
                highest = value;
            }
            if (value == highest && value > Worthless)
                best.Add(slot);
        }
        Slot[] far = [.. best.Where(slot => IsFar(slot, startPosition, lowPriorityRange))];
        return PickOne(far.Length > 0 ? far : best);
    }

    protected static bool IsFar(Slot slot, GridPosition start, int lowPriorityRange) =>
        Math.Abs(slot.GridPosition.X - start.X) + Math.Abs(slot.GridPosition.Y - start.Y) > lowPriorityRange;

    protected static Slot? PickOne(IReadOnlyList<Slot> slots) => slots.Count == 0 ? null : Stage.Current.Random.Pick(slots);

    // With a load: scores are summed over the cells that the load will hit

    public void UpdateSlotScore(FlyBombScoreMode mode)
    {
        var goals = GameManager.LevelTarget.GetRemainTargetPiecesId();
        foreach (var (slot, depth) in DropItemDepths(seesCovered: true))
        {
            slot.FlyBombScore = Piece.UnselectableScore;
            if (slot.IsActive)
                (slot.FlyBombScore, slot.flyBombTarget) = ScoreWithLoad(slot, depth, ScoreOf);
        }

        int ScoreOf(Piece piece, GridPosition cell) => CheckPieceScore(piece, goals.Contains(piece.id), cell, mode);
    }

    private static int CheckPieceScore(Piece piece, bool isLevelTarget, GridPosition cell, FlyBombScoreMode mode) =>
        mode switch
        {
            FlyBombScoreMode.Rocket_H => piece.FlyBombScore_H(isLevelTarget, cell),
            FlyBombScoreMode.Rocket_V => piece.FlyBombScore_V(isLevelTarget, cell),
            _ => piece.FlyBombScore(isLevelTarget, cell),
        };

    private static (int Score, Piece? Target) ScoreWithLoad(Slot slot, int depth, Func<Piece, GridPosition, int> scoreOf)
    {
        var cell = slot.GridPosition;
        if (slot.upperPiece is { } cover)
        {
            int covered = scoreOf(cover, cell);
            return (covered, covered >= Selectable ? cover : null);
        }

        // Whatever clears the way of a drop item is worth more.
        int way =
            slot.nextPiece is { BottomCollect: true } ? 400
            : depth < 0 ? 0
            : depth == 1 && slot.IsBottomSlot ? 800
            : 400;
        var piece = slot.nextPiece;
        int own = Piece.UnselectableScore;
        int score = 0;
        if (piece is not null)
        {
            own = scoreOf(piece, cell);
            score = own;
            if (piece is BasicPiece && own >= Selectable)
                score = Math.Max(own, way);
            else if (piece is Powerup)
                score += way;
            if (score < Selectable)
                score = 0;
            if (score > 0 || piece is Cup_127)
                return (score, piece);
        }
        if (slot.bottomPiece is { } bottom && scoreOf(bottom, cell) is var below && below >= Selectable)
        {
            score += below;
            if (below >= 1)
                return (score, bottom);
        }
        return own >= Selectable ? (score, piece) : (Piece.UnselectableScore, null);
    }

    // Without a load: cells also have a priority

    /// <summary>Scores the cells for the developers' overlay.</summary>
    public void ScoreTest() => UpdateSlotScore2();

    public void UpdateSlotScore2()
    {
        foreach (var (slot, depth) in DropItemDepths(seesCovered: false))
        {
            slot.FlyBombScore = Piece.UnselectableScore;
            if (!slot.IsActive)
                continue;
            var result = ScoreAlone(slot, depth);
            slot.FlyBombScore = result.Score;
            slot.FlyBombPriority = result.Priority;
            slot.flyBombTarget = result.Target;
            if (slot.ShowsScore)
                slot.UpdateScoreDisplay(result.Priority);
        }
    }

    private static (int Score, SlotFlyBombPriority Priority, Piece? Target) ScoreAlone(Slot slot, int depth)
    {
        var (cell, piece) = (slot.GridPosition, slot.nextPiece);
        bool isObstacle = piece is not (null or Powerup or BasicPiece or { BottomCollect: true });
        var target = slot.upperPiece ?? (isObstacle ? piece : slot.bottomPiece ?? piece);
        if (target is null)
            return (Piece.UnselectableScore, SlotFlyBombPriority.Unselectable, null);

        int score = target.FlyBombScore2(cell, out var priority);
        if (priority == SlotFlyBombPriority.Unselectable)
            return (score, priority, null);
        if (target == slot.bottomPiece && piece is Powerup powerup)
        {
            int more = powerup.FlyBombScore2(cell, out var itsPriority);
            return itsPriority == SlotFlyBombPriority.Unselectable
                ? (score, itsPriority, target)
                : (score + more, SlotFlyBombPriority.Low, target);
        }
        if (target != piece || depth < 0)
            return (score, priority, target);
        return piece switch
        {
            BasicPiece when depth == 1 => (800, SlotFlyBombPriority.Normal, target),
            BasicPiece => (Math.Max(score, 600), SlotFlyBombPriority.Low, target),
            Powerup => (score + 600, SlotFlyBombPriority.Low, target),
            _ => (score, priority, target),
        };
    }

    /// <summary>All cells, column by column, with their distance below a drop item: 0 for its own cell, -1 when not on its path.</summary>
    private IEnumerable<(Slot Slot, int Depth)> DropItemDepths(bool seesCovered)
    {
        int way = -1;
        for (int x = 0; x < board.BoardWidth; x++)
        for (int y = 0; y < board.BoardHeight; y++)
        {
            var slot = board.slotGrid[x, y];
            if (!slot.IsActive)
            {
                yield return (slot, -1);
                continue;
            }
            int depth = slot.nextPiece is { BottomCollect: true } && (seesCovered || slot.upperPiece is null) ? 0 : way;
            yield return (slot, depth);
            way = slot.IsBottomSlot || depth < 0 || slot.HasUnMovablePiece ? -1 : depth + 1;
        }
    }
}
