using Gemvault.Engine;
using Microsoft.Xna.Framework;
using SkiaSharp;
using Svg.Skia;

namespace Gemvault.Desktop;

/// <summary>One picture of assets/art, and the sizes in which it lies on the graphics card.</summary>
/// <param name="isSoft">Light and smoke have no edges that must be sharp.</param>
public sealed class Picture(string file, PictureInfo info, bool repeats = false, bool isSoft = false)
{
    private readonly Lazy<SKPicture> drawing = new(() =>
        new SKSvg().Load(file) ?? throw new InvalidDataException($"{file} has nothing to draw.")
    );
    private readonly List<Patch> patches = [];
    private readonly List<(int Width, int Height)> coming = [];
    private (int Width, int Height) ready;
    private long? missedSince;

    public PictureInfo Info => info;
    public bool IsSoft => isSoft;

    /// <summary>False when its file can't be drawn.</summary>
    public bool IsWhole { get; private set; } = true;

    /// <summary>The patch of this very size; else the one that is best to be stretched, if there is any.</summary>
    public Patch? Find(int width, int height, out bool isExact)
    {
        isExact = false;
        Patch? best = null;
        for (int i = patches.Count - 1; i >= 0; i--)
        {
            var patch = patches[i];
            if (patch.IsFree)
            {
                patches.RemoveAt(i);
                continue;
            }
            if (patch.Area.Width == width && patch.Area.Height == height)
            {
                isExact = true;
                return patch;
            }
            if (best is null || IsBetter(patch.Area, best.Area, width, height))
                best = patch;
        }
        return best;
    }

    /// <summary>A little too large is best, too small is worst.</summary>
    private static bool IsBetter(Rectangle area, Rectangle than, int width, int height)
    {
        bool isEnough = Covers(area),
            wasEnough = Covers(than);
        return isEnough != wasEnough ? isEnough : area.Width * area.Height < than.Width * than.Height == isEnough;

        bool Covers(Rectangle size) => size.Width >= width && size.Height >= height;
    }

    /// <summary>From now on this is the size that must be there at a moment's notice.</summary>
    public void KeepReady(int width, int height) => ready = (width, height);

    /// <summary>The frame in which it was wanted and not there for the first time.</summary>
    public long MissedSince(long frame) => missedSince ??= frame;

    /// <summary>Notes that a size is on its way; false when it is already.</summary>
    public bool Expect(int width, int height)
    {
        if (!IsWhole || coming.Contains((width, height)))
            return false;
        coming.Add((width, height));
        return true;
    }

    /// <summary>Brings finished pixels to the card, unless they were drawn twice because somebody could not wait.</summary>
    public void Receive(Order order, Raster? raster, Atlas atlas)
    {
        coming.Remove((order.Width, order.Height));
        missedSince = null;
        Find(order.Width, order.Height, out bool isThere);
        if (raster is not { } pixels)
            IsWhole = false;
        else if (isThere)
            pixels.Return();
        else
            patches.Add(atlas.Put(pixels));
        foreach (var patch in patches)
            patch.IsReady = (patch.Area.Width, patch.Area.Height) == ready;
    }

    /// <summary>Called on any thread.</summary>
    public Raster Draw(int width, int height) =>
        Raster.Draw(
            width,
            height,
            repeats ? 0 : AtlasPage.Margin,
            canvas =>
            {
                // A picture that must stand at once comes ready-made beside its drawing.
                string ready = Path.ChangeExtension(file, "png");
                if (width <= info.Size.X && File.Exists(ready))
                {
                    using var image = SKImage.FromEncodedData(ready);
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
