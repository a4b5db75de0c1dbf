/*
 * Answers two questions about the live board: which move is worth most, and which match sets off
 * no powerup. Both build a fresh judge, which reads the obstacles and the worth of each colour
 * once, and then go through All, which yields taps and swaps with a positive or blast value. Swaps
 * are tried by exchanging the pieces in the real slots for a moment, so Swap has to put them back
 * before it returns. The sets hit and damaged are shared scratch space: they belong to one match
 * or blast, and Begin has to empty them before the next is counted.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;
using Gemvault.Powerups;

namespace Gemvault.Testing;

/// <summary>A drag of one piece onto its neighbour, or a tap when both cells are the same.</summary>
public readonly record struct LevelMove(GridPosition From, GridPosition To);

/// <summary>
/// Rates moves one step ahead, by the progress that they make on the goals and the powerups that they create. What it knows of each
/// obstacle is in that kind's <see cref="ObstacleSupport"/>.
/// </summary>
public sealed class MoveJudge
{
    /// <summary>The value of clearing a cell that holds no goal: new pieces fall in.</summary>
    private const float RefillValue = 0.15f;
    /// <summary>
    /// These share a scale with Goal, where one goal piece counts 1, so a new rainbow weighs as
    /// much as six goal pieces.
    /// </summary>
    private const float NewRocket = 2.2f;
    private const float NewFlyBomb = 2.2f;
    private const float NewBomb = 3.2f;
    private const float NewRainbow = 6;

    /// <summary>
    /// Two directions are enough: the pair to the left or above was already tried from the other
    /// cell.
    /// </summary>
    private static readonly GridPosition[] steps = [GridPosition.Right, GridPosition.Down];

    private readonly GameBoardManager board = GameBoardManager.instance;
    private readonly Grid grid = GameBoardManager.instance.slotGrid;
    /// <summary>
    /// Cells that the current match or blast has already counted.
    /// </summary>
    private readonly HashSet<GridPosition> hit = [];
    /// <summary>
    /// Obstacles that the current match or blast has already hit, since one obstacle can lie beside
    /// several cleared cells.
    /// </summary>
    private readonly HashSet<Piece> damaged = [];
    private readonly Piece[] obstacles;
    private readonly Dictionary<int, float> colorValues;

    private MoveJudge()
    {
        // Distinct is needed because a large obstacle is the top piece of several cells and would
        // otherwise be summed once for each.
        obstacles =
        [
            .. grid.Select(slot => slot.GetTopPiece()).OfType<Piece>().Where(piece => piece is not (BasicPiece or Powerup)).Distinct(),
        ];
        // Has to follow the obstacles, because ColorValue reads them.
        colorValues = Constants.BasicPieceIds.ToDictionary(color => color, ColorValue);
    }

    /// <summary>The best move, with ties broken at random; null when there is none.</summary>
    public static LevelMove? Best(RandomSource random)
    {
        var judge = new MoveJudge();
        LevelMove? best = null;
        float most = 0;
        foreach (var (move, worth) in judge.All())
        {
            // The noise also lets a slightly worse move win: 0.95 + 0.09 beats 1.00 + 0.02.
            float value = worth + random.Float(0, 0.1f);
            if (value <= most)
                continue;
            best = move;
            most = value;
        }
        return best;
    }

    /// <summary>Any swap that matches something and fires no powerup; null when there is none.</summary>
    public static LevelMove? PlainMatch(RandomSource random)
    {
        var judge = new MoveJudge();
        // Fires drops the taps too, since both cells of a tap hold the powerup.
        var matches = judge.All().Select(rated => rated.Move).Where(move => !judge.Fires(move)).ToArray();
        return matches.Length > 0 ? random.Pick(matches) : null;
    }

    private bool Fires(LevelMove move) => grid[move.From].nextPiece is Powerup || grid[move.To].nextPiece is Powerup;

    private IEnumerable<(LevelMove Move, float Worth)> All()
    {
        foreach (var slot in grid)
        {
            var cell = slot.GridPosition;
            if (!slot.IsActive || !board.IsSlotDragable(cell))
                continue;
            // Rainbows are only swapped. Other powerups are tapped when that is worth more than any match.
            if (slot.nextPiece is Powerup { CanUse: true } and not Rainbow)
                yield return (new(cell, cell), BlastAt(slot.nextPiece.id, cell));
            foreach (var step in steps)
            {
                var other = cell + step;
                if (!GridMath.IsPositionOnBoard(grid, other, out var partner) || !board.IsSlotDragable(other))
                    continue;
                float worth = Swap(slot, partner);
                if (worth > 0)
                    yield return (new(cell, other), worth);
            }
        }
    }

    private float Swap(Slot a, Slot b)
    {
        // Relies on All having checked that both cells can be dragged, so that both hold a piece.
        var (one, two) = (a.nextPiece!, b.nextPiece!);
        if (one.CanUse && two.CanUse)
            return Pair(one.id, two.id, b.GridPosition);
        if (one.id == Constants.PieceRainbowId && Constants.BasicPieceIds.Contains(two.id))
            return Colour(two.id);
        if (two.id == Constants.PieceRainbowId && Constants.BasicPieceIds.Contains(one.id))
            return Colour(one.id);
        (a.nextPiece, b.nextPiece) = (two, one);
        // Match reads the grid, so the pieces must already lie in their new cells. Each call
        // starts its own count.
        float worth = Match(a) + Match(b);
        if (worth > 0)
        {
            float moved = ObstacleSupport.Of(one).SwapValue(one, b.GridPosition) + ObstacleSupport.Of(two).SwapValue(two, a.GridPosition);
            // The obstacles' opinion of the swap may be negative. The floor keeps a valid match
            // above 0, or All would leave it out.
            worth = MathF.Max(RefillValue, worth + moved);
            if (one.CanUse)
                worth += BlastAt(one.id, b.GridPosition);
            if (two.CanUse)
                worth += BlastAt(two.id, a.GridPosition);
        }
        (a.nextPiece, b.nextPiece) = (one, two);
        return worth;
    }

    private float Match(Slot at)
    {
        if (at.nextPiece is not { } piece || !Constants.BasicPieceIds.Contains(piece.id))
            return 0;
        // Each run leaves out the cell itself, hence the + 1 below: 2 to the left and 1 to the
        // right make a line of 4.
        var cell = at.GridPosition;
        int left = Run(GridPosition.Left);
        int right = Run(GridPosition.Right);
        int up = Run(GridPosition.Up);
        int down = Run(GridPosition.Down);
        var (across, along) = (left + right + 1, up + down + 1);
        Begin();
        if (across >= 3)
            AddLine(GridPosition.Left, left, GridPosition.Right, right);
        if (along >= 3)
            AddLine(GridPosition.Up, up, GridPosition.Down, down);
        bool isSquare = AddSquare();
        if (hit.Count == 0)
            return 0;
        // The first case that fits wins: a line of 5 that crosses a line of 3 counts as a rainbow,
        // not a bomb. A plain line of 3 creates nothing.
        float made =
            Math.Max(across, along) >= 5 ? NewRainbow
            : across >= 3 && along >= 3 ? NewBomb
            : Math.Max(across, along) == 4 ? NewRocket
            : isSquare ? NewFlyBomb
            : 0;
        return made + Collected(piece.id);

        int Run(GridPosition step)
        {
            int length = 0;
            // IdAt gives 0 beyond the edge and for covered or empty cells, which ends the run.
            while (IdAt(cell + step * (length + 1)) == piece.id)
                length++;
            return length;
        }

        void AddLine(GridPosition back, int before, GridPosition forth, int after)
        {
            // With 2 before and 1 after, i goes from -2 to 1 and adds four cells, the middle one
            // at 0.
            for (int i = -before; i <= after; i++)
                hit.Add(i < 0 ? cell + back * -i : cell + forth * i);
        }

        bool AddSquare()
        {
            bool any = false;
            // The cell can be a corner of four squares. All are tried, and the set drops the cells
            // that they share.
            foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int y in (ReadOnlySpan<int>)[-1, 1])
            {
                GridPosition side = new(cell.X + x, cell.Y);
                GridPosition end = new(cell.X, cell.Y + y);
                GridPosition far = new(cell.X + x, cell.Y + y);
                if (IdAt(side) != piece.id || IdAt(end) != piece.id || IdAt(far) != piece.id)
                    continue;
                hit.UnionWith([cell, side, end, far]);
                any = true;
            }
            return any;
        }
    }

    private int IdAt(GridPosition cell) =>
        GridMath.IsPositionOnBoard(grid, cell, out var slot) && slot is { upperPiece: null, nextPiece: { } piece } ? piece.id : 0;

    /// <summary>A match takes its own cells, and splashes those beside them.</summary>
    private float Collected(int color)
    {
        float worth = 0;
        foreach (var cell in hit)
        {
            // The small term favours a larger Y among matches that are otherwise equal.
            worth += Cleared(cell, color) + 0.01f * cell.Y;
            foreach (var step in GameBoardManager.adjacentLookupDirections)
                if (
                    !hit.Contains(cell + step)
                    && GridMath.IsPositionOnBoard(grid, cell + step, out var beside)
                    && beside.GetTopPiece() is { } piece and not (BasicPiece or Powerup)
                    && ObstacleSupport.Of(piece).TakesSplash(piece, (PieceColors)(1 << (color - 1)))
                )
                    worth += Damaged(piece);
        }
        return worth;
    }

    private float BlastAt(int powerup, GridPosition cell)
    {
        // Cells are counted afresh, even those that a match in the same swap has cleared.
        Begin();
        switch (powerup)
        {
            case Constants.PieceHRocketId:
                return Area(0, cell.Y, board.BoardWidth, cell.Y + 1);
            case Constants.PieceVRocketId:
                return Area(cell.X, 0, cell.X + 1, board.BoardHeight);
            case Constants.PieceBombId:
                // Five by five cells: the upper bounds are exclusive, so X 4 covers 2 to 6.
                return Area(cell.X - 2, cell.Y - 2, cell.X + 3, cell.Y + 3);
            default:
                return Area(cell.X - 1, cell.Y, cell.X + 2, cell.Y + 1) + 1.2f;
        }
    }

    private float Pair(int one, int two, GridPosition at)
    {
        const int rainbow = Constants.PieceRainbowId;
        Begin();
        // A rainbow with another powerup has a flat estimate, as has a fly bomb below. Only two
        // rainbows count the whole board.
        if (one == rainbow || two == rainbow)
            return one == two ? Area(0, 0, board.BoardWidth, board.BoardHeight) : 14;
        bool hasBomb = one == Constants.PieceBombId || two == Constants.PieceBombId;
        bool hasFlyBomb = one == Constants.PieceFlyBombId || two == Constants.PieceFlyBombId;
        if (hasFlyBomb)
            return 5;
        if (one == two && hasBomb)
            return Area(at.X - 4, at.Y - 4, at.X + 5, at.Y + 5);
        int reach = hasBomb ? 1 : 0;
        // One row and one column, or three of each with a bomb. Both areas share the hit set, so
        // the crossing counts once.
        return Area(0, at.Y - reach, board.BoardWidth, at.Y + reach + 1) + Area(at.X - reach, 0, at.X + reach + 1, board.BoardHeight);
    }

    private float Colour(int color)
    {
        float worth = 0;
        // Counts only uncovered pieces of the colour, and no splash on obstacles beside them.
        foreach (var slot in grid)
            if (IdAt(slot.GridPosition) == color)
                worth += Cleared(slot.GridPosition, color);
        return worth;
    }

    private float Area(int left, int top, int right, int bottom)
    {
        float worth = 0;
        for (int x = left; x < right; x++)
        for (int y = top; y < bottom; y++)
        {
            // The area may reach over the edge, as such cells are skipped. Adding to the set comes
            // last, and fails for a cell that was already counted.
            if (!GridMath.IsPositionOnBoard(grid, new(x, y), out var slot) || slot.GetTopPiece() is not { } piece || !hit.Add(new(x, y)))
                continue;
            // A powerup caught in the blast has a flat value; its own blast is not followed.
            worth += piece switch
            {
                BasicPiece => Cleared(slot.GridPosition, piece.id),
                Powerup => 0.5f,
                _ => ObstacleSupport.Of(piece).TakesBlast(piece) ? Damaged(piece) : 0,
            };
        }
        return worth;
    }

    private void Begin()
    {
        hit.Clear();
        damaged.Clear();
    }

    /// <summary>The value of clearing a basic piece from a cell.</summary>
    private float Cleared(GridPosition cell, int color)
    {
        // A bottom piece that is a goal adds 1, so a goal colour above it brings at least 2.15
        // before the obstacles have their say.
        float below = grid[cell].bottomPiece is { ClearNum: > 0 } bottom ? Goal(bottom.id) : 0;
        return RefillValue + colorValues[color] + below + ClearValue(cell);
    }

    private float ClearValue(GridPosition cell) => obstacles.Sum(piece => ObstacleSupport.Of(piece).ClearValue(piece, cell));

    /// <summary>The value of one hit on an obstacle, unless the move has already counted it.</summary>
    private float Damaged(Piece piece)
    {
        var support = ObstacleSupport.Of(piece);
        // Add runs first, so the piece is recorded even when its kind counts each cell.
        if (!damaged.Add(piece) && !support.CountsEachCell(piece))
            return 0;
        // One hit earns a share of what clearing the cell would bring: a third when three clears
        // remain. The Max avoids dividing by zero.
        return support.HitValue(piece) + ClearValue(piece.GridPosition) / Math.Max(1, piece.ClearNum);
    }

    /// <summary>
    /// Takes the strongest single reason to collect the colour, not the sum. The appended goal
    /// value also keeps Max from throwing when there are no obstacles.
    /// </summary>
    private float ColorValue(int color) =>
        obstacles.Select(piece => ObstacleSupport.Of(piece).ColorValue(piece, color)).Append(Goal(color)).Max();

    private static float Goal(int id) => ObstacleSupport.IsGoal(id) ? 1 : 0;
}
