using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>A rectangle of pixels on a texture.</summary>
public sealed class AtlasRegion(Texture2D texture, Rectangle area)
{
    public Texture2D Texture => texture;
    public Rectangle Area => area;

    public long LastUsedFrame { get; set; }

    /// <summary>A pinned region is not evicted, however long it goes unused.</summary>
    public bool IsPinned { get; set; }
    public bool IsFreed { get; set; }
}

/// <summary>
/// Owns the textures of pictures and text. Small images share an <see cref="AtlasPage"/>, large ones get their own texture, and
/// unused ones are evicted.
/// </summary>
public sealed class Atlas(GraphicsDevice device) : IDisposable
{
    private const int PageWidth = 2048;
    private const int PageHeight = 4096;
    private const int BigArea = 512 * 512;
    private const int BigHeight = 300;
    private const int TextureFrames = 600;

    /// <summary>Unused frames after which a region may be evicted. The second value applies only if the first frees too little.</summary>
    private static readonly int[] evictionAges = [1800, 300];

    private readonly List<AtlasPage> pages = [];
    private readonly List<AtlasRegion> shared = [];
    private readonly List<AtlasRegion> standalone = [];

    /// <summary>Whether an image of this size goes on a shared page. Tall ones would waste a whole shelf.</summary>
    public static bool IsSmall(int width, int height) => width * height <= BigArea && height <= BigHeight && width <= PageWidth;

    public long Frame { get; private set; }

    public int PageCount => pages.Count;

    public void NextFrame()
    {
        Frame++;
        for (int i = standalone.Count - 1; i >= 0; i--)
            if (Frame - standalone[i].LastUsedFrame > TextureFrames)
                Free(standalone[i]);
    }

    /// <summary>Unpins everything, evicts all but the regions in use, and releases empty pages.</summary>
    public void Trim()
    {
        const int justNow = 10;
        foreach (var region in shared)
            region.IsPinned = false;
        FreeUnseen(justNow);
        for (int i = pages.Count - 1; i > 0; i--)
        {
            if (shared.Exists(region => region.Texture == pages[i].Texture))
                continue;
            pages[i].Dispose();
            pages.RemoveAt(i);
        }
    }

    /// <summary>A white region for plain rectangles, on the given texture if possible so that the batch is not split.</summary>
    public AtlasRegion White(Texture2D? beside)
    {
        foreach (var page in pages)
            if (page.Texture == beside)
                return page.White;
        if (pages.Count == 0)
            pages.Add(new AtlasPage(device, PageWidth, PageHeight));
        return pages[0].White;
    }

    /// <summary>
    /// Uploads a raster and returns its array to the pool. One without a margin gets its own texture, so that it can be tiled.
    /// </summary>
    public AtlasRegion Put(Raster raster)
    {
        var (pixels, width, height, margin) = raster;
        var region = margin > 0 && IsSmall(width, height) ? PutOnPage(pixels, width, height) : PutStandalone(raster);
        raster.Return();
        region.LastUsedFrame = Frame;
        return region;
    }

    public void Free(AtlasRegion region)
    {
        if (region.IsFreed)
            return;
        region.IsFreed = true;
        if (standalone.Remove(region))
        {
            region.Texture.Dispose();
            return;
        }
        shared.Remove(region);
        pages.Find(page => page.Texture == region.Texture)!.Free(region.Area);
    }

    public void Dispose()
    {
        foreach (var page in pages)
            page.Dispose();
        foreach (var region in standalone)
            region.Texture.Dispose();
    }

    private AtlasRegion PutStandalone(Raster raster)
    {
        var (pixels, width, height, margin) = raster;
        var texture = new Texture2D(device, width, height);
        texture.SetData(pixels, 0, width * height);
        standalone.Add(new AtlasRegion(texture, new Rectangle(margin, margin, width - 2 * margin, height - 2 * margin)));
        return standalone[^1];
    }

    private AtlasRegion PutOnPage(uint[] pixels, int width, int height)
    {
        var region = TryPut();
        for (int i = 0; region is null && i < evictionAges.Length; i++)
        {
            FreeUnseen(evictionAges[i]);
            region = TryPut();
        }
        if (region is null)
        {
            pages.Add(new AtlasPage(device, PageWidth, PageHeight));
            region = TryPut()!;
        }
        shared.Add(region);
        return region;

        AtlasRegion? TryPut()
        {
            foreach (var page in pages)
                if (page.Put(pixels, width, height) is { } put)
                    return put;
            return null;
        }
    }

    private void FreeUnseen(int frames)
    {
        for (int i = shared.Count - 1; i >= 0; i--)
            if (!shared[i].IsPinned && Frame - shared[i].LastUsedFrame > frames)
                Free(shared[i]);
    }
}
