namespace Gemvault.Board;

/// <summary>The background of a cell highlighted by the tutorial. Neighbouring ones join into one shape with rounded corners.</summary>
public sealed class GuideFloor : Node
{
    private const int BelowPieces = -1000;

    private readonly Sprite[] joints = new Sprite[4];
    private readonly Sprite[] bends = new Sprite[4];

    public GuideFloor()
    {
        Layer = Engine.Layer.GuideLayer;
        Order = BelowPieces;
        var cell = new Sprite("board/guide_cell");
        Children.Add(cell);
        for (int i = 0; i < 4; i++)
        {
            // Clockwise from the upper right corner, for which the sprites are drawn.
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

    /// <summary>Shows corners by bit mask: 1 top right, 2 bottom right, 4 bottom left, 8 top left.</summary>
    /// <param name="cornerCode1">Corners that are filled because the highlight continues next to the cell.</param>
    /// <param name="cornerCode2">Concave corners of the highlight.</param>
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
