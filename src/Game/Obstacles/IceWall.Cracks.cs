/*
 * Rebuilds the cracks of all ice blocks from the links between them, so the links must be set
 * before GenerateCracks runs. It finds each straight run of linked blocks with an open side and
 * passes its two ends to GenerateCracksSub, which places sprites at the distances that
 * PickCrackOffsets draws. A crack is drawn by one block but listed by two neighbours, so the loss
 * of either removes it.
 */
using Gemvault.Board;

namespace Gemvault.Obstacles;

// The small cracks that decorate the straight outer edges of a group.
public sealed partial class IceWall
{
    private static readonly string[] crackSprites = ["tiles/ice_edge_1", "tiles/ice_edge_2", "tiles/ice_edge_3"];

    /// <summary>The side of each kind of edge, the step along it, and the turn of its cracks, which are drawn for the top.</summary>
    private static readonly (GridPosition Side, GridPosition Step, float Turn)[] edges =
    [
        (GridPosition.Up, GridPosition.Right, 0),
        (GridPosition.Down, GridPosition.Right, 180),
        (GridPosition.Left, GridPosition.Down, 90),
        (GridPosition.Right, GridPosition.Down, -90),
    ];

    /// <summary>Every crack that touches this block.</summary>
    public List<Sprite> crackList { get; } = [];

    public static void GenerateCracks()
    {
        // Clearing needs its own pass: a new crack is also listed by the next block, whose turn in
        // a shared loop would destroy it again.
        foreach (var block in Map.All)
            block.RemoveCracks();
        foreach (var block in Map.All)
        foreach (var (side, step, turn) in edges)
        {
            var start = block.GridPosition;
            // True when the previous block is linked and open on the same side, so the run was
            // already handled from its first block. In a row of three, only the leftmost starts
            // the top edge, with steps = 2.
            bool continuesEdge = CheckLink(start, step * -1) && !CheckLink(start - step, side);
            if (CheckLink(start, side) || continuesEdge)
                continue;
            int steps = 0;
            while (CheckLink(start + step * steps, step) && !CheckLink(start + step * (steps + 1), side))
                steps++;
            if (steps > 0)
                GenerateCracksSub(start, start + step * steps, step, turn);
        }
    }

    private static void GenerateCracksSub(GridPosition start, GridPosition end, GridPosition step, float turn)
    {
        const float Cell = GameBoardManager.CellSide / GameBoardManager.WorldUnit;
        var random = Stage.Current.VisualRandom;
        int steps = end.X - start.X + end.Y - start.Y;
        float usable = steps * Cell - 2 * Setting.crackProtectDistance;
        Stage.Current.Log.Info($"{start} to {end} distance: {usable}");
        var offsets = PickCrackOffsets(usable);
        // Slides the whole set by a random amount, at most until its last crack touches the far
        // margin.
        float first = Setting.crackProtectDistance + random.Float(0, usable - offsets[^1]);
        string? picture = null;
        foreach (float offset in offsets)
        {
            float cells = (first + offset) / Cell;
            // At most steps - 1, so that the block after it, which also lists the crack, still
            // belongs to the run.
            int before = Math.Clamp((int)cells, 0, steps - 1);
            picture = random.Pick(crackSprites.Where(other => other != picture).DefaultIfEmpty(crackSprites[0]).ToArray());
            var crack = new Sprite(picture) { Rotation = turn, Order = 1 };
            // The pivot lies on the line through the blocks' centres, and the picture's top on their edge.
            crack.Pivot = new(0.5f, 1 - GameBoardManager.CellSide / 2 / crack.Height);
            // Grid rows count downwards and positions upwards, hence the minus. At cells = 2.3 the
            // crack hangs on block 2, 0.3 of a cell along.
            crack.Position = new Vector2(step.X, -step.Y) * (cells - before) * GameBoardManager.CellSide;
            var block = Map[start + step * before]!;
            block.Children.Add(crack);
            block.crackList.Add(crack);
            Map[start + step * (before + 1)]!.crackList.Add(crack);
        }
    }

    private static List<float> PickCrackOffsets(float usable)
    {
        List<float> offsets = [0];
        // With usable = 2 and drawn intervals of 0.9, 0.8 and 0.7, the offsets 0, 0.9 and 1.7 are
        // kept, and 2.4 ends the loop.
        while (offsets.Count < Setting.maxCrackCnt)
        {
            float next = offsets[^1] + Stage.Current.VisualRandom.Float(Setting.crackInterval[0], Setting.crackInterval[1]);
            if (next > usable)
                break;
            offsets.Add(next);
        }
        return offsets;
    }

    private void RemoveCracks()
    {
        // The neighbour that shares a crack may have destroyed it already.
        foreach (var crack in crackList.Where(crack => !crack.IsDestroyed))
            crack.Destroy();
        crackList.Clear();
    }
}
