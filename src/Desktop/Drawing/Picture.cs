using Gemvault.Engine;
using Microsoft.Xna.Framework;
using SkiaSharp;
using Svg.Skia;

namespace Gemvault.Desktop;

/// <summary>An SVG file of assets/art and its rasterized sizes in the atlas.</summary>
/// <param name="isSoft">True for effects such as light and smoke, which need no exact size to look right.</param>
public sealed class Picture(string file, PictureInfo info, bool repeats = false, bool isSoft = false)
{
    private readonly Lazy<SKPicture> drawing = new(() =>
        new SKSvg().Load(file) ?? throw new InvalidDataException($"{file} has nothing to draw.")
    );
    private readonly List<AtlasRegion> regions = [];
    private readonly Dictionary<(int Width, int Height), bool> pendingUrgency = [];
    private (int Width, int Height) pinnedSize;
    private long? missedSince;

    public PictureInfo Info => info;
    public bool IsSoft => isSoft;

    /// <summary>False when its file can't be drawn.</summary>
    public bool IsValid { get; private set; } = true;

    /// <summary>The region of exactly this size, or else the best one to stretch; null if there is none.</summary>
    public AtlasRegion? Find(int width, int height, out bool isExact)
    {
        isExact = false;
        AtlasRegion? best = null;
        for (int i = regions.Count - 1; i >= 0; i--)
        {
            var region = regions[i];
            if (region.IsFreed)
            {
                regions.RemoveAt(i);
                continue;
            }
            if (region.Area.Width == width && region.Area.Height == height)
            {
                isExact = true;
                return region;
            }
            if (best is null || IsBetter(region.Area, best.Area, width, height))
                best = region;
        }
        return best;
    }

    /// <summary>Prefers the smallest region that is large enough, or else the largest.</summary>
    private static bool IsBetter(Rectangle area, Rectangle than, int width, int height)
    {
        bool isEnough = Covers(area);
        bool wasEnough = Covers(than);
        if (isEnough != wasEnough)
            return isEnough;
        bool isSmaller = area.Width * area.Height < than.Width * than.Height;
        return isEnough ? isSmaller : !isSmaller;

        bool Covers(Rectangle size) => size.Width >= width && size.Height >= height;
    }

    /// <summary>Frees all of its sizes.</summary>
    public void Free(Atlas atlas)
    {
        regions.ForEach(atlas.Free);
        regions.Clear();
    }

    /// <summary>Pins the region of this size in the atlas.</summary>
    public void Preload(int width, int height) => pinnedSize = (width, height);

    /// <summary>Records a cache miss, and returns the frame of the first one since the last upload.</summary>
    public long MissedSince(long frame) => missedSince ??= frame;

    /// <summary>Marks a size as pending; false if it already is, as urgently, or the file is broken.</summary>
    public bool MarkPending(int width, int height, bool isUrgent)
    {
        if (!IsValid || pendingUrgency.TryGetValue((width, height), out bool wasUrgent) && (wasUrgent || !isUrgent))
            return false;
        pendingUrgency[(width, height)] = isUrgent;
        return true;
    }

    /// <summary>Uploads a finished raster, unless an urgent job has delivered the same size already.</summary>
    public void Receive(RasterJob job, Raster? raster, Atlas atlas)
    {
        pendingUrgency.Remove((job.Width, job.Height));
        missedSince = null;
        Find(job.Width, job.Height, out bool isThere);
        if (raster is null)
            IsValid = false;
        else if (isThere)
            raster.Dispose();
        else
            regions.Add(atlas.Put(raster));
        foreach (var region in regions)
            region.IsPinned = (region.Area.Width, region.Area.Height) == pinnedSize;
    }

    /// <summary>Parses the file, which otherwise the first <see cref="Draw"/> does. Thread-safe.</summary>
    public void Parse() => _ = drawing.Value;

    /// <summary>Rasterizes the picture. Thread-safe.</summary>
    public Raster Draw(int width, int height) =>
        Raster.Draw(
            width,
            height,
            repeats ? 0 : AtlasPage.Margin,
            canvas =>
            {
                // Pictures needed at startup have a prerendered PNG beside their SVG.
                string png = Path.ChangeExtension(file, "png");
                if (width <= info.Size.X && File.Exists(png))
                {
                    using var image = SKImage.FromEncodedData(png);
                    canvas.DrawImage(
                        image,
                        new SKRect(0, 0, width, height),
                        new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
                    );
                    return;
                }
                canvas.Scale(width / info.Size.X, height / info.Size.Y);
                canvas.DrawPicture(drawing.Value);
            }
        );
}
