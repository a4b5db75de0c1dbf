using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>A rectangle of pixels on a texture.</summary>
public sealed class AtlasRegion(Texture2D texture, Rectangle area)
{
    public Texture2D Texture => texture;
    public Rectangle Area => area;

    /// <summary>Nothing shows through it, so it can be drawn without blending.</summary>
    public bool IsOpaque { get; init; }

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
    private const int FirstPageHeight = 4096;

    /// <summary>Smaller, because it is made in the midst of play, and often for a few images only.</summary>
    private const int LaterPageHeight = 1024;
    private const int BigArea = 512 * 512;
    private const int BigHeight = 300;
    private const int TextureFrames = 600;

    /// <summary>What is out of use for fewer frames than this, such as a blinking light, is not evicted to make room.</summary>
    private const int RecentFrames = 30;

    /// <summary>How much the textures that are out of use may cover together.</summary>
    private const int UnusedPixels = 1080 * 1920;

    /// <summary>The pages count as full when images cover this share of them.</summary>
    private const float FullShare = 0.7f;

    /// <summary>Unused frames after which a region may be evicted. The second value applies only if the first frees too little.</summary>
    private static readonly int[] evictionAges = [1800, 300];

    private readonly List<AtlasPage> pages = [new(device, PageWidth, FirstPageHeight)];
    private readonly HashSet<AtlasRegion> shared = [];
    private readonly List<AtlasRegion> standalone = [];
    private int evictionsInFrame;

    /// <summary>Whether an image of this size goes on a shared page. Tall ones would waste a whole shelf.</summary>
    public static bool IsSmall(int width, int height) => width * height <= BigArea && height <= BigHeight && width <= PageWidth;

    public long Frame { get; private set; }

    public int PageCount => pages.Count;

    public IEnumerable<Texture2D> Textures => pages.Select(page => page.Texture).Concat(standalone.Select(region => region.Texture));

    private float CoveredShare =>
        shared.Sum(region => (float)region.Area.Width * region.Area.Height) / pages.Sum(page => PageWidth * page.Texture.Height);

    public void NextFrame()
    {
        Frame++;
        evictionsInFrame = 0;
        if (pages.Count > 1 && pages[^1].IsEmpty)
        {
            pages[^1].Dispose();
            pages.RemoveAt(pages.Count - 1);
        }
        for (int i = standalone.Count - 1; i >= 0; i--)
            if (!standalone[i].IsPinned && Frame - standalone[i].LastUsedFrame > TextureFrames)
                Free(standalone[i]);
        FreeSurplusTextures();
    }

    /// <summary>Unpins everything, and evicts all but the regions in use.</summary>
    public void Trim()
    {
        const int justNow = 10;
        foreach (var region in shared.Concat(standalone))
            region.IsPinned = false;
        FreeUnseen(justNow);
    }

    /// <summary>A white region for plain rectangles, on the given texture if possible so that the batch is not split.</summary>
    public AtlasRegion White(Texture2D? beside) => (PageOf(beside) ?? pages[0]).White;

    /// <summary>
    /// Uploads a raster and disposes of it. One without a margin gets its own texture, so that it can be tiled.
    /// </summary>
    public AtlasRegion Put(Raster raster)
    {
        bool canShare = raster.Margin > 0 && IsSmall(raster.Width, raster.Height);
        var region = (canShare ? PutOnPage(raster) : null) ?? PutStandalone(raster);
        raster.Dispose();
        region.LastUsedFrame = Frame;
        return region;
    }

    public void Free(AtlasRegion region)
    {
        if (region.IsFreed)
            return;
        region.IsFreed = true;
        if (shared.Remove(region))
        {
            PageOf(region.Texture)!.Free(region.Area);
            return;
        }
        standalone.Remove(region);
        region.Texture.Dispose();
    }

    public void Dispose()
    {
        foreach (var page in pages)
            page.Dispose();
        foreach (var region in standalone)
            region.Texture.Dispose();
    }

    private AtlasPage? PageOf(Texture2D? texture)
    {
        foreach (var page in pages)
            if (page.Texture == texture)
                return page;
        return null;
    }

    private AtlasRegion PutStandalone(Raster raster)
    {
        var (width, height, margin) = (raster.Width, raster.Height, raster.Margin);
        var texture = new Texture2D(device, width, height);
        raster.CopyTo(texture, Point.Zero);
        var area = new Rectangle(margin, margin, width - 2 * margin, height - 2 * margin);
        standalone.Add(new AtlasRegion(texture, area) { IsOpaque = raster.IsOpaque });
        return standalone[^1];
    }

    /// <summary>Null if the pages have room, only not in this shape: that is not worth the memory of another page.</summary>
    private AtlasRegion? PutOnPage(Raster raster)
    {
        var region = PutOnFirstPage(raster) ?? PutOnAnyPage(raster);
        if (region is null && CoveredShare >= FullShare)
        {
            FreeUnseen(RecentFrames);
            region = PutOnAnyPage(raster);
        }
        if (region is null && CoveredShare >= FullShare)
        {
            pages.Add(new AtlasPage(device, PageWidth, LaterPageHeight));
            region = pages[^1].Put(raster);
        }
        if (region is not null)
            shared.Add(region);
        return region;
    }

    /// <summary>Evicts before it gives up, because a scene whose images lie on several pages takes many more draw calls.</summary>
    private AtlasRegion? PutOnFirstPage(Raster raster)
    {
        var region = pages[0].Put(raster);
        for (; region is null && evictionsInFrame < evictionAges.Length; evictionsInFrame++)
        {
            FreeUnseen(evictionAges[evictionsInFrame]);
            region = pages[0].Put(raster);
        }
        return region;
    }

    private AtlasRegion? PutOnAnyPage(Raster raster) => pages.Select(page => page.Put(raster)).FirstOrDefault(region => region is not null);

    /// <summary>Frees the texture that has been out of use longest, if there are too many. One a frame is enough.</summary>
    private void FreeSurplusTextures()
    {
        AtlasRegion? oldest = null;
        int pixels = 0;
        foreach (var region in standalone)
        {
            if (region.IsPinned || Frame - region.LastUsedFrame <= RecentFrames)
                continue;
            pixels += region.Area.Width * region.Area.Height;
            if (oldest is null || region.LastUsedFrame < oldest.LastUsedFrame)
                oldest = region;
        }
        if (pixels > UnusedPixels)
            Free(oldest!);
    }

    private void FreeUnseen(int frames)
    {
        foreach (var region in shared)
            if (!region.IsPinned && Frame - region.LastUsedFrame > frames)
                Free(region);
    }
}
