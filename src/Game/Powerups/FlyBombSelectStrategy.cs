using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Obstacles;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>Chooses the cell that a fly-bomb flies to. Every cell first gets a score and a target; then one of the best is drawn.</summary>
public abstract class FlyBombSelectStrategy(GameBoardManager board)
{
    /// <summary>What the fly-bomb carries: nothing, a rocket, or a bomb.</summary>
    public enum FlyBombScoreMode
    {
        Single,
        Rocket_H,
        Rocket_V,
        Bomb,
    }

    /// <summary>Stands for "never"; nothing below <see cref="Selectable"/> counts, and nothing at or below <see cref="Worthless"/> is chosen.</summary>
    protected const int Never = Piece.UnselectableScore,
        Selectable = -9999,
        Worthless = -5000;

    /// <summary>Nearer than this to its start a fly-bomb lands only when there is no other place.</summary>
    private const int LowPriorityRange = 2;

    protected GameBoardManager Board => board;

    /// <summary>The best cell for a fly-bomb that starts here; null when there is none.</summary>
    public abstract Slot? SelectTarget(GridPosition startPosition);

    protected static bool IsFar(Slot slot, GridPosition start) =>
        Math.Abs(slot.GridPosition.X - start.X) + Math.Abs(slot.GridPosition.Y - start.Y) > LowPriorityRange;

    protected static Slot? PickOne(IReadOnlyList<Slot> slots) => slots.Count == 0 ? null : Stage.Current.Random.Pick(slots);

    // A fly-bomb that carries something: scores are added up over what its load will hit

    public void UpdateSlotScore(FlyBombScoreMode mode)
    {
        var goals = GameManager.LevelTarget.GetRemainTargetPiecesId();
        foreach (var (slot, mark) in WaysOfDropItems(seesCovered: true))
        {
            slot.FlyBombScore = Never;
            if (slot.IsActive)
                (slot.FlyBombScore, slot.flyBombTarget) = ScoreWithLoad(slot, mark, ScoreOf);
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

    private static (int Score, Piece? Target) ScoreWithLoad(Slot slot, int mark, Func<Piece, GridPosition, int> scoreOf)
    {
        var cell = slot.GridPosition;
        if (slot.upperPiece is { } cover)
            return scoreOf(cover, cell) is var covered && covered >= Selectable ? (covered, cover) : (covered, null);

        // Whatever clears the way of a drop item is worth more.
        int way =
            slot.nextPiece is { BottomCollect: true } ? 400
            : mark < 0 ? 0
            : mark == 1 && slot.IsBottomSlot ? 800
            : 400;
        var (piece, own, score) = (slot.nextPiece, Never, 0);
        if (piece is not null)
        {
            own = score = scoreOf(piece, cell);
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
        return own >= Selectable ? (score, piece) : (Never, null);
    }

    // One that carries nothing: cells have a priority too

    public void UpdateSlotScore2()
    {
        foreach (var (slot, mark) in WaysOfDropItems(seesCovered: false))
        {
            slot.FlyBombScore = Never;
            if (slot.IsActive)
                (slot.FlyBombScore, slot.FlyBombPriority, slot.flyBombTarget) = ScoreAlone(slot, mark);
        }
    }

    private static (int Score, SlotFlyBombPriority Priority, Piece? Target) ScoreAlone(Slot slot, int mark)
    {
        var (cell, piece) = (slot.GridPosition, slot.nextPiece);
        bool isObstacle = piece is not (null or Powerup or BasicPiece or { BottomCollect: true });
        var target = slot.upperPiece ?? (isObstacle ? piece : slot.bottomPiece ?? piece);
        if (target is null)
            return (Never, SlotFlyBombPriority.Unselectable, null);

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
        if (target != piece || mark < 0)
            return (score, priority, target);
        return piece switch
        {
            BasicPiece when mark == 1 => (800, SlotFlyBombPriority.Normal, target),
            BasicPiece => (Math.Max(score, 600), SlotFlyBombPriority.Low, target),
            Powerup => (score + 600, SlotFlyBombPriority.Low, target),
            _ => (score, priority, target),
        };
    }

    /// <summary>All cells, column by column, with how far each lies below a drop item on its way down: 0 for its own cell, -1 off such a way.</summary>
    private IEnumerable<(Slot Slot, int Mark)> WaysOfDropItems(bool seesCovered)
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
            int mark = slot.nextPiece is { BottomCollect: true } && (seesCovered || slot.upperPiece is null) ? 0 : way;
            yield return (slot, mark);
            way = slot.IsBottomSlot || mark < 0 || slot.HasUnMovablePiece ? -1 : mark + 1;
        }
    }
}
