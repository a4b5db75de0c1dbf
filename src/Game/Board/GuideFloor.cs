namespace Gemvault.Board;

/// <summary>The ground of a cell that the tutorial lifts out of the dark. Neighbouring cells flow together into one field with round corners.</summary>
public sealed class GuideFloor : Node
{
    private const int BelowPieces = -1000;

    private readonly Sprite[] joints = new Sprite[4],
        bends = new Sprite[4];

    public GuideFloor()
    {
        (Layer, Order) = (Engine.Layer.GuideLayer, BelowPieces);
        var cell = new Sprite("board/guide_cell");
        Children.Add(cell);
        for (int i = 0; i < 4; i++)
        {
            // From the upper right corner on with the clock; each picture is drawn for that one.
            float turn = -90 * i;
            var corner = new Vector2(i < 2 ? 1 : -1, i is 0 or 3 ? 1 : -1) * cell.Size / 2;
            joints[i] = new Sprite("board/guide_corner")
            {
                Position = corner,
                Pivot = new(1, 1),
                Rotation = turn,
            };
            bends[i] = new Sprite("board/guide_inner")
            {
                Position = corner,
                Pivot = new(0, 0),
                Rotation = turn,
            };
            Children.Add([joints[i], bends[i]]);
        }
    }

    /// <summary>Shows the corners that the codes name: 1 right top, 2 right bottom, 4 left bottom, 8 left top.</summary>
    /// <param name="cornerCode1">Corners where the field goes on beside the cell.</param>
    /// <param name="cornerCode2">Corners round which it bends.</param>
    public void SetGuideMode(int cornerCode1, int cornerCode2)
    {
        for (int i = 0; i < 4; i++)
        {
            joints[i].IsActive = (cornerCode1 & 1 << i) != 0;
            bends[i].IsActive = (cornerCode2 & 1 << i) != 0;
        }
        IsActive = true;
    }
}
