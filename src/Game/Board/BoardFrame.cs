namespace Gemvault.Board;

/// <summary>The rim round the playing field, drawn in the missing cells beside it.</summary>
public sealed class BoardFrame : Node
{
    private static readonly GridPosition[] sides = [GridPosition.Up, GridPosition.Right, GridPosition.Down, GridPosition.Left];

    public BoardFrame() => (Layer, Order) = (Engine.Layer.UpperPiece, 500);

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

    // The pictures are drawn for a field below the edge; every further side is a quarter turn more.
    private static void Surround(GameBoardManager board, GridPosition hole, Node edges, Node corners)
    {
        bool IsField(GridPosition offset) => board.slotGrid.CheckPosActive(hole.X + offset.X, hole.Y + offset.Y);

        var middle = board.GetGridPositionLocalPosition(hole);
        float half = board.slotOriginalInterval / 2;
        for (int side = 0; side < 4; side++)
        {
            var (here, next) = (sides[side], sides[(side + 1) % 4]);
            float turn = 180 - 90 * side;
            if (IsField(here))
                edges.Children.Add(Part("board/frame_edge", middle + Screen(here) * half, new(0.5f, 0), turn));
            var corner = middle + (Screen(here) + Screen(next)) * half;
            if (IsField(here) && IsField(next))
                corners.Children.Add(Part("board/frame_inner", corner, new(1, 0), turn - 90));
            else if (!IsField(here) && !IsField(next) && IsField(here + next))
                corners.Children.Add(Part("board/frame_corner", corner, new(0.5f, 0.5f), turn - 90));
        }
    }

    private static Vector2 Screen(GridPosition direction) => new(direction.X, -direction.Y);

    private static Sprite Part(string picture, Vector2 position, Vector2 pivot, float turn) =>
        new(picture)
        {
            Position = position,
            Pivot = pivot,
            Rotation = turn,
        };
}
