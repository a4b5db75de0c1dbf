using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>A large texture shared by many images so that they batch together, with a shelf allocator that reuses freed space.</summary>
public sealed class AtlasPage : IDisposable
{
    /// <summary>Each image's edge pixels are repeated this far around it, so that neighbours don't bleed in.</summary>
    public const int Margin = 1;
    private const int ShelfStep = 8;

    private readonly List<Shelf> shelves;
    private int count;

    public AtlasPage(GraphicsDevice device, int width, int height)
    {
        Texture = new Texture2D(device, width, height);
        shelves = [new Shelf(0, height, width)];
        using var white = new Raster(4, 4, Margin);
        white.Pixels.Fill(uint.MaxValue);
        White = Put(white)!;
    }

    public Texture2D Texture { get; }

    /// <summary>A few white pixels for plain rectangles.</summary>
    public AtlasRegion White { get; }

    /// <summary>True when it holds nothing but <see cref="White"/>.</summary>
    public bool IsEmpty => count == 1;

    /// <summary>Uploads a raster that has a margin; null when the page is full.</summary>
    public AtlasRegion? Put(Raster raster)
    {
        var (width, height) = (raster.Width, raster.Height);
        if (Allocate(width, height) is not { } position)
            return null;
        count++;
        raster.CopyTo(Texture, position);
        return new AtlasRegion(Texture, new Rectangle(position.X + Margin, position.Y + Margin, width - 2 * Margin, height - 2 * Margin))
        {
            IsOpaque = raster.IsOpaque,
        };
    }

    public void Free(Rectangle area)
    {
        count--;
        int index = 0;
        while (shelves[index].Y != area.Y - Margin)
            index++;
        shelves[index].Free(area.X - Margin, area.Width + 2 * Margin);
        JoinEmpty(index);
        if (index > 0)
            JoinEmpty(index - 1);
    }

    public void Dispose() => Texture.Dispose();

    private Point? Allocate(int width, int height)
    {
        int needed = (height + ShelfStep - 1) / ShelfStep * ShelfStep;
        Shelf? best = null;
        foreach (var shelf in shelves)
        {
            bool isRightHeight = shelf.Height >= needed && (shelf.Height <= needed * 5 / 4 || shelf.IsEmpty);
            if (isRightHeight && shelf.Height < (best?.Height ?? int.MaxValue) && shelf.HasSpace(width))
                best = shelf;
        }
        if (best is null)
            return null;
        if (best.IsEmpty && best.Height > needed)
        {
            shelves.Insert(shelves.IndexOf(best) + 1, new Shelf(best.Y + needed, best.Height - needed, Texture.Width));
            best.Height = needed;
        }
        return new Point(best.Take(width), best.Y);
    }

    /// <summary>Merges a shelf with the next one if both are empty.</summary>
    private void JoinEmpty(int index)
    {
        if (index + 1 == shelves.Count || !shelves[index].IsEmpty || !shelves[index + 1].IsEmpty)
            return;
        shelves[index].Height += shelves[index + 1].Height;
        shelves.RemoveAt(index + 1);
    }

    /// <summary>A horizontal strip of the page, with its free gaps from left to right.</summary>
    private sealed class Shelf(int y, int height, int width)
    {
        private readonly List<(int X, int Width)> gaps = [(0, width)];

        public int Y => y;
        public int Height { get; set; } = height;
        public bool IsEmpty => gaps.Count == 1 && gaps[0].Width == width;

        public bool HasSpace(int needed) => FindGap(needed) >= 0;

        public int Take(int taken)
        {
            int index = FindGap(taken);
            var (x, free) = gaps[index];
            if (free == taken)
                gaps.RemoveAt(index);
            else
                gaps[index] = (x + taken, free - taken);
            return x;
        }

        public void Free(int x, int freed)
        {
            int index = 0;
            while (index < gaps.Count && gaps[index].X <= x)
                index++;
            gaps.Insert(index, (x, freed));
            if (index + 1 < gaps.Count && gaps[index].X + gaps[index].Width == gaps[index + 1].X)
                Join(index);
            if (index > 0 && gaps[index - 1].X + gaps[index - 1].Width == gaps[index].X)
                Join(index - 1);
        }

        private int FindGap(int needed)
        {
            for (int i = 0; i < gaps.Count; i++)
                if (gaps[i].Width >= needed)
                    return i;
            return -1;
        }

        private void Join(int index)
        {
            gaps[index] = (gaps[index].X, gaps[index].Width + gaps[index + 1].Width);
            gaps.RemoveAt(index + 1);
        }
    }
}
