/*
 * Draws a cell from one picture, square or round, with four clipped corner pieces on top. Show
 * asks each corner whether the patch is open there; one open corner is enough for the round
 * picture, and the closed corners are then covered with the square one. The state comes from the
 * TileMap at each call, so a tile must be shown again when a neighbour changes.
 */
using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>The view of one cell of grass, with round corners where the patch ends.</summary>
public sealed class GrassTile
{
    private const float CornerSize = 30;
    private const float ShadowDrop = 7;

    private readonly Puppet puppet;
    private readonly string family;
    private readonly Corner[] corners =
    [
        new(GridPosition.Up, GridPosition.Left),
        new(GridPosition.Up, GridPosition.Right),
        new(GridPosition.Down, GridPosition.Left),
        new(GridPosition.Down, GridPosition.Right),
    ];

    public GrassTile(Puppet puppet, string family)
    {
        this.puppet = puppet;
        this.family = family;
        // As children of the "grass" part, the corners move with the puppet's clips.
        puppet.Part("grass").Children.Add(corners);
    }

    /// <summary>Drawn over the floor and over lower grass beside it.</summary>
    public Sprite Shadow { get; } = new() { Y = -ShadowDrop };

    public void FadeInShadow()
    {
        Shadow.Alpha = 0;
        Shadow.FadeTo(1, 0.2f).Delay(0.1f);
    }

    /// <summary>
    /// With grass only to the right, both left corners are open: the round picture is used, and the
    /// two right corners are covered to join the neighbour. A lone cell has four open corners and
    /// no covers.
    /// </summary>
    public void Show(int height, TileMap<Grass> patch, GridPosition cell)
    {
        puppet.IsActive = Shadow.IsActive = height > 0;
        if (height == 0)
            return;
        string square = $"{family}_{height}";
        bool isRound = false;
        foreach (var corner in corners)
            isRound |= corner.IsOpen(patch, cell);
        puppet.Picture = isRound ? $"{square}_round" : square;
        Shadow.Picture = isRound ? "obstacles/grass_shadow_round" : "obstacles/grass_shadow";
        foreach (var corner in corners)
            corner.Cover(isRound && !corner.IsOpen(patch, cell) ? square : null);
    }

    /// <summary>Covers a corner of the round picture with that of the square one.</summary>
    private sealed class Corner : Node
    {
        private readonly GridPosition vertical;
        private readonly GridPosition horizontal;
        private readonly Sprite square;

        public Corner(GridPosition vertical, GridPosition horizontal)
        {
            this.vertical = vertical;
            this.horizontal = horizontal;
            // Up and left gives (0, 1). Clip box and sprite share this pivot and anchor, so the
            // box cuts out just that corner of the square picture.
            var corner = new Vector2(horizontal.X < 0 ? 0 : 1, vertical.Y < 0 ? 1 : 0);
            Size = new(CornerSize);
            Pivot = corner;
            Anchor = corner;
            ClipsChildren = true;
            square = new Sprite { Pivot = corner, Anchor = corner };
            Children.Add(square);
        }

        /// <summary>
        /// Grass on either side closes the corner; the diagonal cell isn't asked.
        /// </summary>
        public bool IsOpen(TileMap<Grass> patch, GridPosition cell) =>
            !patch.CheckPos(cell + vertical) && !patch.CheckPos(cell + horizontal);

        /// <summary>
        /// Null hides the corner, which lets the picture below show through.
        /// </summary>
        public void Cover(string? picture)
        {
            IsActive = picture is not null;
            square.Picture = picture;
        }
    }
}
