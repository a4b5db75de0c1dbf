using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>The cloth and the banner of a <see cref="Curtain"/>, laid out from the centre of its upper left cell.</summary>
public sealed class CurtainView : Node
{
    private const float Cell = GameBoardManager.CellSide;

    /// <summary>The cloth disappears this far below the top, behind the banner.</summary>
    private const float HiddenTop = 10;

    private readonly Node curtainRoot = new();
    private readonly Node bannerRoot = new();
    private readonly Node maskRoot = new()
    {
        ClipsChildren = true,
        Pivot = new(0, 1),
        Position = new(-Cell / 2, Cell / 2 - HiddenTop),
    };
    private int columns;
    private int rows;

    public CurtainView()
    {
        maskRoot.Children.Add(curtainRoot);
        Children.Add([maskRoot, bannerRoot]);
    }

    public void Build(string color, int columns, int rows)
    {
        this.columns = columns;
        this.rows = rows;
        foreach (var old in curtainRoot.Children.Concat(bannerRoot.Children).ToArray())
            old.Destroy();
        maskRoot.Size = new(columns * Cell, rows * Cell - HiddenTop);
        // A single column is drawn as two narrow ones, so that it has both its edges.
        int strips = Math.Max(2, columns);
        var scale = new Vector2((float)columns / strips, 1);
        for (int x = 0; x < strips; x++)
        {
            float middle = (x + 0.5f) * scale.X;
            string side =
                x == 0 ? "left"
                : x == strips - 1 ? "right"
                : "middle";
            bannerRoot.Children.Add(
                new Sprite($"obstacles/curtain_banner_{side}")
                {
                    Pivot = new(0.5f, 1),
                    Position = new Vector2(middle - 0.5f, 0.5f) * Cell,
                    Scale = scale,
                }
            );
            for (int y = 0; y < rows; y++)
            {
                string hem = y == rows - 1 ? "hem_" : "";
                curtainRoot.Children.Add(
                    new Sprite($"obstacles/curtain_{color}_{hem}{side}") { Position = new Vector2(middle, -y) * Cell, Scale = scale }
                );
            }
        }
        Lift(0);
    }

    /// <summary>Raises the cloth by a share of its height.</summary>
    public void Lift(float share) => curtainRoot.Y = HiddenTop - Cell / 2 + share * rows * Cell;

    /// <summary>The banner flashes and goes, with a burst of shreds for every two columns.</summary>
    public void ShowBreak(string color)
    {
        var effects = GameBoardManager.instance.damageVFXPool;
        foreach (var banner in bannerRoot.Children.OfType<Sprite>())
            effects.Play(banner.ToWorld(banner.Bounds.Center), $"{banner.Picture}:{Motion.Break}");
        for (float x = columns % 2 == 0 ? 0.5f : 0; x < columns; x += 2)
        {
            var position = ToWorld(new(x * Cell, Cell / 2));
            effects.Burst(position, $"{color}Cloth");
            effects.Burst(position, "stars");
        }
    }
}
