using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>The picture of one cell of grass: round where the patch ends, square where it goes on.</summary>
public sealed class GrassTile
{
    private const float CornerSize = 30,
        ShadowDrop = 7;

    private readonly Puppet look;
    private readonly string family;
    private readonly Corner[] corners =
    [
        new(GridPosition.Up, GridPosition.Left),
        new(GridPosition.Up, GridPosition.Right),
        new(GridPosition.Down, GridPosition.Left),
        new(GridPosition.Down, GridPosition.Right),
    ];

    public GrassTile(Puppet look, string family)
    {
        (this.look, this.family) = (look, family);
        look.Part("grass").Children.Add(corners);
    }

    /// <summary>Falls onto lower grass beside it, and onto the floor.</summary>
    public Sprite Shadow { get; } = new() { Y = -ShadowDrop };

    /// <summary>Grass that grows in casts no shadow before it is there.</summary>
    public void CastShadow()
    {
        Shadow.Alpha = 0;
        Shadow.FadeTo(1, 0.2f).Delay(0.1f);
    }

    public void Show(int height, TileMap<Grass> patch, GridPosition cell)
    {
        look.IsActive = Shadow.IsActive = height > 0;
        if (height == 0)
            return;
        string square = $"{family}_{height}";
        bool isRound = false;
        foreach (var corner in corners)
            isRound |= corner.IsOpen(patch, cell);
        look.Picture = isRound ? $"{square}_round" : square;
        Shadow.Picture = isRound ? "obstacles/grass_shadow_round" : "obstacles/grass_shadow";
        foreach (var corner in corners)
            corner.Cover(isRound && !corner.IsOpen(patch, cell) ? square : null);
    }

    /// <summary>Covers a corner of the round picture with that of the square one.</summary>
    private sealed class Corner : Node
    {
        private readonly GridPosition vertical,
            horizontal;
        private readonly Sprite square;

        public Corner(GridPosition vertical, GridPosition horizontal)
        {
            (this.vertical, this.horizontal) = (vertical, horizontal);
            var corner = new Vector2(horizontal.X < 0 ? 0 : 1, vertical.Y < 0 ? 1 : 0);
            (Size, Pivot, Anchor, Clips) = (new(CornerSize), corner, corner, true);
            Children.Add(square = new Sprite { Pivot = corner, Anchor = corner });
        }

        public bool IsOpen(TileMap<Grass> patch, GridPosition cell) =>
            !patch.CheckPos(cell + vertical) && !patch.CheckPos(cell + horizontal);

        public void Cover(string? picture)
        {
            IsActive = picture is not null;
            square.Picture = picture;
        }
    }
}
