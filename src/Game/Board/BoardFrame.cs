namespace Gemvault.Board;

/// <summary>The border around the playing field, drawn in the inactive cells next to it.</summary>
public sealed class BoardFrame : Node
{
    private static readonly GridPosition[] sides = [GridPosition.Up, GridPosition.Right, GridPosition.Down, GridPosition.Left];

    public BoardFrame()
    {
        Layer = Engine.Layer.UpperPiece;
        Order = 500;
    }

    public void Build(GameBoardManager board)
    {
        Children.Clear();
        var edges = new Node();
        var corners = new Node();
        Children.Add([edges, corners]);
        for (int y = -1; y <= board.BoardHeight; y++)
        for (int x = -1; x <= board.BoardWidth; x++)
            if (!board.slotGrid.CheckPosActive(x, y))
                Surround(board, new GridPosition(x, y), edges, corners);
    }

    // The sprites are drawn for an active cell below the edge; each further side adds a quarter turn.
    private static void Surround(GameBoardManager board, GridPosition hole, Node edges, Node corners)
    {
        bool IsActiveAt(GridPosition offset) => board.slotGrid.CheckPosActive(hole.X + offset.X, hole.Y + offset.Y);

        var center = board.GetGridPositionLocalPosition(hole);
        float half = board.slotOriginalInterval / 2;
        for (int side = 0; side < 4; side++)
        {
            var here = sides[side];
            var next = sides[(side + 1) % 4];
            float rotation = 180 - 90 * side;
            if (IsActiveAt(here))
                edges.Children.Add(FrameSprite("board/frame_edge", center + ScreenDirection(here) * half, new(0.5f, 0), rotation));
            var corner = center + (ScreenDirection(here) + ScreenDirection(next)) * half;
            if (IsActiveAt(here) && IsActiveAt(next))
                corners.Children.Add(FrameSprite("board/frame_inner", corner, new(1, 0), rotation - 90));
            else if (!IsActiveAt(here) && !IsActiveAt(next) && IsActiveAt(here + next))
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
