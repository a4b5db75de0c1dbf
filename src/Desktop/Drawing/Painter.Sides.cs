using System.Numerics;
using Gemvault.Engine;

namespace Gemvault.Desktop;

public partial class Painter
{
    private const float EdgeWidth = 8;
    private readonly Sprite[] sides = [new(), new()];
    private readonly Sprite[] edges = [new(), new()];

    /// <summary>Fills the letterbox bars around the game's screen.</summary>
    private void DrawSides(Screen screen)
    {
        var free = (screen.Window / screen.PixelsPerUnit - screen.Size) / 2;
        if (MathF.Max(free.X, free.Y) * screen.PixelsPerUnit < 0.5f)
            return;
        var axis = free.X > free.Y ? Vector2.UnitX : Vector2.UnitY;
        var across = (Vector2.One - axis) * screen.Window / screen.PixelsPerUnit;
        for (int i = 0; i < 2; i++)
        {
            var direction = i == 0 ? -axis : axis;
            // An explicit size, because a sprite needs a stage to look up its natural one.
            sides[i].Size = across + axis * free;
            sides[i].Picture = "ui/side";
            sides[i].Repeats = true;
            sides[i].Position = direction * (screen.Size + free) / 2;
            edges[i].Size = across + axis * EdgeWidth;
            edges[i].Picture = "";
            edges[i].Tint = Color.Hex("#0c2450");
            edges[i].Position = direction * (screen.Size + new Vector2(EdgeWidth)) / 2;
            Draw(sides[i], 1, null);
            Draw(edges[i], 1, null);
        }
    }
}
