/*
 * Frames the field by visiting each inactive cell, including a ring one cell wide around the grid,
 * and adding edges and corners where it touches active cells. Holes inside the field are therefore
 * framed like the outer rim. Build can be repeated, because it clears the old sprites first. Its
 * isActive test must also answer for positions up to two cells outside the grid.
 */
namespace Gemvault.Board;

/// <summary>The border around the playing field, drawn in the inactive cells next to it.</summary>
public sealed class BoardFrame : Node
{
    /// <summary>
    /// Clockwise order matters: Surround takes the following entry as the adjacent side and derives
    /// the rotation from the index.
    /// </summary>
    private static readonly GridPosition[] sides = [GridPosition.Up, GridPosition.Right, GridPosition.Down, GridPosition.Left];

    public BoardFrame()
    {
        Layer = Engine.Layer.UpperPiece;
        Order = 500;
    }

    public void Build(GameBoardManager board) =>
        Build(board.BoardWidth, board.BoardHeight, board.slotOriginalInterval, cell => board.slotGrid.CheckPosActive(cell.X, cell.Y));

    /// <summary>Surrounds the active cells of a grid that is centred on this node.</summary>
    public void Build(int columns, int rows, float spacing, Func<GridPosition, bool> isActive)
    {
        Children.Clear();
        var edges = new Node();
        var corners = new Node();
        Children.Add([edges, corners]);
        for (int y = -1; y <= rows; y++)
        for (int x = -1; x <= columns; x++)
        {
            var hole = new GridPosition(x, y);
            // Centres the grid: three columns give -1, 0 and 1 times the spacing. Rows count
            // downwards while screen Y grows upwards, hence the swapped sign.
            var center = new Vector2(x - (columns - 1) / 2f, (rows - 1) / 2f - y) * spacing;
            if (!isActive(hole))
                Surround(center, spacing / 2, offset => isActive(hole + offset), edges, corners);
        }
    }

    // The sprites are drawn for an active cell below the edge; each further side adds a quarter turn.
    private static void Surround(Vector2 center, float half, Func<GridPosition, bool> isActiveAt, Node edges, Node corners)
    {
        for (int side = 0; side < 4; side++)
        {
            var here = sides[side];
            var next = sides[(side + 1) % 4];
            // Gives 180, 90, 0 and -90 for up, right, down and left, so the unrotated sprite
            // belongs to side 2.
            float rotation = 180 - 90 * side;
            if (isActiveAt(here))
                edges.Children.Add(FrameSprite("board/frame_edge", center + ScreenDirection(here) * half, new(0.5f, 0), rotation));
            var corner = center + (ScreenDirection(here) + ScreenDirection(next)) * half;
            // Two active sides make an inner corner; two inactive sides with an active diagonal
            // make an outer one. With just one active side the edge alone is enough.
            if (isActiveAt(here) && isActiveAt(next))
                corners.Children.Add(FrameSprite("board/frame_inner", corner, new(1, 0), rotation - 90));
            else if (!isActiveAt(here) && !isActiveAt(next) && isActiveAt(here + next))
                corners.Children.Add(FrameSprite("board/frame_corner", corner, new(0.5f, 0.5f), rotation - 90));
        }
    }

    private static Vector2 ScreenDirection(GridPosition direction) => new(direction.X, -direction.Y);

    private static Sprite FrameSprite(string picture, Vector2 position, Vector2 pivot, float rotation) =>
        new(picture)
        {
            Position = position,
            Pivot = pivot,
            Rotation = rotation,
        };
}
